// The hero's bag, and the belt with his potions.
import { translate } from '../../../base/language';
import type { RpgItem } from '../../data/items';
import { sound } from '../effects';
import type { RpgGame } from '../game';
import { addLoot } from './drops';
import { landing } from './landing';

/** What something says that can't be done. */
export const refusalColor = '#ff8a8a';

/** So far before his feet the hero lays things down. */
const armLength = 0.8;

/** Tells whether it found room. */
export function addToInv({ hero }: RpgGame, item: RpgItem): boolean {
  if (!hero) return false;
  const { inv } = hero;
  const stack = item.kind === 'equip' ? undefined : inv.find(own => own?.kind === item.kind && own.base === item.base);
  if (stack) {
    stack.n = countOf(stack) + countOf(item);
    return true;
  }
  const cell = inv.indexOf(null);
  if (cell < 0) return false;
  inv[cell] = item;
  return true;
}

/** Potions and scrolls go to the belt as long as it has room, all else to the bag. Tells where, or nothing if both are full. */
export function stow(game: RpgGame, item: RpgItem): 'belt' | 'bag' | undefined {
  const { hero } = game;
  if (hero && item.kind === 'scroll') {
    hero.scrolls += countOf(item);
    return 'belt';
  }
  if (hero && item.kind === 'potion') {
    const moved = Math.min(countOf(item), beltRoom(game, item.base));
    hero.belt[beltSlot(item.base)] += moved;
    item.n = countOf(item) - moved;
    if (item.n === 0) return 'belt';
  }
  return addToInv(game, item) ? 'bag' : undefined;
}

/** How many more of these potions the belt takes. */
export function beltRoom({ design, hero }: RpgGame, potion: string): number {
  return hero ? Math.max(0, design.rules.potionMax - hero.belt[beltSlot(potion)]) : 0;
}

export function beltSlot(potion: string): 'hp' | 'mp' {
  return potion === 'pocao_vida' ? 'hp' : 'mp';
}

/** How many there are in the stack. */
export function countOf({ n = 1 }: RpgItem): number {
  return n;
}

/** Where nothing has room it lies before the hero's feet: what he has earned is never lost. */
export function giveItem(game: RpgGame, item: RpgItem): void {
  if (!stow(game, item)) dropItem(game, item);
}

/** Lays it on the ground before the hero. */
export function dropItem(game: RpgGame, item: RpgItem): void {
  const { heroUnit } = game;
  if (!heroUnit) return;
  const { actor, x, z } = heroUnit;
  const { facing } = actor;
  addLoot(game, landing(game, heroUnit, x + armLength * facing.x, z + armLength * facing.z), { item, from: { x, z } });
}

export function tellBagFull(game: RpgGame): void {
  game.host.toast(translate('Mochila cheia!'), refusalColor);
  sound(game, 'rpg_deny', 'deny');
}

/** How many of it the bag holds, in all stacks. */
export function bringCount({ hero }: RpgGame, base: string): number {
  return hero?.inv.reduce((sum, item) => sum + (item?.base === base ? countOf(item) : 0), 0) ?? 0;
}

/** Takes so many out of the bag, from its first cells on. */
export function takeItems({ hero }: RpgGame, base: string, count: number): void {
  let left = count;
  hero?.inv.forEach((item, cell, inv) => {
    if (item?.base !== base || left <= 0) return;
    const taken = Math.min(left, countOf(item));
    left -= taken;
    item.n = countOf(item) - taken;
    if (item.n === 0) inv[cell] = null;
  });
}
