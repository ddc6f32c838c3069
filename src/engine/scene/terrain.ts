// The ground that never changes: boxes with the biome's tiles, and the grass that hangs over its edges.
import { BoxGeometry, type BufferGeometry, type Material, type Object3D } from 'three';
import { hasArt, toonMaterial } from '../base/art';
import { markShared } from '../base/shared';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { artOrWhite } from './artOrWhite';
import { blockInstances } from './blockInstances';
import { renderTheme } from './renderTheme';
import { VoxelBatch } from './voxels';

type Ground = 'grass' | 'snow' | 'ash';
type TileRow = readonly [sides: string, top: string, bottom: string];

const groundTiles: Readonly<Record<Ground, TileRow>> = {
  grass: ['tile_grass_side', 'tile_grass_top', 'tile_dirt'],
  snow: ['tile_snow_side', 'tile_snow_top', 'tile_dirt'],
  ash: ['tile_ash_side', 'tile_ash_top', 'tile_ash_side'],
};

/** Blocks with the same tile on all sides. */
const plainTiles: Readonly<Record<string, string>> = {
  stone: 'box_gray_1',
  wood: 'tile_wood',
  sand: 'tile_sand',
  brick: 'tile_brick',
  coral: 'tile_coral',
};

const coldLips = { snow: ['#ffffff', '#eef6ff', '#dbe9fa'], ash: ['#3b3436', '#2c2628', '#4a4042'] };

/** Types that let one see, or come to see, what is behind them. */
const openTypes: ReadonlySet<string> = new Set(['water', 'color', 'gate', 'spikes', 'fire']);
const lipNeighbours: ReadonlySet<string> = new Set(['grass', 'stone', 'wood', 'snow', 'ash', 'sand', 'brick', 'coral']);

const sideSteps = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;
const faceSteps = [...sideSteps.map(([dx, dz]) => [dx, 0, dz] as const), [0, 1, 0] as const, [0, -1, 0] as const];

/** A unit box whose four sides are one group: boxes with three different tiles take three draws, not six. */
const terrainBox = markShared(groupedBox());

interface TerrainList {
  readonly blocks: BlockCell[];
  readonly material: Material | Material[];
}

/** Draws all blocks without a group; one instanced mesh for each kind of ground. */
export function buildTerrain(world: BlockWorld, root: Object3D): void {
  const lists = new Map<string, TerrainList>();
  const edges: BlockCell[] = [];
  const materials = new Map<string, Material>();
  const tile = (key: string): Material => {
    const material = materials.get(key) ?? toonMaterial({ map: artOrWhite(key) });
    materials.set(key, material);
    return material;
  };
  for (const block of world.blocks) {
    if (block.group !== undefined || isBuried(world, block)) continue;
    const look = lookOf(world, block);
    if (!look) continue;
    const list = lists.get(look.name) ?? {
      blocks: [],
      material: typeof look.tiles === 'string' ? tile(look.tiles) : look.tiles.map(tile),
    };
    lists.set(look.name, list);
    list.blocks.push(block);
    if (look.exposed) edges.push(block);
  }
  for (const { blocks, material } of lists.values()) {
    const mesh = blockInstances(terrainBox, material, blocks);
    mesh.castShadow = mesh.receiveShadow = true;
    root.add(mesh);
  }
  if (renderTheme.island.grassLipEnabled) buildGrassLips(world, edges, root);
}

/** Chance that belongs to a place: the same numbers always give the same value between 0 and 1. */
export function blockHash(a: number, b: number, c = 0, d = 0): number {
  let h = Math.imul(a, 374761393) ^ Math.imul(b, 668265263) ^ Math.imul(c, 2147483647) ^ Math.imul(d, 1274126177);
  h = Math.imul(h ^ (h >>> 13), 1274126177);
  return ((h ^ (h >>> 16)) >>> 0) / 2 ** 32;
}

interface TerrainLook {
  readonly name: string;
  readonly tiles: string | TileRow;
  readonly exposed?: boolean;
}

function lookOf(world: BlockWorld, block: BlockCell): TerrainLook | undefined {
  const { type, skin } = block;
  if (skin !== undefined && hasArt(skin) && !openTypes.has(type)) return { name: `skin:${skin}`, tiles: skin };
  if (isGround(type)) {
    const [side, top, bottom] = groundTiles[type === 'grass' ? biomeOf(world) : type];
    return world.hasNeighborAbove(block)
      ? { name: `${type}_covered`, tiles: [bottom, top, bottom] }
      : { name: `${type}_exposed`, tiles: [side, top, bottom], exposed: true };
  }
  const plain = Object.hasOwn(plainTiles, type) ? plainTiles[type] : undefined;
  return plain === undefined ? undefined : { name: type, tiles: plain };
}

function isGround(type: string): type is Ground {
  return Object.hasOwn(groundTiles, type);
}

function biomeOf(world: BlockWorld): Ground {
  const { biome = 'grass' } = world.def;
  return isGround(biome) ? biome : 'grass';
}

function isBuried(world: BlockWorld, { x, y, z }: BlockCell): boolean {
  return faceSteps.every(([dx, dy, dz]) => {
    const next = world.get(x + dx, y + dy, z + dz);
    return next !== undefined && next.group === undefined && !next.hidden && !openTypes.has(next.type);
  });
}

function buildGrassLips(world: BlockWorld, blocks: readonly BlockCell[], root: Object3D): void {
  const batch = new VoxelBatch();
  for (const { x, y, z, type } of blocks) {
    const ground = type === 'snow' || type === 'ash' ? type : biomeOf(world);
    const colors = ground === 'grass' ? renderTheme.island.grassLip : coldLips[ground];
    for (const [dx, dz] of sideSteps) {
      const next = world.get(x + dx, y, z + dz);
      if (next && next.group === undefined && lipNeighbours.has(next.type)) continue;
      for (let t = 0; t < 8; t++) {
        const along = (t + 0.5) / 8 - 0.5;
        const height = (1 + Math.floor(2.4 * blockHash(8 * x + t, y, 8 * z + 3 * dx + dz, 7))) / 8;
        batch.add(
          x + dx * 0.5625 + Math.abs(dz) * along,
          y + 0.52 - height / 2,
          z + dz * 0.5625 + Math.abs(dx) * along,
          [1 / 8, height, 1 / 8],
          colors[t % colors.length] ?? '#ffffff',
        );
      }
    }
  }
  if (batch.count > 0) root.add(batch.build());
}

function groupedBox(): BufferGeometry {
  const box = new BoxGeometry(1, 1, 1);
  const corners = Array.from(box.getIndex()?.array ?? []);
  const face = (number: number) => corners.slice(6 * number, 6 * number + 6);
  box.setIndex([...face(0), ...face(1), ...face(4), ...face(5), ...face(2), ...face(3)]);
  box.clearGroups();
  box.addGroup(0, 24, 0);
  box.addGroup(24, 6, 1);
  box.addGroup(30, 6, 2);
  return box;
}
