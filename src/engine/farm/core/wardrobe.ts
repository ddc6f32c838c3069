// How the farmer looks: the skins that are bought, chosen and put on.
import { pageStorage } from '../../base/storage';
import { formatNumber } from '../front/format';
import { showToast } from '../front/messages';
import { changeFigure, makeNpcFigure } from '../world/life/characters';
import { strawColour } from '../world/models/strawHat';
import { type CharacterSkin, characterSkins, defaultSkin } from './characterSkins';
import { dressHelpers } from './crew/helpers';
import { farmPlayer } from './player';
import { saveFarm } from './save/saveFarm';
import { farmKey, session } from './save/session';
import { farmState } from './save/state';
import { playSound } from './sound';
import { farmScene } from './stage';

const guestHat = '#4a8ad8';

/** Puts the player into the world as the farm knows him; on somebody else's farm as this browser does. */
export function dressPlayer(skin = usualSkin(), hat = usualHat(skin)): void {
  changeFigure(farmPlayer, makeNpcFigure(skin, hat));
  farmScene.add(farmPlayer.o);
}

function usualSkin(): string {
  return (session.visitId ? pageStorage.getItem(farmKey('char')) : farmState.char) ?? defaultSkin;
}

/** Who looks like the host wears another hat. */
function usualHat(skin: string): string {
  return session.visitId && skin === (farmState.char ?? defaultSkin) ? guestHat : strawColour;
}

export function isSkinOwned({ id, price }: CharacterSkin): boolean {
  return price === 0 || (farmState.chars?.includes(id) ?? false);
}

export function isSkinLocked(skin: CharacterSkin): boolean {
  return !isSkinOwned(skin) && skin.zones > farmState.zones.length;
}

/** Buys a skin when it is not the player's own yet, and puts it on. */
export function chooseCharacter(id: string): void {
  const skin = characterSkins[id];
  if (!skin || isSkinLocked(skin)) return;
  farmState.chars ??= [];
  if (!isSkinOwned(skin)) {
    if (farmState.coins < skin.price) {
      showToast(`🪙 Precisa de ${formatNumber(skin.price)}`);
      return;
    }
    farmState.coins -= skin.price;
    farmState.chars.push(id);
    playSound('magic');
  }
  switchCharacter(id);
}

/** The player becomes somebody else, and keeps place, bag and all. */
function switchCharacter(id: string): void {
  dressPlayer(id, strawColour);
  farmState.char = id;
  dressHelpers();
  pageStorage.setItem(farmKey('char'), id);
  saveFarm();
}
