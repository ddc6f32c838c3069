// Who comes, goes and walks in a scene.
import { Vector3 } from 'three';
import { Foe, Npc, Portal } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import { screenSide } from '../../level/views';
import { platformPhysics } from '../../player/platformPhysics';
import type { Engine } from '../../run/engine';
import { isoFree, spawnController } from '../../run/play/controllers';
import type { RunningCutscene } from './cutscene';
import type { CutsceneStep } from './cutsceneSteps';

/** Units a second. */
const villagerSpeed = 4.5;
const otherSpeed = 6;
/** A foe hurries by this factor. */
const foeHurry = 1.4;

const skipHeight = 0.14;
const skipRate = 11;

/** Whoever walks more than this to a side of the screen turns there. */
const sideLook = 0.05;

const to = new Vector3();
const place = new Vector3();

/** The entities with this tag. */
function cutTag({ entities }: Engine, tag: string): Entity[] {
  return entities.filter(({ def }) => def.tag === tag);
}

export function appear(engine: Engine, tag: string): void {
  for (const entity of cutTag(engine, tag)) {
    // Where it is: `revive` would send a foe home.
    entity.alive = true;
    entity.obj.visible = true;
    if (entity instanceof Portal) entity.setOpen(true);
    puff(engine, entity);
  }
}

export function vanish(engine: Engine, tag: string): void {
  for (const entity of cutTag(engine, tag)) {
    puff(engine, entity);
    entity.remove();
  }
}

/** Nobody waits to be talked to. */
export function hideMarks({ entities }: Engine): void {
  for (const entity of entities) if (entity instanceof Npc) entity.line = 0;
}

/** The heroine stands on the ground: no step of play would find out. */
export function standStill(engine: Engine): void {
  const free = isoFree(engine);
  engine.player.grounded = true;
  if (free) free.grounded = true;
}

/** Notes where those are who walk in a step, and puts the heroine where it wants her. */
export function beginMoves(engine: Engine, cut: RunningCutscene, { move, tiri }: CutsceneStep): void {
  const { avatar, player } = engine;
  cut.from.clear();
  for (const { tag } of move) {
    for (const entity of cutTag(engine, tag)) cut.from.set(tag, placeOf(entity).clone());
  }
  if (tiri.at) {
    player.spawnAt(tiri.at);
    spawnController(engine, tiri.at);
    standStill(engine);
  }
  if (tiri.hide) avatar.dead = true;
  if (tiri.show || tiri.at) avatar.dead = false;
  cut.heroineFrom = tiri.to && new Vector3(player.x, player.y, player.z);
}

/** Moves everybody to where he is by now. */
export function stepMoves(engine: Engine, cut: RunningCutscene, step: CutsceneStep): void {
  for (const { speed, tag, to: goal } of step.move) {
    const from = cut.from.get(tag);
    if (!from) continue;
    to.set(...goal);
    for (const entity of cutTag(engine, tag)) {
      const part = walked(from.distanceTo(to), speed ?? usualSpeed(entity), cut.t, step.t);
      placeOf(entity).lerpVectors(from, to, part);
      // Villagers have one picture only: they skip along.
      if (entity instanceof Npc && part < 1) entity.obj.position.y += skipHeight * Math.abs(Math.sin(skipRate * cut.t));
      if (!(entity instanceof Foe)) continue;
      entity.moving = part < 1;
      entity.facing = sideOf(engine, from) ?? entity.facing;
    }
  }
  walkHeroine(engine, cut, step);
}

function walkHeroine(engine: Engine, cut: RunningCutscene, { t, tiri }: CutsceneStep): void {
  const { player } = engine;
  const free = isoFree(engine);
  const from = cut.heroineFrom;
  player.vx = 0;
  if (free) {
    free.vx = free.vz = 0;
    free.moving = false;
  }
  if (!from || !tiri.to) return;
  to.set(tiri.to[0], from.y, tiri.to[2]);
  const speed = tiri.speed ?? platformPhysics.isoRunSpeed;
  const part = walked(from.distanceTo(to), speed, cut.t, t);
  place.lerpVectors(from, to, part);
  player.x = place.x;
  player.z = place.z;
  player.facing = sideOf(engine, from) ?? player.facing;
  const moving = part < 1;
  if (moving) player.vx = speed * player.facing;
  if (!free) return;
  free.x = place.x;
  free.z = place.z;
  free.moving = moving;
  if (!moving) return;
  place.subVectors(to, from).setLength(speed);
  free.vx = place.x;
  free.vz = place.z;
}

/** The part of a way that is done. Whoever would be late hurries, and arrives as the step ends. */
function walked(distance: number, speed: number, t: number, length: number): number {
  const time = distance > 0 ? Math.min(length, distance / speed) : 0;
  return time > 0 ? Math.min(1, t / time) : 1;
}

function usualSpeed(entity: Entity): number {
  if (entity instanceof Foe) return foeHurry * entity.cfg.speed * entity.speedMul;
  return entity instanceof Npc ? villagerSpeed : otherSpeed;
}

/** The side of the screen to which the way leads to `to`; nothing when that is straight ahead. */
function sideOf({ cam }: Engine, from: Vector3): 1 | -1 | undefined {
  const side = screenSide(to.x - from.x, to.z - from.z, cam.yaw);
  if (Math.abs(side) <= sideLook) return undefined;
  return side > 0 ? 1 : -1;
}

function placeOf(entity: Entity): Vector3 {
  return entity instanceof Foe ? entity.at : entity.obj.position;
}

function puff(engine: Engine, entity: Entity): void {
  place.copy(placeOf(entity)).y += 0.8;
  engine.burst(place, '#ffffff', 16, 3);
}
