// What a level's `scene3d` says of its undersea ground, read from a record that may hold anything.
import { isRecord } from '../../base/records';
import type { CarriedRecord, Vec3 } from '../../level/definition';
import { numberOf, textOf } from '../../level/values';

export interface TerrainDef {
  /** `procedural`: hills in a bowl; `unity`: the planes of the model `level`; `none`; anything else: hills alone. */
  readonly type: string;
  readonly seed: number;
  /** Across the part in which one plays. */
  readonly size: number;
  /** Of the hills, up and down. */
  readonly height: number;
  /** How close to each other the hills are. */
  readonly scale: number;
  readonly rocks: number;
  readonly pillars: number;
  readonly corals: number;
  /** Boulders all around. */
  readonly walls: boolean;
}

export interface ScenePropDef {
  /** `rock`, `pillar`, `coral` or `wall`; `glb:` with a model's key; `orig:` with a part's name of the model `level`. */
  readonly type: string;
  readonly pos: Vec3;
  /** Radians about the vertical. */
  readonly rotY: number;
  readonly scale: number;
  readonly seed: number;
}

/** A school of fish. */
export interface FlockSpec {
  readonly center: Vec3;
  /** How many they are. */
  readonly size: number;
  /** The box in which they begin. */
  readonly spawnBounds: Vec3;
  readonly minSpeed: number;
  readonly maxSpeed: number;
  /** Of the round that they make. */
  readonly radius: number;
}

export function readTerrain({ terrain }: CarriedRecord): TerrainDef {
  const fields = isRecord(terrain) ? terrain : { type: 'none' };
  return {
    type: textOf(fields, 'type', 'procedural'),
    seed: numberOf(fields, 'seed', 1),
    size: numberOf(fields, 'size', 60),
    height: numberOf(fields, 'height', 7),
    scale: numberOf(fields, 'scale', 0.035),
    rocks: numberOf(fields, 'rocks', 0),
    pillars: numberOf(fields, 'pillars', 0),
    corals: numberOf(fields, 'corals', 0),
    walls: fields.walls === true,
  };
}

/** The things that the record lists, or none when it says nothing of them. */
export function readProps({ props }: CarriedRecord): ScenePropDef[] | undefined {
  if (!Array.isArray(props)) return undefined;
  return props.filter(isRecord).map(fields => ({
    type: textOf(fields, 'type', 'rock'),
    pos: readPlace(fields.pos) ?? [0, 0, 0],
    rotY: numberOf(fields, 'rotY', 0),
    scale: numberOf(fields, 'scale', 1),
    seed: numberOf(fields, 'seed', 1),
  }));
}

export function readFlocks({ flocks }: CarriedRecord): FlockSpec[] {
  if (!Array.isArray(flocks)) return [];
  return flocks.filter(isRecord).map(fields => ({
    center: readPlace(fields.center) ?? [0, 0, 0],
    size: numberOf(fields, 'size', 60),
    spawnBounds: readPlace(fields.spawnBounds) ?? [6, 2, 6],
    minSpeed: numberOf(fields, 'minSpeed', 0.3),
    maxSpeed: numberOf(fields, 'maxSpeed', 1),
    radius: numberOf(fields, 'radius', 10),
  }));
}

export function readPlaces(value: unknown): Vec3[] {
  return Array.isArray(value) ? value.map(readPlace).filter(place => place !== undefined) : [];
}

export function readPlace(value: unknown): Vec3 | undefined {
  if (!Array.isArray(value) || value.length !== 3 || !value.every(Number.isFinite)) return undefined;
  const [x, y, z] = value;
  return [x, y, z];
}

/** The box in which one plays. */
export function readBounds({ bounds }: CarriedRecord): { readonly min: Vec3; readonly max: Vec3 } | undefined {
  if (!isRecord(bounds)) return undefined;
  const [min, max] = [readPlace(bounds.min), readPlace(bounds.max)];
  return min && max && { min, max };
}
