// A figure's sheet: one row for each side it is seen from, one column for each frame of its clips. And its portrait.

import { Canvas, layer } from '../canvas';
import { Shape } from '../models/kit/shape';
import { solidBounds } from '../models/kit/solid';
import { bareTriangles } from '../models/kit/walker';
import { type Photographer, photographerOf, type View } from './photographer';
import { type ClipName, clipNames, type Facing, frameCounts, type Puppet, turns } from './puppet';
import { trailOf } from './trail';

/** The usual side of a frame: figures are as large as they fit it, and shrink with it. */
export const usualFrame = 40;
export const portraitSize = 64;

export interface SheetOptions {
  /** The sides it is seen from, where they are not front, back, right and left. */
  rows?: readonly Facing[];
  /** What it does, where it is not everything. */
  clips?: readonly ClipName[];
  /** The side of a frame, where it is not 40 pixels. */
  frame?: number;
}

/** Room round a frame, to see whether anything sticks out. */
const room = 20;
/** Who reaches far in a blow, or lies, is moved back by some pixels; who stands or runs must not jump. */
const farthestShifts: Readonly<Record<ClipName, number>> = { idle: 0, run: 0, fight: 4, death: 4 };

/** Who is a little too large for some frame is drawn smaller. */
const shrinks = [1, 0.95, 0.9, 0.85];

export function sheetOf(puppet: Puppet, options: SheetOptions = {}): Canvas {
  const shoot = photographerOf(puppet);
  let excess = '';
  for (const shrink of shrinks) {
    const sheet = drawSheet({ ...puppet, scale: puppet.scale * shrink }, shoot, options);
    if (sheet instanceof Canvas) return sheet;
    excess ||= sheet;
  }
  throw new Error(excess);
}

/** Gives the sheet, or tells which frame is too small. */
function drawSheet(
  puppet: Puppet,
  shoot: Photographer,
  { rows = ['front', 'back', 'right', 'left'], clips = clipNames, frame: size = usualFrame }: SheetOptions,
): Canvas | string {
  const moments = clips.flatMap(clip => Array.from({ length: frameCounts[clip] }, (_, frame) => ({ clip, frame })));
  const sheet = new Canvas(size * moments.length, size * rows.length);
  for (const [row, facing] of rows.entries()) {
    for (const [column, { clip, frame }] of moments.entries()) {
      const picture = frameOf(puppet, shoot, { clip, frame, facing }, size);
      if (typeof picture === 'number') return `${clip} ${frame}, ${facing}: ${picture} pixels too large for its frame`;
      sheet.blit(picture, column * size, row * size);
    }
  }
  return sheet;
}

interface Moment {
  clip: ClipName;
  frame: number;
  facing: Facing;
}

/** Gives the picture, or by how many pixels it is too large. */
function frameOf(puppet: Puppet, shoot: Photographer, { clip, frame, facing }: Moment, size: number): Canvas | number {
  // Outline and free row are as wide in a small frame.
  const part = (size - 3) / (usualFrame - 3);
  const lift = Math.round((puppet.lift?.(clip, frame) ?? 0) * part);
  const view: View = {
    size: size + 2 * room,
    // One row for the outline, one stays free.
    ground: room + size - 2,
    scale: puppet.scale * part,
    turn: turns[facing],
    above: 17,
    lift,
    eyesClosed: (puppet.eyesClosed ?? liesDown)(clip, frame),
  };
  const picture = shoot(puppet.pose(clip, frame, facing), view);
  const [left, right, top] = edgesOf(picture);
  const [first, last] = [room + 1, room + size - 2];
  const tooFar = Math.max(0, first - left) - Math.max(0, right - last);
  // A tall one leaps less high.
  const tooHigh = Math.min(lift, Math.max(0, first - top));
  const tooLarge = Math.max(
    right - left - (last - first),
    first - top - tooHigh,
    Math.abs(tooFar) - farthestShifts[clip],
  );
  if (tooLarge > 0) return tooLarge;
  const trail = clip === 'fight' && trailOf(puppet, frame, facing, view);
  return layer(size, size, canvas => {
    const isInside = (place: number): boolean => place > 0 && place < size - 1;
    canvas.within(
      (x, y) => isInside(x) && isInside(y),
      () => trail && canvas.blit(trail, tooFar - room, tooHigh - room),
    );
    canvas.blit(picture, tooFar - room, tooHigh - room);
  });
}

function liesDown(clip: ClipName, frame: number): boolean {
  return clip === 'death' && frame > 3;
}

function edgesOf(picture: Canvas): [left: number, right: number, top: number] {
  let [left, right, top] = [picture.width, 0, picture.height];
  for (let y = 0; y < picture.height; y++) {
    for (let x = 0; x < picture.width; x++) {
      if (picture.get(x, y) === null) continue;
      left = Math.min(left, x);
      right = Math.max(right, x);
      top = Math.min(top, y);
    }
  }
  return [left, right, top];
}

/** Head and shoulders, from the front, with empty hands. */
export function portraitOf(puppet: Puppet): Canvas {
  const head = bareTriangles(puppet.shape).filter(({ corners }) => corners[0].joint === 'head');
  const { low, high } = solidBounds(head);
  // What hangs down from a head, like tusks, may lie before the chest.
  const chin = Math.max(low[1], (puppet.joints.head?.at[1] ?? 0) - 0.1);
  const scale = Math.min((portraitSize - 6) / (high[0] - low[0]), (portraitSize - 14) / (high[1] - chin));
  const empty = new Shape(puppet.shape.faces.filter(({ joint = '' }) => !puppet.loose?.has(joint)));
  const poses = puppet.pose('idle', 0, 'front');
  return photographerOf({ ...puppet, shape: empty })(poses, {
    size: portraitSize,
    ground: 3 + high[1] * scale,
    scale,
    turn: 0,
    above: 4,
  });
}
