// Puts a furry animal together from a few numbers: trunk, four legs with paws, neck, head with eyes, nose and ears, tail.

import { type Color, palette } from '../../../palette';
import { type Clip, type Figure, swing } from '../../kit/figure';
import { ball } from '../../kit/forms';
import {
  bareHead,
  type FourLegged,
  fourLegged,
  type Head,
  headOf,
  type Legs,
  neckOf,
  type Torso,
  torso,
} from '../../kit/fourLegged';
import { join, type Shape, type Vec3 } from '../../kit/shape';

/** Tells by a place, seen from the skull's middle, and by where the fur looks there. */
export type Markings = (at: Vec3, normal: Vec3) => Color | undefined;

export interface Furry extends Pick<FourLegged, 'tail' | 'gait'> {
  coat: Color;
  /** Along the back. */
  back?: Color;
  socks?: Color;
  legs: Pick<Legs, 'hip' | 'width'> & Partial<Legs>;
  body: Pick<Torso, 'length' | 'width' | 'height'> & Partial<Torso>;
  head: Omit<Head, 'color' | 'eye'> & Partial<Head>;
  /** The colour of a part of the face, where it is not the coat's. */
  markings?: Markings;
  /** How large an eye is, how far up, and how far it looks to the front, in degrees. */
  eye: readonly [size: number, up: number, turn: number];
  nose?: readonly [size: number, color?: Color];
  /** How far the face looks up, in degrees. */
  lookUp?: number;
  /** One ear, its foot at the origin, and where it stands, from the skull's middle. */
  ear?: Shape;
  earAt?: Vec3;
  /** What else the head bears, from the skull's middle; it is given the bare head to lie on. */
  face?: (head: Shape) => Shape;
  /** What else the body bears; it is given the bare trunk. */
  extra?: (trunk: Shape) => Shape;
}

export function furry(animal: Furry): Figure {
  const { coat, back = coat, socks = coat, legs, body, head, lookUp = 8, extra, tail, gait } = animal;
  const y = legs.hip + body.height * 0.28;
  const trunk = torso({ y, color: coat, plainChest: true, ...body }).paint((_, [, up]) =>
    up > 0.3 ? back : undefined,
  );
  const [headY, headZ] = head.at;
  const [, height, length] = head.skull;
  const neckAt = [y + (body.chestUp ?? 0), body.length * 0.36] as const;
  return fourLegged({
    legs: {
      apart: body.width - legs.width * 1.2,
      front: body.length * 0.3,
      back: body.length * -0.32,
      colors: [coat, coat, socks],
      foot: 'paw',
      sides: 5,
      ...legs,
    },
    body: extra ? join(trunk, extra(trunk)) : trunk,
    head: join(
      headWithFace(animal).turnX(-lookUp).move(0, headY, headZ),
      neckOf(neckAt, [headY, headZ - length * 0.2], [body.height * 0.66, height * 0.6], coat),
    ),
    neckAt: [0, ...neckAt],
    tail,
    gait,
  });
}

type FurryFace = Pick<Furry, 'coat' | 'head' | 'markings' | 'eye' | 'nose' | 'ear' | 'earAt' | 'face'>;

export function furryHead(animal: FurryFace): Shape {
  const { head } = animal;
  return bareHead(headWithFace({ ...animal, head: { ...head, plainBack: false } }), [0, 0], head.skull[1]);
}

function headWithFace({ coat, head, markings, eye, nose, ear, earAt = [0, 0, 0], face }: FurryFace): Shape {
  const { skull, muzzle, drop, color = coat } = head;
  const [, height, length] = skull;
  const [size, up, turn] = eye;
  const bare = headOf({
    plainBack: true,
    ...head,
    color,
    at: [0, 0],
    eye: { size, up, turn, ahead: 0 },
  }).paint((at, normal, { color: tone }) => (tone === color ? markings?.(at, normal) : undefined));
  const parts = [bare];
  if (nose) {
    const [width, tone = palette.ash.mid] = nose;
    const end = drop?.[1] ?? height * 0.2;
    parts.push(
      ball(width, width * 0.8, width * 0.7, tone, 'gem').move(0, muzzle[1] * 0.34 - end, length * 0.5 + muzzle[2]),
    );
  }
  if (ear) parts.push(ear.move(...earAt).both());
  if (face) parts.push(face(bare));
  return join(parts);
}

/** Hops in place of walking: the hind legs push, the front feet land. */
export const hops: Clip = {
  name: 'walk',
  seconds: 0.5,
  pose: part => {
    const reach = swing(part, 0.1) * 34;
    const dive = swing(part, 0.25) * 12;
    return {
      body: { turn: [dive, 0, 0] },
      head: { turn: [dive * -0.7, 0, 0] },
      leftForeleg: { turn: [-reach, 0, 0] },
      rightForeleg: { turn: [-reach, 0, 0] },
      leftHindleg: { turn: [reach, 0, 0] },
      rightHindleg: { turn: [reach, 0, 0] },
    };
  },
};
