import { describe, expect, test, vi } from 'vitest';
import { BlockWorld } from './blockWorld';
import type { BlockDef, LevelDef } from './definition';
import { cellKey, columnKey } from './views';

function world(...blocks: BlockDef[]): BlockWorld {
  const def: LevelDef = {
    id: 'test',
    name: 'Test',
    start: { pos: [0, 0, 0], view: 0 },
    requiredCrystals: [],
    entities: [],
    blocks,
  };
  return new BlockWorld(deepFreeze(def));
}

function deepFreeze<T>(value: T): T {
  if (typeof value === 'object' && value) Object.values(Object.freeze(value)).forEach(deepFreeze);
  return value;
}

const stone = (x: number, y: number, z: number): BlockDef => ({ type: 'stone', at: [x, y, z] });

describe('building', () => {
  test('later entries carve and refill; a refilled cell goes to the end', () => {
    const built = world(
      { type: 'stone', from: [2, 0, 0], to: [0, 0, 0] },
      { type: 'air', from: [0, 0, 0], to: [1, 5, 0] },
      { type: 'wood', at: [2, 0, 0] },
      { type: 'sand', at: [0, 0, 0], hidden: true, skin: 'tile_sand', group: 'g' },
    );
    expect(built.blocks.map(cell => `${cell.type} ${cell.x}`)).toEqual(['wood 2', 'sand 0']);
    expect(built.byCell.get(cellKey(0, 0, 0))).toBe(built.get(0, 0, 0));
    expect(built.get(0, 0, 0)).toMatchObject({ hidden: true, skin: 'tile_sand', group: 'g' });
    expect(built.get(1, 0, 0)).toBeUndefined();
    expect(built.bounds).toEqual({ minX: 0, maxX: 2, minY: 0, maxY: 0, minZ: 0, maxZ: 0 });
  });

  test('a bad block is reported and left out', () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    const broken = null as unknown as BlockDef;
    const built = world({ type: 'stone' }, broken, { type: 'gate', from: [0, 0, 0], to: [1, 0, 0] }, stone(5, 0, 0));
    expect(built.blocks).toHaveLength(3);
    expect(warn.mock.calls.map(call => call[0])).toEqual([
      '[level] bloco sem posição',
      '[level] bloco inválido',
      '[level] bloco colorido sem cor',
      '[level] bloco colorido sem cor',
    ]);
    warn.mockRestore();
  });

  test.each<Partial<BlockDef>>([
    { from: [0, 0, 0], to: [1e9, 0, 0] },
    { from: [-5000, 0, 0], to: [5000, 0, 5000] },
    { at: [1e300, 0, 0] },
  ])('a box that no page could hold is reported and left out: %j', box => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    expect(world(stone(1, 0, 0), { type: 'stone', ...box }).blocks).toHaveLength(1);
    expect(warn).toHaveBeenCalledWith('[level] bloco grande ou longe demais', expect.objectContaining(box));
    warn.mockRestore();
  });

  test('a world without blocks', () => {
    const empty = world();
    expect(Object.values(empty.bounds)).toEqual([0, 0, 0, 0, 0, 0]);
    expect(empty.solidAt(0, 0, 0)).toBe(false);
    expect(empty.floorBelow(0, 0, 10)).toBeUndefined();
  });
});

test.each([
  ['stone', undefined, true, true],
  ['color', 'red', false, true],
  ['color', undefined, false, false],
  ['gate', 'red', true, false],
  ['gate', undefined, true, true],
  ['water', undefined, false, false],
  ['spikes', undefined, false, false],
] as const)('%s of colour %s is solid: %s, with red on: %s', (type, color, plain, withRed) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const built = world({ type, color, at: [0, 0, 0] });
  warn.mockRestore();
  expect(built.solid3(0, 0, 0)).toBe(plain);
  expect(built.solid3(0, 0, 0, { activeColor: 'red' })).toBe(withRed);
  built.state.activeColor = 'red';
  expect(built.solidAt(0, 0, 0)).toBe(withRed);
  for (const cell of built.blocks) cell.hidden = true;
  expect(built.solid3(0, 0, 0)).toBe(false);
});

describe('view columns', () => {
  const built = world(
    stone(2, 0, 5),
    { type: 'spikes', at: [2, 0, 9] },
    stone(2, 0, -3),
    { type: 'fire', at: [4, 0, 0] },
    { type: 'stone', at: [4, 3, 0], hidden: true },
  );

  test('hold the same cells from each side, nearest first', () => {
    expect(built.column(2, 0, 0).map(cell => cell.z)).toEqual([9, 5, -3]);
    expect(built.column(-2, 0, 2).map(cell => cell.z)).toEqual([-3, 5, 9]);
    expect(built.column(-5, 0, 1)).toEqual([built.get(2, 0, 5)]);
    expect(built.columns[1]?.get(columnKey(-5, 0))).toBe(built.column(-5, 0, 1));
    expect(built.frontSolid(2, 0, 0)?.z).toBe(5);
    expect(built.hasSolid(2, 0, 0, cell => cell.z < 0)).toBe(true);
    expect(built.hasSolid(2, 0, 0, cell => cell.z > 5)).toBe(false);
  });

  test('a solid block takes the sting out of its column', () => {
    expect(built.hazardAt(2, 0, 0)).toBe(false);
    expect(built.hazardAt(-9, 0, 1)).toBe(true);
    expect(built.hazardAt(4, 0, 0)).toBe(true);
    expect(built.extinguish(4, 0, 0)).toBe(true);
    expect(built.extinguish(4, 0, 0)).toBe(false);
    expect(built.extinguish(2, 0, 5)).toBe(false);
    expect(built.hazardAt(4, 0, 0)).toBe(false);
  });

  test('nothing is found beside the cells or outside the bounds', () => {
    for (let along = -12; along <= 12; along += 0.5) {
      for (let y = -6; y <= 6; y += 0.5) {
        expect(built.column(along, y, 0).length > 0).toBe(
          (along === 2 && y === 0) || (along === 4 && (y === 0 || y === 3)),
        );
        expect(built.get(along, y, 5) !== undefined).toBe(along === 2 && y === 0);
      }
    }
  });
});

describe('boxes', () => {
  const wall = world(stone(2, 0, 0));

  test.each([
    [3, false],
    [2.5, true],
    [2.99, true],
    [1, false],
  ])('a box one wide centred at %s meets the wall at 2: %s', (along, meets) => {
    expect(wall.boxSolid(along, 0, 0.5, 0.5, 0)).toBe(meets);
  });

  test('hazards hurt the lower part only, and need some width', () => {
    const spikes = world({ type: 'spikes', at: [0, 0, 0] });
    expect(spikes.boxHazard(0, 0.4, 0.35, 0.5, 0)).toBe(true);
    expect(spikes.boxHazard(0.74, 0.4, 0.35, 0.5, 0)).toBe(false);
    expect(spikes.boxHazard(0, -0.9, 0.35, 0.8, 0)).toBe(false);
  });
});

describe('in space', () => {
  const built = world(stone(0, 3, 0), { type: 'fire', at: [1, 3, 0] });

  test('a sphere that only touches is free', () => {
    expect(built.sphereSolid(0, 3, 1, 0.5)).toBe(false);
    expect(built.sphereSolid(0, 3, 0.99, 0.5)).toBe(true);
    expect(built.sphereSolid(0.85, 3.85, 0, 0.5)).toBe(true);
    expect(built.sphereSolid(0.86, 3.86, 0, 0.5)).toBe(false);
  });

  test('floors and rays', () => {
    expect(built.floorBelow(0, 0, 3.9)).toBe(3.5);
    expect(built.floorBelow(0, 0, 2.9)).toBeUndefined();
    expect(built.raycast(0, 3, 0, 0, 0, 1, 9)).toBe(0);
    expect(built.raycast(0, 6, 0, 0, -1, 0, 9, 0.5)).toBe(3);
    expect(built.raycast(0, 6, 0, 0, 1, 0, 9)).toBe(9);
    expect(built.hazard3(1, 3, 0)).toBe(true);
  });

  test('what lies above covers, unless it is open', () => {
    const layers = world(
      stone(0, 0, 0),
      { type: 'sand', at: [0, 1, 0], hidden: true },
      { type: 'fire', at: [0, 2, 0] },
    );
    expect(layers.blocks.map(cell => layers.hasNeighborAbove(cell))).toEqual([true, false, false]);
    expect(layers.blocks.map(cell => layers.isTerrain(cell))).toEqual([true, false, false]);
  });
});

test('hiding a group gives only what changed', () => {
  const built = world(
    { type: 'stone', from: [0, 0, 0], to: [2, 0, 0], group: 'door' },
    { type: 'stone', at: [3, 0, 0], group: 'door', hidden: true },
    stone(4, 0, 0),
  );
  expect(built.setGroupHidden('door', true).map(cell => cell.x)).toEqual([0, 1, 2]);
  expect(built.setGroupHidden('door', true)).toEqual([]);
  expect(built.solidAt(1, 0, 0)).toBe(false);
  expect(built.setGroupHidden('door', false)).toHaveLength(4);
});
