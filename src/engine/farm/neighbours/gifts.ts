// Gifts between farms: what is sent, and what arrives.
import type { FarmGift } from '../core/save/farmSources';
import type { Wish } from '../core/save/state';

/** Asks what to give to a farm. */
export function openGiftDialog(_id: string, _name: string, _wish?: Wish | null): void {}

/** The buttons of that question. */
export function onGiftClick(_button: HTMLElement): void {}

/** Whether this browser has given to the farm today. */
export function isGiftSent(_farmId: string): boolean {
  return false;
}

export function receiveGifts(_gifts: readonly FarmGift[]): void {}

/** Fetches what has arrived, now and then. */
export function pollGifts(_dt: number): void {}

/** Gives a piece of furniture to the farm that is visited. */
export function sendFurnitureGift(_model: string): void {}
