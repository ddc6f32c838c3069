// What works by itself once the player owns it: strength, more hearts, and a shield that comes back.
import type { Engine } from '../../run/engine';

/** After every change of the player's items. */
export function applyUpgrades(_engine: Engine): void {}

/** Once a frame while the tools show. */
export function rechargeShield(_engine: Engine, _dt: number): void {}
