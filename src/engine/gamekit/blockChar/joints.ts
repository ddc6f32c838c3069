// Where the parts of a figure turn. All in model units: a figure stands 17 of them high, its feet at 0, and looks along
// +z; what ends in L is at negative x.
import type { BlockCharKind, BlockCharPalette } from './palettes';

export type Triple = readonly [x: number, y: number, z: number];

/** In the order in which a figure's skeleton has them; `lids` closes both eyes. */
export const jointNames = [
  'hipL',
  'hipR',
  'torso',
  'armL',
  'armR',
  'neck',
  'earL',
  'earR',
  'tail0',
  'tail1',
  'tail2',
  'tail3',
  'lids',
] as const;

export type JointName = (typeof jointNames)[number];

/** What carries each joint; the others hang on the figure itself. */
export const jointParents: Readonly<Partial<Record<JointName, JointName>>> = {
  armL: 'torso',
  armR: 'torso',
  neck: 'torso',
  earL: 'neck',
  earR: 'neck',
  lids: 'neck',
  tail0: 'torso',
  tail1: 'tail0',
  tail2: 'tail1',
  tail3: 'tail2',
};

export const tailJoints = ['tail0', 'tail1', 'tail2', 'tail3'] as const;

export const blockCharModelHeight = 17;

/** How large an animal's head is, and how long each part of its tail. Tiri has no tail, the beaver's is one flat piece. */
export const bodyPlans: Readonly<Record<BlockCharKind, { head: Triple; tail: readonly number[] }>> = {
  rat: { head: [7, 6, 6], tail: [2.2, 2.2, 2.2, 2.2] },
  cat: { head: [7, 6, 6], tail: [2.4, 2.4, 2.4, 2.4] },
  squirrel: { head: [7, 6, 6], tail: [3.2, 3.4, 3.2, 2.8] },
  beaver: { head: [7, 6, 6], tail: [4.6] },
  monkey: { head: [7.4, 6, 6], tail: [2.4, 2.4, 2.4, 2.4] },
  tiri: { head: [9, 8, 8], tail: [] },
};

const tailStarts: Readonly<Record<BlockCharKind, Triple>> = {
  rat: [0, 1.2, -2],
  cat: [0, 1.2, -2],
  squirrel: [0, 0.8, -2],
  beaver: [0, 0.6, -2],
  monkey: [0, 1, -2],
  tiri: [0, 0, 0],
};

/** Where the tail of one who carries a backpack comes out. */
const tailBehindPack: Triple = [0, 1.2, -3.8];

/** Each joint's place within the one that carries it. */
export function jointPlaces({ kind, pack }: BlockCharPalette): Record<JointName, Triple> {
  const [earX, earY] = earPlace(kind);
  const tailStep = (part: number): Triple => [0, 0, -tailSpacing(kind, part)];
  return {
    hipL: [-1.6, 3, 0],
    hipR: [1.6, 3, 0],
    torso: [0, 3, 0],
    armL: [-3.7, 4.6, 0],
    armR: [3.7, 4.6, 0],
    neck: [0, 5, 0.3],
    earL: [-earX, earY, -0.4],
    earR: [earX, earY, -0.4],
    tail0: pack ? tailBehindPack : tailStarts[kind],
    tail1: tailStep(0),
    tail2: tailStep(1),
    tail3: tailStep(2),
    lids: [0, 3.25, 3.05],
  };
}

function earPlace(kind: BlockCharKind): [x: number, y: number] {
  const [width, height] = bodyPlans[kind].head;
  if (kind === 'monkey') return [width / 2 + 0.2, 3.4];
  return kind === 'rat' || kind === 'cat' ? [2.6, 5.6] : [2.4, height - 0.4];
}

function tailSpacing(kind: BlockCharKind, part: number): number {
  return kind === 'beaver' ? 1 : (bodyPlans[kind].tail[part] ?? 0);
}
