// What single entities of a level do by their own components: they turn, hurt, can be taken, and end the level.
import { Vector3 } from 'three';
import type { Entity } from '../entities/entity';
import type { ComponentRecord } from '../level/definition';
import { numberOf } from '../level/values';
import type { Engine } from '../run/engine';
import { damage } from '../run/play/mishaps';
import { touching } from '../run/play/touching';
import { sideOf } from './foeShots';
import { idOf } from './levelRecords';

/** An entity with the components that do something. */
export interface ActingEntity {
  readonly entity: Entity;
  readonly spin: ComponentRecord | undefined;
  readonly hurt: ComponentRecord | undefined;
  readonly collect: ComponentRecord | undefined;
  readonly win: boolean;
  /** Seconds until it is there again after it was taken. */
  respawnT: number;
}

/** How far the player must reach into an entity's cell to meet its components and its rules. */
export const touchInset = 0.05;

const center = new Vector3();

export function findActing(entities: readonly Entity[]): ActingEntity[] {
  return entities.flatMap(entity => {
    const find = (type: string): ComponentRecord | undefined =>
      entity.def.components?.find(component => component.type === type);
    const [spin, hurt, collect, win] = [find('spin'), find('hurt'), find('collect'), find('win')];
    return spin || hurt || collect || win ? { entity, spin, hurt, collect, win: win !== undefined, respawnT: 0 } : [];
  });
}

export function updateEntityComponents(engine: Engine, dt: number): void {
  for (const acting of engine.adventure.acting) {
    const { collect, entity, hurt, spin, win } = acting;
    if (!entity.alive) {
      comeBack(acting, dt);
      continue;
    }
    if (spin) turn(engine, entity, spin, dt);
    if (!touching(engine, entity, touchInset)) continue;
    if (hurt) damage(engine, numberOf(hurt, 'damage', 1), awayFrom(engine, entity));
    if (collect) take(engine, acting, collect);
    if (win) engine.completeLevel(entity.center(center));
    if (engine.state !== 'playing') return;
  }
}

function comeBack(acting: ActingEntity, dt: number): void {
  if (acting.respawnT <= 0) return;
  acting.respawnT -= dt;
  if (acting.respawnT <= 0) acting.entity.revive();
}

/** All float up and down together. */
function turn({ stats }: Engine, { obj, pos }: Entity, spin: ComponentRecord, dt: number): void {
  obj.rotation.y += numberOf(spin, 'speed', 0.3) * 2 * Math.PI * dt;
  obj.position.y = pos[1] - 0.5 + Math.sin(2.5 * stats.time) * numberOf(spin, 'bob', 0.1);
}

/** The side to which a blow from the entity throws the player. */
function awayFrom(engine: Engine, entity: Entity): -1 | 1 {
  const { x, z } = entity.center(center);
  return sideOf(engine, engine.player.x - x, engine.player.z - z);
}

function take(engine: Engine, acting: ActingEntity, collect: ComponentRecord): void {
  const { eng, rules, sfx } = engine;
  const read = (key: string, otherwise: number): number => numberOf(collect, key, otherwise);
  const spells = engine.comp('spells');
  rules.add(idOf(collect.item), read('itemN', 1));
  eng.score += read('score', 1);
  eng.time += read('time', 0);
  if (spells) eng.mana = Math.min(numberOf(spells, 'mana', 0), eng.mana + read('mana', 0));
  engine.hp = Math.min(engine.maxHp, engine.hp + read('hp', 0));
  acting.entity.remove();
  acting.respawnT = read('respawn', 0);
  sfx.play('crystal', { pitch: 1.3 });
  engine.burst(acting.entity.center(center), '#ffd21f', 24, 5);
  engine.refreshHud();
}
