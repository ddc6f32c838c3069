// What is drawn as pixels: a shape on joints, and how it moves.

import type { Joint, Pose } from '../models/kit/figure';
import type { Shape, Vec3 } from '../models/kit/shape';
import type { Color } from '../palette';
import type { Dab } from './face';

export type Poses = Readonly<Record<string, Pose>>;

/** The four clips of a sheet, in its order, with how many frames each has. */
export const frameCounts = { idle: 6, run: 8, fight: 6, death: 9 } as const;
export type ClipName = keyof typeof frameCounts;
export const clipNames = Object.keys(frameCounts) as ClipName[];

/** From where the figure is seen. */
export type Facing = 'front' | 'back' | 'right' | 'left';

/** How far the figure is turned in each row: not quite from the side, so one sees the face and both arms. */
export const turns: Readonly<Record<Facing, number>> = { front: 0, back: 180, right: 62, left: -62 };

/** What leaves a bright trail behind it in a blow. */
export interface Trail {
  joint: string;
  /** From where to where it shines: of a blade, its outer half. */
  from: Vec3;
  to: Vec3;
}

export interface Puppet {
  shape: Shape;
  joints: Readonly<Record<string, Joint>>;
  /**
   * Frame by frame; a blow or a fall may differ by where one looks from, to be seen from everywhere. What has a trail is
   * also asked for moments between two frames of its blow.
   */
  pose: (clip: ClipName, frame: number, facing: Facing) => Poses;
  /** How large one unit is, in pixels of a sheet. */
  scale: number;
  /** What is held or worn loosely: the figure does not stand on it. */
  loose?: ReadonlySet<string>;
  /** Eyes that are not plum: they show on dark fur. */
  iris?: Color;
  /** What else is drawn on the face. */
  dabs?: readonly Dab[];
  trail?: Trail;
  /** When its eyes are closed, if that is not only where it lies. */
  eyesClosed?: (clip: ClipName, frame: number) => boolean;
  /** How many pixels it is above the ground: leaps, and what hovers. */
  lift?: (clip: ClipName, frame: number) => number;
}
