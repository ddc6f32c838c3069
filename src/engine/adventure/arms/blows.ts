// Blows with the tool in the player's hand: one straight ahead, and the spin all around.
import { Vector3 } from 'three';
import { translate } from '../../base/language';
import { Dirt, type Enemy, Foe } from '../../entities/createEntity';
import type { ComponentRecord } from '../../level/definition';
import { numberOf } from '../../level/values';
import type { Engine } from '../../run/engine';
import { deny } from '../../run/play/mishaps';
import { sweepDirt } from '../powers/broom';
import { slashArc } from './flashes';
import { currentWeapon } from './kits';
import { explode } from './missiles';
import { isTarget, sparkColor, strikeEnemy, strikeFoe, wayTo } from './reach';

/** The broom strikes weakly, but far. */
const broom = { damage: 0.4, reach: 1.1, color: '#e8d8a0' };

const spin = { color: '#ffd27a', arcs: [0, 1.57, 3.14, 4.71], dirtReach: 0.5 };

/** What is this near is struck whatever the direction; else it has to lie in the arc, told by the cosine. */
const arc = { near: 0.3, cosine: 0.25 };
/** How much higher or lower than the player the end of a body may be. */
const strikeHeight = 1.2;

/** Beyond their middles, these are hit too. */
const bodyReach = { enemy: 0.4, dirt: 0.6 };
/** Half the height of a heap of dirt. */
const dirtHalf = 0.5;
const push = { weapon: 0.35, broom: 0.6 };

interface Blow {
  readonly from: Vector3;
  /** Of length 1. */
  readonly direction: Vector3;
  readonly reach: number;
  readonly damage: number;
  /** It is the broom's. */
  readonly sweeps: boolean;
}

const center = new Vector3();
const way = new Vector3();
const arcWay = new Vector3();

/** How much harder the player strikes by his strength. */
export function strengthFactor({ arms }: Engine, combat: ComponentRecord): number {
  return 1 + (arms.strength * numberOf(combat, 'perStrength', 0)) / 100;
}

export function slash(engine: Engine, combat: ComponentRecord, from: Vector3, direction: Vector3): void {
  const { arms, sfx } = engine;
  const sweeps = arms.kit === 'broom';
  const tool = sweeps ? broom : currentWeapon(engine);
  arms.attackT = numberOf(combat, 'cooldown', 0);
  const reach = numberOf(combat, 'range', 0) * tool.reach;
  slashArc(engine, from, direction, reach, tool.color);
  sfx.play('strike', { pitch: sweeps ? 0.85 : 1.1, vol: 0.6 });
  const damage = Math.round(numberOf(combat, 'damage', 0) * strengthFactor(engine, combat) * tool.damage);
  meleeHit(engine, { from, direction, reach, damage, sweeps });
}

export function spinAround(engine: Engine, combat: ComponentRecord, from: Vector3): void {
  const { arms, avatar, bullets, sfx } = engine;
  if (arms.spinT > 0) {
    deny(engine, translate('O giro está recarregando'));
    return;
  }
  const sweeps = arms.kit === 'broom';
  const tool = sweeps ? broom : currentWeapon(engine);
  const radius = numberOf(combat, 'spinRadius', 0);
  const color = sweeps ? broom.color : spin.color;
  avatar.attack();
  arms.spinT = numberOf(combat, 'spinCooldown', 0);
  for (const angle of spin.arcs) {
    slashArc(engine, from, arcWay.set(Math.cos(angle), 0, Math.sin(angle)), radius, color);
  }
  const damage = Math.round(numberOf(combat, 'spinDamage', 0) * strengthFactor(engine, combat) * tool.damage);
  explode(engine, from, radius, damage, spin.color);
  if (sweeps) sweepAround(engine, from, radius + spin.dirtReach);
  bullets.clear(from, radius);
  engine.shake = Math.max(engine.shake, 0.2);
  sfx.play('struck', { pitch: 0.7 });
}

function sweepAround(engine: Engine, from: Vector3, reach: number): void {
  for (const entity of engine.entities) {
    if (!(entity instanceof Dirt) || !entity.alive) continue;
    wayTo(engine, from, entity.center(center), way);
    if (isLevel(way, dirtHalf) && Math.hypot(way.x, way.z) < reach) sweepDirt(engine, entity);
  }
}

/** Strikes all that stands before the player. */
function meleeHit(engine: Engine, blow: Blow): void {
  let hits = 0;
  for (const entity of engine.entities) {
    wayTo(engine, blow.from, entity.center(center), way);
    if (isTarget(engine, entity)) {
      if (entity instanceof Foe ? hitsFoe(engine, entity, blow) : hitsEnemy(engine, entity, blow)) hits++;
    } else if (blow.sweeps && entity instanceof Dirt && entity.alive && inArc(blow, bodyReach.dirt, dirtHalf)) {
      hits++;
      sweepDirt(engine, entity);
    }
  }
  if (hits === 0) return;
  engine.shake = Math.max(engine.shake, 0.08);
  engine.sfx.play('struck', { vol: 0.7 });
}

function hitsFoe(engine: Engine, foe: Foe, blow: Blow): boolean {
  if (!inArc(blow, foe.radius, foe.cfg.height / 2)) return false;
  if (!strikeFoe(engine, foe, center, blow.damage, 22)) engine.burst(center, sparkColor, 8, 4);
  if (!foe.boss) foe.at.addScaledVector(blow.direction, blow.sweeps ? push.broom : push.weapon);
  return true;
}

function hitsEnemy(engine: Engine, enemy: Enemy, blow: Blow): boolean {
  return inArc(blow, bodyReach.enemy, enemy.spec.hh) && strikeEnemy(engine, enemy, center);
}

/** Whether a body at the end of `way` is struck. */
function inArc({ direction, reach }: Blow, radius: number, halfHeight: number): boolean {
  const distance = Math.hypot(way.x, way.z);
  if (distance > reach + radius || !isLevel(way, halfHeight)) return false;
  return distance < arc.near || (way.x * direction.x + way.z * direction.z) / distance >= arc.cosine;
}

function isLevel({ y }: Vector3, halfHeight: number): boolean {
  return Math.abs(y) <= strikeHeight + halfHeight;
}
