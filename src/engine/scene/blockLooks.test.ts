import { expect, test } from 'vitest';
import { BlockWorld } from '../level/blockWorld';
import type { BlockDef } from '../level/definition';
import { changingArt, isBuried, terrainTiles } from './blockLooks';

test.each<[type: string, biome: string | undefined, above: Partial<BlockDef> | undefined, sides: string | undefined]>([
  ['grass', undefined, undefined, 'tile_grass_side'],
  ['grass', 'meadow', undefined, 'tile_grass_side'],
  ['grass', 'snow', undefined, 'tile_snow_side'],
  ['snow', 'grass', undefined, 'tile_snow_side'],
  ['grass', 'grass', { type: 'stone', hidden: true }, 'tile_dirt'],
  ['grass', 'grass', { type: 'spikes' }, 'tile_grass_side'],
  ['ash', 'grass', { type: 'stone' }, 'tile_ash_side'],
  ['stone', 'snow', undefined, 'box_gray_1'],
  ['water', undefined, undefined, undefined],
  ['constructor', undefined, undefined, undefined],
])('%s in a level of %s below %j has the sides %s', (type, biome, above, sides) => {
  const world = worldOf(
    [{ type, at: [0, 0, 0] }, ...(above ? [{ type: '', ...above, at: [0, 1, 0] as const }] : [])],
    biome,
  );
  expect(cellOf(world, terrainTiles)?.[0]).toBe(sides);
});

test.each<[Partial<BlockDef>, boolean]>([
  [{}, true],
  [{ hidden: true }, false],
  [{ group: 'a' }, false],
  [{ type: 'gate', color: 'red' }, false],
  [{ type: 'air' }, false],
  [{ type: 'rail' }, false],
])('a block inside others is buried only when each stays: %j', (neighbour, buried) => {
  const around: BlockDef[] = [
    { type: 'stone', from: [-1, -1, -1], to: [1, 1, 1] },
    { type: 'stone', ...neighbour, at: [0, 0, 1] },
  ];
  expect(cellOf(worldOf(around), isBuried)).toBe(buried);
});

test('colours without a picture are grey', () => {
  const world = worldOf([{ type: 'gate', color: 'red', at: [0, 0, 0] }]);
  expect(cellOf(world, (_, block) => changingArt(block))).toEqual({ solid: 'box_gray_1', ghost: 'box_gray_2' });
});

function worldOf(blocks: readonly BlockDef[], biome?: string): BlockWorld {
  const start = { pos: [0, 1, 0], view: 0 } as const;
  return new BlockWorld({ id: 'test', name: 'test', start, requiredCrystals: [], entities: [], blocks, biome });
}

function cellOf<T>(
  world: BlockWorld,
  read: (world: BlockWorld, block: BlockWorld['blocks'][number]) => T,
): T | undefined {
  const cell = world.get(0, 0, 0);
  return cell && read(world, cell);
}
