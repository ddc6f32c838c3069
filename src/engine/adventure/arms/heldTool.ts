// The tool in the player's hand and on the screen, brought up to date in every frame.
import type { Engine } from '../../run/engine';

/** `dt` is real time. */
export function updateWeapon(_engine: Engine, _dt: number): void {}
