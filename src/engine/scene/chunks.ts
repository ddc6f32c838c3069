// The ground is drawn in square chunks, so that a big level can come and go piece by piece.
import type { Group } from 'three';
import type { BlockCell, BlockWorld } from '../level/blockWorld';

/** Cells along each side. */
export const chunkSize = 16;

/** Names the chunk that holds this place. */
export function chunkKey(x: number, z: number): string {
  return `${Math.floor(x / chunkSize)},${Math.floor(z / chunkSize)}`;
}

/** What those who dress the ground need to know of it. */
export interface GroundContext {
  readonly world: BlockWorld;
  /** The level is big: it is built piece by piece, in cheaper forms. */
  readonly stream: boolean;
  /** Blocks that are drawn greyed. */
  dim(block: BlockCell): boolean;
  /** The group of the chunk that holds this place. */
  chunk(x: number, z: number): Group;
}
