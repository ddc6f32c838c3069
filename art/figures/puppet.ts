// What is drawn as pixels: a shape on joints, and how it moves.

import type { Joint, Pose } from '../models/kit/figure';
import { centerOf, type Face, normalOf, Shape, scaled, subtract, type Vec3 } from '../models/kit/shape';
import { outlineColor } from '../palette';

export type Poses = Readonly<Record<string, Pose>>;

/** The four clips of a sheet, in its order, with how many frames each has. */
export const clips = { idle: 6, run: 8, fight: 6, death: 9 } as const;
export type ClipName = keyof typeof clips;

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
  /** How many pixels it is above the ground: leaps, and what hovers. */
  lift?: (clip: ClipName, frame: number) => number;
}

export interface Eye {
  at: Vec3;
  size: number;
  /** Which way it looks. */
  ahead: Vec3;
  joint: string | undefined;
}

/**
 * Takes the eyes off a shape: at this size they are drawn as pixels, for they must look the same in every frame. They are
 * known by the light on them, a small cone with four sides whose foot lies in the eye's upper half; an owl's, which lie
 * flat, by their colour.
 */
export function withoutEyes(shape: Shape): { shape: Shape; eyes: Eye[] } {
  const shine = shape.faces.filter(face => face.glow && face.color === '#ffffff');
  const plum = shape.faces.filter(face => face.color === outlineColor && face.joint === 'head');
  const eyes = [-1, 1].flatMap((side): Eye[] => {
    const isHere = (face: Face): boolean => centerOf(face)[0] * side > 0.01;
    const foot = shine.find(face => face.corners.length === 4 && isHere(face));
    if (foot) {
      const size = Math.hypot(...subtract(foot.corners[0] ?? [0, 0, 0], foot.corners[2] ?? [0, 0, 0])) / 0.46;
      const at = subtract(centerOf(foot), [0, size * 0.22, 0]);
      return [{ at, size, ahead: scaled(normalOf(foot), -1), joint: foot.joint }];
    }
    const disc =
      shine.length === 0 && plum.find(face => face.corners.length > 4 && normalOf(face)[2] > 0.9 && isHere(face));
    if (!disc) return [];
    const { low, high } = new Shape([disc]).bounds();
    return [{ at: centerOf(disc), size: high[1] - low[1], ahead: [0, 0, 1], joint: disc.joint }];
  });
  const isEye = (face: Face): boolean =>
    shine.includes(face) ||
    (face.color === outlineColor &&
      eyes.some(({ at, size }) => face.corners.every(corner => Math.hypot(...subtract(corner, at)) < size * 1.1)));
  return { shape: new Shape(shape.faces.filter(face => !isEye(face))), eyes };
}
