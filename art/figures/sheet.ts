// A figure's sheet: one row for each side it is seen from, one column for each frame of its clips. And its portrait.

import { type Canvas, layer } from '../canvas';
import { Shape } from '../models/kit/shape';
import { solidBounds } from '../models/kit/solid';
import { bareTriangles } from '../models/kit/walker';
import { type Photographer, photographerOf } from './pixels';
import { type ClipName, clips, type Facing, type Puppet } from './puppet';

export const frameSize = 40;
export const portraitSize = 64;

/** Not quite from the side: so one sees the face and both arms. */
const turns: Readonly<Record<Facing, number>> = { front: 0, back: 180, right: 62, left: -62 };

export const facings: readonly Facing[] = ['front', 'back', 'right', 'left'];

/** Room round a frame, to see whether anything sticks out. */
const room = 20;
/** Who reaches far in a blow, or lies, is moved back by some pixels; who stands or runs must not jump. */
const farthestShifts: Readonly<Record<ClipName, number>> = { idle: 0, run: 0, fight: 4, death: 4 };

export function sheetOf(puppet: Puppet, rows: readonly Facing[] = facings): Canvas {
  const shoot = photographerOf(puppet);
  const names = Object.keys(clips) as ClipName[];
  const columns = names.flatMap(clip => Array.from({ length: clips[clip] }, (_, frame) => [clip, frame] as const));
  return layer(frameSize * columns.length, frameSize * rows.length, sheet => {
    rows.forEach((facing, row) => {
      columns.forEach(([clip, frame], column) => {
        sheet.blit(frameOf(shoot, puppet, clip, frame, facing), column * frameSize, row * frameSize);
      });
    });
  });
}

function frameOf(shoot: Photographer, puppet: Puppet, clip: ClipName, frame: number, facing: Facing): Canvas {
  const lift = puppet.lift?.(clip, frame) ?? 0;
  const picture = shoot(puppet.pose(clip, frame, facing), {
    size: frameSize + 2 * room,
    // One row for the outline, one stays free.
    ground: room + frameSize - 2,
    scale: puppet.scale,
    turn: turns[facing],
    above: 17,
    lift,
    eyesClosed: clip === 'death' && frame > 3,
  });
  const [left, right, top] = edgesOf(picture);
  const [first, last] = [room + 1, room + frameSize - 2];
  const tooFar = Math.max(0, first - left) - Math.max(0, right - last);
  // A tall one leaps less high.
  const tooHigh = Math.min(lift, Math.max(0, first - top));
  const tooLarge = Math.max(
    right - left - (last - first),
    first - top - tooHigh,
    Math.abs(tooFar) - farthestShifts[clip],
  );
  if (tooLarge > 0) throw new Error(`${clip} ${frame}, ${facing}: ${tooLarge} pixels too large for its frame`);
  return layer(frameSize, frameSize, canvas => canvas.blit(picture, tooFar - room, tooHigh - room));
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
