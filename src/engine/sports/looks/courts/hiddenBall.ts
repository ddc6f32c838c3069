// The ball where somebody stands before it, as in each scramble; an upright window shows its carrier from behind all match.
import { AlwaysDepth, GreaterDepth } from 'three';
import type { TeamMatch } from '../../play/teamMatch';
import type { CourtStage } from '../courtStage';

/** How much wider than the ball the light round it is. */
const glow = 1.7;

/** How far over its carrier's feet a ball floats that lies there, for each block that he is high. */
const overHead = 1.35;

/**
 * Shines through the figure, with a light round it: a puck is as dark as many figures. In a scramble nobody would see whose
 * feet the ball lies at, so `isAtFeet` shows it over its carrier's head. Returns what brings it to the ball.
 */
export function showHiddenBall(stage: CourtStage, match: TeamMatch, isAtFeet = false): (yaw: number) => void {
  const { ball, ballFrames, ballSheet, ballSize } = match;
  const light = stage.billboard('marca', glow * ballSize, glow * ballSize, 0.1);
  light.material.color.set('#fff0a0');
  const shown = stage.billboard(ballSheet, ballSize, ballSize);
  shown.material.map?.repeat.set(1 / ballFrames, 1);
  const sprites = [light, shown] as const;
  for (const [i, sprite] of sprites.entries()) {
    Object.assign(sprite.material, { depthWrite: false, opacity: 0.9 });
    sprite.renderOrder = 4 + i;
  }
  return yaw => {
    const { carrier } = match;
    const floats = isAtFeet && carrier !== undefined;
    // Over a rival before him it would look as if that one had it.
    const isShown = floats || !carrier || -carrier.facing.x * Math.sin(yaw) - carrier.facing.z * Math.cos(yaw) > 0.2;
    for (const sprite of sprites) {
      sprite.visible = isShown;
      sprite.material.depthFunc = floats ? AlwaysDepth : GreaterDepth;
      if (floats) sprite.position.set(carrier.x, carrier.y + overHead * stage.athleteH, carrier.z);
      else sprite.position.copy(ball.p);
    }
  };
}
