// What a model is: a shape, and for what moves its joints and clips.

import { type Shape, subtract, type Vec3 } from './shape';
import type { Corner } from './solid';

export interface Joint {
  /** Where it turns, in the resting model. */
  at: Vec3;
  /** The joint that carries it. */
  parent?: string;
}

/** How a joint is turned (degrees round x, y and z) and moved away from its rest. */
export interface Pose {
  turn?: Vec3;
  move?: Vec3;
}

export interface Clip {
  name: string;
  seconds: number;
  /** The pose at a part of the clip, from 0 to 1; the end meets the beginning. */
  pose: (part: number) => Readonly<Record<string, Pose>>;
  /** How many poses are kept, 8 when left out; between them the game blends. */
  keys?: number;
}

export interface Figure {
  shape: Shape;
  joints: Readonly<Record<string, Joint>>;
  /** The first one plays by itself. */
  clips: readonly Clip[];
}

export interface Model {
  /** The file's name. */
  key: string;
  build: () => Shape | Figure;
  /** An animal's head alone, as `bareHead` leaves it, for other figures to wear. */
  head?: () => Shape;
  /** For what is coloured by the vehicles' common picture: where on it a corner's colour lies. */
  atlas?: (corner: Corner) => readonly [u: number, v: number];
}

export function jointNamed(joints: Figure['joints'], name: string): Joint {
  const joint = joints[name];
  if (!joint) throw new Error(`no such joint: ${name}`);
  return joint;
}

/** Where a joint lies in the one that carries it. */
export function restOf(joints: Figure['joints'], name: string): Vec3 {
  const { at, parent } = jointNamed(joints, name);
  return parent ? subtract(at, jointNamed(joints, parent).at) : at;
}

/** Turns round x first, then y, then z, all by degrees. */
export function quaternion([x, y, z]: Vec3): readonly [x: number, y: number, z: number, w: number] {
  const half = (degrees: number): [sin: number, cos: number] => {
    const angle = (degrees * Math.PI) / 360;
    return [Math.sin(angle), Math.cos(angle)];
  };
  const [[sx, cx], [sy, cy], [sz, cz]] = [half(x), half(y), half(z)];
  return [
    sx * cy * cz - cx * sy * sz,
    cx * sy * cz + sx * cy * sz,
    cx * cy * sz - sx * sy * cz,
    cx * cy * cz + sx * sy * sz,
  ];
}

/** The poses that files keep of a clip, and the second at which each comes. */
export function keptPoses({ seconds, pose, keys = 8 }: Clip): { times: number[]; poses: ReturnType<Clip['pose']>[] } {
  const parts = Array.from({ length: keys + 1 }, (_, i) => i / keys);
  return { times: parts.map(part => part * seconds), poses: parts.map(part => pose(part % 1)) };
}

/** A swing from −1 to 1 and back, once in a clip; `later` shifts it by a part of the clip. */
export function swing(part: number, later = 0): number {
  return Math.sin((part - later) * 2 * Math.PI);
}

/** Up and back, always above 0; with `times` 2 twice in a clip, like the body over each step. */
export function hop(part: number, later = 0, times = 1): number {
  return Math.max(0, Math.sin((part - later) * 2 * Math.PI * times));
}
