// The farmer that the player moves: one record for the whole run, whatever it looks like.
import { Group } from 'three';
import { pageStorage } from '../../base/storage';
import { renderCharacterChoice } from '../front/characterPanel';
import { formatNumber } from '../front/format';
import { showToast } from '../front/hud';
import { changeFigure, type FarmCharacter, makeNpcFigure, setMoving } from '../world/life/characters';
import { strawColour } from '../world/models/strawHat';
import { buildingCatalog } from './catalog/buildings';
import { levelFactorOf } from './catalog/prices';
import { type CharacterSkin, characterSkins, defaultSkin } from './characterSkins';
import type { Carrier } from './production/carrier';
import { saveFarm } from './saveFarm';
import { farmKey, session } from './session';
import { playSound } from './sound';
import { farmScene } from './stage';
import { farmState } from './state';

export type FarmPlayer = FarmCharacter & Carrier;

const guestHat = '#4a8ad8';
const bagSize = 8;

export const farmPlayer: FarmPlayer = {
  o: new Group(),
  figure: new Group(),
  mixer: null,
  run: null,
  idle: null,
  size: 1,
  gait: { stride: 1, speed: 0, x: 0, z: 0 },
  stack: new Group(),
  bag: [],
  moving: false,
  setMoving(on) {
    setMoving(this, on);
  },
  cap: bagCapacity,
};

/** How much the player can carry: more with each barn. */
function bagCapacity(): number {
  let places = bagSize;
  for (const spot in farmState.built) {
    const { bagPlus } = buildingCatalog[farmState.built[spot] ?? ''] ?? {};
    if (bagPlus) places += bagPlus * levelFactorOf(spot);
  }
  return places;
}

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
  renderCharacterChoice();
}

/** The player becomes somebody else, and keeps place, bag and all. */
function switchCharacter(id: string): void {
  dressPlayer(id, strawColour);
  farmState.char = id;
  pageStorage.setItem(farmKey('char'), id);
  saveFarm();
}
