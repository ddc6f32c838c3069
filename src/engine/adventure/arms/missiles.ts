// Missiles in the air, and what explodes.
import { Group, Mesh, MeshBasicMaterial, type Object3D, SphereGeometry, Vector3, type Vector3Like } from 'three';
import { pixelsPerUnit } from '../../base/common';
import { Foe } from '../../entities/createEntity';
import { sharedLook } from '../../entities/looks';
import { alongAxis, roundCell } from '../../level/views';
import type { Engine } from '../../run/engine';
import { drawOnce } from '../../scene/firstPicture';
import { blastFlash } from './flashes';
import { isTarget, strikeEnemy, strikeFoe, wayTo } from './reach';

export interface Missile {
  readonly obj: Object3D;
  readonly pos: Vector3;
  /** Level with the ground, of length 1. */
  readonly dir: Vector3;
  /** How far it has flown. */
  dist: number;
  readonly range: number;
  readonly dmg: number;
}

export interface MissileKind {
  readonly color: string;
  readonly range: number;
  readonly damage: number;
  /** How far above the given place it starts. */
  readonly raised?: number;
}

const speed = 9;
/** How far before the player it starts. */
const ahead = 0.4;
const magicShot = { color: '#b46bff', range: 9, pause: 0.45 };
const blast = { radius: 0.9, color: '#a45cff' };

/** How near a missile must come to a foe's body, and to the middle of an enemy's. */
const hitReach = { foe: 0.25, enemy: 0.7 };
/** How much an enemy's body adds to the reach of an explosion. */
const enemyRadius = 0.4;

const trail = {
  perSecond: 36,
  particle: { color: '#c9a8ff', life: 0.3, spread: 0.3, size: 3 / pixelsPerUnit, sizeEnd: 1 / pixelsPerUnit },
};

const center = new Vector3();
const way = new Vector3();

/** Fires the magic shot. */
export function shootMagic(engine: Engine, from: Vector3, direction: Vector3, damage: number): void {
  engine.arms.attackT = magicShot.pause;
  launch(engine, from, direction, { ...magicShot, damage });
}

export function launch(
  { adventure, levelRoot, sea, sfx }: Engine,
  from: Readonly<Vector3Like>,
  direction: Vector3,
  { color, damage, raised = 0, range }: MissileKind,
): void {
  const pos = new Vector3(from.x, from.y + raised, from.z).addScaledVector(direction, ahead);
  const obj = missileLook(color);
  obj.position.copy(pos);
  levelRoot.add(obj);
  // The ground beside the blocks stands still, so it is enough to look along the way once.
  const free = sea?.raycastDistance(pos, direction, range) ?? range;
  adventure.missiles.push({ obj, pos, dir: direction.clone(), dist: 0, range: free, dmg: damage });
  sfx.play('shot', { vol: 0.6 });
}

/** Puts their look into the next picture. */
export function rehearseMissiles({ levelRoot }: Engine): void {
  drawOnce(levelRoot, ball(1, '#ffffff', 1));
}

function missileLook(color: string): Object3D {
  return sharedLook(`missile:${color}`, () => {
    // Paint, not light, so that it shows on snow. The white core comes later, and shines through.
    const core = ball(0.12, '#ffffff', 1);
    core.renderOrder = 1;
    return new Group().add(ball(0.26, color, 0.85), core);
  });
}

function ball(radius: number, color: string, opacity: number): Mesh {
  const material = new MeshBasicMaterial({ color, opacity, transparent: true, depthWrite: false, fog: false });
  return new Mesh(new SphereGeometry(radius, 12, 10), material);
}

/** Hurts every foe within the radius. */
export function explode(engine: Engine, at: Vector3, radius: number, damage: number, color: string): void {
  engine.burst(at, color, 26, 5);
  // Who comes because of those that it beats is not hurt yet.
  for (const entity of engine.entities.filter(other => isTarget(engine, other))) {
    const distance = wayTo(engine, at, entity.center(center), way).length();
    if (entity instanceof Foe) {
      if (distance < radius + entity.radius) strikeFoe(engine, entity, center, damage, 20);
    } else if (distance < radius + enemyRadius) strikeEnemy(engine, entity, center);
  }
}

/** Once a frame while the level is played. */
export function updateMissiles(engine: Engine, dt: number): void {
  const { missiles } = engine.adventure;
  for (let i = missiles.length - 1; i >= 0; i--) {
    const missile = missiles[i];
    if (!missile || flyOn(engine, missile, dt)) continue;
    missiles.splice(i, 1);
    missile.obj.removeFromParent();
    blastFlash(engine, missile.pos, blast.radius, blast.color);
    engine.sfx.play('burst', { vol: 0.6 });
    explode(engine, missile.pos, blast.radius, missile.dmg, blast.color);
  }
}

/** False when the missile has met something, or come to the end of its way. */
function flyOn(engine: Engine, missile: Missile, dt: number): boolean {
  const { dir, obj, pos, range } = missile;
  pos.addScaledVector(dir, speed * dt);
  missile.dist += speed * dt;
  obj.position.copy(pos).y += 0.05 * Math.sin(3 * missile.dist);
  if (missile.dist > range || isWall(engine, pos) || meetsTarget(engine, pos)) return false;
  if (Math.random() < trail.perSecond * dt) engine.fxAdd.spawn({ ...trail.particle, pos });
  return true;
}

function meetsTarget(engine: Engine, pos: Vector3): boolean {
  for (const entity of engine.entities) {
    if (!isTarget(engine, entity)) continue;
    const reach = entity instanceof Foe ? entity.radius + hitReach.foe : hitReach.enemy;
    if (wayTo(engine, pos, entity.center(center), way).length() <= reach) return true;
  }
  return false;
}

/** In the side view all that stands in the same place of the picture is a wall, however deep it is. */
function isWall({ ctrl, view, world }: Engine, { x, y, z }: Vector3): boolean {
  if (ctrl !== 'platformer') return world.solidPoint(x, y, z);
  return world.solidAt(roundCell(alongAxis(x, z, view)), roundCell(y), view);
}
