/*
 * Builds a whole world round a fixed two-step stair and judges rails by the bounds of the meshes
 * that carry the dressing material, which the stairs' own boxes don't.
 */
import { Box3, Mesh } from 'three';
import { expect, test } from 'vitest';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef } from '../level/definition';
import { dressingMaterial } from './cutaway';
import { WorldRenderer } from './worldRenderer';

const stairs: BlockDef[] = [
  { type: 'wood', from: [0, 1, 0], to: [1, 1, 0] },
  { type: 'wood', from: [2, 0, 0], to: [3, 0, 0] },
];

/** What is drawn beside the stairs' boxes. */
function railsOf(blocks: readonly BlockDef[]): Box3[] {
  const start = { pos: [0, 2, 0], view: 0 } as const;
  const def = { id: 't', name: 't', start, requiredCrystals: [], entities: [], blocks: [...stairs, ...blocks] };
  const meshes = new WorldRenderer(new BlockWorld(def)).root.getObjectsByProperty('isMesh', true);
  return meshes.flatMap(mesh =>
    mesh instanceof Mesh && mesh.material === dressingMaterial ? [new Box3().setFromObject(mesh)] : [],
  );
}

test('a rail stands at the edge of the stairs, and goes down with them, however high its cells are', () => {
  // Of the five cells in each column only one draws: y 2 beside the upper step, y 1 beside the
  // lower, where there is wood below the neighbour and nothing in it.
  const [rail, ...others] = railsOf([{ type: 'rail', from: [0, 0, 1], to: [3, 4, 1] }]);
  expect(others).toEqual([]);
  // The floors lie at 1.5 and 0.5, so the posts span 0.5 − 0.2 = 0.3 to 1.5 + 0.82 = 2.32.
  const { min, max } = rail ?? new Box3();
  expect([min.x, max.x, min.z, max.z].map(Math.round)).toEqual([-1, 4, 0, 1]);
  expect((min.z + max.z) / 2).toBeCloseTo(0.5);
  // From just below the lower step to the height of a hip above the upper one.
  expect([min.y, max.y]).toEqual([expect.closeTo(0.3), expect.closeTo(2.32)]);
});

// Each case stops at another check: the type isn't rail, no floor lies beside the cells, or the
// floor there belongs to a group.
test.each<[string, BlockDef[]]>([
  ['a barrier', [{ type: 'barrier', from: [0, 0, 1], to: [3, 4, 1] }]],
  ['a rail beside which nobody can stand', [{ type: 'rail', from: [0, 5, 1], to: [3, 6, 1] }]],
  [
    'a rail beside a bridge that goes',
    [
      { type: 'wood', at: [9, 0, 0], group: 'bridge' },
      { type: 'rail', at: [9, 1, 1] },
    ],
  ],
])('nothing is seen of %s', (_, blocks) => {
  expect(railsOf(blocks)).toEqual([]);
});
