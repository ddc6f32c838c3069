// The ground is drawn in square chunks, so that a big level can come and go piece by piece.
import { Group } from 'three';
import type { BlockCell, BlockWorld } from '../level/blockWorld';

/** Cells along each side. */
export const chunkSize = 16;

/** A chunk is seen as long as its centre lies no further than this outside the focus. */
const focusMargin = 0.75 * chunkSize;

/** Names the chunk that holds this place. */
export function chunkKey(x: number, z: number): string {
  return `${Math.floor(x / chunkSize)},${Math.floor(z / chunkSize)}`;
}

/** What those who dress the ground need to know of it. */
export interface GroundContext {
  readonly world: BlockWorld;
  /** Holds the chunks, and what is drawn for all of them at once. */
  readonly root: Group;
  /** The level is big: it is built piece by piece, in cheaper forms. */
  readonly stream: boolean;
  /** Blocks that are drawn greyed. */
  dim(block: BlockCell): boolean;
  /** The group of the chunk that holds this place. */
  chunk(x: number, z: number): Group;
}

export interface Chunk {
  readonly key: string;
  /** Its centre. */
  readonly x: number;
  readonly z: number;
  /** Its blocks without a group, in the world's order. */
  readonly blocks: BlockCell[];
  /** What is drawn of it, from the first piece on. */
  group?: Group;
}

export class ChunkedGround implements GroundContext {
  readonly world: BlockWorld;
  readonly root: Group;
  readonly stream: boolean;
  readonly dim: (block: BlockCell) => boolean;
  readonly chunks: Chunk[] = [];
  private readonly byKey = new Map<string, Chunk>();

  constructor(world: BlockWorld, root: Group, dim: (block: BlockCell) => boolean, stream: boolean) {
    this.world = world;
    this.root = root;
    this.dim = dim;
    this.stream = stream;
    for (const block of world.blocks) {
      if (block.group === undefined) this.chunkAt(block.x, block.z).blocks.push(block);
    }
  }

  chunk(x: number, z: number): Group {
    const chunk = this.chunkAt(x, z);
    if (!chunk.group) {
      chunk.group = new Group();
      this.root.add(chunk.group);
    }
    return chunk.group;
  }

  /** The blocks of a chunk and of the eight around it. */
  blocksAround({ x, z }: Chunk): BlockCell[] {
    const around: BlockCell[] = [];
    for (let dx = -chunkSize; dx <= chunkSize; dx += chunkSize) {
      for (let dz = -chunkSize; dz <= chunkSize; dz += chunkSize) {
        const near = this.byKey.get(chunkKey(x + dx, z + dz));
        for (const block of near?.blocks ?? []) around.push(block);
      }
    }
    return around;
  }

  /** Shows what lies around a place, and hides the rest. */
  setFocus(x: number, z: number, radius: number): void {
    for (const { group, x: midX, z: midZ } of this.chunks) {
      if (group) group.visible = Math.hypot(midX - x, midZ - z) < radius + focusMargin;
    }
  }

  private chunkAt(x: number, z: number): Chunk {
    const key = chunkKey(x, z);
    const known = this.byKey.get(key);
    if (known) return known;
    const centre = (place: number): number => (Math.floor(place / chunkSize) + 0.5) * chunkSize;
    const chunk: Chunk = { key, x: centre(x), z: centre(z), blocks: [] };
    this.byKey.set(key, chunk);
    this.chunks.push(chunk);
    return chunk;
  }
}
