// What the snow village is built of: walls with and without light behind the windows, ice, paving and pines; and the
// ember that its lamps want.

import { type Canvas, drawnRows, points } from '../canvas';
import { palette } from '../palette';
import { ball, bevel, tilingCells, tilingNoise } from '../shading';
import { addPart } from './part';
import { type Picture, tileSize as size, tilesOf } from './picture';

const { brick, cloud, ember, leaf, orange, plum, red, sand, snow, steel, stone, water, wood, yellow } = palette;

const tile = tilesOf('vila');

/** Plaster between beams. */
function drawWall(canvas: Canvas): void {
  // Beams fill the outer edges: rows 0 to 3 and 28 to 31, columns 0 to 2 and 29 to 31. Two walls
  // side by side therefore show one post six wide. The uprights start at row 4 so as not to cut
  // through the crossbeams.
  const rough = tilingNoise(5, size, 4);
  canvas.fill((x, y) => (rough(x, y) > 0.62 ? sand.shine : sand.light));
  for (const y of [0, 28]) drawBeam(canvas, 0, y, size, 4);
  drawBeam(canvas, 0, 4, 3, 24);
  drawBeam(canvas, 29, 4, 3, 24);
}

/**
 * Lit from above: the first row is lighter, the last darker. Both lie inside the given height, so
 * a beam needs at least two rows to show them.
 */
function drawBeam(canvas: Canvas, x: number, y: number, width: number, height: number): void {
  canvas.rect(x, y, width, height, wood.dark);
  canvas.rect(x, y, width, 1, wood.mid);
  canvas.rect(x, y + height - 1, width, 1, wood.deep);
}

/**
 * Starts from the whole wall, as shutters and door do, so its beams run on into a plain wall tile
 * next to it.
 */
function drawLitWindow(canvas: Canvas): void {
  drawWall(canvas);
  canvas.rect(6, 6, 20, 20, wood.deep);
  canvas.rect(8, 8, 16, 16, yellow.mid);
  // The glow comes before the bars, which then stand dark against it. They cover columns and rows
  // 15 and 16, the middle of the pane.
  canvas.ellipse(16, 16, 7, 7, yellow.light);
  canvas.rect(15, 8, 2, 16, wood.dark);
  canvas.rect(8, 15, 16, 2, wood.dark);
  drawSill(canvas);
}

function drawShutters(canvas: Canvas): void {
  drawWall(canvas);
  canvas.rect(6, 6, 20, 20, wood.deep);
  // Two leaves of nine columns, 7 to 15 and 16 to 24, leave one column of frame on each side. The
  // slats fall on rows 9, 12, 15, 18 and 21.
  for (const x of [7, 16]) {
    canvas.rect(x, 7, 9, 18, leaf.dark);
    for (let y = 9; y < 24; y += 3) canvas.rect(x + 1, y, 7, 1, leaf.mid);
    canvas.rect(x, 7, 9, 1, leaf.mid);
  }
  canvas.rect(15, 7, 1, 18, wood.deep);
  drawSill(canvas);
}

/** Snow lies on every sill. */
function drawSill(canvas: Canvas): void {
  // Must be drawn after the window, since it covers the lower edge of the frame. Its shadow on row
  // 27 is one column shorter at each end.
  canvas.roundRect(5, 24, 22, 3, 1, snow.light);
  canvas.rect(6, 27, 20, 1, snow.dark);
}

function drawHouseDoor(canvas: Canvas): void {
  drawWall(canvas);
  canvas.roundRect(6, 3, 20, 34, 6, wood.deep);
  canvas.roundRect(8, 5, 16, 34, 5, red.mid);
  for (const x of [12, 16, 20]) canvas.rect(x, 6, 1, 26, red.dark);
  // The handle shares column 20 with the last groove, so it has to follow the grooves or it would
  // be cut.
  canvas.rect(20, 18, 2, 3, yellow.light);
  canvas.rect(9, 6, 1, 26, red.light);
}

/** Red boards, as every child draws a school. */
function drawBoards(canvas: Canvas): void {
  canvas.fill(red.mid);
  // Each board takes eight rows: light on the first, red on the next five, then dark and deep for
  // the joint. The tile's height must stay a multiple of eight, or the boards would break where
  // tiles meet.
  for (let y = 0; y < size; y += 8) {
    canvas.rect(0, y, size, 1, red.light);
    canvas.rect(0, y + 6, size, 1, red.dark);
    canvas.rect(0, y + 7, size, 1, red.deep);
  }
}

function drawSchoolWindow(canvas: Canvas): void {
  drawBoards(canvas);
  canvas.rect(4, 3, 24, 24, cloud.light);
  canvas.rect(4, 26, 24, 1, cloud.dark);
  canvas.rect(7, 6, 18, 18, yellow.mid);
  canvas.ellipse(16, 15, 8, 8, yellow.light);
  canvas.rect(15, 6, 2, 18, cloud.light);
  canvas.rect(7, 14, 18, 2, cloud.light);
  drawSill(canvas);
}

function drawIce(canvas: Canvas): void {
  const depth = tilingNoise(11, size, 3);
  canvas.fill((x, y) => (depth(x, y) > 0.55 ? '#a9d8f2' : '#9accec'));
  // Start column, start row and length of each scratch. They climb one row every two steps: the
  // first goes from row 9 at step 0 to row 5 at step 8. A softer line follows one pixel to the
  // right and below. None of them reaches the edge of the tile.
  for (const [x, y, length] of [
    [3, 9, 9],
    [17, 21, 11],
    [22, 5, 5],
  ] as const) {
    for (let step = 0; step < length; step++) {
      canvas.set(x + step, y - Math.floor(step / 2), water.shine);
      canvas.set(x + step + 1, y - Math.floor(step / 2) + 1, '#bfe6f8');
    }
  }
  canvas.line(8, 25, 13, 28, '#84b8de');
  canvas.line(13, 28, 12, 31, '#84b8de');
}

/**
 * Centres of the paving slabs. The last one sits on the left edge, so its slab goes on in the
 * neighbouring tile.
 */
const slabs = points('8,8 24,7 16,22 0,24');

/**
 * Column, row and length of the snow on the boughs. The longest reach column 30 at most, so no
 * drift is cut by the edge.
 */
const drifts = [
  [2, 3, 9],
  [19, 10, 8],
  [7, 18, 7],
  [22, 26, 9],
] as const;

/** Trodden paving with snow in its joints. */
function drawPaving(canvas: Canvas): void {
  const border = tilingCells(slabs, size);
  const worn = tilingNoise(3, size, 5);
  canvas.fill((x, y) => {
    const edge = border(x, y);
    // The order of the tests matters, as a distance below 1 would also pass the second one. A
    // value of 0.5 gives snow, 1.5 the darker rim of a slab and 3 its worn face.
    if (edge < 1) return snow.mid;
    if (edge < 1.9) return stone.mid;
    return worn(x, y) > 0.6 ? stone.shine : stone.light;
  });
}

/** Boughs of needles, each with a little snow on it. */
function drawNeedles(canvas: Canvas): void {
  canvas.fill('#2c6a5c');
  for (let row = 0; row < 4; row++) {
    for (let column = 0; column < 4; column++) {
      // Odd rows move half a bough to the right, so tips stand between the boughs above: row 1,
      // column 2 starts at 16 + 4 = 20.
      const x = 8 * column + (row % 2 === 0 ? 0 : 4);
      const y = 8 * row;
      canvas.polygon(`${x},${y + 8} ${x + 4},${y} ${x + 8},${y + 8}`, '#3a8068');
      canvas.line(x + 1, y + 7, x + 4, y + 1, '#5aa07c');
      canvas.rect(x + 2, y + 8, 4, 1, '#1f4e4c');
    }
  }
  // Laid after the boughs and three rows thick. The drift at 2,3 has light snow on columns 3 to 9,
  // with columns 2 to 10 below it, which rounds off its upper corners.
  for (const [x, y, length] of drifts) {
    canvas.rect(x, y + 2, length, 1, snow.dark);
    canvas.rect(x, y + 1, length, 1, snow.mid);
    canvas.rect(x + 1, y, length - 2, 1, snow.light);
  }
}

/** Snow on every shingle. All rows are alike: one that stands out would be, on a roof's steps, the rung of a ladder. */
function drawRoof(canvas: Canvas): void {
  const soft = tilingNoise(17, size, 4);
  for (let row = 0; row < 4; row++) {
    const y = 8 * row;
    canvas.rect(0, y, size, 8, (px, py) => (soft(px, py) > 0.6 ? snow.light : snow.mid));
    canvas.rect(0, y + 5, size, 1, snow.dark);
    canvas.rect(0, y + 6, size, 2, brick.light);
    // Joints stand at 0, 8, 16 and 24 in even rows and four further on in odd ones. drawSummerRoof
    // uses the same columns and row height, so keep the two in step.
    for (let x = row % 2 === 0 ? 0 : 4; x < size; x += 8) {
      canvas.rect(x, y + 1, 1, 5, snow.dark);
      canvas.rect(x, y + 6, 1, 2, brick.mid);
    }
  }
}

/** The same tiles before the snow: rows that overlap, each a little out of step with the last. */
function drawSummerRoof(canvas: Canvas): void {
  for (let row = 0; row < 4; row++) {
    const y = 8 * row;
    canvas.rect(0, y, size, 8, red.mid);
    // The dark first row reads as the shadow of the tiles above, the light last row as the lip of
    // this one.
    canvas.rect(0, y, size, 1, red.deep);
    canvas.rect(0, y + 7, size, 1, red.light);
    for (let x = row % 2 === 0 ? 0 : 4; x < size; x += 8) canvas.rect(x, y + 1, 1, 7, red.dark);
  }
}

/** The school's sign: a slate with a sum on it, and a chick that wants to know. */
function drawSlate(canvas: Canvas): void {
  addPart(canvas, board => {
    board.roundRect(1, 5, 42, 22, 2, wood.light);
    bevel(board, wood);
    // Goes on after the bevel, so only the wooden frame looks raised.
    board.rect(4, 8, 36, 16, leaf.deep);
  });
  // The rows spell 1 + 2. They must be equally long, for each character is one pixel of the small
  // picture.
  const chalk = drawnRows([' #     ### ', '##  #    # ', ' # ### ### ', ' #  #  #   ', '###    ### '], {
    '#': cloud.light,
  });
  for (let y = 0; y < chalk.height; y++) {
    // Every chalk pixel becomes a square of two by two: the one at 1,0 lands at 8,11. The sum ends
    // at column 25, just short of the chick.
    for (let x = 0; x < chalk.width; x++) if (chalk.get(x, y)) canvas.rect(6 + 2 * x, 11 + 2 * y, 2, 2, cloud.light);
  }
  addPart(canvas, chick => {
    chick.ellipse(35, 9, 7.5, 7, ball(yellow, 35, 9, 7.5, 7));
    for (const x of [31, 37]) chick.rect(x, 7, 2, 3, plum.deep);
    chick.polygon('33,10 38,10 35.5,14', orange.dark);
  });
}

/** The school's bell in its little tower. */
function drawBell(canvas: Canvas): void {
  addPart(canvas, tower => {
    tower.rect(5, 12, 22, 26, cloud.mid);
    bevel(tower, cloud);
    tower.roundRect(9, 15, 14, 23, 6, plum.dark);
  });
  addPart(canvas, bell => {
    bell.polygon('13,19 19,19 22,31 10,31', yellow.mid);
    bell.rect(13, 20, 2, 9, yellow.shine);
    bell.rect(9, 30, 14, 2, yellow.dark);
    bell.ellipse(16, 33, 2, 2, yellow.dark);
  });
  // The roof is last because it overlaps the tower's upper edge. Its snow ends at row 9, so a band
  // of red shows beneath.
  addPart(canvas, roof => {
    roof.polygon('16,1 30,13 2,13', red.mid);
    roof.polygon('16,1 26,9 6,9', snow.light);
  });
}

function drawEmber(canvas: Canvas): void {
  addPart(canvas, glass => {
    glass.roundRect(3, 5, 16, 17, 4, ball(ember, 10, 13, 10, 10, { lightAbove: 0.5, darkBelow: -0.2 }));
    glass.ellipse(11, 15, 4, 4, ember.shine);
    glass.rect(6, 8, 2, 5, '#fff4cc');
  });
  // Cap and foot are laid over the first and last rows of the glass, so that it seems held between
  // them.
  addPart(canvas, metal => {
    metal.roundRect(5, 2, 12, 4, 2, steel.mid);
    metal.roundRect(3, 20, 16, 3, 1, steel.mid);
    bevel(metal, steel);
    metal.rect(10, 0, 2, 2, plum.mid);
  });
}

function drawBread(canvas: Canvas): void {
  addPart(canvas, loaf => {
    loaf.ellipse(12, 9, 10, 7, ball(orange, 12, 9, 10, 7));
    for (const x of [7, 12, 17]) loaf.line(x, 4, x - 2, 9, sand.shine);
  });
}

/**
 * The last four are objects and not tiles, so they bring their own width and height; their
 * drawings rely on exactly those sizes.
 */
export const pictures: Picture[] = [
  tile('vila_parede', drawWall),
  tile('vila_janela', drawLitWindow),
  tile('vila_veneziana', drawShutters),
  tile('vila_porta', drawHouseDoor),
  tile('escola_parede', drawBoards),
  tile('escola_janela', drawSchoolWindow),
  tile('vila_gelo', drawIce),
  tile('casa_calcada', drawPaving),
  tile('vila_pinho', drawNeedles),
  tile('vila_telhado', drawRoof),
  tile('vila_telha', drawSummerRoof),
  { folder: 'vila', key: 'escola_placa', width: 44, height: 28, draw: drawSlate },
  { folder: 'vila', key: 'escola_sino', width: 32, height: 38, draw: drawBell },
  { folder: 'vila', key: 'vila_brasa', width: 22, height: 24, draw: drawEmber },
  { folder: 'vila', key: 'vila_pao', width: 24, height: 18, draw: drawBread },
];
