import { expect, test } from 'vitest';
import { BlockWorld } from '../../level/blockWorld';
import type { BlockDef, LevelDef } from '../../level/definition';
import { drawMapPicture, mapColor } from './mapPicture';

function worldOf(blocks: readonly BlockDef[], biome?: string): BlockWorld {
  const def: LevelDef = {
    id: 'prova',
    name: 'Prova',
    start: { pos: [0, 1, 0], view: 0 },
    requiredCrystals: [],
    entities: [],
    blocks: [...blocks],
    biome,
  };
  return new BlockWorld(def);
}

test.each<[block: Partial<BlockDef>, color: string]>([
  [{ type: 'grass' }, '#5aa046'],
  [{ type: 'mármore' }, '#888888'],
  [{ type: 'constructor' }, '#888888'],
  [{ type: 'color', color: 'yellow' }, '#ffd828'],
  [{ type: 'gate', color: 'green' }, '#3cdc50'],
  [{ type: 'color', color: 'red', group: 'ponte' }, '#3a3a44'],
  [{ type: 'wood', skin: 'casa_telha_azul_2', group: 'ponte' }, '#4a78c8'],
  [{ type: 'wood', skin: 'palha' }, '#d8a838'],
])('%j is shown as %s', (block, color) => {
  const world = worldOf([{ type: 'grass', at: [0, 0, 0], ...block }]);
  expect(world.blocks.map(cell => mapColor(world, cell))).toEqual([color]);
});

test('what is called grass looks as the level has it', () => {
  const world = worldOf([{ type: 'grass', at: [0, 0, 0] }], 'snow');
  expect(world.blocks.map(cell => mapColor(world, cell))).toEqual(['#e8eef8']);
});

test('shows the highest block of each column, with a line around the ground', () => {
  const picture = drawMapPicture(
    worldOf([
      { type: 'fire', at: [7, 3, -2] },
      { type: 'water', at: [7, -2, -2] },
      { type: 'water', from: [5, 0, -2], to: [5, 0, 1] },
    ]),
  );
  expect(picture).toMatchObject({ x0: 1, z0: -6, w: 11, h: 12 });
  const pixelAt = (x: number, y: number): number[] => [
    ...(picture?.pixels.slice(4 * (y * 33 + x), 4 * (y * 33 + x) + 4) ?? []),
  ];
  const [red = 0, , blue = 0, alpha] = pixelAt(19, 13);
  expect([red > blue, alpha]).toEqual([true, 255]);
  expect(pixelAt(19, 11)).toEqual([20, 14, 30, 255]);
  expect(pixelAt(19, 10)).toEqual([0, 0, 0, 0]);
});

test.each<[name: string, blocks: readonly BlockDef[]]>([
  ['no blocks', []],
  [
    'blocks too far apart for any picture',
    [
      { type: 'grass', at: [-9000, 0, 0] },
      { type: 'grass', at: [9000, 0, 900] },
    ],
  ],
])('a world with %s has no map', (_name, blocks) => {
  expect(drawMapPicture(worldOf(blocks))).toBeUndefined();
});
