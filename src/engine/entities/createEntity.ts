// From a level's definitions to the things that stand in it.
import type { EntityDef } from '../level/definition';
import { Book } from './book';
import { Checkpoint } from './checkpoint';
import { Crystal, ManaGem } from './crystal';
import { Deco } from './deco';
import { Dirt } from './dirt';
import { Door } from './door';
import { Enemy } from './enemy';
import type { Entity } from './entity';
import { Foe } from './foe';
import { Heart } from './heart';
import { Lanternfish } from './lanternfish';
import { Lever } from './lever';
import { LightOrb } from './lightOrb';
import { MapNode } from './mapNode';
import { ModelEntity } from './modelEntity';
import { Npc } from './npc';
import { Portal } from './portal';
import { Sign } from './sign';
import { Star } from './star';
import { Thing } from './thing';
import { Well } from './well';

/**
 * Turns a level definition into a live entity: the definition's `type` is looked up in one table
 * of classes, and the class found there is constructed. They all fit one constructor shape, so a
 * caller gets an Entity without knowing which class stands behind it. The classes are exported
 * again as well, so that other modules can import them from here.
 */
export {
  Book,
  Checkpoint,
  Crystal,
  Deco,
  Dirt,
  Door,
  Enemy,
  Foe,
  Heart,
  Lanternfish,
  Lever,
  LightOrb,
  ManaGem,
  MapNode,
  ModelEntity,
  Npc,
  Portal,
  Sign,
  Star,
  Thing,
  Well,
};

/**
 * A class whose constructor takes only the definition fits too, as Crystal does; the weather
 * passed to it is then ignored.
 */
type EntityClass = new (def: EntityDef, weatherType: string) => Entity;

const classes: ReadonlyMap<string, EntityClass> = new Map<string, EntityClass>([
  ['enemy', Enemy],
  ['crystal', Crystal],
  ['heart', Heart],
  ['star', Star],
  ['checkpoint', Checkpoint],
  ['lever', Lever],
  ['sign', Sign],
  ['portal', Portal],
  ['door', Door],
  ['well', Well],
  ['dirt', Dirt],
  ['deco', Deco],
  ['node', MapNode],
  ['light', LightOrb],
  ['lanternfish', Lanternfish],
  ['foe', Foe],
  ['mana', ManaGem],
  ['book', Book],
  ['model', ModelEntity],
  ['thing', Thing],
  ['npc', Npc],
]);

/** Builds the entity of a definition. Throws for a type that nothing here can show. */
export function createEntity(def: EntityDef, weatherType: string): Entity {
  // The text must match a key exactly, and keys can differ from class names: 'node' gives MapNode,
  // 'mana' gives ManaGem.
  const EntityOfType = classes.get(def.type);
  if (!EntityOfType) throw new Error(`[level] objeto desconhecido: ${def.type}`);
  return new EntityOfType(def, weatherType);
}
