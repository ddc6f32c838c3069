// Who fights on the hero's side stays with him, and helps him.

import { randomRange } from '../../../base/chance';
import { allyId } from '../../data/tables';
import { hitBy } from '../combat/damage';
import { shoot } from '../combat/projectiles';
import { sound } from '../effects';
import type { RpgGame } from '../game';
import { moveToward, nearestEnemy, place } from '../move';
import type { RpgUnit } from '../unit';
import { closeQuarters, directionTo, raiseBlow } from './blows';

/** From the hero: how far he looks for foes, fights them, is left behind, and follows. */
const ranges = { look: 8, fight: 10, lost: 14, follow: 2.5 } as const;
const raiseTime = 0.18;
/**
 * For strikes; his shots are never critical.
 */
const critChance = 0.05;

/**
 * Seconds between two rings at a run rate of 1; at 1.4 it is about 0.95.
 */
const fourSteps = 4 / 3;

export function friendTurn(game: RpgGame, unit: RpgUnit, dt: number): void {
  const { heroUnit } = game;
  const { actor } = unit;
  if (!heroUnit || heroUnit.dead) {
    actor.play('idle');
    return;
  }
  // Measured from the hero, not from the friend. A foe 9 away is fought on if he is the target
  // already, but not newly chosen, so targets don't flicker at the edge.
  if (!unit.target || unit.target.dead || unit.target.dist(heroUnit) > ranges.fight) {
    unit.target = nearestEnemy(game, heroUnit.x, heroUnit.z, ranges.look, true);
  }
  // Being left behind comes before any fight; the old path is dropped because it began elsewhere.
  if (unit.dist(heroUnit) > ranges.lost) {
    place(game, unit, heroUnit.x + randomRange(-1, 1), heroUnit.z + randomRange(-1, 1));
    unit.path.length = 0;
    return;
  }
  if (unit.target) fight(game, unit, unit.target, dt);
  else follow(game, unit, heroUnit, dt);
  if (actor.anim === 'run' && unit.mobId === allyId) ring(game, unit, dt);
}

function fight(game: RpgGame, unit: RpgUnit, target: RpgUnit, dt: number): void {
  const { actor, def } = unit;
  if (unit.dist(target) > unit.range + target.radius) {
    actor.runRate = 1;
    moveToward(game, unit, target.x, target.z, unit.speed, dt);
    return;
  }
  // An empty path also tells giveWay that he is no longer under way.
  unit.path.length = 0;
  unit.face(target.x, target.z);
  if (unit.cooldown > 0) {
    // Only running is broken off, so a blow still showing can play out.
    if (actor.anim === 'run') actor.play('idle');
    return;
  }
  unit.cooldown = unit.attackTime;
  // Decided when the blow is raised, and kept even if the target comes close before it falls.
  const isShot = def?.proj !== undefined && unit.dist(target) > closeQuarters;
  raiseBlow(game, unit, raiseTime, () => (isShot ? shootAt(game, unit, target) : strike(game, unit, target)));
}

/**
 * Asks only whether the target still lives, not how far he has gone meanwhile.
 */
function strike(game: RpgGame, unit: RpgUnit, target: RpgUnit): void {
  if (target.dead) return;
  hitBy(game, target, { dmg: randomRange(...unit.dmg), crit: Math.random() < critChance }, 'fisico', unit);
}

/**
 * The direction is taken as the shot leaves, so it allows for steps made during the raising.
 */
function shootAt(game: RpgGame, from: RpgUnit, target: RpgUnit): void {
  const { el = 'fisico', proj } = from.def ?? {};
  shoot(game, {
    from,
    dir: directionTo(from, target),
    speed: 12,
    range: from.range + 2,
    roll: { dmg: randomRange(...from.dmg), crit: false },
    faction: 0,
    color: proj === 'veneno' ? '#7ae04a' : '#c070ff',
    arrow: proj === 'flecha',
    el,
  });
}

/** Behind the hero, and faster the farther he is. */
function follow(game: RpgGame, unit: RpgUnit, heroUnit: RpgUnit, dt: number): void {
  const { actor } = unit;
  const distance = unit.dist(heroUnit);
  if (distance <= ranges.follow) {
    actor.play('idle');
    return;
  }
  // At 3 blocks he goes at his own speed, from 4.2 on at 1.4 times that, and just beyond 2.5 at
  // about 0.83.
  const haste = Math.min(1.4, distance / 3);
  const { facing } = heroUnit.actor;
  actor.runRate = haste;
  moveToward(game, unit, heroUnit.x - facing.x, heroUnit.z - facing.z, unit.speed * haste, dt);
}

/** One hears him coming. */
function ring(game: RpgGame, unit: RpgUnit, dt: number): void {
  unit.special -= dt * unit.actor.runRate;
  if (unit.special > 0) return;
  // Adding keeps the remainder, so the beat doesn't drift with the length of frames: from -0.01 it
  // goes to about 1.32.
  unit.special += fourSteps;
  sound(game, 'rpg_bell', 'crystal', { vol: 0.25, pitch: [0.97, 1.03] });
}
