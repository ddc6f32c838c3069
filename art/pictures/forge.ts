// What the smithy in the mountain is built of: slabs over embers, molten metal, sooty bricks, and iron bars before a fire.

import { type Canvas, points } from '../canvas';
import { palette } from '../palette';
import { bevel, tilingCells, tilingNoise } from '../shading';
import { addPart } from './part';
import { type Picture, tileSize as size, tilesOf } from './picture';

const { ash, brick, ember, steel, wood } = palette;

const tile = tilesOf('forja');

const slabs = points('7,7 24,5 16,21 31,23');
const crusts = points('6,9 21,4 14,19 28,17 4,27 22,29');

/** The way: worn slabs with a glow in their joints. */
function drawSlabs(canvas: Canvas): void {
  const border = tilingCells(slabs, size);
  const worn = tilingNoise(5, size, 4);
  // From the joint outwards, so the order of the checks counts: an edge of 0.9 fails the first,
  // passes the second and gets the deeper glow. What is left is slab, with paler worn patches.
  canvas.fill((x, y) => {
    const edge = border(x, y);
    if (edge < 0.6) return ember.mid;
    if (edge < 1.2) return ember.deep;
    return worn(x, y) > 0.6 ? '#95807a' : ash.shine;
  });
}

/** Molten metal with islands of crust. */
function drawMolten(canvas: Canvas): void {
  const border = tilingCells(crusts, size);
  const heat = tilingNoise(9, size, 4);
  canvas.fill((x, y) => {
    // Heat of 0.5 changes nothing. At 0.75 it takes 0.4 off the edge, so a place at 1.0 counts as
    // 0.6 and shines: hot spots widen the seams and eat into the crust.
    const edge = border(x, y) + 1.6 * (0.5 - heat(x, y));
    if (edge < 0.7) return ember.shine;
    if (edge < 1.7) return ember.light;
    return edge < 3.6 ? ember.mid : ember.dark;
  });
}

/** Bricks black with soot, here and there one that still shows its red. */
function drawSootyBricks(canvas: Canvas): void {
  canvas.fill(ash.deep);
  for (let row = 0; row < 4; row++) {
    for (let column = 0; column < 2; column++) {
      const x = 16 * column + (row % 2 === 0 ? 0 : 8);
      // True for two of the eight bricks: the first in row 1 and the second in row 2.
      const isRed = (row + 3 * column) % 4 === 1;
      // Fifteen by seven pixels in a step of sixteen by eight: the pixel left over on the right
      // and below is the joint.
      canvas.rect(x, 8 * row, 15, 7, isRed ? brick.deep : ash.light);
      canvas.rect(x, 8 * row, 15, 1, isRed ? brick.dark : ash.shine);
      canvas.rect(x, 8 * row + 6, 15, 1, ash.dark);
    }
  }
}

function drawBars(canvas: Canvas): void {
  const heat = tilingNoise(3, size, 4);
  canvas.fill((x, y) => (heat(x, y) > 0.5 ? ember.mid : ember.dark));
  for (const x of [2, 10, 18, 26]) {
    // One pixel wider than the bar on each side, so a dark rim parts the steel from the fire.
    canvas.rect(x - 1, 0, 6, size, ash.deep);
    canvas.rect(x, 0, 4, size, steel.deep);
    canvas.rect(x, 0, 1, size, steel.mid);
  }
  // After the uprights, so that the crossbars lie in front of them.
  for (const y of [4, 24]) {
    canvas.rect(0, y, size, 4, steel.dark);
    canvas.rect(0, y, size, 1, steel.mid);
    canvas.rect(0, y + 4, size, 1, ash.deep);
  }
}

function drawHammer(canvas: Canvas): void {
  addPart(canvas, part => {
    part.stroke('5,23 16,11', 4, 4, wood.mid);
    part.line(4, 22, 15, 10, wood.light);
  });
  // The head comes second and covers the handle's end at 16,11.
  addPart(canvas, part => {
    part.polygon('8,8 15,1 24,10 17,17', steel.mid);
    bevel(part, steel, 2);
  });
}

export const pictures: Picture[] = [
  tile('forja_chao', drawSlabs),
  tile('forja_metal', drawMolten),
  tile('forja_parede', drawSootyBricks),
  tile('forja_grade', drawBars),
  { folder: 'forja', key: 'forja_martelo', width: 26, height: 26, draw: drawHammer },
];
