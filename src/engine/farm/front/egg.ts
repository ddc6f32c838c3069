// The surprise egg: a new cow for watching an ad, three times a day.
import { hasAds, withRewardedAd } from '../core/ads';
import { refreshPads } from '../core/building/pads';
import { cowBreeds } from '../core/catalog/goods';
import { saveFarm } from '../core/save/saveFarm';
import { farmState } from '../core/save/state';
import { refreshCows } from '../world/life/livestock';
import { presentCow } from '../world/life/newCow';
import { penCapacity, penCows } from '../world/life/pens';
import { forCount } from './grammar';
import { askConfirm, byId, setHtmlIfChanged } from './hud';
import { showToast } from './messages';

const coinsWithoutRoom = 500;

export function renderEggButton(): void {
  const button = byId('ad');
  if (button) setHtmlIfChanged(button, `<i class="ic ic-tv"></i><span class="lbl">Ovo ${farmState.ads}</span>`);
}

/** Tells what is in it, and what it takes, before anything starts. */
export function openEgg(): void {
  if (farmState.ads <= 0) {
    showToast('📺 Volte amanhã para mais ovos');
    return;
  }
  // Who presses again while the ad is on its way gets nothing, and loses nothing.
  if (!farmState.eggInAd) askConfirm(eggQuestion(), takeEgg);
}

function eggQuestion(): string {
  const { ads } = farmState;
  const gift = isPenFull()
    ? `o cercado está cheio, então vira ${coinsWithoutRoom} 🪙`
    : 'nasce uma vaca, com sorte uma Malhada ou Dourada';
  const ad = hasAds() ? ' Antes passa um anúncio curto 📺.' : '';
  return `🥚 Ovo surpresa: ${gift}!${ad} Hoje você ainda tem ${ads} ${forCount(ads, 'ovo', 'ovos')}. Abrir agora?`;
}

function isPenFull(): boolean {
  return farmState.cows.length >= penCapacity();
}

/** The egg is taken before the ad, and comes back when there is none. */
function takeEgg(): void {
  farmState.ads--;
  farmState.eggInAd = true;
  renderEggButton();
  withRewardedAd(hatch, () => {
    delete farmState.eggInAd;
    farmState.ads++;
    renderEggButton();
    saveFarm();
  });
}

/** The best breed never comes out of an egg. */
function eggBreed(luck: number): number {
  if (luck < 0.08) return 2;
  return luck < 0.35 ? 1 : 0;
}

function hatch(): void {
  delete farmState.eggInAd;
  if (isPenFull()) {
    farmState.coins += coinsWithoutRoom;
    showToast(`🥚 Cercado cheio: o ovo virou ${coinsWithoutRoom} 🪙`, 'gain');
  } else {
    const breed = eggBreed(Math.random());
    farmState.cows.push(breed);
    refreshCows();
    const cow = penCows.at(-1);
    const tell = (): void => showToast(`🥚 Ovo surpresa: Vaca ${cowBreeds[breed]?.name}!`, 'gain');
    if (cow) presentCow(cow, tell);
    else tell();
  }
  refreshPads();
  saveFarm();
  renderEggButton();
}
