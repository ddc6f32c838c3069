// Brings the hero somewhere else at once, with those who are with him.
import { MathUtils } from 'three';
import type { RpgGame } from './game';
import { place } from './move';
import { reveal } from './saving';

/** What the camera looks at: the hero's breast. */
export const focusHeight = 1.1;

export function teleport(game: RpgGame, x: number, z: number): void {
  const { control, heroUnit, host, units } = game;
  if (!heroUnit) return;
  place(game, heroUnit, x, z);
  heroUnit.path = [];
  control.order = undefined;
  game.portalCast = 0;
  host.cam.target.set(heroUnit.x, focusHeight, heroUnit.z);
  for (const unit of units) {
    if (unit.target === heroUnit) unit.target = undefined;
    if (unit.kind !== 'ally' || unit.dead) continue;
    place(game, unit, heroUnit.x + MathUtils.randFloatSpread(2), heroUnit.z + MathUtils.randFloatSpread(2));
    unit.path = [];
  }
  reveal(game, heroUnit.x, heroUnit.z);
}
