// Everything that walks on four legs: a body, a neck with a head, legs that swing crosswise, a tail. `torso`, `headOf`,
// `tailOf`, the ears and the eyes make the common parts from a few numbers; a species adds what is its own.

import { type Color, outlineColor } from '../../palette';
import { bothOn, limb, pair, spine } from './bodyParts';
import { type Clip, type Figure, hop, type Joint, swing } from './figure';
import { type Ring, tube } from './forms';
import { join, Shape, type Vec3 } from './shape';
import { laidOn } from './surface';
import { walker } from './walker';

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
  /** How far the foot stands beside the hip and before it, as part of the hip's height: for what sprawls. */
  spread?: readonly [out: number, ahead: number];
  sides?: number;
  /** How far a leg swings, and how far the body rolls from foot to foot, in degrees: heavy ones plod. */
  swing?: number;
  roll?: number;
}

type LegChange = Partial<Pick<Legs, 'hip' | 'width' | 'colors' | 'foot' | 'thigh' | 'spread'>>;

export interface Tail {
  shape: Shape;
  /** Where it turns. */
  at: Vec3;
}

export interface FourLegged {
  legs: Legs;
  /** Body and all that is fixed to it. */
  body: Shape;
  /** The head with its neck, made where it belongs; it nods round `neckAt`. */
  head: Shape;
  neckAt: Vec3;
  tail?: Tail;
  /** How it gets along when it does not walk. */
  gait?: Clip;
}

export function fourLegged({ legs, body, head, neckAt, tail, gait = walk(legs, !!tail) }: FourLegged): Figure {
  const joints: Record<string, Joint> = {
    body: { at: [0, legs.hip, 0] },
    head: { at: neckAt, parent: 'body' },
  };
  const parts = [body.on('body'), head.on('head')];
  if (tail) {
    joints.tail = { at: tail.at, parent: 'body' };
    parts.push(tail.shape.on('tail'));
  }
  const x = legs.apart / 2;
  for (const [name, z, change] of [
    ['Foreleg', legs.front, legs.fore],
    ['Hindleg', legs.back, legs.hind],
  ] as const) {
    const form = { ...legs, ...change };
    Object.assign(joints, pair(name, [x, form.hip, z]));
    parts.push(bothOn(name, leg(form).move(x, 0, z)));
  }
  return walker(join(parts), joints, [gait, idle(!!tail)]);
}

function leg({
  hip,
  width,
  colors,
  foot = 'hoof',
  thigh = 1.35,
  spread: [out, ahead] = [0, 0],
  sides = 6,
}: Legs): Shape {
  const [upper, lower, last] = colors;
  const toes = foot === 'paw' ? width * 0.22 : 0;
  const ankle = foot === 'paw' ? Math.min(width * 0.6, hip * 0.3) : hip * 0.2;
  const ring = (y: number, z: number, across: number, deep = across): Ring => [
    out * (hip - y),
    y,
    ahead * (hip - y) + z,
    across,
    deep,
  ];
  const rings = [
    ring(0, toes, width * 1.08, width * 1.08 + toes * 2),
    ring(ankle, toes * 0.5, width * 0.92),
    ...(upper === lower ? [] : [ring(hip * 0.5, 0, width)]),
    // Leaning into the body, where its end is hidden.
    [-width * 0.35, hip * 1.25, 0, width * thigh] as const,
  ];
  return tube(rings, [last, lower, upper], { sides, upright: true });
}

function walk({ swing: reach = 26, roll }: Legs, hasTail: boolean): Clip {
  return {
    name: 'walk',
    seconds: 1,
    pose: part => {
      const step = swing(part) * reach;
      return {
        body: roll ? { turn: [0, 0, swing(part, 0.1) * roll] } : {},
        head: { turn: [swing(part * 2, 0.1) * 5, 0, 0] },
        leftForeleg: { turn: [step, 0, 0] },
        rightHindleg: { turn: [step, 0, 0] },
        rightForeleg: { turn: [-step, 0, 0] },
        leftHindleg: { turn: [-step, 0, 0] },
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
    { square: 0.2 },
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
  /** What surrounds the muzzle and the eyes: bare skin, as apes have. */
  faceColor?: Color;
  /** The flat end of the muzzle. */
  noseColor?: Color;
  /** Where the neck comes out of the body, and how wide it is there and at the head. */
  neck?: { from: readonly [y: number, z: number]; widths: readonly [low: number, high: number]; color?: Color };
  /** Eyes that lie on the face; seen from the skull's middle, how far up and ahead they are looked for. */
  eye?: Eye & { up: number; ahead: number };
  /** Saves corners behind, where neck or mane hide them. */
  plainBack?: boolean;
}

/** Neck, skull, muzzle and eyes; ears and horns are the species' own. */
export function headOf({
  at: [y, z],
  skull: [width, height, length],
  muzzle: [muzzleWidth, muzzleHeight, muzzleLength],
  drop: [begin, end] = [height * 0.12, height * 0.2],
  color,
  muzzleColor = color,
  faceColor = color,
  noseColor = muzzleColor,
  neck,
  eye,
  plainBack = false,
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
    [color, color, faceColor, muzzleColor],
    { square: 0.35 },
  );
  const last = face.faces.length - 1;
  const parts = [new Shape(face.faces.map((part, i) => (i === last ? { ...part, color: noseColor } : part)))];
  if (eye) parts.push(eyesOn(face, [0, y + eye.up, z + eye.ahead], eye));
  if (neck) parts.push(neckOf(neck.from, [y, z - length * 0.15], neck.widths, neck.color ?? color));
  return join(parts);
}

/** A head without its animal: the skull one unit high, and the place where a neck goes in at the origin. */
export function bareHead(head: Shape, [y, z]: readonly [y: number, z: number], height: number): Shape {
  return head
    .move(0, -y, -z)
    .scale(1 / height)
    .move(0, 0.45, 0);
}

export function neckOf(
  [fromY, fromZ]: readonly [y: number, z: number],
  [toY, toZ]: readonly [y: number, z: number],
  [low, high]: readonly [low: number, high: number],
  color: Color,
): Shape {
  return spine(`${fromY},${fromZ},${low},${low * 1.2} ${toY},${toZ},${high},${high * 1.1}`, color, { sides: 6 });
}

/** A tail along a path like `spine`'s, with a tuft or tip of another colour on its last part. */
export function tailOf(path: string, color: Color, tip: Color = color, sides = 5): Tail {
  const rings = path.split(' ');
  const [y = 0, z = 0] = path.split(',').map(Number);
  return { shape: spine(path, [...rings.slice(2).map(() => color), tip], { sides }), at: [0, y, z] };
}

/** A round ear, like a bear's: it faces +z, its foot at the origin. */
export function roundEar(size: number, color: Color, inner: Color = color): Shape {
  return spine('0.4,-0.25,0.4 0.4,0.1,1', color, { sides: 6 })
    .scale(size)
    .paint((_, normal) => (normal[2] > 0.9 ? inner : undefined));
}

/** A pointed ear, like a fox's: it faces +z, its foot at the origin. */
export function pointedEar(width: number, height: number, color: Color, inner: Color = color): Shape {
  return spine('0,0,1,0.6 1,0,0', color, { sides: 4, upright: true })
    .scale(width, height, width)
    .paint((_, normal) => (normal[2] > 0.5 ? inner : undefined));
}

interface Eye {
  size: number;
  /** How far it looks to the front, by degrees: 0 to the sides like a horse's, 60 like a bear's. */
  turn?: number;
  /** Fur of another colour round it. */
  patch?: Color;
}

/** Both eyes, lying on a head; they are looked for from a place inside it. */
export function eyesOn(head: Shape, from: Vec3, { size, turn = 0, patch }: Eye): Shape {
  const angle = (turn * Math.PI) / 180;
  const eye = join(eyeOf(size), patch ? patchOf(size, patch) : []);
  return laidOn(head, from, [Math.cos(angle), 0, Math.sin(angle)], eye).both();
}

/** Two shining eyes at a place of their own: half balls whose flat side lies in the head; `turn` as for `Eye`. */
export function eyes(x: number, y: number, z: number, size: number, color?: Color, turn = 15): Shape {
  return eyeOf(size, color).turnY(-turn).move(x, y, z).both();
}

/** Dark eyes with a ring of another colour round them: they show on a dark head. */
export function ringedEyes(x: number, y: number, z: number, size: number, ring: Color, turn = 15): Shape {
  const eye = eyeOf(size).paint((_, [ahead], { color }) => (color === outlineColor && ahead < 0.9 ? ring : undefined));
  return eye.turnY(-turn).move(x, y, z).both();
}

/** An eye that looks to +x. */
function eyeOf(size: number, color: Color = outlineColor): Shape {
  return join(
    limb('-0.15,0,0,1,1.15 0.24,0,0,0.7,0.82', color, { sides: 6 }),
    limb('0.2,0.22,0.16,0.46 0.32,0.22,0.16,0', '#ffffff', { sides: 4 }).glowing(),
  ).scale(size);
}

/** Dark or light fur round an eye. */
function patchOf(size: number, color: Color): Shape {
  return limb('-0.3,-0.15,0,2,2.4 0.16,-0.15,0,1.4,1.7', color, { sides: 6 }).scale(size);
}
