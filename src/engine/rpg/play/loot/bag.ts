// The hero's bag.
import type { RpgItem } from '../../data/items';
import type { RpgGame } from '../game';

/** Tells whether it found room. */
export function addToInv(_game: RpgGame, _item: RpgItem): boolean {
  return false;
}

/** Lays it on the ground before the hero. */
export function dropItem(_game: RpgGame, _item: RpgItem): void {}

/** How many of it the bag holds, in all stacks. */
export function bringCount(_game: RpgGame, _base: string): number {
  return 0;
}

/** Takes so many out of the bag, from its first cells on. */
export function takeItems(_game: RpgGame, _base: string, _count: number): void {}
