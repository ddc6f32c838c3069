// Cats that walk up and down, until they see the hero.
import { turnBetween } from '../../base/common';
import { roundCell } from '../../level/views';
import type { LandFoe } from './course';
import { begun } from './gains';
import type { Land } from './land';

/** How far a foe sees: across, and up or down. */
const sight = { across: 5, height: 2 } as const;
const [patrolSpeed, chaseSpeed] = [1.4, 2.7];
const gravity = 30;

/** It looks this far ahead of its feet. */
const nose = 0.35;

export function moveFoes(land: Land, dt: number): void {
  for (const foe of land.course.foes) {
    // The count goes on after the end, since Figures uses it to flatten and then hide the cat.
    if (foe.dead > 0) foe.dead += dt;
    else moveFoe(land, foe, dt);
  }
}

function moveFoe(land: Land, foe: LandFoe, dt: number): void {
  const { hero, killY, world } = land;
  const { pos } = foe;
  const [dx, dz] = [hero.body.at.x - pos.x, hero.body.at.z - pos.z];
  const distance = Math.hypot(dx, dz);
  const sees =
    hero.dead === 0 && land.goal === 0 && distance < sight.across && Math.abs(hero.body.at.y - pos.y) < sight.height;
  // A hop of surprise, only in the step in which it first sees him; it rises about 0.27.
  if (sees && !foe.alert) foe.vy = 4;
  foe.alert = sees;
  // The `|| 1` avoids a division by zero when it stands exactly at the hero's x and z.
  if (sees) walk(land, foe, dx / (distance || 1), dz / (distance || 1), chaseSpeed * dt);
  else patrol(land, foe, dt);
  foe.vy -= gravity * dt;
  pos.y += foe.vy * dt;
  const floor = world.floorBelow(roundCell(pos.x), roundCell(pos.z), pos.y + 0.6);
  if (floor !== undefined && pos.y <= floor) {
    pos.y = floor;
    foe.vy = 0;
  }
  // It ends without killFoe, so a fall doesn't count as a stomp.
  if (killY !== undefined && pos.y < killY) foe.dead = begun;
}

function patrol(land: Land, foe: LandFoe, dt: number): void {
  const { axis, origin, pos, range } = foe;
  const offset = pos[axis] - origin[axis];
  // The direction is set, not reversed, so a cat that a chase has led far off keeps walking home
  // instead of turning at each step.
  if (offset > range) foe.dir = -1;
  else if (offset < -range) foe.dir = 1;
  const [x, z] = axis === 'x' ? [foe.dir, 0] : [0, foe.dir];
  if (!walk(land, foe, x, z, patrolSpeed * dt)) foe.dir = foe.dir === 1 ? -1 : 1;
}

/** Goes there unless a wall or an edge is ahead. It turns in any case. */
function walk(land: Land, foe: LandFoe, x: number, z: number, length: number): boolean {
  const { pos } = foe;
  const [nextX, nextZ] = [pos.x + x * length, pos.z + z * length];
  // Since `length` is speed times dt, the share is 8 * dt at either speed: 0.13 of the turn in a
  // step of 1/60 s.
  foe.yaw +=
    turnBetween(foe.yaw, Math.atan2(x, z)) * Math.min(1, (8 * length) / (foe.alert ? chaseSpeed : patrolSpeed));
  if (!isWalkable(land, nextX + nose * x, pos.y, nextZ + nose * z)) return false;
  pos.x = nextX;
  pos.z = nextZ;
  return true;
}

function isWalkable({ course, world }: Land, x: number, feet: number, z: number): boolean {
  // Half a block above the feet is the middle of its cell: feet at 0.5 give row 1, with the ground
  // in row 0. That cell must be free, and the one below solid, or a crate's top must be within 0.2
  // of the feet.
  const [cellX, cellY, cellZ] = [roundCell(x), roundCell(feet + 0.5), roundCell(z)];
  if (world.solid3(cellX, cellY, cellZ)) return false;
  if (world.solid3(cellX, cellY - 1, cellZ)) return true;
  return course.crates.some(({ box, pos }) => pos.x === cellX && pos.z === cellZ && Math.abs(box.max.y - feet) < 0.2);
}
