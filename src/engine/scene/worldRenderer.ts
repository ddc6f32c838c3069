// A level's blocks as they are seen: ground, changing blocks, and hazards, all below one root.
import { Group, Mesh } from 'three';
import { seededRandom } from '../base/chance';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { BlockShapes } from './blockShapes';
import { ChangingBlocks } from './changingBlocks';
import { type Chunk, ChunkedGround, chunkSize } from './chunks';
import { mergedDressingMaterial } from './cutaway';
import { Decor } from './decor';
import { drawOnce } from './firstPicture';
import { Hazards } from './hazards';
import { buildTerrain } from './terrain';
import { buildUnderside } from './underside';
import { VoxelBatch } from './voxels';

interface WorldRendererOptions {
  /** Build the ground piece by piece, as `stream` asks for it. */
  readonly stream?: boolean;
}

interface DressingStep {
  readonly chunk: Chunk;
  readonly step: 'underside' | 'decor';
}

export class WorldRenderer {
  readonly world: BlockWorld;
  readonly root = new Group();
  private readonly shapes: BlockShapes;
  private readonly ground: ChunkedGround;
  private readonly decor: Decor;
  private readonly changing: ChangingBlocks;
  private readonly hazards: Hazards;
  /** Chunks without their ground, in the order in which the level names them. */
  private readonly pending: Set<Chunk>;
  /** Ground that waits for its dressing. */
  private readonly later: DressingStep[] = [];

  constructor(
    world: BlockWorld,
    dim: (block: BlockCell) => boolean = () => false,
    { stream = false }: WorldRendererOptions = {},
  ) {
    const random = seededRandom((world.def.decor?.seed ?? 1) * 977);
    this.world = world;
    this.shapes = new BlockShapes(world);
    this.changing = new ChangingBlocks(world, this.shapes, random, this.root);
    this.hazards = new Hazards(world, random, this.root);
    this.ground = new ChunkedGround(world, this.root, dim, stream);
    this.decor = new Decor(this.ground);
    this.pending = new Set(this.ground.chunks);
    if (stream) drawOnce(this.root, dressingSpeck());
    else this.stream(0, 0, Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY);
  }

  /** How much is still to be built: chunks without ground, and pieces of dressing. */
  get pendingChunks(): number {
    return this.pending.size + this.later.length;
  }

  /**
   * Goes on building around a place for so many milliseconds: what waits for its dressing first, then the nearest
   * ground. Gives what is left to do. A step once begun is finished.
   */
  stream(x: number, z: number, radius: number, budgetMs: number): number {
    if (this.pendingChunks === 0) return 0;
    const start = performance.now();
    let spent = 0;
    for (let next = this.later[0]; next && spent < budgetMs; next = this.later[0]) {
      this.later.shift();
      this.dress(next);
      spent = performance.now() - start;
    }
    while (spent <= budgetMs) {
      const chunk = this.nearestPending(x, z, radius + chunkSize);
      if (!chunk) break;
      this.buildChunk(chunk);
      spent = performance.now() - start;
    }
    return this.pendingChunks;
  }

  /** Hides the ground that lies far from here. */
  setFocus(x: number, z: number, radius: number): void {
    this.ground.setFocus(x, z, radius);
  }

  /** Moves the flames, and eases what the colours and groups have changed. */
  update(dt: number): void {
    this.changing.update(dt);
    this.hazards.update(dt);
  }

  /** Gives a block that comes and goes another picture; the still ground keeps its own. */
  setSkin(block: BlockCell, skin: string): void {
    this.changing.setSkin(block, skin);
  }

  /** Puts out the flames in a cell; the world is told apart. */
  extinguish(x: number, y: number, z: number): void {
    this.hazards.extinguish(x, y, z);
  }

  /** Builds what the decor of a big level repeats, while the level loads. */
  prewarmDecor(): void {
    this.decor.prewarm();
  }

  private buildChunk(chunk: Chunk): void {
    this.pending.delete(chunk);
    buildTerrain(this.ground, this.shapes, chunk.blocks);
    const steps: DressingStep[] = [
      { chunk, step: 'underside' },
      { chunk, step: 'decor' },
    ];
    if (this.ground.stream) this.later.push(...steps);
    else for (const step of steps) this.dress(step);
  }

  private dress({ chunk, step }: DressingStep): void {
    if (step === 'decor') this.decor.buildChunk(chunk.key);
    else buildUnderside(this.ground, chunk.blocks, this.ground.blocksAround(chunk));
  }

  private nearestPending(x: number, z: number, reach: number): Chunk | undefined {
    let nearest: Chunk | undefined;
    let least = reach;
    for (const chunk of this.pending) {
      const distance = Math.hypot(chunk.x - x, chunk.z - z);
      if (distance < least || (!nearest && distance <= least)) {
        nearest = chunk;
        least = distance;
      }
    }
    return nearest;
  }
}

/** Drawn as all dressing is. */
function dressingSpeck(): Mesh {
  const speck = new VoxelBatch();
  speck.add(0, 0, 0, 1, '#ffffff');
  return new Mesh(speck.culledGeometry(), mergedDressingMaterial);
}
