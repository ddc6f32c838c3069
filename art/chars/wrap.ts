// Where each part of the body lies on the picture: its patch is wrapped round it like a label round a bottle.

import type { Point } from '../canvas';
import { centerOf, cross, dot, type Face, Shape, subtract, unit, type Vec3 } from '../models/kit/shape';
import { onArm, sides } from './body';

export const pictureSize = 256;
/** So many pixels at a patch's border are not worn: else its neighbours would shine through from afar. */
export const margin = 4;

type Patch = readonly [x: number, y: number, width: number, height: number];

export const patches = {
  head: [0, 0, 256, 88],
  hair: [0, 88, 112, 72],
  torso: [112, 88, 144, 72],
  armLeft: [0, 160, 56, 60],
  armRight: [56, 160, 56, 60],
  legLeft: [112, 160, 56, 56],
  legRight: [168, 160, 56, 56],
  eyeLeft: [224, 160, 32, 28],
  eyeRight: [224, 188, 32, 28],
  bootLeft: [112, 216, 56, 28],
  bootRight: [168, 216, 56, 28],
  nose: [224, 216, 32, 28],
  braidLeft: [0, 220, 56, 36],
  braidRight: [56, 220, 56, 36],
} as const satisfies Readonly<Record<string, Patch>>;

export type PatchName = keyof typeof patches;

/** The line that a patch is wrapped round, and where the patch's middle looks; it is cut on the other side. */
interface Core {
  top: Vec3;
  bottom: Vec3;
  facing: Vec3;
}

const outwards: Vec3 = [1, 0.2, 0];
const slanting: Readonly<Record<string, Core>> = {
  ...bothSides('arm', { top: onArm(-0.02), bottom: onArm(0.44), facing: outwards }),
  ...bothSides('braid', { top: [0.24, 1.1, -0.03], bottom: [0.225, 0.77, 0.16], facing: outwards }),
};

function bothSides(name: string, { top, bottom, facing }: Core): Record<string, Core> {
  const mirrored = ([x, y, z]: Vec3): Vec3 => [-x, y, z];
  const right: Core = { top: mirrored(top), bottom: mirrored(bottom), facing: mirrored(facing) };
  return Object.fromEntries(sides.map(side => [name + side, side === 'Left' ? { top, bottom, facing } : right]));
}

export type Spread = (face: Pick<Face, 'corners' | 'material'>) => Point[];

/** Tells where on the picture, in pixels, the corners of a face lie. */
export function spreadOf(body: Shape): Spread {
  const cores = new Map(Object.keys(patches).map(name => [name, slanting[name] ?? uprightCore(body, name)]));
  return ({ corners, material = '' }) => {
    const core = cores.get(material);
    const patch: Patch | undefined = Object.hasOwn(patches, material) ? patches[material as PatchName] : undefined;
    if (!core || !patch) throw new Error(`no such patch: ${material}`);
    const [left, top, width, height] = patch;
    const up = subtract(core.top, core.bottom);
    const across = unit(cross(up, core.facing));
    const forward = unit(cross(across, up));
    const turnOf = (place: Vec3): number => {
      const arm = subtract(place, core.bottom);
      return Math.atan2(dot(arm, across), dot(arm, forward)) / (2 * Math.PI);
    };
    const middle = turnOf(centerOf({ corners }));
    return corners.map(corner => {
      const turn = turnOf(corner);
      // No face reaches round the back to the other border.
      const near = Math.min(0.5, Math.max(-0.5, turn - Math.round(turn - middle)));
      const down = dot(subtract(core.top, corner), up) / dot(up, up);
      return [left + margin + (near + 0.5) * (width - 2 * margin), top + margin + down * (height - 2 * margin)];
    });
  };
}

function uprightCore(body: Shape, patch: string): Core {
  const { low, high } = new Shape(body.faces.filter(({ material }) => material === patch)).bounds();
  const [x, z] = [(low[0] + high[0]) / 2, (low[2] + high[2]) / 2];
  return { top: [x, high[1], z], bottom: [x, low[1], z], facing: [0, 0, 1] };
}
