// The level's opponents in the side view: they move, can be jumped on, and hurt.
import type { Engine } from '../engine';

/** One fixed step of every living enemy. */
export function updateEnemies(_engine: Engine, _dt: number): void {}
