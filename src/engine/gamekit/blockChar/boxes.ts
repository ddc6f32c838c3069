// The boxes a figure is made of: their sizes, and how their faces are painted texel by texel.
import { type JointName, type Triple, tailJoints } from './joints';

/** In the usual order of a box's sides. */
export const faces = { right: 0, left: 1, top: 2, bottom: 3, front: 4, back: 5 } as const;

export type Face = (typeof faces)[keyof typeof faces];

/**
 * The colour of a texel: null leaves it out, undefined is the animal's fur. Column 0 is the face's left edge and row 0 its
 * top one, seen from outside; the top face's upper edge is the back, the bottom's the front. What is left out at the front
 * and the back is cut out of the whole box.
 */
export type Painter = (face: Face, x: number, y: number, width: number, height: number) => string | null | undefined;

export interface Box {
  /** Boxes of one name look alike; the name also chooses their grain. */
  readonly name: string;
  readonly size: Triple;
  /** Its middle, seen from its joint. */
  readonly at: Triple;
  readonly joint: JointName;
  readonly paint: Painter;
  /** For pairs that are painted as mirror images. */
  readonly side?: 'L' | 'R';
}

export const blockCharTexelsPerUnit = 2;

/** The size of a face in texels. */
export function faceTexels([width, height, depth]: Triple, face: Face): [width: number, height: number] {
  const texels = (length: number) => Math.max(1, Math.round(length * blockCharTexelsPerUnit));
  if (face === faces.right || face === faces.left) return [texels(depth), texels(height)];
  if (face === faces.top || face === faces.bottom) return [texels(width), texels(depth)];
  return [texels(width), texels(height)];
}

export const plain =
  (color: string): Painter =>
  () =>
    color;

/** How far a texel is from the middle of its face: 1 where an ellipse would touch the edges. */
export function fromMiddle(x: number, y: number, width: number, height: number): number {
  return Math.hypot((x - (width - 1) / 2) / (width / 2), (y - (height - 1) / 2) / (height / 2));
}

export const isFrontOrBack = (face: Face): boolean => face === faces.front || face === faces.back;

export const isSide = (face: Face): boolean => face === faces.right || face === faces.left;

/** One box for each part of a tail, which begins at its joint and points backwards. */
export function tailBoxes(
  lengths: readonly number[],
  thickness: (part: number) => number,
  paint: (part: number) => Painter,
): Box[] {
  return tailJoints.slice(0, lengths.length).map((joint, part) => {
    const length = lengths[part] ?? 0;
    const size: Triple = [thickness(part), thickness(part), length];
    return { name: joint, size, at: [0, 0, -length / 2], joint, paint: paint(part) };
  });
}
