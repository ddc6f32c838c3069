// What flies and strikes.
import type { Element, Skill } from '../../data/design';
import { explosion, ground, pixel, puff, sound } from '../effects';
import type { ProjectileLook, RpgGame, RpgProjectile } from '../game';
import { gainRes } from '../heroState';
import { enemiesIn } from '../move';
import type { DamageRoll, Faction, RpgUnit, Spot } from '../unit';
import { runWaits } from '../waits';
import { inSafe } from '../zones';
import { drinkLife, hitBy, hurt } from './damage';
import { leaveTrail } from './trails';

export interface ShotSpec {
  readonly from: RpgUnit;
  /** Of length 1. */
  readonly dir: Readonly<Spot>;
  readonly speed: number;
  /**
   * Becomes a lifetime, range / speed, so it measures the path flown, curves included. The speed
   * must not be 0.
   */
  readonly range: number;
  readonly roll: DamageRoll;
  readonly faction: Faction;
  readonly skill?: Skill;
  readonly color: string;
  readonly arrow?: boolean;
  readonly pierce?: boolean;
  readonly el: Element;
  readonly homing?: RpgUnit;
}

/**
 * Elements without an entry fly as an orb, and arrows look like arrows whatever their element.
 */
const lookByElement: Partial<Record<Element, ProjectileLook>> = {
  osso: 'bone',
  fogo: 'fire',
  sombra: 'orb',
  raio: 'bolt',
  veneno: 'spit',
};

/** The share of its course that a homing one changes in a second. */
const homingTurn = 2.5;

/**
 * Puts the shot 0.4 ahead of the shooter, at a little under half his height; it first moves in the
 * next updateProjectiles. Each shot gets a hit set of its own, as findVictims writes to it.
 */
export function shoot(game: RpgGame, shot: ShotSpec): void {
  const { arrow = false, color, dir, el, faction, from, homing, pierce = false, range, roll, skill, speed } = shot;
  game.projectiles.push({
    x: from.x + 0.4 * dir.x,
    y: ground + 0.45 * from.actor.h,
    z: from.z + 0.4 * dir.z,
    vx: dir.x * speed,
    vz: dir.z * speed,
    life: range / speed,
    roll,
    faction,
    owner: from,
    radius: arrow ? 0.25 : 0.35,
    pierce,
    hit: new Set(),
    skill,
    el,
    color,
    homing,
    look: arrow ? 'arrow' : (lookByElement[el] ?? 'orb'),
    isShaft: arrow,
  });
}

/** Then whatever was to happen later happens. */
export function updateProjectiles(game: RpgGame, dt: number): void {
  const { projectiles } = game;
  // Backwards, so that taking one out doesn't shift those still to come. A shot added meanwhile
  // lies behind the index and waits for the next frame.
  for (let i = projectiles.length - 1; i >= 0; i--) {
    const shot = projectiles[i];
    if (shot && !fly(game, shot, dt)) projectiles.splice(i, 1);
  }
  runWaits(game, dt);
}

/** Tells whether it flies on. */
function fly(game: RpgGame, shot: RpgProjectile, dt: number): boolean {
  if (shot.homing && !shot.homing.dead) steer(shot, shot.homing, dt);
  const { x, z } = shot;
  shot.x += shot.vx * dt;
  shot.z += shot.vz * dt;
  shot.life -= dt;
  leaveTrail(game, shot);
  const isStopped =
    shot.life <= 0 || game.grid.blocksShot(shot.x, shot.z) || (shot.faction === 1 && inSafe(game, shot.x, shot.z));
  // A shot that is stopped in this step no longer looks for victims, so its last step strikes
  // nobody.
  if (!isStopped && !findVictims(game, shot)) return true;
  // What stops it may be a wall, and so it ends before that.
  if (isStopped) Object.assign(shot, { x, z });
  land(game, shot);
  return false;
}

/**
 * Blends the present direction with the one to the target and brings the result back to the old
 * speed. At 1/60 second the target's part is 2.5 / 60, about 4 percent; the limit of 1 keeps a
 * long frame from turning it past the target.
 */
function steer(shot: RpgProjectile, { x, z }: RpgUnit, dt: number): void {
  const speed = Math.hypot(shot.vx, shot.vz);
  // On the very spot of the target the distance is 0, and the division would give NaN.
  const distance = Math.hypot(x - shot.x, z - shot.z) || 1;
  const part = Math.min(1, homingTurn * dt);
  const dx = (1 - part) * (shot.vx / speed) + part * ((x - shot.x) / distance);
  const dz = (1 - part) * (shot.vz / speed) + part * ((z - shot.z) / distance);
  const length = Math.hypot(dx, dz) || 1;
  shot.vx = (dx / length) * speed;
  shot.vz = (dz / length) * speed;
}

/** Tells whether it ends in one. */
function findVictims(game: RpgGame, shot: RpgProjectile): boolean {
  const { faction, hit, pierce } = shot;
  for (const unit of game.units) {
    if (unit.dead || unit.faction === faction) continue;
    const reach = shot.radius + unit.radius;
    const dx = unit.x - shot.x;
    const dz = unit.z - shot.z;
    // Those already struck are passed over, or a piercing shot would hurt the same body in each
    // frame that it overlaps it.
    if (dx * dx + dz * dz >= reach * reach || hit.has(unit.id)) continue;
    hit.add(unit.id);
    // Only shots of the hero's side carry their skill and their crit into the blow; others deal
    // the plain damage.
    if (faction === 0) strike(game, shot, unit);
    else hurt(game, unit, shot.roll.dmg, shot.el, shot.owner);
    // The first in the order of the list, which need not be the nearest.
    if (!pierce) return true;
  }
  return false;
}

function strike(game: RpgGame, shot: RpgProjectile, unit: RpgUnit): void {
  const { color, el, owner, roll, skill, x, z } = shot;
  hitBy(game, unit, roll, el, owner);
  if (!skill) return;
  const { explode = 0, gain = 0, leech = 0 } = skill;
  if (leech > 0) {
    // Measured by the damage rolled, not by the life that the struck one really lost.
    drinkLife(game, roll.dmg * leech);
    flyBack(game, unit);
  }
  if (gain > 0) gainRes(game, gain);
  if (explode <= 0) return;
  // A roll of 10 gives 6 to those around, never as a crit. The circle lies round the shot, not
  // round the one it struck, and a piercing shot bursts anew at each body.
  const blast = { dmg: 0.6 * roll.dmg, crit: false };
  for (const other of enemiesIn(game, x, z, explode)) if (other !== unit) hitBy(game, other, blast, el);
  explosion(game, x, z, explode, color);
}

/** The life that the hero wins flies to him. */
function flyBack(game: RpgGame, { actor, x, z }: RpgUnit): void {
  const { heroUnit } = game;
  if (!heroUnit) return;
  const life = 0.45;
  // Covers the way in just the particles' lifetime: over 3 blocks that is 3 / 0.45, about 6.7 a
  // second.
  const [vx, vz] = [(heroUnit.x - x) / life, (heroUnit.z - z) / life];
  puff(game, 6, [x, ground + 0.5 * actor.h, z], { vx, vz, spread: 0.6, life, size: 3 * pixel, color: '#ff3a4a' });
}

function land(game: RpgGame, { color, isShaft, vx, vz, x, y, z }: RpgProjectile): void {
  puff(game, 6, [x, y, z], { spread: 1.6, life: 0.3, size: 2 * pixel, color });
  // Arrows leave a shaft wherever they end, in a body as well as at a wall, turned the way they
  // last flew.
  if (!isShaft) return;
  game.effects.push({ kind: 'shaft', x, z, angle: Math.atan2(vz, vx), color, life: 1, t: 0 });
  // A hard tick.
  sound(game, 'rpg_hit', 'hurt', { vol: 0.35, pitch: [1.5, 1.7] });
}
