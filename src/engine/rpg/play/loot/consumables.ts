// Potions, food, and all else that is used up.
import { translate } from '../../../base/language';
import { entryOf } from '../../data/design';
import type { RpgItem } from '../../data/items';
import { rarityColors } from '../../data/tables';
import { ground, pixel, puff, sound } from '../effects';
import type { RpgGame } from '../game';
import { gainRes } from '../heroState';
import { beltRoom, beltSlot, countOf, refusalColor } from './bag';

/** Seconds in which a potion of life works, and food that says nothing else. */
const potionTime = 1.5;
const foodTime = 5;

const potions = {
  hp: { color: '#ff5a4a', none: 'Sem poções de vida' },
  mp: { color: '#5aa0ff', none: 'Sem poções de energia' },
} as const;

export function drinkPotion(game: RpgGame, kind: 'hp' | 'mp'): void {
  const { design, hero, heroUnit, host, stats, ui } = game;
  // The fallen are turned away before the belt is touched, so no potion is lost.
  if (!hero || !heroUnit || heroUnit.dead) return;
  const { color, none } = potions[kind];
  if (hero.belt[kind] <= 0) {
    host.toast(translate(none), refusalColor);
    return;
  }
  hero.belt[kind]--;
  const { potionHeal, potionMana } = design.rules;
  // This potionHeal is the share of full life from the rules, not the running heal of the same
  // name in the game.
  if (kind === 'hp') healOver(game, potionHeal, potionTime);
  else gainRes(game, potionMana * stats.maxRes);
  sound(game, 'rpg_potion', 'heart');
  const drops = { up: 1.6, spread: 0.8, life: 0.8, size: 3 * pixel, color, gravity: -1 };
  puff(game, 16, [heroUnit.x, ground + 0.5, heroUnit.z], drops);
  ui.refresh();
}

/** In place of what still worked. */
function healOver({ potionHeal, stats }: RpgGame, share: number, seconds: number): void {
  // Changes the game's own object in place. A share of 0.5 with 100 life over 1.5 seconds gives a
  // rate of about 33.3 per second, fixed at the maximum of this moment.
  Object.assign(potionHeal, { t: seconds, rate: (share * stats.maxHp) / seconds });
}

/** Something in the bag. */
export function useConsumable(game: RpgGame, item: RpgItem): void {
  const { hero, ui } = game;
  // The effect comes first and the count after it, so a refused item stays whole.
  if (!hero || !useOne(game, item)) return;
  item.n = countOf(item) - 1;
  const cell = hero.inv.indexOf(item);
  // An emptied cell becomes null and is not cut out, because addToInv looks for null to find room.
  if (item.n <= 0 && cell >= 0) hero.inv[cell] = null;
  ui.refresh();
}

/** Tells whether it was any use. */
function useOne(game: RpgGame, { base, kind }: RpgItem): boolean {
  const { hero } = game;
  if (kind === 'food') return eat(game, base);
  if (hero && kind === 'scroll') {
    hero.scrolls++;
    return true;
  }
  // Only potions get past here; with a full belt they stay in the bag.
  if (!hero || kind !== 'potion' || beltRoom(game, base) === 0) return false;
  hero.belt[beltSlot(base)]++;
  return true;
}

function eat(game: RpgGame, base: string): boolean {
  const { design, host, stats } = game;
  // An item without an entry, or with neither heal nor mana, ends up with zeros and is refused as
  // material below.
  const { heal = 0, mana = 0, time = foodTime } = entryOf(design.consumables, base) ?? {};
  if (heal === 0 && mana === 0) {
    host.toast(translate('Isto é material: guarde para uma missão'), rarityColors[0]);
    return false;
  }
  if (heal > 0) healOver(game, heal, time);
  // Food may do both: life comes over time, energy at once.
  if (mana > 0) gainRes(game, mana * stats.maxRes);
  sound(game, 'rpg_potion', 'heart', { pitch: 0.8 });
  return true;
}
