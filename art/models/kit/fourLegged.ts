// Everything that walks on four legs: a body, a neck with a head, legs that swing crosswise, a tail. `torso`, `headOf`,
// `tailOf` and the ears make the common parts from a few numbers; a species adds what is its own.

import type { Color } from '../../palette';
import { type Clip, type Figure, hop, type Joint, swing } from './figure';
import { type Ring, tube } from './forms';
import { withoutHidden } from './hidden';
import { join, Shape, type Vec3 } from './shape';
import { laidOn } from './surface';

export interface Legs {
  /** How high the hip is; the leg reaches from there to the ground. */
  hip: number;
  width: number;
  /** How far the feet stand apart, and where the front and the back pair stand. */
  apart: number;
  front: number;
  back: number;
  /** From the hip to the foot; the last one is the hoof or paw. */
  colors: readonly [upper: Color, lower: Color, foot: Color];
  /** What is different about one pair: a gorilla's arms, a tapir's hind legs. */
  fore?: LegChange;
  hind?: LegChange;
  /** Hooves end the leg straight, paws reach forward. */
  foot?: 'hoof' | 'paw';
  /** The width at the hip as part of the leg's: 1 for pillars, 2 for strong thighs. */
  thigh?: number;
  sides?: number;
  /** How far a leg swings, in degrees. */
  swing?: number;
}

type LegChange = Partial<Pick<Legs, 'hip' | 'width' | 'colors' | 'foot' | 'thigh'>>;

export interface FourLegged {
  legs: Legs;
  /** Body and all that is fixed to it. */
  body: Shape;
  /** The head with its neck, made where it belongs; it nods round `neckAt`. */
  head: Shape;
  neckAt: Vec3;
  tail?: Shape;
  tailAt?: Vec3;
  /** How long one walk of all four legs takes. */
  seconds?: number;
  /** 0 springs along, 1 plods and rolls from side to side. */
  weight?: number;
}

export function fourLegged({ legs, body, head, neckAt, tail, tailAt, seconds = 1, weight = 0.3 }: FourLegged): Figure {
  const joints: Record<string, Joint> = {
    body: { at: [0, legs.hip, 0] },
    head: { at: neckAt, parent: 'body' },
  };
  const parts = [body.on('body'), head.on('head')];
  if (tail && tailAt) {
    joints.tail = { at: tailAt, parent: 'body' };
    parts.push(tail.on('tail'));
  }
  const foreLegs = { ...legs, ...legs.fore };
  const hindLegs = { ...legs, ...legs.hind };
  for (const [name, side, z, form] of [
    ['frontLeft', 1, legs.front, foreLegs],
    ['frontRight', -1, legs.front, foreLegs],
    ['backLeft', 1, legs.back, hindLegs],
    ['backRight', -1, legs.back, hindLegs],
  ] as const) {
    const x = (side * legs.apart) / 2;
    joints[name] = { at: [x, form.hip, z], parent: 'body' };
    const made = leg(form);
    parts.push((side > 0 ? made : made.mirror()).move(x, 0, z).on(name));
  }
  return { shape: withoutHidden(join(parts)), joints, clips: [walk(legs, weight, !!tail, seconds), idle(!!tail)] };
}

function leg({ hip, width, colors, foot = 'hoof', thigh = 1.35, sides = 6 }: Legs): Shape {
  const [upper, lower, last] = colors;
  const ahead = pawAhead({ foot, width });
  const ankle = foot === 'paw' ? Math.min(width * 0.6, hip * 0.3) : hip * 0.2;
  const knee = upper === lower ? [] : [[0, hip * 0.5, 0, width] as const];
  const rings: Ring[] = [
    [0, 0, ahead, width * 1.08, width * 1.08 + ahead * 2],
    [0, ankle, ahead * 0.5, width * 0.92],
    ...knee,
    // Leaning into the body, where its end is hidden.
    [-width * 0.35, hip * 1.25, 0, width * thigh],
  ];
  return tube(rings, [last, lower, upper], { sides, upright: true });
}

function pawAhead({ foot, width }: Pick<Legs, 'foot' | 'width'>): number {
  return foot === 'paw' ? width * 0.22 : 0;
}

/** How much higher than standing a hip is over a leg that is turned so far and stands on its toes. */
function lift({ hip, width, foot }: Legs, degrees: number): number {
  const angle = (Math.abs(degrees) * Math.PI) / 180;
  const toes = width * 0.54 + pawAhead({ foot, width }) * 2;
  return hip * (Math.cos(angle) - 1) + toes * Math.sin(angle);
}

function walk(legs: Legs, weight: number, hasTail: boolean, seconds: number): Clip {
  const { hip, swing: reach = 26 } = legs;
  const pairs = [legs.fore, legs.hind].map(pair => ({ ...legs, ...pair }));
  return {
    name: 'walk',
    seconds,
    pose: part => {
      const step = swing(part) * reach;
      const stand = Math.max(...pairs.map(pair => lift(pair, step)));
      // What is light springs up between the steps.
      const spring = (1 - weight) * 0.12 * hip * swing(part, 0.25) ** 2;
      return {
        body: {
          move: [0, stand + spring, 0],
          ...(weight >= 0.5 && { turn: [0, 0, swing(part, 0.1) * weight * 4] }),
        },
        head: { turn: [swing(part * 2, 0.1) * 5, 0, 0] },
        frontLeft: { turn: [step, 0, 0] },
        backRight: { turn: [step, 0, 0] },
        frontRight: { turn: [-step, 0, 0] },
        backLeft: { turn: [-step, 0, 0] },
        ...(hasTail && { tail: wag(part, 14) }),
      };
    },
  };
}

function idle(hasTail: boolean): Clip {
  return {
    name: 'idle',
    seconds: 3,
    pose: part => ({
      head: { turn: [hop(part) * 10, swing(part) * 8, 0] },
      ...(hasTail && { tail: wag(part * 2, 12) }),
    }),
  };
}

/** Sideways, whether the tail hangs, stands or reaches back. */
function wag(part: number, degrees: number): { turn: Vec3 } {
  return { turn: [0, swing(part) * degrees, swing(part) * degrees] };
}

export interface Torso {
  /** How high its middle is. */
  y: number;
  length: number;
  width: number;
  height: number;
  color: Color;
  belly?: Color;
  /** The size of the shoulders and of the hind part, as part of the middle's. */
  chest?: number;
  rump?: number;
  /** How much higher than the middle the shoulders and the hind part are. */
  chestUp?: number;
  rumpUp?: number;
  /** Saves corners in front, where neck and head hide them. */
  plainChest?: boolean;
  sides?: number;
}

/** A body like a bean, its middle over the origin. */
export function torso({
  y,
  length,
  width,
  height,
  color,
  belly = color,
  chest = 0.94,
  rump = 0.94,
  chestUp = 0,
  rumpUp = 0,
  plainChest = false,
  sides = 8,
}: Torso): Shape {
  const ring = (z: number, size: number, up: number): Ring => [0, y + up, z * length, width * size, height * size];
  return tube(
    [
      ring(-0.5, rump * 0.5, rumpUp),
      ring(-0.4, rump * 0.88, rumpUp),
      ring(-0.14, 1, rumpUp * 0.4),
      ring(0.16, 1, chestUp * 0.4),
      ring(0.4, chest * 0.88, chestUp),
      ring(0.5, plainChest ? 0 : chest * 0.5, chestUp),
    ],
    color,
    { sides, square: 0.2 },
  ).paint((_, normal) => (normal[1] < -0.6 ? belly : undefined));
}

export interface Head {
  /** Height and depth of the skull's middle. */
  at: readonly [y: number, z: number];
  skull: readonly [width: number, height: number, length: number];
  muzzle: readonly [width: number, height: number, length: number];
  /** How much lower than the skull the muzzle begins and ends. */
  drop?: readonly [begin: number, end: number];
  color: Color;
  muzzleColor?: Color;
  /** The flat end of the muzzle. */
  noseColor?: Color;
  /** Where the neck comes out of the body, and how wide it is there and at the head. */
  neck?: { from: readonly [y: number, z: number]; widths: readonly [low: number, high: number]; color?: Color };
  /**
   * Eyes that lie on the face, seen from the skull's middle: how far up and ahead they are looked for, and how far they
   * look to the front (0 like a horse's, 60 like a bear's). `patch` is fur of another colour round them.
   */
  eye?: { size: number; up: number; ahead: number; turn?: number; color?: Color; patch?: Color };
  /** Saves corners behind, where neck or mane hide them. */
  plainBack?: boolean;
  sides?: number;
}

/** Neck, skull, muzzle and eyes; ears and horns are the species' own. */
export function headOf({
  at: [y, z],
  skull: [width, height, length],
  muzzle: [muzzleWidth, muzzleHeight, muzzleLength],
  drop: [begin, end] = [height * 0.12, height * 0.2],
  color,
  muzzleColor = color,
  noseColor = muzzleColor,
  neck,
  eye,
  plainBack = false,
  sides = 8,
}: Head): Shape {
  const back = plainBack ? 0 : 0.62;
  const face = tube(
    [
      [0, y, z - length * 0.5, width * back, height * back],
      [0, y, z - length * 0.15, width, height],
      [0, y, z + length * 0.3, width * 0.92, height * 0.9],
      [0, y - begin, z + length * 0.5, muzzleWidth, muzzleHeight],
      [0, y - end, z + length * 0.5 + muzzleLength, muzzleWidth * 0.86, muzzleHeight * 0.82],
    ],
    [color, color, color, muzzleColor],
    { sides, square: 0.35 },
  );
  const last = face.faces.length - 1;
  const parts = [new Shape(face.faces.map((part, i) => (i === last ? { ...part, color: noseColor } : part)))];
  if (eye) {
    const angle = ((eye.turn ?? 0) * Math.PI) / 180;
    const one = join(eyeOf(eye.size, eye.color), eye.patch ? patchOf(eye.size, eye.patch) : []);
    parts.push(laidOn(face, [0, y + eye.up, z + eye.ahead], [Math.cos(angle), 0, Math.sin(angle)], one).both());
  }
  if (neck) parts.push(neckOf(neck.from, [y, z - length * 0.15], neck.widths, neck.color ?? color));
  return join(parts);
}

export function neckOf(
  [fromY, fromZ]: readonly [y: number, z: number],
  [toY, toZ]: readonly [y: number, z: number],
  [low, high]: readonly [low: number, high: number],
  color: Color,
): Shape {
  const rings: Ring[] = [
    [0, fromY, fromZ, low, low * 1.2],
    [0, toY, toZ, high, high * 1.1],
  ];
  return tube(rings, color, { sides: 6 });
}

/** A tail from points (height, depth, width), with a tuft or tip of another colour on the last part. */
export function tailOf(
  path: readonly (readonly [y: number, z: number, width: number])[],
  color: Color,
  tip: Color = color,
  sides = 5,
): Shape {
  const rings = path.map(([y, z, width]): Ring => [0, y, z, width]);
  return tube(rings, [...Array.from({ length: Math.max(0, rings.length - 2) }, () => color), tip], { sides });
}

/** A round ear, like a bear's: it faces +z, its foot at the origin. */
export function roundEar(size: number, color: Color, inner: Color = color): Shape {
  return tube(
    [
      [0, size * 0.4, -size * 0.25, size * 0.4],
      [0, size * 0.4, size * 0.1, size],
    ],
    color,
    { sides: 6 },
  ).paint((_, normal) => (normal[2] > 0.9 ? inner : undefined));
}

/** A pointed ear, like a fox's: it faces +z, its foot at the origin. */
export function pointedEar(width: number, height: number, color: Color, inner: Color = color): Shape {
  return tube(
    [
      [0, 0, 0, width, width * 0.6],
      [0, height, 0, 0],
    ],
    color,
    { sides: 4, upright: true },
  ).paint((_, normal) => (normal[2] > 0.5 ? inner : undefined));
}

/**
 * Two shining eyes: half balls whose flat side lies in the head. `turn` is how far they look to the front, by degrees: 0
 * to the sides like a horse's, 60 like a bear's; `tilt` is how far they look up.
 */
export function eyes(
  x: number,
  y: number,
  z: number,
  size: number,
  color: Color = '#241a2e',
  turn = 15,
  tilt = 0,
): Shape {
  return eyeOf(size, color).turnZ(tilt).turnY(-turn).move(x, y, z).both();
}

/** An eye that looks to +x. */
function eyeOf(size: number, color: Color = '#241a2e'): Shape {
  const ball: Ring[] = [
    [-size * 0.15, 0, 0, size, size * 1.15],
    [size * 0.24, 0, 0, size * 0.7, size * 0.82],
  ];
  const shine: Ring[] = [
    [size * 0.2, size * 0.22, size * 0.16, size * 0.46],
    [size * 0.32, size * 0.22, size * 0.16, 0],
  ];
  return join(tube(ball, color, { sides: 6 }), tube(shine, '#ffffff', { sides: 4 }).glowing());
}

/** Dark or light fur round an eye. */
function patchOf(size: number, color: Color): Shape {
  return tube(
    [
      [-size * 0.3, -size * 0.15, 0, size * 2, size * 2.4],
      [size * 0.16, -size * 0.15, 0, size * 1.4, size * 1.7],
    ],
    color,
    { sides: 6 },
  );
}
