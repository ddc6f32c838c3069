// Animals as they are, from the models: how they stand, run, bite and fall.

import { modelNamed } from '../models/index';
import { type Figure, type Pose, swing } from '../models/kit/figure';
import { posed } from '../models/kit/posed';
import { Shape } from '../models/kit/shape';
import { solidBounds } from '../models/kit/solid';
import { bareTriangles } from '../models/kit/walker';
import type { Facing, Poses, Puppet } from './puppet';

/** How high one flies, in pixels. */
const flight = 8;
/** How long or high an animal may be, in pixels: its tail wags and its legs reach out. */
const room = 31;

export interface AnimalOptions {
  size?: number;
  /** It beats its wings above the ground, until it falls. */
  flies?: boolean;
}

export async function animal(key: string, { size = 1, flies = false }: AnimalOptions = {}): Promise<Puppet> {
  const figure = (await modelNamed(key))?.build();
  if (!figure || figure instanceof Shape) throw new Error(`no such animal: ${key}`);
  const { low, high } = solidBounds(bareTriangles(figure.shape));
  const beat = flies ? wingBeat(figure) : undefined;
  const longest = Math.max(
    high[1],
    (high[2] - low[2]) * 1.02,
    beat ? wingSpan(figure, beat) : high[0] - low[0],
    lyingLength(figure) * 0.95,
  );
  const joints = Object.entries(figure.joints).map(([name, joint]) => [name, { parent: 'trunk', ...joint }] as const);
  const middle = (high[2] + low[2]) / 2;
  const legs = Object.keys(figure.joints).filter(name => /leg$/i.test(name));
  return {
    shape: figure.shape.move(0, 0, -middle),
    joints: {
      figure: { at: [0, 0, 0] },
      trunk: { at: [0, 0, 0], parent: 'figure' },
      ...Object.fromEntries(
        joints.map(([name, joint]) => [name, { ...joint, at: [joint.at[0], joint.at[1], joint.at[2] - middle] }]),
      ),
    },
    pose:
      legs.length === 4
        ? fourLegs(high[1], droopOf(figure), hasTailUp(figure))
        : twoLegs(high[1], droopOf(figure), beat),
    scale: (room / longest) * size,
    lift: (clip, frame) => (flies ? Math.max(0, clip === 'death' ? flight - frame * 2 : flight) : 0),
  };
}

/** How long it is when it lies on its back, its neck stretched out. */
function lyingLength({ shape, joints }: Figure): number {
  const [, neckY, neckZ] = joints.head?.at ?? [0, 0, 0];
  const head = shape.faces.filter(face => face.joint === 'head').flatMap(face => face.corners);
  return neckZ - shape.bounds().low[2] + Math.max(...head.map(([, y, z]) => Math.hypot(y - neckY, z - neckZ)));
}

/** How far the head must be turned to lie level, by degrees: on its back an animal would stand on a head that is high. */
function droopOf({ shape, joints }: Figure): number {
  const { low, high } = new Shape(shape.faces.filter(face => face.joint === 'head')).bounds();
  const [, neckY, neckZ] = joints.head?.at ?? [0, 0, 0];
  const middle = [(low[1] + high[1]) / 2 - neckY, (low[2] + high[2]) / 2 - neckZ] as const;
  return (Math.atan2(...middle) * 180) / Math.PI;
}

/** The wings as they go in the model's own flight. */
function wingBeat({ clips: [flight] }: Figure): (part: number) => Poses {
  return part => {
    const { leftWing = {}, rightWing = {} } = flight?.pose(part % 1) ?? {};
    return { leftWing, rightWing };
  };
}

function wingSpan({ shape, joints }: Figure, beat: (part: number) => Poses): number {
  const triangles = bareTriangles(shape);
  const reach = [0, 0.25, 0.5, 0.75].map(part => solidBounds(posed(joints, triangles, beat(part))).high[0]);
  return Math.max(...reach) * 2;
}

function hasTailUp({ shape, joints }: Figure): boolean {
  const tail = shape.faces.filter(face => face.joint === 'tail');
  return tail.length > 0 && new Shape(tail).bounds().high[1] > (joints.tail?.at[1] ?? 0) + 0.15;
}

/** Staggers, rolls over, and lies on its back with its legs in the air; one always sees it from the side. */
const rolls = [0, 8, -6, 20, 70, 130, 176, 166, 172];

function fall(frame: number, height: number, facing: Facing): Poses {
  const roll = rolls[frame] ?? 172;
  const part = Math.max(0, roll / 180);
  const aside = facing === 'front' || facing === 'back' ? Math.min(1, frame / 5) * 66 : 0;
  return {
    figure: { turn: [0, aside, 0] },
    trunk: { turn: [0, 0, roll], move: [Math.sin(part * Math.PI) * height * 0.4, part * height, 0] },
  };
}

/** A row for each frame of a bite: how far the body is drawn back or thrown ahead, and how the head goes. */
const bites: readonly (readonly [ahead: number, rear: number, head: number])[] = [
  [-0.03, 3, -6],
  [-0.08, 6, -14],
  [-0.1, 8, -18],
  [0.13, -7, 18],
  [0.12, -4, 22],
  [0.02, 0, 4],
];

function fourLegs(height: number, droop: number, tailUp: boolean): Puppet['pose'] {
  return (clip, frame, facing): Poses => {
    // Behind the head, a tail that stands up would look like a hat.
    const low = tailUp && facing === 'front' ? -60 : 0;
    if (clip === 'idle') {
      return {
        head: { turn: [frame < 3 ? 0 : 5, 0, 0] },
        tail: { turn: [low, swing(frame / 6) * 16, swing(frame / 6) * 12] },
      };
    }
    if (clip === 'run') return gallop(frame / 8, low);
    if (clip === 'fight') {
      const [ahead, rear, head] = bites[frame] ?? [0, 0, 0];
      const pair = (name: string, degrees: number): Poses => ({
        [`left${name}`]: { turn: [degrees, 0, 0] },
        [`right${name}`]: { turn: [degrees, 0, 0] },
      });
      return {
        figure: { move: [0, 0, ahead * height] },
        body: { turn: [rear, 0, 0] },
        head: { turn: [head, 0, 0] },
        tail: { turn: [low, 0, 0] },
        ...pair('Foreleg', -rear - ahead * 160),
        ...pair('Hindleg', -rear + ahead * 120),
      };
    }
    const limp = Math.min(1, frame / 6);
    const leg = (x: number, z: number): Pose => ({ turn: [x * limp, 0, z * limp] });
    return {
      ...fall(frame, height, facing),
      head: { turn: [limp * droop, 0, 0] },
      tail: { turn: [low * (1 - limp), 0, 0] },
      leftForeleg: leg(-16, 10),
      rightForeleg: leg(12, -10),
      leftHindleg: leg(16, 10),
      rightHindleg: leg(-8, -10),
    };
  };
}

/** Both forelegs reach out, then gather under the body as the hind legs land before them. */
function gallop(part: number, tail: number): Poses {
  const leg = (later: number, reach: number): Pose => ({ turn: [-swing(part, later) * reach, 0, 0] });
  return {
    body: { turn: [swing(part, 0.2) * 9, 0, 0] },
    head: { turn: [swing(part, 0.25) * -8, 0, 0] },
    tail: { turn: [tail + swing(part, 0.3) * (tail ? 6 : 16), 0, 0] },
    leftForeleg: leg(0, 44),
    rightForeleg: leg(0.1, 44),
    leftHindleg: leg(0.52, 44),
    rightHindleg: leg(0.6, 44),
  };
}

function twoLegs(height: number, droop: number, beat?: (part: number) => Poses): Puppet['pose'] {
  const wings = (up: number): Poses => ({ leftWing: { turn: [0, 0, up] }, rightWing: { turn: [0, 0, -up] } });
  return (clip, frame, facing): Poses => {
    if (clip === 'idle') {
      return { head: { move: [0, frame < 3 ? 0 : -height * 0.035, 0] }, ...beat?.(frame / 6) };
    }
    if (clip === 'run')
      return { ...scurry(frame / 8, height), ...(beat?.(frame / 4) ?? wings(24 + swing(frame / 4) * 20)) };
    if (clip === 'fight') {
      const [ahead, rear, head] = bites[frame] ?? [0, 0, 0];
      return {
        figure: { move: [0, 0, ahead * height] },
        body: { turn: [-rear * 2, 0, 0] },
        head: { turn: [head * 1.6, 0, 0] },
        ...(beat?.(frame / 6) ?? wings(Math.abs(rear) * 5)),
      };
    }
    const limp = Math.min(1, frame / 6);
    return { ...fall(frame, height, facing), head: { turn: [limp * droop, 0, 0] }, ...wings(limp * 50) };
  };
}

/** Quick feet, leaning forward, rolling from one to the other. */
function scurry(part: number, height: number): Poses {
  const foot = (later: number): Pose => ({
    turn: [-swing(part, later) * 42, 0, 0],
    move: [0, Math.max(0, swing(part, later + 0.25)) * height * 0.07, 0],
  });
  return {
    body: { turn: [12, 0, swing(part) * 8] },
    head: { turn: [-10, 0, 0], move: [0, 0, Math.abs(swing(part)) * height * 0.05] },
    leftLeg: foot(0),
    rightLeg: foot(0.5),
  };
}
