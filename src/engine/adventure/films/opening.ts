// What a player sees once before he first enters the hub: a film, or a level that is a scene.
import type { Engine } from '../../run/engine';

/** Plays it, if there is one that the player has not seen; false when the hub may open. */
export function playOpening(_engine: Engine): boolean {
  return false;
}

/** It will be seen again. */
export function forgetOpening(): void {}
