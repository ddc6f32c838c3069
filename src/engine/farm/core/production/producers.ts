// Everything that makes goods or coins is one record here: beds, animal houses, factories, safes, fruit trees, cows.
import type { Group, Mesh, Object3D } from 'three';
import type { PenArea } from '../../world/life/livestock';
import type { Recipe } from '../catalog/buildingEntry';

interface ProducerBase {
  /** The spot of the building it belongs to. */
  id?: string;
  tag?: string;
  lvl: number;
  obj: Object3D;
  x: number;
  z: number;
  /** Where a carrier stands to work it. */
  ax: number;
  az: number;
  /** The height of its bubble and its bar. */
  by: number;
  /** Seconds of the cycle that have passed. */
  t: number;
  cycle: number;
  good: string;
  value: number;
  bub: HTMLElement;
  bar: HTMLElement;
  /** Who is coming to collect it. */
  claim?: object;
  ring?: Mesh;
  /** Out of the camera's sight. */
  off?: boolean;
  /** Its labels were hidden when it went out of sight. */
  hid?: boolean;
}

export interface Bed extends ProducerBase {
  kind: 'bed';
  tag: string;
  crop: string;
  G: BedGroup;
  /** The group's first bed shows the bubble of all. */
  lead: boolean;
  gx: number;
  gz: number;
  step: number;
  wet: boolean;
  /** Seconds ripe and not harvested. */
  ripeT: number;
  rotten: boolean;
  /** The look shown, 0 to 3; -1 before the first. */
  stage: number;
  /** The page's time of the last harvest, in milliseconds. */
  dryAt: number;
  /** A palm keeps its size once it has it. */
  grown: boolean;
  /** Who is coming to water it. */
  wclaim?: object;
}

export interface BedGroup {
  beds: Bed[];
  /** All beds of the group, drawn at once. */
  mesh?: Group;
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
