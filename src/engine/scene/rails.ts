// Slim wooden rails along the edges from which nobody may fall. What stops a body are the cells of type `rail` outside.
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import { isHazard, isUnseen } from './blockLooks';
import type { VoxelBatch } from './voxels';

const colors = { post: '#6f4636', bar: '#a06a48', lowBar: '#7f5340', snow: '#f4f9ff' };

/** Heights above the ground, and thicknesses. */
const post = { top: 0.82, foot: -0.2, width: 0.16 };
const bar = { top: 0.71, height: 0.1, width: 0.12 };
const lowBar = { top: 0.38, height: 0.07, width: 0.07 };
const snow = { height: 0.07, width: 0.18 };

/** A bar that follows stairs is made of so many pieces a cell. */
const slopePieces = 4;

const sideSteps = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
] as const;

interface Post {
  readonly x: number;
  readonly z: number;
  foot: number;
  top: number;
}

/** Adds the rails beside these blocks. */
export function addRails(batch: VoxelBatch, world: BlockWorld, blocks: readonly BlockCell[]): void {
  const rails = new Rails(batch, world.def.biome === 'snow');
  for (const cell of blocks) {
    if (cell.type !== 'rail') continue;
    for (const [dx, dz] of sideSteps) if (guards(world, cell, dx, dz)) addSection(rails, world, cell, dx, dz);
  }
  rails.finish();
}

class Rails {
  private readonly batch: VoxelBatch;
  private readonly posts = new Map<string, Post>();
  private readonly snowy: boolean;

  constructor(batch: VoxelBatch, snowy: boolean) {
    this.batch = batch;
    this.snowy = snowy;
  }

  /** A post that sections share reaches as high as the highest of them asks, and as deep as the lowest. */
  addPost(x: number, z: number, floor: number, height: number): void {
    const place = `${x},${z}`;
    const known = this.posts.get(place) ?? { x, z, foot: floor, top: height };
    known.foot = Math.min(known.foot, floor);
    known.top = Math.max(known.top, height);
    this.posts.set(place, known);
  }

  /** A piece of the bars, so long along x and z, above ground of this height. Pieces of a slope reach down to the next. */
  addBars(x: number, floor: number, z: number, [longX, longZ]: readonly [number, number], fall: number): void {
    const add = (top: number, height: number, width: number, color: string): void => {
      this.batch.add(x, floor + top - height / 2, z, [longX || width, height, longZ || width], color);
    };
    add(bar.top, bar.height + fall, bar.width, colors.bar);
    // Beside stairs one bar is enough: the steps are to be seen.
    if (fall === 0) add(lowBar.top, lowBar.height, lowBar.width, colors.lowBar);
    if (this.snowy) add(bar.top + snow.height, snow.height, snow.width, colors.snow);
  }

  /** Sets the posts, whose heights are known now. */
  finish(): void {
    const { batch, posts, snowy } = this;
    const cap = snow.width + 0.06;
    for (const { x, z, foot, top } of posts.values()) {
      const [low, high] = [foot + post.foot, top + post.top];
      batch.add(x, (low + high) / 2, z, [post.width, high - low, post.width], colors.post);
      if (snowy) batch.add(x, high + snow.height / 2, z, [cap, snow.height, cap], colors.snow);
    }
  }
}

/** The rail on one side of a cell. Where the ground goes on higher or lower it slopes, so that it follows stairs. */
function addSection(rails: Rails, world: BlockWorld, cell: BlockCell, dx: number, dz: number): void {
  const x = cell.x + dx / 2;
  const z = cell.z + dz / 2;
  const floor = cell.y - 0.5;
  // Along the edge.
  const [alongX, alongZ] = [Math.abs(dz), Math.abs(dx)];
  const ends = [-1, 1].map(end => {
    const next = nextFloor(world, cell, dx, dz, end * alongX, end * alongZ) ?? floor;
    const height = (floor + next) / 2;
    rails.addPost(x + (end * alongX) / 2, z + (end * alongZ) / 2, Math.min(floor, next), height);
    return height;
  });
  const [from = floor, to = floor] = ends;
  const pieces = from === to ? 1 : slopePieces;
  const fall = (to - from) / pieces;
  for (let piece = 0; piece < pieces; piece++) {
    const along = (piece + 0.5) / pieces - 0.5;
    const height = from + (piece + 0.5) * fall;
    const long = [alongX / pieces, alongZ / pieces] as const;
    rails.addBars(x + along * alongX, height, z + along * alongZ, long, Math.abs(fall));
  }
}

/** The ground at which the rail goes on along the same edge, at most one step higher or lower. */
function nextFloor(
  world: BlockWorld,
  { x, y, z }: BlockCell,
  dx: number,
  dz: number,
  alongX: number,
  alongZ: number,
): number | undefined {
  for (const step of [0, 1, -1]) {
    const next = world.get(x + alongX, y + step, z + alongZ);
    if (next?.type === 'rail' && guards(world, next, dx, dz)) return next.y - 0.5;
  }
  return undefined;
}

/** Whether one can stand beside the cell, on this side. What comes and goes there doesn't count. */
function guards(world: BlockWorld, { x, y, z }: BlockCell, dx: number, dz: number): boolean {
  const floor = world.get(x + dx, y - 1, z + dz);
  const above = world.get(x + dx, y, z + dz);
  if (!floor || floor.group !== undefined || (above && above.group === undefined)) return false;
  return !isUnseen(floor) && !isHazard(floor);
}
