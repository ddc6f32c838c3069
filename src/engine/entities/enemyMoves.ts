// What each kind of enemy does in a step: blobs patrol, slimes rise out of the ground, ghosts dash, brutes slam.
import { alongAxis, depthAxis } from '../level/views';
import type { EnemyBody, EnemyContext, EnemyMode } from './enemyBody';
import type { EnemyKind } from './enemyKinds';

/**
 * Called once a step, after along and depth have been set for the current view. A move changes
 * these two and not x and z, which the body works out from them afterwards.
 */
type EnemyMove = (enemy: EnemyBody, dt: number, context: EnemyContext) => void;

export const enemyMoves: Readonly<Record<EnemyKind, EnemyMove>> = {
  blob: patrol,
  slime: lurk,
  ghost: haunt,
  brute: guard,
};

const blobSpeed = 1.5;

/**
 * Frames 1 to 5 at 14 a second.
 */
const slimeRise = 5 / 14;
const slimeBite = 0.9;
const slimeCool = 1.1;
const slimeSight = 2;

const ghost = { speed: 1.2, dashSpeed: 7, dashTime: 0.55, cool: 1.4, sight: 5, sightUp: 0.9, bob: 0.22, bobRate: 2.2 };

const bruteSight = 3;
const bruteCool = 1.6;
const slamFrame = 9;
const lastAttackFrame = 14;
const rest = 0.28;
const shortRest = 0.14;
const blow = 0.07;
/** Seconds that each of a brute's frames shows: 0 to 5 at rest, from 6 on the attack. */
const bruteFrameTimes: readonly number[] = [
  ...[rest, rest, shortRest, rest, rest, shortRest],
  ...[rest, blow, blow, blow, blow, blow, blow, blow, rest],
];

function patrol(enemy: EnemyBody, dt: number, context: EnemyContext): void {
  enemy.ft += dt;
  enemy.frame = Math.floor(8 * enemy.ft) % 4;
  // In the air it keeps moving its legs but gets no further.
  if (!enemy.grounded) return;
  const step = blobSpeed * enemy.spd * dt;
  if (canWalk(enemy, enemy.dir, step, context)) enemy.along += enemy.dir * step;
  // Held from both sides it stands still.
  else if (canWalk(enemy, -enemy.dir, step, context)) enemy.dir = sideOf(-enemy.dir);
}

/**
 * Whether a step to this side stays within range, meets no wall and still has ground under the
 * leading edge.
 */
function canWalk(enemy: EnemyBody, dir: number, step: number, context: EnemyContext): boolean {
  const { home, range, spec, y } = enemy;
  const next = enemy.along + dir * step;
  // Measured in the direction of the step, so an enemy beyond its range may still walk back: at
  // 3.5 to the right with a range of 3, a step right is refused and a step left counts as about
  // −3.5.
  const fromHome = dir * (next - alongAxis(home.x, home.z, context.view));
  // The box tested for walls ends 0.06 above the feet, or the ground it walks on would stop it.
  return (
    (range <= 0 || fromHome <= range) &&
    !enemy.blocked(next, y + 0.02, spec.hw, spec.hh - 0.04, context) &&
    enemy.groundDepth(next + dir * spec.hw, context) !== undefined
  );
}

function lurk(enemy: EnemyBody, dt: number, { pu, py }: EnemyContext): void {
  const ahead = pu - enemy.along;
  // Within 0.2 it keeps its side, so that it doesn't flip to and fro under a player right above
  // it.
  if (Math.abs(ahead) > 0.2) enemy.dir = sideOf(ahead);
  enemy.mt += dt;
  // Holds the time of the mode that runs in this step; entering another mode resets the field, and
  // that mode's frames begin with the next step.
  const { mt } = enemy;
  switch (enemy.mode) {
    case 'rise':
      enemy.frame = Math.min(5, 1 + Math.floor(14 * mt));
      if (mt >= slimeRise) enter(enemy, 'bite');
      break;
    case 'bite':
      enemy.frame = Math.floor(6 * mt) % 2 === 1 ? 4 : 5;
      if (mt >= slimeBite) enter(enemy, 'sink');
      break;
    case 'sink':
      enemy.frame = Math.max(0, 5 - Math.floor(12 * mt));
      // It counts as sunk when frame 0 is reached, after 5 / 12 of a second, and its rest begins
      // then.
      if (enemy.frame > 0) break;
      enter(enemy, 'idle');
      enemy.cool = slimeCool;
      break;
    default:
      enemy.frame = 0;
      if (enemy.cool > 0 || Math.abs(ahead) >= enemy.range || Math.abs(py - enemy.y) >= slimeSight) break;
      enter(enemy, 'rise');
      enemy.events.push('rise');
  }
}

/**
 * The place is kept as an offset from home along the view, and the depth is always that of home.
 * It asks neither for walls nor for ground.
 */
function haunt(enemy: EnemyBody, dt: number, { pu, py, view }: EnemyContext): void {
  const { home, range, spd } = enemy;
  const ahead = pu - enemy.along;
  const homeAlong = alongAxis(home.x, home.z, view);
  let off = enemy.along - homeAlong;
  if (enemy.mode === 'dash') {
    enemy.mt -= dt;
    // The range doesn't end a dash. A ghost carried beyond it turns towards home once it walks
    // again.
    off += enemy.dir * ghost.dashSpeed * spd * dt;
    if (enemy.mt <= 0) {
      enter(enemy, 'idle');
      enemy.cool = ghost.cool;
    }
  } else {
    off += enemy.dir * ghost.speed * spd * dt;
    if (Math.abs(off) > range) enemy.dir = sideOf(-off);
    const sees = Math.abs(py - enemy.y) < ghost.sightUp && Math.abs(ahead) < ghost.sight && ahead * enemy.dir > 0;
    if (sees && enemy.cool <= 0) {
      enter(enemy, 'dash');
      // Must follow enter, which sets the time to 0; a dash counts down from here.
      enemy.mt = ghost.dashTime;
      enemy.events.push('dash');
    }
  }
  enemy.ft += dt;
  enemy.along = homeAlong + off;
  enemy.depth = depthAxis(home.x, home.z, view);
  // Neighbours do not bob in step.
  enemy.y = home.y + ghost.bob * Math.sin(ghost.bobRate * enemy.ft + home.x + home.z);
  // Frames 0 and 1 look right, 2 and 3 left, and the odd ones dash: dashing left gives 3.
  enemy.frame = (enemy.dir === 1 ? 0 : 2) + (enemy.mode === 'dash' ? 1 : 0);
}

/**
 * Each frame lasts for its own time in the table. At rest frames 0 to 5 go round, and an attack
 * runs once from 6 to 14.
 */
function guard(enemy: EnemyBody, dt: number, { pu, py }: EnemyContext): void {
  const ahead = pu - enemy.along;
  enemy.ft += dt;
  const frameOver = enemy.ft > (bruteFrameTimes[enemy.frame] ?? 0);
  if (frameOver) enemy.ft = 0;
  if (enemy.mode === 'attack') {
    if (frameOver) swing(enemy);
    // During an attack it doesn't turn, so a player who gets behind it is out of the wave's way.
    return;
  }
  if (Math.abs(ahead) > 0.3) enemy.dir = sideOf(ahead);
  if (frameOver) enemy.frame = (enemy.frame + 1) % 6;
  const sees = Math.abs(ahead) < enemy.range && Math.abs(py - enemy.y) < bruteSight;
  if (!sees || enemy.cool > 0 || enemy.invuln > 0) return;
  enter(enemy, 'attack');
  enemy.frame = 6;
  // Without this, time left over from the resting frame would shorten the warning. Frames 6 to 8
  // give the player about 0.28 + 0.07 + 0.07 = 0.42 seconds.
  enemy.ft = 0;
}

/** The next picture of a brute's attack. */
function swing(enemy: EnemyBody): void {
  if (enemy.frame === lastAttackFrame) {
    enter(enemy, 'idle');
    enemy.frame = 0;
    enemy.cool = bruteCool;
    return;
  }
  enemy.frame++;
  // Reported once, on reaching the frame from which the body also counts the wave among the boxes
  // that hurt.
  if (enemy.frame === slamFrame) enemy.events.push('slam');
}

function enter(enemy: EnemyBody, mode: EnemyMode): void {
  enemy.mode = mode;
  enemy.mt = 0;
}

/**
 * Zero counts as the right side, so the result is never 0 and can be used as a factor.
 */
function sideOf(value: number): 1 | -1 {
  return value < 0 ? -1 : 1;
}
