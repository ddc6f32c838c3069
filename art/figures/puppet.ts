// What is drawn as pixels: a shape on joints, and how it moves.

import type { Joint, Pose } from '../models/kit/figure';
import type { Shape } from '../models/kit/shape';
import type { Color } from '../palette';
import type { Dab } from './face';

export type Poses = Readonly<Record<string, Pose>>;

/** The four clips of a sheet, in its order, with how many frames each has. */
export const frameCounts = { idle: 6, run: 8, fight: 6, death: 9 } as const;
export type ClipName = keyof typeof frameCounts;
export const clipNames = Object.keys(frameCounts) as ClipName[];

/** From where the figure is seen. */
export type Facing = 'front' | 'back' | 'right' | 'left';

export interface Puppet {
  shape: Shape;
  joints: Readonly<Record<string, Joint>>;
  /** Frame by frame; a blow or a fall may differ by where one looks from, to be seen from everywhere. */
  pose: (clip: ClipName, frame: number, facing: Facing) => Poses;
  /** How large one unit is, in pixels of a sheet. */
  scale: number;
  /** What is held or worn loosely: the figure does not stand on it. */
  loose?: ReadonlySet<string>;
  /** Eyes that are not plum: they show on dark fur. */
  iris?: Color;
  /** What else is drawn on the face. */
  dabs?: readonly Dab[];
  /** How many pixels it is above the ground: leaps, and what hovers. */
  lift?: (clip: ClipName, frame: number) => number;
}
