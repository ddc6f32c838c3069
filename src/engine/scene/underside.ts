// The earth that hangs under an island, in bands of colour that get darker towards its tips.
import { Mesh } from 'three';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import type { GroundContext } from './chunks';
import { mergedDressingMaterial } from './cutaway';
import { renderTheme } from './renderTheme';
import { type StrataLayer, strataLayer } from './strata';
import { faceBits, faceGeometry } from './voxelFaces';
import { VoxelBatch } from './voxels';

/** From the top band down. The ember in the ash glows. */
const coldStrata = {
  ash: ['#4a3b38', '#3a2e2c', '#3a2e2c', '#2c2321', '#2c2321', '#ff5a14', '#1f1817'],
  snow: ['#a08070', '#8a6a58', '#8a6a58', '#735646', '#735646', '#5e4639', '#4a372c'],
};
const dimStrata = ['#9a948f', '#86807b', '#736d69', '#5f5a57'];

/** Hangs earth under the lowest ground among the blocks of one chunk; `context` holds all blocks that shape it. */
export function buildUnderside(
  ground: GroundContext,
  blocks: readonly BlockCell[],
  context: readonly BlockCell[],
): void {
  const { world, stream } = ground;
  if (renderTheme.island.undersideDepth <= 0 || world.def.decor?.underside === false) return;
  const parts = stream ? 1 : 4;
  const earth = new HangingEarth(ground, parts);
  const lowest = context.filter(block => isLowestGround(world, block));
  const layers = new Map<number, StrataLayer>();
  for (const block of blocks) {
    if (!isLowestGround(world, block)) continue;
    let layer = layers.get(block.y);
    if (!layer) {
      layer = strataLayer(
        lowest.filter(({ y }) => y === block.y),
        parts,
      );
      layers.set(block.y, layer);
    }
    earth.addBlock(block, layer);
  }
  const mesh = earth.build();
  const [first] = blocks;
  if (!mesh || !first) return;
  mesh.castShadow = !stream;
  ground.chunk(first.x, first.z).add(mesh);
}

function isLowestGround(world: BlockWorld, block: BlockCell): boolean {
  return world.isTerrain(block) && !world.isTerrain(world.get(block.x, block.y - 1, block.z));
}

/** The bands of a kind of ground; all that is neither ash nor snow looks like the level's biome. */
function strataOf({ def }: BlockWorld, type: string): readonly string[] {
  const kind = type === 'ash' || type === 'snow' ? type : def.biome;
  return kind === 'ash' || kind === 'snow' ? coldStrata[kind] : renderTheme.island.strata;
}

/** Collects the voxels that one can see, and the faces that one can see of them. */
class HangingEarth {
  private readonly batch = new VoxelBatch();
  private readonly seen: number[] = [];
  private readonly ground: GroundContext;
  private readonly parts: number;
  private readonly bands: number;

  constructor(ground: GroundContext, parts: number) {
    this.ground = ground;
    this.parts = parts;
    this.bands = strataOf(ground.world, 'grass').length;
  }

  addBlock(block: BlockCell, layer: StrataLayer): void {
    const { ground, parts } = this;
    const colors = ground.dim(block) ? dimStrata : strataOf(ground.world, block.type);
    const first = layer.firstColumn(block);
    for (let i = 0; i < parts; i++) {
      for (let j = 0; j < parts; j++) {
        const x = block.x + (i - (parts - 1) / 2) / parts;
        const z = block.z + (j - (parts - 1) / 2) / parts;
        this.addColumn(layer, first + i + j * layer.width, x, block.y - 0.5, z, colors);
      }
    }
  }

  build(): Mesh | undefined {
    if (this.batch.count === 0) return undefined;
    return new Mesh(faceGeometry(this.batch.data, this.seen), mergedDressingMaterial);
  }

  /** Adds what hangs below the neighbours, and always the lowest voxel. */
  private addColumn(
    { depths, width }: StrataLayer,
    at: number,
    x: number,
    top: number,
    z: number,
    colors: readonly string[],
  ): void {
    const depth = depths[at] ?? 0;
    const right = depths[at + 1] ?? 0;
    const left = depths[at - 1] ?? 0;
    const front = depths[at + width] ?? 0;
    const back = depths[at - width] ?? 0;
    const side = 1 / this.parts;
    for (let r = Math.min(right, left, front, back, depth - 1); r < depth; r++) {
      const color = colors[Math.min(this.band(r, depth, at), colors.length - 1)] ?? '#ffffff';
      this.batch.add(x, top - (r + 0.5) * side, z, side, color);
      this.seen.push(
        (right <= r ? faceBits.right : 0) |
          (left <= r ? faceBits.left : 0) |
          (front <= r ? faceBits.front : 0) |
          (back <= r ? faceBits.back : 0) |
          (r === depth - 1 ? faceBits.bottom : 0),
      );
    }
  }

  /** Bands follow how far down its column a voxel is; a few voxels are one band too dark. */
  private band(r: number, depth: number, at: number): number {
    const darker = (31 * at + 17 * r) % 100 < 15 ? 1 : 0;
    return Math.min(this.bands - 1, Math.floor((r / Math.max(depth, 4)) * this.bands + darker));
  }
}
