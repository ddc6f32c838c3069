// The ground that never changes: boxes with the biome's tiles, the grass that hangs over its edges, and the rails there.
import { type BufferGeometry, Color, type InstancedMesh, type Material } from 'three';
import { toonMaterial } from '../base/art';
import { shadowMaterial } from '../base/shadows';
import { markShared } from '../base/shared';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { placePart } from './blockInstances';
import { groundOf, hasSkin, isBuried, isOpenGround, terrainTiles } from './blockLooks';
import type { BlockShapes } from './blockShapes';
import type { GroundContext } from './chunks';
import { cutawayPatch, dressingMaterial } from './cutaway';
import { addRails } from './rails';
import { renderTheme } from './renderTheme';
import { type BoxTiles, TiledBoxes, tiled } from './tiledBoxes';
import { tileSheet } from './tileSheet';
import { VoxelBatch } from './voxels';

const dimColor = new Color('#b4b0c4');
const fullColor = new Color('#ffffff');

/** The wide grounds of a big level cast no shadow: nothing lies below them, and they are most of its blocks. */
const wideGround: ReadonlySet<string> = new Set(['grass', 'snow', 'ash', 'sand']);
const wideSkin = 'casa_calcada';

const coldLips = { snow: ['#ffffff', '#eef6ff', '#dbe9fa'], ash: ['#3b3436', '#2c2628', '#4a4042'] };

/** Blocks that close an edge, so that nothing hangs there. */
const closingTypes: ReadonlySet<string> = new Set(['grass', 'stone', 'wood', 'snow', 'ash', 'sand', 'brick', 'coral']);

const sideSteps = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;

/** Blades along each edge of a block. */
const blades = 8;
const blade = 1 / blades;

let groundMaterial: Material | undefined;

interface TerrainBox {
  readonly block: BlockCell;
  readonly tiles: BoxTiles;
}

interface TerrainList {
  readonly shape: BufferGeometry;
  readonly castShadow: boolean;
  readonly boxes: TerrainBox[];
}

/** Draws the still blocks of one chunk: all in one mesh, unless they differ in shape or in casting shadows. */
export function buildTerrain(ground: GroundContext, shapes: BlockShapes, blocks: readonly BlockCell[]): void {
  const { world } = ground;
  const lists: TerrainList[] = [];
  const dressing = new VoxelBatch();
  for (const block of blocks) {
    const tiles = terrainTiles(world, block);
    if (!tiles || isBuried(world, block)) continue;
    const shape = shapes.box(block);
    const castShadow = !(ground.stream && isWideGround(block));
    const list = lists.find(known => known.shape === shape && known.castShadow === castShadow);
    if (list) list.boxes.push({ block, tiles });
    else lists.push({ shape, castShadow, boxes: [{ block, tiles }] });
    if (renderTheme.island.grassLipEnabled && isOpenGround(world, block) && !ground.dim(block)) {
      addGrassLips(dressing, world, block);
    }
  }
  addRails(dressing, world, blocks);
  const [first] = blocks;
  if (!first) return;
  const chunk = ground.chunk(first.x, first.z);
  for (const list of lists) chunk.add(buildList(ground, list));
  if (dressing.count === 0) return;
  const grass = dressing.build(dressingMaterial);
  // Where the ground casts no shadow, a line of grass must not draw one either.
  grass.castShadow = !ground.stream;
  chunk.add(grass);
}

/** Chance that belongs to a place: the same numbers always give the same value between 0 and 1. */
export function blockHash(a: number, b: number, c = 0, d = 0): number {
  let h = Math.imul(a, 374761393) ^ Math.imul(b, 668265263) ^ Math.imul(c, 2147483647) ^ Math.imul(d, 1274126177);
  h = Math.imul(h ^ (h >>> 13), 1274126177);
  return ((h ^ (h >>> 16)) >>> 0) / 2 ** 32;
}

function isWideGround(block: BlockCell): boolean {
  return hasSkin(block) ? block.skin === wideSkin : wideGround.has(block.type);
}

function buildList(ground: GroundContext, { shape, castShadow, boxes }: TerrainList): InstancedMesh {
  groundMaterial ??= markShared(tiled(cutawayPatch(toonMaterial({ map: tileSheet }))));
  const drawn = new TiledBoxes(shape, groundMaterial, boxes.length);
  const { mesh } = drawn;
  const anyDim = boxes.some(({ block }) => ground.dim(block));
  boxes.forEach(({ block, tiles }, i) => {
    placePart(mesh, i, block);
    drawn.wear(i, tiles);
    if (anyDim) mesh.setColorAt(i, ground.dim(block) ? dimColor : fullColor);
  });
  mesh.castShadow = castShadow;
  mesh.customDepthMaterial = shadowMaterial(mesh);
  mesh.receiveShadow = true;
  mesh.computeBoundingSphere();
  return mesh;
}

function addGrassLips(batch: VoxelBatch, world: BlockWorld, block: BlockCell): void {
  const { x, y, z } = block;
  const kind = groundOf(world, block) ?? 'grass';
  const colors = kind === 'grass' ? renderTheme.island.grassLip : coldLips[kind];
  for (const [dx, dz] of sideSteps) {
    const next = world.get(x + dx, y, z + dz);
    if (next && next.group === undefined && closingTypes.has(next.type)) continue;
    for (let t = 0; t < blades; t++) {
      const along = (t + 0.5) * blade - 0.5;
      const height = blade * (1 + Math.floor(2.4 * blockHash(blades * x + t, y, blades * z + 3 * dx + dz, 7)));
      batch.add(
        x + dx * (0.5 + blade / 2) + Math.abs(dz) * along,
        y + 0.52 - height / 2,
        z + dz * (0.5 + blade / 2) + Math.abs(dx) * along,
        [blade, height, blade],
        colors[t % colors.length] ?? '#ffffff',
      );
    }
  }
}
