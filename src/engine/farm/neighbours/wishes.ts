// What a farm asks its neighbours for.
import type { Wish } from '../core/save/state';

/** A line that tells of a wish; empty without one. */
export function wishText(_wish: Wish | null | undefined): string {
  return '';
}

export function renderWishBox(): void {}

export function onWishClick(_button: HTMLElement): void {}
