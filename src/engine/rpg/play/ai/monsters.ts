// A monster's turn: it strolls, sees somebody, chases and strikes him, and goes home when he is too far away.
import { randomRange } from '../../../base/chance';
import type { Monster } from '../../data/design';
import { ground, pixel, popup, puff, sound } from '../effects';
import type { RpgGame } from '../game';
import { findWay, followPath, moveToward, place, step } from '../move';
import type { RpgUnit, Spot } from '../unit';
import { inSafe } from '../zones';
import { attack, isShooter } from './blows';
import { bossTrick } from './bosses';

/** How far a monster sees whose record doesn't say, and how far it goes from home. */
const sights = { boss: 10, shooter: 8, usual: 7 } as const;
const leashes = { boss: 14, usual: 12 } as const;

/** Whoever stands so near to one who has seen the hero turns with it. */
const packRange = 5;
/** A shooter keeps away at least so far. */
const shooterGap = 3;
/** The share of its life that comes back each second on the way home. */
const healing = 0.3;
const home = { reached: 1.5, far: 4 } as const;
const stroll = { length: 2.5, speed: 0.4, runRate: 0.6 } as const;
const flight = { speed: 1.15, runRate: 1.3, turn: 1.2 } as const;

export function monsterTurn(game: RpgGame, unit: RpgUnit, dt: number): void {
  const { def } = unit;
  if (!def) return;
  const speed = unit.speed * (1 - unit.slowShare);
  if (unit.returning && !comesHome(game, unit, speed, dt)) return;
  if (unit.fleeTime > 0) {
    flee(game, unit, speed, dt);
    return;
  }
  if (def.flee && !unit.fled && unit.target && unit.hp < unit.maxHp * def.flee) {
    takeFlight(game, unit);
    return;
  }
  const leash = def.chase ?? (unit.boss ? leashes.boss : leashes.usual);
  if (!unit.target || unit.target.dead) lookOut(game, unit, def, leash);
  const { target } = unit;
  if (unit.dist(unit.spawn) > leash || (target && isOutOfBounds(game, unit, target, leash))) {
    turnHome(game, unit);
  } else if (target) {
    unit.actor.runRate = 1;
    engage(game, unit, target, speed, dt);
  } else {
    strollAbout(game, unit, speed, dt);
  }
}

/** Tells whether it has arrived. */
function comesHome(game: RpgGame, unit: RpgUnit, speed: number, dt: number): boolean {
  const { spawn } = unit;
  unit.hp = Math.min(unit.maxHp, unit.hp + healing * unit.maxHp * dt);
  if (unit.dist(spawn) < home.reached) {
    unit.returning = false;
    unit.path.length = 0;
    if (unit.hp >= unit.maxHp) unit.fled = false;
    return true;
  }
  unit.actor.runRate = 1;
  // With the way just looked for, it will find none.
  if (!moveToward(game, unit, spawn.x, spawn.z, speed, dt) && unit.repath > 0.5) place(game, unit, spawn.x, spawn.z);
  return false;
}

function turnHome({ control }: RpgGame, unit: RpgUnit): void {
  unit.target = undefined;
  unit.aggro = false;
  unit.returning = true;
  unit.path.length = 0;
  if (control.selected === unit) control.selected = undefined;
}

function takeFlight(game: RpgGame, unit: RpgUnit): void {
  unit.fled = true;
  unit.fleeTime = randomRange(3, 5);
  callOut(game, unit);
  sound(game, 'rpg_mob_die', 'hurt', { pitch: 1.6, vol: 0.5 });
}

function callOut(game: RpgGame, { actor, x, z }: RpgUnit): void {
  popup(game, x, ground + actor.h + 0.2, z, '!', '#9ad4ff', true);
}

function flee(game: RpgGame, unit: RpgUnit, speed: number, dt: number): void {
  const { actor, fleeTime, target } = unit;
  unit.fleeTime -= dt;
  if (unit.fleeTime <= 0) {
    turnHome(game, unit);
    return;
  }
  if (!target || target.dead) return;
  const away = unit.dist(target);
  const chance = 2 * Math.PI * Math.random();
  let angle = away > 0 ? Math.atan2(unit.z - target.z, unit.x - target.x) : chance;
  if (!walk(game, unit, angle, flight.speed * speed * dt)) {
    angle += Math.random() < 0.5 ? flight.turn : -flight.turn;
    walk(game, unit, angle, speed * dt);
  }
  actor.runRate = flight.runRate;
  actor.play('run');
  // One mark after the other: it is seen for as long as it runs.
  if (Math.floor(fleeTime) !== Math.floor(unit.fleeTime)) callOut(game, unit);
  if (Math.random() < 12 * dt) {
    const drop = { up: 1.5, spread: 1, life: 0.4, size: 2 * pixel, color: '#7ac4ff', gravity: 6 };
    puff(game, 1, [unit.x, ground + actor.h, unit.z], drop);
  }
}

function walk(game: RpgGame, unit: RpgUnit, angle: number, length: number): boolean {
  const [dx, dz] = [Math.cos(angle), Math.sin(angle)];
  unit.face(unit.x + dx, unit.z + dz);
  return step(game, unit, dx * length, dz * length);
}

/** The hero hears and reads with whom he has to do before the first blow. */
function announce(game: RpgGame, boss: RpgUnit): void {
  game.bossNear = boss;
  sound(game, 'rpg_boss', 'portal', { pitch: 0.9 });
}

/** Finds the nearest one whom it sees, and turns those round it on him. */
function lookOut(game: RpgGame, unit: RpgUnit, def: Monster, leash: number): void {
  const sight = def.aggro ?? sights[unit.boss ? 'boss' : isShooter(def) ? 'shooter' : 'usual'];
  const target = nearestPrey(game, unit, sight, leash);
  const isNew = target && !unit.aggro;
  unit.target = target;
  unit.aggro = target !== undefined;
  if (!isNew) return;
  if (unit.boss) announce(game, unit);
  for (const other of game.units) {
    if (other.dead || other.faction !== 1 || other.target || unit.dist(other) >= packRange) continue;
    other.target = target;
    other.aggro = true;
    // Straight on at first: ways are not looked for all at once.
    other.path = [{ x: target.x, z: target.z }];
    other.repath = 0.3 * Math.random();
  }
}

function nearestPrey(game: RpgGame, unit: RpgUnit, sight: number, leash: number): RpgUnit | undefined {
  const { grid, phase, units } = game;
  let nearest: RpgUnit | undefined;
  let least = sight;
  for (const other of units) {
    if (other.faction !== 0 || other.dead || (other.kind === 'hero' && phase !== 'play')) continue;
    const distance = unit.dist(other);
    if (distance >= least || other.dist(unit.spawn) >= leash + 2 || inSafe(game, other.x, other.z)) continue;
    if (!grid.los(unit.x, unit.z, other.x, other.z, true)) continue;
    least = distance;
    nearest = other;
  }
  return nearest;
}

function isOutOfBounds(game: RpgGame, { spawn }: RpgUnit, target: RpgUnit, leash: number): boolean {
  return target.dist(spawn) > leash + 4 || inSafe(game, target.x, target.z);
}

function strollAbout(game: RpgGame, unit: RpgUnit, speed: number, dt: number): void {
  const { actor } = unit;
  if (unit.speed <= 0) {
    actor.play('idle');
    return;
  }
  unit.wander -= dt;
  if (unit.wander <= 0) {
    unit.wander = randomRange(2, 6);
    unit.path = strollFrom(game, unit);
  }
  actor.runRate = stroll.runRate;
  actor.play(followPath(game, unit, stroll.speed * speed, dt) ? 'run' : 'idle');
}

/** Home where that is far, else anywhere near. */
function strollFrom(game: RpgGame, unit: RpgUnit): Spot[] {
  const { spawn } = unit;
  if (unit.dist(spawn) > home.far) return findWay(game, unit, spawn.x, spawn.z) ?? [];
  const angle = 2 * Math.PI * Math.random();
  const x = unit.x + stroll.length * Math.cos(angle);
  const z = unit.z + stroll.length * Math.sin(angle);
  return game.grid.fits(x, z) && game.grid.los(unit.x, unit.z, x, z) ? [{ x, z }] : [];
}

function engage(game: RpgGame, unit: RpgUnit, target: RpgUnit, speed: number, dt: number): void {
  const { actor, def } = unit;
  if (!def) return;
  if (unit.boss) {
    unit.special -= dt;
    if (unit.special <= 0) {
      unit.special = randomRange(5, 8);
      bossTrick(game, unit, target, def);
      return;
    }
  }
  const distance = unit.dist(target);
  if (isShooter(def) && def.ai !== 'boss' && distance < shooterGap) {
    const angle = Math.atan2(unit.z - target.z, unit.x - target.x);
    actor.play(walk(game, unit, angle, speed * dt) ? 'run' : 'idle');
  } else if (distance <= unit.range + target.radius && game.grid.los(unit.x, unit.z, target.x, target.z, true)) {
    unit.path.length = 0;
    unit.face(target.x, target.z);
    if (unit.cooldown <= 0) attack(game, unit, target, def);
    else if (actor.anim === 'run') actor.play('idle');
  } else if (unit.speed > 0) {
    moveToward(game, unit, target.x, target.z, speed, dt);
  } else if (actor.anim === 'run') {
    actor.play('idle');
  }
}
