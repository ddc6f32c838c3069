// What a model is: a shape, and for what moves its joints and clips.

import type { Shape, Vec3 } from './shape';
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
  /** How many poses are kept; between them the game blends. */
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
  /** For what is coloured by the vehicles' common picture: where on it a corner's colour lies. */
  atlas?: (corner: Corner) => readonly [u: number, v: number];
}

/** A swing from −1 to 1 and back, once in a clip; `later` shifts it by a part of the clip. */
export function swing(part: number, later = 0): number {
  return Math.sin((part - later) * 2 * Math.PI);
}

/** Up and back, always above 0; with `times` 2 twice in a clip, like the body over each step. */
export function hop(part: number, later = 0, times = 1): number {
  return Math.max(0, Math.sin((part - later) * 2 * Math.PI * times));
}
