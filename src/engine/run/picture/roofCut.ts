// Opens the ground above the player while it hides him.
import { roundCell } from '../../level/views';
import { cutawayUniforms } from '../../scene/cutaway';
import type { Engine } from '../engine';
import { showsLevel } from './air';

/** Cells above the player among which a solid one counts as a roof. */
const roof = { lowest: 2, highest: 7 };
const headHeight = 1.3;

/** What is nearly closed closes at once. */
const leastGap = 0.02;

export function updateCutaway(engine: Engine, dt: number): void {
  const { center, on } = cutawayUniforms;
  const goal = isCovered(engine) ? 1 : 0;
  on.value += (goal - on.value) * Math.min(1, 6 * dt);
  if (goal === 0 && on.value < leastGap) on.value = 0;
  center.value.copy(engine.player).setY(engine.player.y + headHeight);
}

function isCovered(engine: Engine): boolean {
  const { ctrl, player, world } = engine;
  if (ctrl !== 'grid' || !showsLevel(engine)) return false;
  const [x, y, z] = [roundCell(player.x), roundCell(player.y), roundCell(player.z)];
  for (let above = roof.lowest; above <= roof.highest; above++) if (world.solid3(x, y + above, z)) return true;
  return false;
}
