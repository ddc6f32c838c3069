import { describe, expect, test } from 'vitest';
import { seededRandom } from '../base/chance';
import { pixelRectangles } from './pixelRectangles';
import { addFlower, addTuft } from './plants';
import { addVoxelTree, VoxelBatch } from './voxels';

type Box = readonly [x: number, y: number, z: number, size: number | readonly [number, number, number]];

function batchOf(...boxes: Box[]): VoxelBatch {
  const batch = new VoxelBatch();
  for (const [x, y, z, size] of boxes) batch.add(x, y, z, size, '#ff0000');
  return batch;
}

test.each<[string, Box[], number]>([
  ['nothing', [], 0],
  [
    'equal boxes side by side',
    [
      [0.3, 0, 0, 0.5],
      [0.8, 0, 0, 0.5],
    ],
    10,
  ],
  [
    'a box on one of another size',
    [
      [0, 0, 0, 1],
      [0, 0.75, 0, [1, 0.5, 1]],
    ],
    12,
  ],
  [
    'the same box twice',
    [
      [2, 2, 2, 1],
      [2, 2, 2, 1],
    ],
    12,
  ],
  [
    'a bar far from the origin',
    [
      [9000, 0, -9000, 0.25],
      [9000, 0, -8999.75, 0.25],
      [9000, 0, -8999.5, 0.25],
    ],
    14,
  ],
])('merging %s keeps the faces that show', (_, boxes, faces) => {
  const { geometry } = batchOf(...boxes).buildCulled();
  expect(geometry.getIndex()?.count).toBe(6 * faces);
  expect(geometry.attributes.position?.count).toBe(4 * faces);
});

test('an empty batch draws nothing, and has room for one box', () => {
  const mesh = batchOf().build();
  expect([mesh.count, mesh.instanceMatrix.count]).toEqual([0, 1]);
});

/** How many numbers a builder has taken shows in the one that comes next. Levels keep their look as long as it stays. */
test.each([
  ['tree', addVoxelTree, 517, 0.98461],
  ['tuft', addTuft, 5, 0.8962],
  ['flower', addFlower, 5, 0.9039],
] as const)('a %s from the same chance is the same on every visit', (_, build, boxes, next) => {
  const batch = new VoxelBatch();
  const random = seededRandom(7);
  build(batch, 0, 0, 0, random);
  expect(batch.count).toBe(boxes);
  expect(random()).toBeCloseTo(next, 4);
});

describe('a picture as rectangles', () => {
  const picture = (rows: readonly string[]) => ({
    width: rows[0]?.length ?? 0,
    height: rows.length,
    data: rows.flatMap(row => [...row].flatMap(pixel => colors[pixel] ?? [0, 0, 0, 0])),
  });
  const colors: Readonly<Record<string, number[]>> = { r: [255, 0, 0, 101], g: [0, 255, 0, 255], '-': [9, 9, 9, 100] };

  test('is deeper towards the middle', () => {
    const square = picture(Array.from({ length: 7 }, () => 'ggggggg'));
    const area = [0, 0, 0, 0];
    for (const { width, height, depth } of pixelRectangles(square, 3))
      area[depth] = (area[depth] ?? 0) + width * height;
    expect(area).toEqual([0, 24, 16, 9]);
  });

  test('covers each pixel that one does not see through once, by its colour', () => {
    expect(pixelRectangles(picture(['-rr', 'grr', 'g--']), 3)).toEqual([
      { column: 1, row: 0, width: 2, height: 2, depth: 1, red: 255, green: 0, blue: 0 },
      { column: 0, row: 1, width: 1, height: 2, depth: 1, red: 0, green: 255, blue: 0 },
    ]);
  });
});
