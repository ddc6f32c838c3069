// All but the hero have their turn.
import { MathUtils } from 'three';
import { kill } from '../combat/damage';
import { updateStatuses } from '../combat/statuses';
import type { RpgGame } from '../game';
import type { RpgUnit } from '../unit';
import { raisePicture } from './blows';
import { giveWay } from './crowd';
import { friendTurn } from './friends';
import { monsterTurn } from './monsters';

/** Monsters farther from the hero stand still. */
const wakeRange = 30;

/** Farther away nobody minds who stands in whom. */
const crowdRange = 20;

/** Less than this share of its speed is no progress. It runs on against others for so long, in seconds. */
const leastProgress = 0.15;
const patience = 0.25;
const mostHeldUp = 0.4;

/** A stunned one looks to each side for so many seconds. */
const lookTime = 0.25;

export function updateUnits(game: RpgGame, dt: number): void {
  const { heroUnit, units } = game;
  if (!heroUnit) return;
  for (const unit of units) {
    if (unit === heroUnit || unit.dead) continue;
    const distance = unit.dist(heroUnit);
    if (unit.faction === 1 && distance > wakeRange) continue;
    const { actor, x, z } = unit;
    const { anim, animT } = actor;
    takeTurn(game, unit, dt);
    if (unit.dead || distance > crowdRange) continue;
    giveWay(game, unit, dt);
    if (!isHeldUp(unit, x, z, dt)) continue;
    actor.play('idle');
    if (anim === 'idle') actor.animT = animT;
  }
}

/** Whether one who wants to run hasn't got on for a while: nobody runs on the spot behind others. */
function isHeldUp(unit: RpgUnit, x: number, z: number, dt: number): boolean {
  const isRunning = unit.actor.anim === 'run' && unit.windup <= 0;
  const isStuck = isRunning && Math.hypot(unit.x - x, unit.z - z) < leastProgress * unit.speed * dt;
  unit.heldUp = isStuck ? Math.min(mostHeldUp, unit.heldUp + dt) : Math.max(0, unit.heldUp - dt);
  return isRunning && unit.heldUp > patience;
}

function takeTurn(game: RpgGame, unit: RpgUnit, dt: number): void {
  updateStatuses(game, unit, dt);
  if (unit.dead || !goesOn(game, unit, dt)) return;
  unit.cooldown = Math.max(0, unit.cooldown - dt);
  if (unit.stun > 0) {
    lookAround(game, unit);
  } else if (unit.windup > 0) {
    unit.windup -= dt;
    raisePicture(unit);
  } else if (!unit.def?.dummy || standsReady(unit, dt)) {
    if (unit.faction === 0) friendTurn(game, unit, dt);
    else monsterTurn(game, unit, dt);
  }
}

/** Who was called for a time goes when it is over. */
function goesOn(game: RpgGame, unit: RpgUnit, dt: number): boolean {
  if (unit.life <= 0) return true;
  unit.life -= dt;
  if (unit.life <= 0) kill(game, unit);
  return unit.life > 0;
}

/** A dummy is whole again soon after its last hit. Tells whether it does anything else. */
function standsReady(unit: RpgUnit, dt: number): boolean {
  unit.special -= dt;
  if (unit.special <= 0) unit.hp = unit.maxHp;
  // At 0 a boss would show his trick.
  unit.special = Math.max(0.01, unit.special);
  return unit.def?.ai !== 'passive';
}

/** To the left and to the right of the picture. */
function lookAround({ cfg }: RpgGame, { actor, stun }: RpgUnit): void {
  const side = Math.floor(stun / lookTime) % 2 === 0 ? 1 : -1;
  const yaw = MathUtils.degToRad(cfg.yaw);
  actor.facing.x = side * Math.cos(yaw);
  actor.facing.z = -side * Math.sin(yaw);
  actor.play('idle');
}
