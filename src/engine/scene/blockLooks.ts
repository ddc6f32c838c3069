// Which pictures a block wears, and which blocks nobody sees.
import { hasArt } from '../base/art';
import type { BlockCell, BlockWorld } from '../level/blockWorld';
import type { BoxTiles } from './tiledBoxes';

export type Ground = 'grass' | 'snow' | 'ash';

const groundTiles: Readonly<Record<Ground, { readonly open: BoxTiles; readonly covered: BoxTiles }>> = {
  grass: {
    open: ['tile_grass_side', 'tile_grass_top', 'tile_dirt'],
    covered: ['tile_dirt', 'tile_grass_top', 'tile_dirt'],
  },
  snow: {
    open: ['tile_snow_side', 'tile_snow_top', 'tile_dirt'],
    covered: ['tile_dirt', 'tile_snow_top', 'tile_dirt'],
  },
  ash: {
    open: ['tile_ash_side', 'tile_ash_top', 'tile_ash_side'],
    covered: ['tile_ash_side', 'tile_ash_top', 'tile_ash_side'],
  },
};

const plainTiles: Readonly<Record<string, BoxTiles>> = {
  stone: sameTile('box_gray_1'),
  wood: sameTile('tile_wood'),
  sand: sameTile('tile_sand'),
  brick: sameTile('tile_brick'),
  coral: sameTile('tile_coral'),
};

const hazardTypes: ReadonlySet<string> = new Set(['water', 'spikes', 'fire']);

const faceSteps = [
  [1, 0, 0],
  [-1, 0, 0],
  [0, 1, 0],
  [0, -1, 0],
  [0, 0, 1],
  [0, 0, -1],
] as const;

export function sameTile(key: string): BoxTiles {
  return [key, key, key];
}

/** Blocks that are solid only for one colour, or for all but one. */
export function isColored({ type }: BlockCell): boolean {
  return type === 'color' || type === 'gate';
}

/** Blocks with a look of their own: they are no boxes, or nothing hides behind them. */
export function isHazard({ type }: BlockCell): boolean {
  return hazardTypes.has(type);
}

/** Stops bodies and is no box itself: at the edge beside a `rail` a slim one is drawn, of a `barrier` nothing is seen. */
export function isUnseen({ type }: BlockCell): boolean {
  return type === 'rail' || type === 'barrier';
}

export function hasSkin<B extends BlockCell>(block: B): block is B & { readonly skin: string } {
  return block.skin !== undefined && hasArt(block.skin);
}

/** The kind of bare ground that a block is. A level's `grass` follows its biome. */
export function groundOf({ def }: BlockWorld, { type }: BlockCell): Ground | undefined {
  if (type === 'grass') return isGround(def.biome) ? def.biome : 'grass';
  return isGround(type) ? type : undefined;
}

/** Bare ground under the open sky; grass hangs over its edges. */
export function isOpenGround(world: BlockWorld, block: BlockCell): boolean {
  return groundOf(world, block) !== undefined && !hasSkin(block) && !world.hasNeighborAbove(block);
}

/** What a block of the still ground wears; nothing for those that others draw, and for types without a look. */
export function terrainTiles(world: BlockWorld, block: BlockCell): BoxTiles | undefined {
  if (isColored(block) || isHazard(block) || isUnseen(block)) return undefined;
  if (hasSkin(block)) return sameTile(block.skin);
  const ground = groundOf(world, block);
  if (ground) return groundTiles[ground][world.hasNeighborAbove(block) ? 'covered' : 'open'];
  return Object.hasOwn(plainTiles, block.type) ? plainTiles[block.type] : undefined;
}

/** What a block that comes and goes wears: while it is there, and as the ghost of a coloured one. */
export function changingArt(block: BlockCell): { readonly solid: string; readonly ghost: string } {
  if (hasSkin(block)) return { solid: block.skin, ghost: block.skin };
  const { type, color } = block;
  if (!isColored(block)) return { solid: type === 'wood' ? 'tile_wood' : 'box_gray_1', ghost: 'box_gray_2' };
  return {
    solid: artOr(`box_${color}_${type === 'gate' ? 3 : 1}`, 'box_gray_1'),
    ghost: artOr(`box_${color}_2`, 'box_gray_2'),
  };
}

/** Closed in on all six sides by blocks that stay. */
export function isBuried(world: BlockWorld, { x, y, z }: BlockCell): boolean {
  return faceSteps.every(([dx, dy, dz]) => {
    const next = world.get(x + dx, y + dy, z + dz);
    if (!next || next.group !== undefined || next.hidden) return false;
    return !isColored(next) && !isHazard(next) && !isUnseen(next);
  });
}

function artOr(key: string, otherwise: string): string {
  return hasArt(key) ? key : otherwise;
}

function isGround(type: string | undefined): type is Ground {
  return type !== undefined && Object.hasOwn(groundTiles, type);
}
