// Lets lights and lanternfish appear around the player, ever faster and with more fish among them.
import { MathUtils, Vector3 } from 'three';
import { lerp } from '../base/common';
import { isRecord } from '../base/records';
import { releaseTree } from '../base/shared';
import { Lanternfish, LightOrb } from '../entities/createEntity';
import type { Entity } from '../entities/entity';
import type { ComponentRecord, LevelDef, Vec3 } from '../level/definition';
import { numberOf } from '../level/values';
import type { Engine } from '../run/engine';
import { isPlace } from '../run/load/wholeLevel';
import type { TerrainWorld } from '../scene/undersea/terrainWorld';

interface SpawnedEntity {
  readonly e: Entity;
  /** Seconds left. */
  life: number;
}

export interface SpawnerState {
  readonly spawned: SpawnedEntity[];
  /** Seconds until the next one appears. */
  spawnT: number;
  /** Seconds for which they have been appearing. */
  playT: number;
}

/** The last seconds of a life, in which it blinks. */
const blinkTime = 1.2;

/** What a place must offer, and how many are tried. */
const tries = 8;
const room = 0.4;
const leastDistance = 3;

/** Level's own places count that are nearer than this many times the radius. */
const pointReach = 2.5;
const heightSpread = 2;

/** Ground is looked for from this much higher, and places lie this much over it. */
const groundSearch = 6;
const overGround = { least: 1, spread: 3 };

const place = new Vector3();
const touched = new Vector3();

export function newSpawnerState(): SpawnerState {
  return { spawned: [], spawnT: 0, playT: 0 };
}

export function updateSpawner(engine: Engine, dt: number): void {
  const { spawned } = engine.adventure.spawner;
  for (let i = spawned.length - 1; i >= 0; i--) {
    const entry = spawned[i];
    if (entry && !lives(entry, dt)) takeOut(engine, i);
  }
  const settings = engine.comp('spawner');
  if (settings) spawnInTime(engine, settings, dt);
}

function lives(entry: SpawnedEntity, dt: number): boolean {
  entry.life -= dt;
  const { e, life } = entry;
  if (!e.alive || life <= 0) return false;
  if (life < blinkTime) e.obj.visible = Math.floor(10 * life) % 2 === 0;
  return true;
}

function takeOut({ adventure, entities }: Engine, i: number): void {
  for (const { e } of adventure.spawner.spawned.splice(i, 1)) {
    entities.splice(entities.indexOf(e), 1);
    e.obj.removeFromParent();
    releaseTree(e.obj);
  }
}

function spawnInTime(engine: Engine, settings: ComponentRecord, dt: number): void {
  const { adventure, def } = engine;
  const { spawned, spawnT } = adventure.spawner;
  const read = (key: string): number => numberOf(settings, key, 0);
  adventure.spawner.playT += dt;
  adventure.spawner.spawnT = spawnT - dt;
  if (spawnT > dt || spawned.length >= read('max')) return;
  const ramp = Math.min(1, adventure.spawner.playT / read('ramp'));
  adventure.spawner.spawnT = lerp(read('interval'), read('minInterval'), ramp);
  if (!findPlace(engine, spawnPoints(def), read('radius'))) return;
  const fishChance = lerp(read('monsterChance'), read('maxMonsterChance'), ramp) + adventure.zone.bonus;
  spawn(engine, Math.random() < fishChance, read('lifetime'));
}

/** The places that the level names for it. */
function spawnPoints({ scene3d }: LevelDef): Vec3[] {
  const points = isRecord(scene3d) ? scene3d.spawnPoints : undefined;
  return Array.isArray(points) ? points.filter(isPlace) : [];
}

/** Sets `place` to a free one near the player; false when there was none among those tried. */
function findPlace({ player, sea, world }: Engine, points: readonly Vec3[], radius: number): boolean {
  const near = points.filter(([x, , z]) => Math.hypot(x - player.x, z - player.z) < pointReach * radius);
  for (let i = 0; i < tries; i++) {
    const point = near[Math.floor(near.length * Math.random())];
    if (point) place.set(...point);
    else place.set(spread(radius), spread(heightSpread), spread(radius)).add(player);
    if (sea && !riseAbove(sea)) continue;
    const { x, y, z } = place;
    if (place.distanceTo(player) >= leastDistance && !world.sphereSolid(x, y, z, room)) return true;
  }
  return false;
}

/** Lifts `place` off an undersea ground; false when there is something in the way there. */
function riseAbove(sea: TerrainWorld): boolean {
  const { x, y, z } = place;
  const ground = sea.groundBelow(x, y + groundSearch, z);
  place.y = Math.max(y, ground + overGround.least + overGround.spread * Math.random());
  return !sea.collideSphere(touched.copy(place), room);
}

function spread(most: number): number {
  return MathUtils.randFloatSpread(2 * most);
}

function spawn(engine: Engine, fish: boolean, life: number): void {
  const { x, y, z } = place;
  const e = fish
    ? new Lanternfish({ type: 'lanternfish', pos: [x, y - 0.5, z], rot: 360 * Math.random() })
    : new LightOrb({ type: 'light', pos: [x, y, z] });
  engine.levelRoot.add(e.obj);
  engine.entities.push(e);
  engine.adventure.spawner.spawned.push({ e, life });
}
