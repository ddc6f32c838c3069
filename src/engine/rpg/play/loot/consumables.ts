// Potions, food, and all else that is used up.
import type { RpgItem } from '../../data/items';
import type { RpgGame } from '../game';

export function drinkPotion(_game: RpgGame, _kind: 'hp' | 'mp'): void {}

/** Something in the bag. */
export function useConsumable(_game: RpgGame, _item: RpgItem): void {}
