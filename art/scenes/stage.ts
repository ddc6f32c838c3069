// Sets a scene: fetches models by their keys and puts copies of them on the land.

import { modelNamed } from '../models/index';
import type { Figure, Pose } from '../models/kit/figure';
import { posed } from '../models/kit/posed';
import type { PaintedTriangle } from '../models/kit/render';
import { Shape, subtract } from '../models/kit/shape';
import { solidBounds, solidOf, withCorners } from '../models/kit/solid';
import { seededChance } from '../shading';

/** How a figure holds itself: a moment of one of its clips, with some joints as one likes. */
export interface Attitude {
  clip?: string;
  part?: number;
  joints?: Readonly<Record<string, Pose>>;
}

/** The size is the largest extent, as the game scales its models; turned by 0 it looks to +z. */
export type Placement = readonly [key: string, x: number, z: number, size: number, turn?: number, attitude?: Attitude];

/** What can be copied: triangles around the origin, and for figures what moves them. */
export interface Actor {
  solid: readonly PaintedTriangle[];
  figure?: Figure;
  /** The body is one skin: its parts stay together where they meet. */
  sewn?: boolean;
}

export type Cast = ReadonlyMap<string, Actor>;

/** Builds each model once. */
export async function castOf(keys: Iterable<string>): Promise<Map<string, Actor>> {
  const cast = new Map<string, Actor>();
  for (const key of new Set(keys)) {
    const built = (await modelNamed(key))?.build();
    if (built) cast.set(key, { solid: solidOf(built), figure: built instanceof Shape ? undefined : built });
  }
  return cast;
}

/** Puts everything on the land, whose height is given for each place. */
export function placed(
  placements: readonly Placement[],
  cast: Cast,
  heightAt: (x: number, z: number) => number,
): PaintedTriangle[] {
  return placements.flatMap(([key, x, z, size, turn = 0, attitude]) => {
    const actor = cast.get(key);
    if (!actor) throw new Error(`there is no model ${key}`);
    const scale = size / largestExtent(actor.solid);
    const [sin, cos] = [Math.sin((turn * Math.PI) / 180) * scale, Math.cos((turn * Math.PI) / 180) * scale];
    const foot = heightAt(x, z);
    return withCorners(inAttitude(actor, attitude), corner => {
      const [px, py, pz] = corner.at;
      return { ...corner, at: [x + px * cos + pz * sin, foot + py * scale, z + pz * cos - px * sin] };
    });
  });
}

function inAttitude({ solid, figure, sewn }: Actor, attitude: Attitude = {}): readonly PaintedTriangle[] {
  if (!figure) return solid;
  const clip = figure.clips.find(({ name }) => name === attitude.clip);
  return posed(figure.joints, solid, { ...clip?.pose(attitude.part ?? 0), ...attitude.joints }, sewn);
}

function largestExtent(solid: readonly PaintedTriangle[]): number {
  const { low, high } = solidBounds(solid);
  return Math.max(...subtract(high, low));
}

/** A bed of ripe plants in rows, its first one at x and z, the others to the right and behind. */
export function bed(crop: string, x: number, z: number, columns: number, rows: number): Placement[] {
  return Array.from({ length: columns * rows }, (_, i): Placement[] => {
    const [atX, atZ] = [x + (i % columns), z - Math.floor(i / columns)];
    return [
      ['crops_dirtDoubleRow', atX, atZ, 1],
      [crop, atX, atZ, 1.15, i * 90],
    ];
  }).flat();
}

export function fence(fromX: number, fromZ: number, toX: number, toZ: number, size: number): Placement[] {
  const count = Math.round(Math.hypot(toX - fromX, toZ - fromZ) / size);
  const turn = (Math.atan2(fromZ - toZ, toX - fromX) * 180) / Math.PI;
  return Array.from({ length: count }, (_, i): Placement => {
    const part = (i + 0.5) / count;
    return ['fence_simple', fromX + (toX - fromX) * part, fromZ + (toZ - fromZ) * part, size, turn];
  });
}

/** Plants of several kinds by chance, the thickest in the middle. */
export function grove(
  seed: number,
  keys: readonly string[],
  [x, z]: readonly [x: number, z: number],
  [width, depth]: readonly [width: number, depth: number],
  count: number,
  size: number,
): Placement[] {
  const chance = seededChance(seed);
  const aside = (): number => (chance() + chance() - 1) * 1.2;
  return Array.from({ length: count }, (): Placement => {
    const key = keys[Math.floor(chance() * keys.length)] ?? '';
    return [key, x + aside() * width, z + aside() * depth, size * (0.75 + chance() * 0.5), chance() * 360];
  });
}
