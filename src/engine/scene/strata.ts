// How deep the earth hangs below an island: a field of small columns, shallow at the rim and deep in the middle.
import type { BlockCell } from '../level/blockWorld';
import { renderTheme } from './renderTheme';
import { blockHash } from './terrain';

/** The columns below the ground blocks of one height. */
export interface StrataLayer {
  /** Columns in a row along x. */
  readonly width: number;
  /** Of each column, in voxels; 0 where no block is. */
  readonly depths: Uint8Array;
  /** The number of a block's first column. */
  firstColumn(block: BlockCell): number;
}

/** How many cells from the rim the earth grows deeper. */
const slope = 3;

/** Makes the layer of these blocks; each stands over `parts` by `parts` columns. */
export function strataLayer(blocks: readonly BlockCell[], parts: number): StrataLayer {
  let [minX, maxX, minZ, maxZ] = [Infinity, -Infinity, Infinity, -Infinity];
  for (const { x, z } of blocks) {
    minX = Math.min(minX, x);
    maxX = Math.max(maxX, x);
    minZ = Math.min(minZ, z);
    maxZ = Math.max(maxZ, z);
  }
  // The margin keeps every block's neighbours inside the field.
  const margin = slope * parts;
  const width = (maxX - minX + 1) * parts + 2 * margin;
  const rows = (maxZ - minZ + 1) * parts + 2 * margin;
  const depths = new Uint8Array(width * rows);
  const firstColumn = ({ x, z }: BlockCell): number =>
    (x - minX) * parts + margin + ((z - minZ) * parts + margin) * width;

  for (const block of blocks) {
    const first = firstColumn(block);
    for (let j = 0; j < parts; j++) depths.fill(margin, first + j * width, first + j * width + parts);
  }
  spreadFromRim(depths, width);
  for (const block of blocks) roughen(depths, firstColumn(block), width, block, parts);
  return { width, depths, firstColumn };
}

/** Turns what is covered into its steps from the rim, counted to all eight sides. */
function spreadFromRim(steps: Uint8Array, width: number): void {
  const nearer = [-1, -width - 1, -width, -width + 1];
  const lower = (at: number, sign: 1 | -1): void => {
    let least = steps[at] ?? 0;
    if (least === 0) return;
    for (const offset of nearer) least = Math.min(least, (steps[at + sign * offset] ?? 0) + 1);
    steps[at] = least;
  };
  for (let at = 0; at < steps.length; at++) lower(at, 1);
  for (let at = steps.length - 1; at >= 0; at--) lower(at, -1);
}

/** Turns steps from the rim into depths, each with a chance of its own. */
function roughen(depths: Uint8Array, first: number, width: number, { x, y, z }: BlockCell, parts: number): void {
  for (let j = 0; j < parts; j++) {
    for (let i = 0; i < parts; i++) {
      const at = first + i + j * width;
      const chance = 2.5 * (blockHash(parts * x + i, y, parts * z + j, 3) - 0.4);
      depths[at] = Math.max(1, Math.round((depths[at] ?? 0) * renderTheme.island.undersideDepth + chance));
    }
  }
}
