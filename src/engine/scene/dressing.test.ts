/*
 * Checks the planned plants, the dressed chunks and the earth below them by counting items, meshes
 * and faces, without drawing anything. Each test builds a small world, by default a lawn, and
 * passes it either straight to the planning functions or through a chunked ground, as the engine
 * does. The random numbers are seeded, so the limits on the counts hold on every run.
 */
import { BatchedMesh, Group, Mesh } from 'three';
import { describe, expect, test } from 'vitest';
import { seededRandom } from '../base/chance';
import { type BlockCell, BlockWorld } from '../level/blockWorld';
import type { LevelDef } from '../level/definition';
import { ChunkedGround } from './chunks';
import { Decor } from './decor';
import { autoDecorPlan, decorByChunk } from './decorPlan';
import { strataLayer } from './strata';
import { buildUnderside } from './underside';

/**
 * 25 by 9 cells, 225 in all. It reaches below zero and past 16, so it touches six chunks and
 * crosses their borders.
 */
const lawn = { type: 'grass', from: [-4, 0, -4], to: [20, 0, 4] } as const;

/**
 * Fields in def replace the defaults whole: a test that passes blocks must name the lawn again if
 * it wants to keep it.
 */
function worldOf(def: Partial<LevelDef> = {}): BlockWorld {
  const start = { pos: [0, 1, 0], view: 0 } as const;
  return new BlockWorld({ id: 't', name: 't', start, requiredCrystals: [], entities: [], blocks: [lawn], ...def });
}

describe('the plan of a lawn', () => {
  const plan = autoDecorPlan(worldOf({ decor: { density: 1 } }));

  test('puts trees only where ground is on all sides, and something on most cells', () => {
    const trees = plan.filter(({ kind }) => kind === 'tree');
    expect(trees.length).toBeGreaterThan(30);
    // Strictly inside the rim, because a rim cell lacks a neighbour on at least one side.
    expect(trees.every(({ cell: [x, , z] }) => x > -4 && x < 20 && Math.abs(z) < 4)).toBe(true);
    expect(new Set(plan.map(({ kind }) => kind)).size).toBe(4);
  });

  test('takes its numbers in their order', () => {
    // The cell of the lawn's corner has open sides: no number is drawn for a tree.
    const random = seededRandom(977 + 13 - 4 * 73856093 - 4 * 83492791);
    // The first two numbers are thrown away and the third decides on the tuft. Then come x, z and
    // the seed; a tuft's scale is fixed at 1 and takes no number.
    const [, , , x = 0, z = 0, seed = 0] = Array.from({ length: 6 }, random);
    expect(plan[0]).toEqual({
      kind: 'tuft',
      x: -4 + 0.7 * (x - 0.5),
      y: 0.5,
      z: -4 + 0.7 * (z - 0.5),
      cell: [-4, 1, -4],
      scale: 1,
      seed: Math.floor(seed * 1e9),
    });
  });

  // Each case names what takes a place, the level that has it, and a check that finds the cells
  // which must stay empty. The sign at 1.3 and 0.8 rounds to cell 1, 1.
  test.each<[string, Partial<LevelDef>, (cell: readonly number[]) => boolean]>([
    [
      'a hidden block',
      { blocks: [lawn, { type: 'wood', at: [0, 1, 0], hidden: true }] },
      ([x, , z]) => x === 0 && z === 0,
    ],
    ['an entity', { entities: [{ type: 'sign', pos: [1.3, 1, 0.8] }] }, ([x, , z]) => x === 1 && z === 1],
    ['ground that goes', { blocks: [lawn, { type: 'grass', group: 'a', at: [0, 0, 0] }] }, ([x, , z]) => !x && !z],
  ])('keeps the place of %s free', (_, def, isThere) => {
    // Doubled density makes it unlikely that a place is empty by mere chance. The list has one
    // entry per item, so a cell with a tuft and a flower counts twice.
    const cells = autoDecorPlan(worldOf({ decor: { density: 2 }, ...def })).map(({ cell }) => cell);
    expect(cells.length).toBeGreaterThan(200);
    expect(cells.some(isThere)).toBe(false);
  });

  test('keeps trees away from a placed one', () => {
    // Counts the trees on the 5 by 5 cells around the origin, the same reach of two cells that the
    // plan keeps free around a placed tree.
    const near = (def: Partial<LevelDef>) =>
      autoDecorPlan(worldOf({ decor: { density: 2 }, ...def })).filter(
        ({ kind, cell: [x, , z] }) => kind === 'tree' && Math.abs(x) <= 2 && Math.abs(z) <= 2,
      ).length;
    // Shows first that trees do grow here; otherwise the zero below would prove nothing.
    expect(near({})).toBeGreaterThan(3);
    expect(near({ entities: [{ type: 'deco', kind: 'tree', pos: [0, 1, 0] }] })).toBe(0);
  });

  test.each([
    ['grass', ['flower', 'rock', 'tree', 'tuft']],
    ['snow', ['rock', 'tree']],
    ['ash', ['rock']],
  ])('shows on %s only what belongs there', (biome, kinds) => {
    // Read by chunk, since the unfiltered plan still has tufts on snow and trees on ash.
    const shown = [...decorByChunk(worldOf({ biome, decor: { density: 1 } })).values()].flat();
    expect([...new Set(shown.map(({ kind }) => kind))].sort()).toEqual(kinds);
    // Boulders in place of trees are included: they take 0.4 of the tree's scale.
    expect(shown.every(({ kind, scale }) => kind !== 'rock' || scale < 0.7)).toBe(true);
  });
});

describe('a chunk', () => {
  function dressed(world: BlockWorld, stream: boolean, dim: (block: BlockCell) => boolean = () => false): Group {
    const root = new Group();
    const ground = new ChunkedGround(world, root, dim, stream);
    const decor = new Decor(ground);
    // Does nothing unless the level is streamed; then it plans the level and sets up its forest
    // before the first chunk.
    decor.prewarm();
    for (const { key } of ground.chunks) decor.buildChunk(key);
    return root;
  }

  // Instanced and batched meshes carry this flag too, so every kind of drawn thing is counted, at
  // any depth.
  const meshes = (root: Group) => root.getObjectsByProperty('isMesh', true);

  test('is one mesh of plants and one of rocks; a big level has all its trees in one more', () => {
    // Cells 0 to 15 on both sides fill exactly one chunk, so the counts below are those of a
    // single one.
    const world = worldOf({ blocks: [{ type: 'grass', from: [0, 0, 0], to: [15, 0, 15] }] });
    expect(meshes(dressed(world, false))).toHaveLength(2);
    const streamed = meshes(dressed(world, true));
    expect(streamed).toHaveLength(3);
    const trees = autoDecorPlan(world).filter(({ kind }) => kind === 'tree');
    const forests = streamed.filter(mesh => mesh instanceof BatchedMesh);
    // One batched mesh, with one instance for each planned tree.
    expect(forests.map(({ instanceCount }) => instanceCount)).toEqual([trees.length]);
  });

  test('stays bare where the level says so, and where its ground is greyed', () => {
    expect(meshes(dressed(worldOf({ decor: { auto: false } }), true))).toHaveLength(0);
    // The plan is full here, but every item is dropped when its chunk is built, so not a single
    // mesh appears.
    expect(meshes(dressed(worldOf(), false, () => true))).toHaveLength(0);
  });
});

describe('the earth under an island', () => {
  test('is shallow at the rim and deep in the middle', () => {
    const { blocks } = worldOf();
    const { depths, firstColumn } = strataLayer(blocks, 4);
    for (const block of blocks) {
      const depth = depths[firstColumn(block)];
      // The deep part is the middle row from x = 1 to 16, at least four cells from every rim.
      // Blocks in between are not checked.
      if (block.x === -4 || block.z === -4) expect([1, 2]).toContain(depth);
      else if (block.x > 0 && block.x < 17 && block.z === 0) expect(depth).toBeGreaterThanOrEqual(10);
    }
  });

  /** Faces of all earth below a level, built chunk by chunk or at once. */
  function facesBelow(world: BlockWorld, stream: boolean, atOnce = false): number {
    const ground = new ChunkedGround(world, new Group(), () => false, stream);
    // Each chunk is given its neighbours' blocks as well, as the depth near its border depends on
    // ground beyond it.
    if (atOnce) buildUnderside(ground, world.blocks, world.blocks);
    else for (const chunk of ground.chunks) buildUnderside(ground, chunk.blocks, ground.blocksAround(chunk));
    const meshes = ground.root.getObjectsByProperty('isMesh', true).filter(mesh => mesh instanceof Mesh);
    // A face is two triangles, hence six indices.
    return meshes.reduce((sum, { geometry }) => sum + geometry.getIndex().count / 6, 0);
  }

  test.each([false, true])('meets without a seam where chunks meet, streamed: %s', stream => {
    const faces = facesBelow(worldOf(), stream, true);
    expect(faces).toBeGreaterThan(500);
    // Walls left standing between two chunks would raise this sum above that of the earth built in
    // one go.
    expect(facesBelow(worldOf(), stream)).toBe(faces);
  });

  // The stack of five stones gives no more faces than the lone one: only its lowest block bears
  // earth.
  test.each<[string, Partial<LevelDef>, number]>([
    ['a lone block', { blocks: [{ type: 'stone', at: [3, 0, 3] }] }, 5],
    ['a block on other ground', { blocks: [{ type: 'stone', from: [3, 0, 3], to: [3, 4, 3] }] }, 5],
    ['wood', { blocks: [{ type: 'wood', at: [3, 0, 3] }] }, 0],
    ['a level without an underside', { decor: { underside: false } }, 0],
  ])('hangs below the lowest ground only: %s', (_, def, faces) => {
    expect(facesBelow(worldOf(def), true)).toBe(faces);
  });
});
