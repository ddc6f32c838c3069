// What the hero's skills are aimed at.
import { rpgPrefs } from '../../data/prefs';
import type { Aim, RpgGame } from '../game';
import { nearestEnemy } from '../move';
import { groundAt } from './hover';

/** Seconds after which a pointer that rests was put away. */
const restTime = 6;

/** Short arms look for their enemy this far, too. */
const leastSearch = 6;

/** The place that the pointer shows; without one the nearest enemy in sight, else so far ahead. */
export function aimPoint(game: RpgGame, range: number): Aim {
  const { control, heroUnit } = game;
  if (isPointing(game)) {
    const { hover } = control;
    if (hover?.faction === 1 && !hover.dead) return { x: hover.x, z: hover.z, unit: hover };
    const spot = groundAt(game);
    if (spot) return spot;
  }
  if (!heroUnit) return { x: 0, z: 0 };
  const { actor, x, z } = heroUnit;
  const unit = nearestEnemy(game, x, z, Math.max(range, leastSearch), true);
  if (unit) return { x: unit.x, z: unit.z, unit };
  return { x: x + range * actor.facing.x, z: z + range * actor.facing.z };
}

function isPointing({ control, time }: RpgGame): boolean {
  if (rpgPrefs().aim !== 'mouse' || !control.mouseIn) return false;
  // The clock begins anew with each hero: a move that is yet to come was one before.
  const rested = time - control.movedAt;
  return control.leftDown || control.rightDown || (rested >= 0 && rested < restTime);
}
