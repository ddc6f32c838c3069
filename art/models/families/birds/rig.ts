// What all birds share: two legs, two wings and a nodding head, and how they move.

import type { Color } from '../../../palette';
import { bothOn, fin, limb, pair, spine } from '../../kit/bodyParts';
import { type Clip, type Figure, hop, type Pose, swing } from '../../kit/figure';
import { join, type Shape, type Vec3 } from '../../kit/shape';
import { walker } from '../../kit/walker';

/** How a bird gets along. Wings are folded at 0, spread level at 1 and raised above that. */
interface Gait {
  seconds: number;
  /** How far a leg swings, in degrees. */
  step: number;
  wings: readonly [lowest: number, highest: number];
  /** How far the body rolls from foot to foot, in degrees. */
  sway: number;
  /** How far the head goes forward and back. */
  nod: number;
  /** How far an upright bird leans forward to fly, in degrees. */
  lean?: number;
}

export const gaits = {
  strolls: { seconds: 0.9, step: 24, wings: [0, 0.1], sway: 2, nod: 0.04 },
  runs: { seconds: 0.8, step: 30, wings: [0.05, 0.25], sway: 3, nod: 0.05 },
  waddles: { seconds: 0.8, step: 20, wings: [0.15, 0.5], sway: 9, nod: 0 },
  flutters: { seconds: 0.7, step: 16, wings: [0.1, 0.6], sway: 3, nod: 0.02 },
  hops: { seconds: 0.6, step: 16, wings: [0, 0.14], sway: 4, nod: 0.03 },
  flies: { seconds: 0.6, step: 12, wings: [0.75, 1.35], sway: 0, nod: 0.02 },
} as const satisfies Record<string, Gait>;

interface Bird {
  gait: Gait;
  /** Body and all that is fixed to it. */
  body: Shape;
  /** The head with its neck, made where it belongs; it turns round `neckAt`. */
  head: Shape;
  neckAt: Vec3;
  /** The wing at +x, folded, with its shoulder at the origin, and where that belongs. */
  wing: Shape;
  wingAt: Vec3;
  /** How far the folded wing hangs down, in degrees. */
  hang?: number;
  /** Wings that do not fold along the body only rise and sink. */
  unfold?: boolean;
  /** The leg at +x. */
  leg: { hip: Vec3; width: number; color: Color };
}

export function bird({ gait, body, head, neckAt, wing, wingAt, hang = 0, unfold = true, leg }: Bird): Figure {
  const { hip } = leg;
  const wings = (open: number): Record<string, Pose> => {
    const spread = Math.min(1, open);
    const [flat, level] = unfold ? [(hang - 90) * spread, (slant - (gait.lean ?? 0)) * spread] : [0, 0];
    return { leftWing: { turn: [flat, -level, 90 * open] }, rightWing: { turn: [flat, level, -90 * open] } };
  };
  const folded = wing.turnX(-hang).move(...wingAt);
  const parts = join(body.on('body'), head.on('head'), bothOn('Wing', folded), bothOn('Leg', legOf(leg)));
  const joints: Figure['joints'] = {
    body: { at: [0, hip[1], 0] },
    head: { at: neckAt, parent: 'body' },
    ...pair('Wing', wingAt),
    ...pair('Leg', hip),
  };
  return walker(parts, joints, [walk(gait, hip[1], wings), idle(wings)]);
}

type Wings = (open: number) => Record<string, Pose>;

function walk({ seconds, step, wings: [lowest, highest], sway, nod, lean = 0 }: Gait, hip: number, wings: Wings): Clip {
  return {
    name: 'walk',
    seconds,
    pose: part => ({
      body: { turn: [lean, 0, swing(part) * sway] },
      head: { move: [0, 0, swing(part * 2) * nod], turn: [lean * -0.8, 0, -swing(part) * sway] },
      leftLeg: stepOf(part, step, hip),
      rightLeg: stepOf(part + 0.5, step, hip),
      ...wings(lowest + ((highest - lowest) * (1 + swing(part))) / 2),
    }),
  };
}

/** Long legs swing; short ones are lifted and put forward, for their wide feet would dip into the ground. */
function stepOf(part: number, degrees: number, hip: number): Pose {
  if (hip > 0.35) return { turn: [swing(part) * degrees, 0, 0] };
  const reach = hip * Math.sin((degrees * Math.PI) / 180);
  return { move: [0, hop(part) * reach * 0.7, swing(part, 0.25) * reach] };
}

/** Looks about, and ruffles its wings once. */
function idle(wings: Wings): Clip {
  return {
    name: 'idle',
    seconds: 3,
    pose: part => ({
      head: { turn: [hop(part, 0.5) * 14, swing(part) * 32, 0] },
      ...wings(part > 0.3 && part < 0.45 ? 0.16 : 0),
    }),
  };
}

/** How far a folded wing leans on the back, in degrees. */
const slant = 24;

/** A wing folded along the side at +x, its shoulder at the origin; the feathers spread like fingers. */
export function wingOf(length: number, width: number, [shoulder, feathers]: readonly [Color, Color]): Shape {
  return join(
    fin('0.1,-0.44 0.5,-0.5 0.9,-0.24 1,0.06 0.82,0.08 0.88,0.33 0.66,0.3 0.6,0.5 0.1,0.44', [0.4, 0], 0.14, feathers),
    fin('-0.08,0 0.04,-0.46 0.46,-0.54 0.58,-0.1 0.4,0.28 0.05,0.4', [0.2, -0.06], 0.4, shoulder),
  )
    .scale(length, width, width)
    .turnY(90)
    .turnZ(slant);
}

/** A small head on a long neck. */
export function smallHead(y: number, z: number, width: number, color: Color): Shape {
  const ring = (along: number, size: number): string =>
    `${y},${z + along * width},${size * width},${size * width * 0.9}`;
  return spine([ring(-0.55, 0.5), ring(-0.2, 1), ring(0.25, 1), ring(0.7, 0.55)].join(' '), color, { sides: 7 });
}

/** A leg at +x from the hip to the ground, with a foot of three toes. */
function legOf({ hip: [x, y, z], width, color }: Bird['leg']): Shape {
  return join(
    limb(`${x},${y},${z},${width * 1.6} ${x},${width * 0.3},${z},${width}`, color, { sides: 5, upright: true }),
    fin('0,0.35 -0.5,-0.45 -0.12,-0.4 0,-0.75 0.12,-0.4 0.5,-0.45', [0, 0], 0.5, color)
      .filter((_, normal) => normal[2] > 0)
      .turnX(-90)
      .scale(width * 4)
      .move(x, 0, z),
  );
}
