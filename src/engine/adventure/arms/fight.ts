// What the player's attack does in this level: blows with tools, or spells.
import type { Engine } from '../../run/engine';

/** Once a frame while the level is played. */
export function updateFight(_engine: Engine, _dt: number): void {}
