/*
 * Checks the ray that finds the block under the pointer, and the bookkeeping of dirt that is worn
 * off, filled or painted. Small worlds are built from block definitions and worked on directly,
 * without camera or screen. Within a test the calls build on each other: wear adds up from one to
 * the next, so their order and times are part of what is expected.
 */
import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef, Vec3 } from '../level/definition';
import { BlockCleaning } from './blockCleaning';
import type { ToolSpec } from './toolList';
import { marchVoxels } from './voxelMarch';

function worldOf(...blocks: BlockDef[]): BlockWorld {
  return new BlockWorld({
    id: 'prova',
    name: 'Prova',
    start: { pos: [0, 1, 0], view: 0 },
    requiredCrystals: [],
    blocks,
    entities: [],
  });
}

/**
 * With `time` 1, the seconds of work are the wear itself, unless a test sets another time.
 */
function tool(spec: Partial<ToolSpec>): ToolSpec {
  return { name: '', model: '', groups: ['lama'], mode: 'clean', skin: '', time: 1, hurts: false, color: '', ...spec };
}

const lama = (at: Vec3): BlockDef => ({ type: 'stone', at, group: 'lama' });
const origin = new Vector3();

// Blocks are one unit wide around whole coordinates, so the top of the one at 0 is at 0.5. The
// slanted ray reaches x = 2.5 after 3.125 units, at y = 2 - 0.6 * 3.125 = 0.125. The short one
// would need 8.5 units and has 8.
test.each<[string, Vec3, Vec3, number | undefined, { cell: Vec3; normal: Vec3; point: Vec3 } | undefined]>([
  ['down', [0.2, 9, 0], [0, -1, 0], undefined, { cell: [0, 0, 0], normal: [0, 1, 0], point: [0.2, 0.5, 0] }],
  ['from the side', [-4, 0, 0], [1, 0, 0], undefined, { cell: [0, 0, 0], normal: [-1, 0, 0], point: [-0.5, 0, 0] }],
  ['inside', [3, 0, 0], [1, 0, 0], undefined, { cell: [3, 0, 0], normal: [0, 1, 0], point: [3, 0, 0] }],
  // Between the cells at 0 and 3, aslant, so that it crosses borders of both axes.
  ['aslant', [0, 2, 0], [0.8, -0.6, 0], undefined, { cell: [3, 0, 0], normal: [-1, 0, 0], point: [2.5, 0.125, 0] }],
  ['past a hidden block', [6, 9, 0], [0, -1, 0], undefined, undefined],
  ['too short', [0, 9, 0], [0, -1, 0], 8, undefined],
])('a ray that goes %s', (_, from, direction, limit, expected) => {
  const world = worldOf(lama([0, 0, 0]), lama([3, 0, 0]), { type: 'stone', at: [6, 0, 0], hidden: true });
  const hit = marchVoxels(world, new Vector3(...from), new Vector3(...direction), limit);
  expect(hit && { cell: hit.cell.toArray(), normal: hit.normal.toArray(), point: hit.point.toArray() }).toEqual(
    expected && { ...expected, point: expected.point.map(place => expect.closeTo(place)) },
  );
});

test('dirt wears off under the tool, and slower beside it', () => {
  const world = worldOf(lama([0, 0, 0]), lama([1, 0, 0]), lama([2, 0, 0]), { ...lama([0, 1, 0]), group: 'musgo' });
  const brush = tool({ time: 0.5 });
  const dirt = new BlockCleaning(world.blocks, [brush, tool({ groups: ['musgo'] })]);
  const [under, beside] = world.blocks;
  if (!under || !beside) throw new Error('no blocks');
  const cleaned = (time: number): number => dirt.clean(under, origin, brush, 0.6, time).length;

  // At `time` 0.5 the wear goes 0.5, 0.9 and then past 1, which cleans the block: one of four, 25
  // percent. Its neighbour gets 0.6 of that, 0.66 in all, so 0.2 seconds more finish it below. The
  // third is beyond 0.6 + 0.5, and the last is of another group.
  expect([cleaned(0.25), cleaned(0.2), dirt.percent]).toEqual([0, 0, 0]);
  expect([cleaned(0.1), under.hidden, beside.hidden, dirt.percent]).toEqual([1, true, false, 25]);
  expect(dirt.clean(beside, new Vector3(1, 0, 0), brush, 0, 0.2)).toEqual([beside]);
  expect(world.blocks.map(({ hidden }) => hidden)).toEqual([true, true, false, false]);
});

test('a hole that was cleaned out is filled again, a painted block stays, and each counts once', () => {
  const world = worldOf(lama([0, 0, 0]), { ...lama([5, 0, 0]), group: 'mancha' });
  const drill = tool({});
  const filler = tool({ mode: 'fill' });
  const polisher = tool({ mode: 'paint', groups: ['mancha'] });
  const dirt = new BlockCleaning(world.blocks, [drill, filler, polisher]);
  const [hole, stain] = world.blocks;
  if (!hole || !stain) throw new Error('no blocks');

  expect(dirt.holeAt(origin, filler)).toBeUndefined();
  dirt.clean(hole, origin, drill, 0, 1);
  expect([dirt.holeAt(new Vector3(1.4, 0, 0), filler), dirt.holeAt(new Vector3(1.3, 0, 0), filler)]).toEqual([
    undefined,
    hole,
  ]);
  // Filling starts at wear 1 and ends at 2: 0.6 seconds give 1.6, and again 2.2. The array is
  // evaluated in order, so `hidden` is read after each call.
  expect([dirt.fill(hole, filler, 0.6), hole.hidden, dirt.fill(hole, filler, 0.6), hole.hidden]).toEqual([
    false,
    true,
    true,
    false,
  ]);
  // The hole counts twice, as dirt and as something to fill, and the stain once: two of three,
  // rounded down to 66.
  expect([dirt.percent, dirt.isDirty(hole), dirt.holeAt(origin, filler)]).toEqual([66, false, undefined]);
  dirt.clean(stain, origin, polisher, 0, 1);
  expect([dirt.percent, dirt.isDirty(stain), stain.hidden]).toEqual([100, false, false]);
});
