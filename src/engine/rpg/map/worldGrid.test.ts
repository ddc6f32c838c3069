/*
 * Checks the map seen from above: how blocks and entities become cells, which lines are free,
 * where a figure can be set down and which ways are found. Most grids are drawn as rows of text,
 * where the place in a row is x and the row is z; the first test builds its level block by block
 * to reach kinds and colours. The heap test at the end stands by itself.
 */
import { expect, test, vi } from 'vitest';
import { mulberry32 } from '../../base/chance';
import { MinHeap } from '../../gamekit/minHeap';
import { BlockWorld } from '../../level/blockWorld';
import type { EntityDef, LevelDef } from '../../level/definition';
import { testGame } from '../play/testGame';
import { WorldGrid } from './worldGrid';

vi.mock('../data/design', async whole => (await import('../data/testDesign')).withDesign(whole));

const gridOf = (...map: readonly string[]): WorldGrid => testGame({ map }).grid;
const deco = (x: number, fields: Partial<EntityDef>): EntityDef => ({ type: 'deco', pos: [x, 1, 0], ...fields });

test('a cell is what one sees from above', () => {
  // Stone at height 3 makes cell 3 a wall, while that at height 4 is above the wall heights and
  // leaves cell 4 as floor. Spikes aren't solid ground, so cell 5 is void even with a tree on it.
  // Nothing lies at 10, which is void too.
  const blocks: LevelDef['blocks'] = [
    { type: 'grass', from: [0, 0, 0], to: [9, 0, 0] },
    { type: 'stone', skin: 'rpg_estrada', at: [1, 0, 0] },
    { type: 'water', at: [2, 0, 0] },
    { type: 'stone', at: [3, 3, 0] },
    { type: 'stone', at: [4, 4, 0] },
    { type: 'spikes', at: [5, 0, 0] },
    { type: 'stone', at: [11, 0, 0] },
  ];
  // Cells 6, 8 and 11 become props: a tag without a colon changes nothing, 8.4 rounds to 8, and a
  // scale of 1.2 is just large enough. The tree at 99 is outside the map and is passed over.
  const entities = [
    deco(5, { kind: 'tree' }),
    deco(6, { kind: 'tree', tag: 'fogueira' }),
    deco(7, { kind: 'tree', tag: 'mob:gato' }),
    deco(8.4, { kind: 'rock', scale: 1.2 }),
    deco(9, { kind: 'rock', scale: 1.1 }),
    deco(0, { kind: 'sprite', key: 'rpg_flor' }),
    deco(11, { kind: 'sprite', key: 'rpg_barril' }),
    deco(1, { kind: 'tree', type: 'npc' }),
    deco(99, { kind: 'tree' }),
  ];
  const def = {
    id: 'a',
    name: 'a',
    start: { pos: [0, 1, 0], view: 0 },
    requiredCrystals: [],
    blocks,
    entities,
  } as const;
  const grid = new WorldGrid(new BlockWorld(def), def);
  expect([...grid.cells].join('')).toBe('112410313103');
  expect([0, 1, 2, 3, 5, 6].map(cell => grid.colors[cell])).toEqual([
    '#3e6a30',
    '#8a8278',
    '#2a4a7a',
    '#2a2228',
    '#000000',
    '#1e3a20',
  ]);
  // A level without blocks still has one cell, which is void. No ground is found around it, so
  // there is no path, even from a place to itself.
  const empty = new WorldGrid(new BlockWorld({ ...def, blocks: [] }), { entities: [] });
  expect([empty.W, empty.H, empty.cell(0, 0), empty.path(0, 0, 0, 0)]).toEqual([1, 1, 0, null]);
});

test('a gate that has opened is a way, and one that has shut is none', () => {
  const grid = gridOf('..G..');
  const { version } = grid;
  // The shut gate cuts off the goal, so the way ends in the middle of the last cell before it.
  expect(grid.path(0, 0, 4, 0)).toEqual([{ x: 1, z: 0 }]);
  grid.world.setGroupHidden('G', true);
  // The cells are a copy of what the world was like when they were read; a change there counts
  // only after this call, which also raises the version by one.
  grid.rebuild();
  expect([grid.path(0, 0, 4, 0), grid.version]).toEqual([[{ x: 4, z: 0 }], version + 1]);
  grid.world.setGroupHidden('G', false);
  grid.rebuild();
  expect(grid.walkable(2, 0)).toBe(false);
});

test.each([
  // from, to, free for a shot, free for a figure
  ['over open ground', [0, 1, 6, 1], true, true],
  ['over water', [0, 4, 6, 4], true, false],
  ['through a wall', [0, 3, 6, 3], false, false],
  ['close by a wall', [0, 2.3, 6, 2.3], true, false],
  ['to who stands beside', [2, 3, 2.3, 3], true, true],
  ['that grazes a corner', [0.6, 3.6, 2.6, 1.6], false, false],
])('the line %s', (_what, [x0, z0, x1, z1], shot, walk) => {
  // The wall fills x 2 to 4 in row 3. At z 2.3 a shot stays in row 2, but a body reaches to 2.6,
  // which rounds to 3. The grazing line goes from cell (1,4) to (1,3) and then into (2,3), a wall.
  // The line of 0.3 is shorter than one test step, so no point on it is tested for a figure.
  const grid = gridOf('.......', '.......', '.......', '..###..', '..~~~..', '.......');
  const [a, b, c, d] = [x0, z0, x1, z1].map(Number) as [number, number, number, number];
  expect([grid.los(a, b, c, d, true), grid.los(a, b, c, d)]).toEqual([shot, walk]);
});

test.each([
  ['where he fits', 1.4, 2, { x: 1.4, z: 2 }],
  ['with a side in a wall', 2.4, 2, { x: 2, z: 2 }],
  ['in a wall', 3.4, 1.6, { x: 2, z: 1 }],
  ['too far from all ground', -12, 0, { x: -12, z: 0 }],
])('somebody set down %s finds his place', (_what, x, z, place) => {
  // At 2.4 the body reaches 2.7 and so into column 3, but its own cell is free and gives its
  // middle. From (3.4, 1.6), in cell (3,2), the first ring is read from its upper left, so (2,1)
  // comes first. At −12 the ground is 12 cells away, one more than is searched.
  expect(gridOf('...#', '...#', '...#').nearestWalkable(x, z)).toEqual(place);
});

test.each([
  ['straight on', ['.....'], [4.4, 0.1], '4.4,0.1'],
  ['within the cell', ['.....'], [0.3, 0.2], '0.3,0.2'],
  ['round a wall', ['.....', '.###.', '.....'], [2, 2], '0,2 2,2'],
  ['round the end of one', ['....', '##..', '....'], [0, 2], '2,0 2,2 0,2'],
  ['not between two corners', ['.#.', '#..', '...'], [2, 2], undefined],
  ['up to a tree, with its middle as the goal', ['..#'], [2, 0], '2,0'],
  ['as near as water lets him', ['...~~.', '~~~~~.'], [5, 1], '2,0'],
  ['nowhere from the nearest place', ['.~~.'], [3, 0], undefined],
  ['not off the map', ['....'], [4, 0], undefined],
])('leads %s', (_what, map, [x = 0, z = 0], way) => {
  // Points that can be skipped are already gone, so a free line leaves just the goal. A goal cut
  // off by water gives the nearest place reached, and no path at all comes out when that is where
  // he already stands.
  const path = gridOf(...map).path(0, 0, x, z);
  expect(path?.map(point => `${point.x},${point.z}`).join(' ')).toBe(way);
});

test('a search that takes too long leads as near as it came', () => {
  const grid = gridOf('.'.repeat(40), `${'#'.repeat(39)}.`, '.'.repeat(40));
  expect(grid.path(0, 0, 0, 2, 2000)?.at(-1)).toEqual({ x: 0, z: 2 });
  // With 10 steps the search can't get to the opening at x 39, so the way must end in the first
  // row, but well on towards it.
  const near = grid.path(20, 0, 39, 2, 10)?.at(-1);
  expect(near).toMatchObject({ z: 0 });
  expect(near?.x).toBeGreaterThan(25);
});

test('a queue gives the least first, also after it was emptied', () => {
  const heap = new MinHeap();
  const random = mulberry32(7);
  for (let round = 0; round < 2; round++) {
    // 99 numbers out of 50 possible ones are sure to hold some twice, so equal ranks are tested
    // too.
    const numbers = Array.from({ length: 99 }, () => Math.floor(50 * random()));
    for (const number of numbers) heap.push(number, number);
    expect(numbers.map(() => heap.pop())).toEqual(numbers.toSorted((a, b) => a - b));
    expect([heap.size, heap.pop()]).toEqual([0, undefined]);
    // Leaves something for clear to throw away; were it still there, the second round would give
    // one number too many.
    heap.push(1, 1);
    heap.clear();
  }
});
