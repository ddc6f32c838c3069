// One frame of everything that a level adds to running and jumping, in its order.
import type { Engine } from '../run/engine';

/** Runs after the frame's fixed steps; it may end the playing state. `dt` follows the slow motion. */
export function updateEngine(_engine: Engine, _dt: number): void {}
