// Ground and walls: tiles that join without a seam. Side tiles carry the top layer hanging over the earth.

import { Canvas, type Paint, points } from '../canvas';
import { palette, type Ramp } from '../palette';
import { bevel, inflate, tilingCells, tilingNoise } from '../shading';
import { type Picture, tileSize as size, tilesOf } from './picture';

const { lawn, soil, snow, ash, ember, sand, stone, brick, coral, water, wood } = palette;

const tile = tilesOf('terreno');

/** Large soft patches, a little lighter and darker than the ground. */
export function patches(
  ramp: Pick<Ramp, 'light' | 'mid' | 'dark'>,
  seed: number,
  cells = 4,
  lightAbove = 0.64,
  darkBelow = 0.3,
): Paint {
  const height = tilingNoise(seed, size, cells);
  return (x, y) => {
    const value = height(x, y);
    if (value > lightAbove) return ramp.light;
    return value < darkBelow ? ramp.dark : ramp.mid;
  };
}

/** Shades a tile while its like lie all around it, so that the shading joins too. */
function amongItsLike(canvas: Canvas, shade: (field: Canvas) => void): void {
  const field = new Canvas(size * 3, size * 3);
  field.fill((x, y) => canvas.get(x, y));
  shade(field);
  canvas.fill((x, y) => field.get(x + size, y + size));
}

/**
 * Places for small marks, evenly over the tile and none in a row with the next: laid side by side, the tiles then show
 * no grid. Give marks of much the same weight to all of them.
 */
export const scattered = points('3,2 17,4 27,9 9,12 20,17 2,21 30,23 12,26');

/** The seed of patches that lie in no rows either. */
export const evenHills = 992;

function drawSoil(canvas: Canvas): void {
  canvas.fill(patches({ ...soil, light: '#b07d4a' }, evenHills, 5, 0.56, 0));
  scattered.forEach(([x, y], i) => {
    const width = 4 + (i % 2);
    if (i % 3 === 2) {
      canvas.rect(x, y, width, 1, '#a06c42');
      canvas.rect(x + 1, y + 1, width, 1, '#a06c42');
    } else {
      canvas.rect(x, y + 1, width, 2, soil.dark);
      canvas.rect(x, y, width, 2, soil.light);
      canvas.rect(x + 1, y - 1, width - 2, 1, soil.light);
    }
  });
}

/** Lays a soft layer over the upper edge that hangs down in round tongues; `depths` runs across the tile. */
function drawOverhang(canvas: Canvas, ramp: Ramp, depths: readonly number[]): void {
  depths.forEach((depth, x) => {
    canvas.rect(x, depth, 1, 2, soil.deep);
    canvas.rect(x, 0, 1, depth, ramp.mid);
    canvas.rect(x, depth - 2, 1, 2, ramp.dark);
    canvas.rect(x, 0, 1, 2, ramp.light);
  });
}

const grassTongues = [
  8, 10, 11, 12, 12, 11, 10, 8, 8, 9, 10, 10, 9, 8, 8, 11, 13, 14, 14, 14, 13, 11, 8, 8, 9, 10, 11, 11, 10, 9, 8, 7,
];
const snowTongues = [
  8, 9, 11, 13, 14, 14, 13, 11, 10, 9, 9, 9, 10, 11, 12, 12, 11, 10, 9, 9, 10, 12, 15, 16, 16, 15, 12, 10, 9, 8, 8, 8,
];

function tuft(canvas: Canvas, x: number, y: number): void {
  canvas.line(x, y + 1, x, y + 2, lawn.shine);
  canvas.line(x + 2, y, x + 2, y + 2, lawn.shine);
  canvas.line(x + 4, y + 1, x + 4, y + 2, lawn.shine);
  canvas.rect(x, y + 3, 5, 1, lawn.deep);
}

function ripple(canvas: Canvas, x: number, y: number, length: number): void {
  for (let step = 0; step < length; step++) {
    const wave = Math.round(y + 1.4 * Math.sin((step / 11) * Math.PI));
    canvas.set(x + step, wave, sand.light);
    if (step > 1 && step < length - 2) canvas.set(x + step, wave + 1, '#deb670');
  }
}

/** Dimples with a bright rim, as wind and small feet leave them. */
function drawSnow(canvas: Canvas): void {
  canvas.fill(patches({ ...snow, light: '#e4effc' }, evenHills, 5, 0.56, 0));
  scattered.forEach(([x, y], i) => {
    const width = 3 + (i % 3);
    canvas.rect(x, y, width, 1, '#c9daf2');
    canvas.rect(x + 1, y + 1, width, 1, snow.light);
  });
}

const boulders = points('8,7 25,6 17,20 1,24');
const plates = points('7,9 24,5 17,20 31,25');

/** Two corals, the small one in the gap between the large ones. */
const coralLimbs = [
  '11,26 11,18',
  '11,19 5,13',
  '5,13 5,7',
  '11,18 15,11',
  '15,11 14,3',
  '15,12 20,9',
  '20,9 20,6',
  '26,34 26,27',
  '26,28 22,23',
  '22,23 22,19',
  '26,27 30,22',
  '30,22 30,16',
];

function drawAsh(canvas: Canvas): void {
  const border = tilingCells(plates, size);
  canvas.fill((x, y) => (border(x, y) < 0.7 ? ash.deep : ash.mid));
  amongItsLike(canvas, field => bevel(field, ash, 1));
}

function board(canvas: Canvas, y: number): void {
  canvas.rect(0, y, 32, 16, wood.mid);
  canvas.rect(0, y, 32, 2, wood.light);
  canvas.rect(0, y + 13, 32, 2, wood.dark);
  canvas.rect(0, y + 15, 32, 1, wood.deep);
}

export const pictures: Picture[] = [
  tile('tile_grass_top', canvas => {
    canvas.fill(patches({ ...lawn, light: '#75c644' }, 8, 3, 0.55, 0));
    tuft(canvas, 4, 5);
    tuft(canvas, 20, 21);
  }),
  tile('tile_grass_side', canvas => {
    drawSoil(canvas);
    drawOverhang(canvas, { ...lawn, light: lawn.shine, dark: lawn.deep }, grassTongues);
  }),
  tile('tile_dirt', drawSoil),
  tile('tile_snow_top', drawSnow),
  tile('tile_snow_side', canvas => {
    drawSoil(canvas);
    drawOverhang(canvas, { ...snow, mid: snow.light, light: snow.shine, dark: snow.dark }, snowTongues);
  }),
  tile('tile_ash_top', drawAsh),
  tile('tile_ash_side', canvas => {
    drawAsh(canvas);
    canvas.over([ash.deep], () => {
      canvas.ellipse(14, 14, 5, 3, ember.dark);
      canvas.ellipse(14, 14, 2, 2, ember.mid);
    });
  }),
  tile('tile_rock', canvas => {
    const border = tilingCells(boulders, size);
    canvas.fill((x, y) => (border(x, y) < 1 ? stone.deep : stone.mid));
    amongItsLike(canvas, field => inflate(field, stone, 4, { lightAbove: 0.88, darkBelow: 0.1 }));
  }),
  tile('tile_sand', canvas => {
    canvas.fill(sand.mid);
    ripple(canvas, 0, 5, 22);
    ripple(canvas, 18, 16, 22);
    ripple(canvas, 6, 27, 20);
  }),
  tile('tile_brick', canvas => {
    canvas.fill(brick.deep);
    for (let row = 0; row < 4; row++) {
      for (const x of row % 2 ? [0, 16] : [8, 24]) {
        const pale = row === 1 && x === 16;
        canvas.rect(x, row * 8, 15, 7, pale ? brick.light : brick.mid);
        canvas.rect(x, row * 8, 15, 1, pale ? brick.shine : brick.light);
        canvas.rect(x, row * 8 + 5, 15, 2, pale ? brick.mid : brick.dark);
      }
    }
  }),
  tile('tile_coral', canvas => {
    canvas.fill(coral.dark);
    for (const limb of coralLimbs) canvas.stroke(limb, 3, 3, coral.mid);
    amongItsLike(canvas, field => {
      bevel(field, { ...coral, dark: coral.mid }, 1);
      const before = field.copy();
      const isCoral = (x: number, y: number): boolean => (before.get(x, y) ?? coral.dark) !== coral.dark;
      field.fill((x, y) => (!isCoral(x, y) && isCoral(x - 1, y - 1) ? coral.deep : undefined));
    });
  }),
  tile('tile_water', canvas => {
    const border = tilingCells(points('8,7 25,5 16,18 1,23 27,26'), size);
    const swell = tilingNoise(4, size, 5);
    canvas.fill((x, y) => (border(x, y) < 0.1 + swell(x, y) ? water.light : water.mid));
  }),
  tile('tile_wood', canvas => {
    board(canvas, 0);
    for (const [x, y] of points('3,5 19,4 12,10')) canvas.rect(x, y, 9, 1, wood.dark);
    board(canvas, 16);
    for (const [x, y] of points('3,23 13,27')) canvas.rect(x, y, 7, 1, wood.dark);
    canvas.rect(24, 16, 1, 16, wood.deep);
    canvas.rect(25, 18, 1, 11, wood.light);
    for (const [x, y] of points('20,22 28,22')) {
      canvas.rect(x, y, 2, 2, wood.deep);
      canvas.set(x, y, wood.shine);
    }
  }),
];
