// The hero does what there is to do where he stands.
import type { RpgGame } from '../game';

/** With the nearest thing or person. */
export function interactNear(_game: RpgGame): void {}
