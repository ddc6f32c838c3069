// The hero spins, and strikes all around him while he walks on.
import type { RpgGame } from '../game';

/** Once a frame, before the hero walks. */
export function updateWhirl(_game: RpgGame, _dt: number): void {}

/** Stops it, with its sound. */
export function endWhirl(_game: RpgGame): void {}
