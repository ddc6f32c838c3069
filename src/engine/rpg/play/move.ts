// How whoever walks on the map gets about, and who is near.

import { MathUtils } from 'three';
import { bodyWidth } from '../map/worldGrid';
import type { RpgGame } from './game';
import type { Faction, RpgUnit, Spot } from './unit';
import { inSafe } from './zones';

/** A point of a way is reached from here. */
const pointReach = 0.12;
const mobSteps = 900;

/** Sets him on the nearest place where one can stand, with room on all sides: too near a wall he could never leave it. */
export function place({ grid }: RpgGame, unit: RpgUnit, x: number, z: number): void {
  const spot = grid.fits(x, z) ? { x, z } : grid.nearestWalkable(Math.round(x), Math.round(z));
  unit.x = spot.x;
  unit.z = spot.z;
}

/** One step, which slides along walls. Monsters don't come into safe places from outside. Tells whether he moved. */
export function step(game: RpgGame, unit: RpgUnit, dx: number, dz: number): boolean {
  const { grid } = game;
  const half = Math.min(bodyWidth, unit.radius);
  const isKeptOut = unit.faction === 1 && !inSafe(game, unit.x, unit.z);
  const canStand = (x: number, z: number): boolean => grid.fits(x, z, half) && !(isKeptOut && inSafe(game, x, z));
  let moved = false;
  if (dx !== 0 && canStand(unit.x + dx, unit.z)) {
    unit.x += dx;
    moved = true;
  }
  if (dz !== 0 && canStand(unit.x, unit.z + dz)) {
    unit.z += dz;
    moved = true;
  }
  return moved;
}

/** Goes on along his way. Tells whether he moved. */
export function followPath(game: RpgGame, unit: RpgUnit, speed: number, dt: number): boolean {
  const { path } = unit;
  while (path[0] && unit.dist(path[0]) < pointReach) path.shift();
  const [next] = path;
  if (!next) return false;
  unit.face(next.x, next.z);
  const { x, z } = unit;
  const distance = unit.dist(next);
  const length = Math.min(distance, speed * dt);
  step(game, unit, ((next.x - x) / distance) * length, ((next.z - z) / distance) * length);
  // A corner holds him up: he goes around it.
  if (isNear(unit, x, z, length / 2)) step(game, unit, 0, MathUtils.clamp(next.z - unit.z, -length, length));
  if (isNear(unit, x, z, length / 2)) step(game, unit, MathUtils.clamp(next.x - unit.x, -length, length), 0);
  const moved = !isNear(unit, x, z, length / 10);
  if (!moved) path.length = 0;
  return moved;
}

function isNear(unit: RpgUnit, x: number, z: number, reach: number): boolean {
  return Math.hypot(unit.x - x, unit.z - z) < reach;
}

/** The way to a place: straight where that is free. Null where no way leads any nearer, which is remembered. */
export function findWay({ grid }: RpgGame, unit: RpgUnit, x: number, z: number, mostSteps = mobSteps): Spot[] | null {
  if (grid.los(unit.x, unit.z, x, z)) return [{ x, z }];
  const { noPath } = unit;
  const from = grid.idx(unit.x, unit.z);
  const to = grid.idx(x, z);
  if (noPath.from === from && noPath.to === to && noPath.ground === grid.version) return null;
  const path = grid.path(unit.x, unit.z, x, z, mostSteps);
  if (!path) Object.assign(noPath, { from, to, ground: grid.version });
  return path;
}

/** Walks to a place, around what is in the way. Tells whether he moved. */
export function moveToward(game: RpgGame, unit: RpgUnit, x: number, z: number, speed: number, dt: number): boolean {
  if (unit.repath > 0) unit.repath -= dt;
  const [only, next] = unit.path;
  if (!only || unit.repath <= 0) {
    unit.repath = 0.6 + 0.3 * Math.random();
    unit.path = findWay(game, unit, x, z) ?? [];
  } else if (!next) {
    only.x = x;
    only.z = z;
  }
  const moved = followPath(game, unit, speed, dt);
  unit.actor.play(moved ? 'run' : 'idle');
  return moved;
}

/** The nearest living one of a side, perhaps only if a shot would reach it. */
export function nearestEnemy(
  { grid, units }: RpgGame,
  x: number,
  z: number,
  radius: number,
  needSight = false,
  faction: Faction = 1,
): RpgUnit | undefined {
  let nearest: RpgUnit | undefined;
  let least = radius;
  for (const unit of units) {
    if (unit.dead || unit.faction !== faction) continue;
    const distance = Math.hypot(unit.x - x, unit.z - z);
    if (distance >= least || (needSight && !grid.los(x, z, unit.x, unit.z, true))) continue;
    least = distance;
    nearest = unit;
  }
  return nearest;
}

/** All living ones of a side whom a circle touches. */
export function enemiesIn({ units }: RpgGame, x: number, z: number, radius: number, faction: Faction = 1): RpgUnit[] {
  return units.filter(
    unit => !unit.dead && unit.faction === faction && Math.hypot(unit.x - x, unit.z - z) <= radius + unit.radius,
  );
}

/** The place itself, or one on the way to it that the hero can reach. */
export function clampAim({ heroUnit }: RpgGame, { x, z }: Readonly<Spot>, range: number): Spot {
  const distance = heroUnit?.dist({ x, z }) ?? 0;
  if (!heroUnit || distance <= range) return { x, z };
  const part = range / distance;
  return { x: heroUnit.x + (x - heroUnit.x) * part, z: heroUnit.z + (z - heroUnit.z) * part };
}
