// Everything that makes goods or coins is one record here: beds, animal houses, factories, safes, fruit trees, cows.
import type { Group, Object3D } from 'three';
import type { PenArea } from '../../world/life/penRules';
import type { Recipe } from '../catalog/buildingEntry';
import type { Point } from '../math';
import { farmState } from '../save/state';
import { dropTapTarget, setTapTarget } from '../tapTargets';

interface ProducerBase {
  /** The spot of the building it belongs to. */
  id?: string;
  lvl: number;
  obj: Object3D;
  x: number;
  z: number;
  /** Where a carrier stands to work it. */
  ax: number;
  az: number;
  /** The height of its bubble and its bar. */
  labelHeight: number;
  /** Seconds of the cycle that have passed. */
  t: number;
  cycle: number;
  good: string;
  value: number;
  /** Made when it is first shown. */
  bubble?: HTMLElement;
  /** What the bubble says, as a number of its own for each text. */
  said?: number;
  /** Who is coming to collect it. */
  claim?: object;
  /** Out of the camera's sight. */
  off?: boolean;
  /** Its labels were hidden when it went out of sight. */
  labelsHidden?: boolean;
}

export interface Bed extends ProducerBase {
  kind: 'bed';
  /** The spot that it was planted on; the farm's first beds have none. */
  spot?: string;
  crop: string;
  group: BedGroup;
  /** The group's first bed shows the bubble of all. */
  lead: boolean;
  groupX: number;
  groupZ: number;
  step: number;
  wet: boolean;
  /** Seconds ripe and not harvested. */
  ripeSeconds: number;
  rotten: boolean;
  /** The look shown, 0 to 3; -1 before the first. */
  stage: number;
  /** The page's time of the last harvest, in milliseconds. */
  dryAt: number;
  /** A palm keeps its size once it has it. */
  grown: boolean;
  /** Who is coming to water it. */
  waterClaim?: object;
}

export interface BedGroup {
  beds: Bed[];
  /** All beds of the group, drawn at once; the `obj` of each of them. */
  mesh: Group;
}

export interface GoodsBuilding extends ProducerBase {
  kind: 'build';
  id: string;
}

export interface Factory extends ProducerBase {
  kind: 'proc';
  id: string;
  recipe: Recipe;
  have: Record<string, number>;
  running: boolean;
}

export interface Safe extends ProducerBase {
  kind: 'cofre';
  id: string;
  /** Coins a minute. */
  cofre: number;
  coins: number;
}

export interface FruitTree extends ProducerBase {
  kind: 'wild';
}

export interface PenCow extends ProducerBase {
  kind: 'cow';
  area: PenArea;
  tier: number;
  tx: number;
  tz: number;
  wait: number;
}

export type Producer = Bed | GoodsBuilding | Factory | Safe | FruitTree | PenCow;

export const producers: Producer[] = [];

/** Takes a record into the farm: from now on it works and answers to taps on its object. */
export function addProducer<P extends Producer>(record: P): P {
  producers.push(record);
  // The beds of a group share their object, and the first answers for all.
  if (record.kind !== 'bed' || record.lead) setTapTarget(record.obj, { kind: 'producer', producer: record });
  return record;
}

/** Where one stands to work it. */
export function accessOf({ ax, az }: Producer): Point {
  return { x: ax, z: az };
}

/** Takes a record out of the farm, with its labels. The object is its owner's to remove. */
export function removeProducer(record: Producer): void {
  const at = producers.indexOf(record);
  if (at < 0) return;
  producers.splice(at, 1);
  record.bubble?.remove();
  dropTapTarget(record.obj);
}

/** Whether its building waits for a repair. */
export function isDamaged({ id }: Producer): boolean {
  return id !== undefined && !!farmState.damaged[id];
}
