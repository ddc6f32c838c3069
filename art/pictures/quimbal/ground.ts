// The valley's ground. Figures and loot have to stand out on it, seen from above: each kind has a tone of its own, and next
// to no contrast in itself.

import { type Canvas, type Paint, points } from '../../canvas';
import type { Color } from '../../palette';
import { tilingCells } from '../../shading';
import { tileSize as size, tilesOf } from '../picture';
import { evenHills, patches, scattered } from '../terrain';

/**
 * The drawings below count on the wrapping this switches on. Many start near the right edge and
 * run past 32 on purpose, so they would lose their ends on an ordinary canvas.
 */
const tile = tilesOf('quimbal');

/** A colour with a little light and a little shade. */
type Tones = readonly [light: Color, mid: Color, dark: Color];

/**
 * Names the three tones for patches; their order in the tuple matters. The result is a paint and
 * not a drawing, so it goes to fill and lays the ground before any details.
 */
function worn([light, mid, dark]: Tones): Paint {
  return patches({ light, mid, dark }, evenHills, 5, 0.6, 0.3);
}

function grass(tones: Tones, blade: Color): (canvas: Canvas) => void {
  return canvas => {
    canvas.fill(worn(tones));
    scattered.forEach(([x, y], i) => {
      // Uses every second of the scattered points, those with index 1, 3, 5 and so on, so the
      // grass stays thinner than the crumbs, which take them all.
      if (i % 2 === 0) return;
      // Three blades with a gap between them. The middle one starts a row higher, and all end in
      // the same row, y + 2.
      canvas.rect(x, y + 1, 1, 2, blade);
      canvas.rect(x + 2, y, 1, 3, blade);
      canvas.rect(x + 4, y + 1, 1, 2, blade);
    });
  };
}

function crumbs(tones: Tones, light: Color, dark: Color): (canvas: Canvas) => void {
  return canvas => {
    canvas.fill(worn(tones));
    scattered.forEach(([x, y], i) => {
      // The length goes 2, 3, 4 and round again. Only the shortest crumbs get a light upper row
      // with a dark one below; the others are dark in both.
      canvas.rect(x, y, 2 + (i % 3), 1, i % 3 === 0 ? light : dark);
      canvas.rect(x, y + 1, 2 + (i % 3), 1, dark);
    });
  };
}

/** Cut wheat, and the barn's litter. */
function drawStraw(canvas: Canvas): void {
  canvas.fill(worn(['#cbab66', '#c5a45e', '#bf9d57']));
  scattered.forEach(([x, y], i) => {
    // Neighbours in the list lean opposite ways. From 10,10 the first stalk goes from row 13 up to
    // row 10 and ends in column 13 or 7.
    const lean = i % 2 === 0 ? 1 : -1;
    canvas.line(x, y + 3, x + 3 * lean, y, '#ae8b49');
    canvas.line(x + 5, y + 5, x + 5 + 2 * lean, y + 1, '#d9bd7c');
  });
}

function stones(cells: string, tones: Tones, joint: Color): (canvas: Canvas) => void {
  // Worked out once for each kind of ground and kept by the drawing. It is told the tile's size,
  // so that the joints meet across the edges.
  const border = tilingCells(points(cells), size);
  return canvas => {
    canvas.fill(worn(tones));
    // Where the value is below 0.7 lies a joint: 0.5 is painted, 0.9 is not. Undefined leaves the
    // worn stone from the fill before.
    canvas.fill((x, y) => (border(x, y) < 0.7 ? joint : undefined));
  };
}

function drawSquare(canvas: Canvas): void {
  canvas.fill(worn(['#d6c49d', '#d0bd95', '#cab78e']));
  // Slabs of 16 by 16, the second row moved by half a slab. The last one starts at 24 and ends
  // past the edge; its other 8 columns come in at the left.
  for (const [x, y] of points('0,0 16,0 8,16 24,16')) {
    canvas.rect(x, y, 16, 1, '#b9a67d');
    canvas.rect(x, y, 1, 16, '#b9a67d');
    canvas.rect(x + 1, y + 1, 14, 1, '#dccca8');
  }
}

function drawMud(canvas: Canvas): void {
  canvas.fill(worn(['#766a50', '#6f6349', '#675b42']));
  // Column, row and length of a ripple. The dark line is one pixel further right and down, so the
  // light one looks raised.
  for (const [x, y, length] of [
    [4, 5, 7],
    [20, 12, 8],
    [9, 21, 6],
    [25, 28, 7],
  ] as const) {
    canvas.rect(x, y, length, 1, '#8a7f66');
    canvas.rect(x + 1, y + 1, length, 1, '#5d523b');
  }
}

function drawPlanks(canvas: Canvas): void {
  // Four planks of 8 rows fill the 32 exactly, and two tones by turns keep them apart even where
  // tiles meet.
  for (let row = 0; row < 4; row++) {
    const y = row * 8;
    canvas.rect(0, y, size, 8, row % 2 === 0 ? '#b08656' : '#aa8050');
    canvas.rect(0, y, size, 1, '#ba9161');
    canvas.rect(0, y + 7, size, 1, '#8d663d');
    // The multiples scatter the butt joints without a list: columns 5, 16, 27 and, as 38 runs
    // over, 6. The grain below does the same with 12, 25, 6 and 19.
    canvas.rect((row * 11 + 5) % size, y, 1, 8, '#8d663d');
    canvas.rect((row * 13 + 12) % size, y + 3, 9, 1, '#a07648');
  }
}

/** Leaves without end, cut straight. */
function drawHedge(canvas: Canvas): void {
  canvas.fill('#3c7443');
  // Listed roughly from top to bottom, because each leaf with its shadow is laid over the ones
  // before it. Another order would change which leaf lies in front.
  for (const [i, [x, y]] of points(
    '2,1 10,3 19,0 27,4 6,9 15,8 23,11 31,12 2,17 11,16 19,18 27,20 7,24 15,25 23,27 31,28',
  ).entries()) {
    canvas.ellipse(x + 0.5, y + 1, 4.6, 3.8, '#2f6039');
    // Every third leaf is lighter. The shadow before it is larger and a little lower, so it shows
    // as a dark edge underneath.
    canvas.ellipse(x, y, 4, 3.2, i % 3 === 0 ? '#56934f' : '#4a854a');
    canvas.rect(x - 2, y - 2, 2, 1, '#6aa85a');
  }
}

function drawHay(canvas: Canvas): void {
  canvas.fill('#d9ae55');
  for (let y = 0; y < size; y += 4) {
    for (let x = 0; x < size; x += 8) {
      // Comes to 0 in rows 0, 8, 16 and 24 and to 4 in the rows between, half of the 8 from straw
      // to straw. Thus the straws never stand in columns.
      const from = x + ((y * 5) % 8);
      canvas.rect(from, y, 6, 1, '#ecc974');
      canvas.rect(from + 3, y + 2, 6, 1, '#bd8f3f');
    }
  }
  // The string goes last, over all the straw. It runs from edge to edge, so bales set one above
  // the other share it.
  canvas.rect(14, 0, 2, size, '#9c7036');
}

/** Ears without end, from wherever one looks. */
function drawWheat(canvas: Canvas): void {
  canvas.fill('#a67a30');
  for (const [i, [x, y]] of points(
    '3,1 11,4 19,0 27,3 7,9 15,12 23,8 31,11 3,17 11,20 19,16 27,19 7,25 15,28 23,24 31,27',
  ).entries()) {
    // Lays each ear down again one tile further on, so that an ear at the edge is whole on both
    // sides. The one at 31,11 also comes at -1,11.
    for (const [across, down] of points('0,0 32,0 0,32 32,32 -32,0 0,-32')) {
      const [left, top] = [x + across, y + down];
      // Shadow, ear, bright ridge and dark side, in this order; each covers part of the one
      // before.
      canvas.ellipse(left + 1, top + 3, 2.6, 5, '#8a6226');
      canvas.ellipse(left, top + 2, 2.4, 4.6, i % 3 === 0 ? '#f2cf6a' : '#dfb350');
      canvas.rect(left - 1, top - 1, 1, 5, '#fbe49a');
      canvas.rect(left + 1, top + 1, 1, 4, '#b98a3a');
    }
  }
}

/** The farmer's gate: planks as thick as a mouse is high, and irons across. */
function drawGate(canvas: Canvas): void {
  for (let plank = 0; plank < 4; plank++) {
    const x = plank * 8;
    canvas.rect(x, 0, 8, size, plank % 2 === 0 ? '#8a4a3a' : '#7f4336');
    canvas.rect(x, 0, 1, size, '#a45c44');
    canvas.rect(x + 7, 0, 1, size, '#4f2a30');
    // The cracks start at rows 3, 16, 9 and 2. With a length of 9 the lowest ends at row 24, so
    // none reaches the tile's edge.
    canvas.rect(x + 3, (plank * 13 + 3) % 20, 1, 9, '#6c3830');
  }
  // The irons come after the planks, to run across them. Both go the full width, with a bright row
  // on top and a dark one at the bottom, and so join from tile to tile.
  for (const y of [4, 22]) {
    canvas.rect(0, y, size, 6, '#4a4660');
    canvas.rect(0, y, size, 1, '#8e9cb4');
    canvas.rect(0, y + 5, size, 1, '#2c2838');
    for (const x of [4, 20]) {
      canvas.rect(x, y + 2, 3, 2, '#c2d0d8');
      canvas.rect(x + 2, y + 3, 1, 1, '#5f6684');
    }
  }
}

/** In the middle of the gate; one knows who has swallowed the key. */
function drawLock(canvas: Canvas): void {
  // The whole gate is drawn first, so planks and irons go on into the tiles beside it. The lock
  // keeps clear of the edges for the same reason.
  drawGate(canvas);
  // The tile is already full of colour, so the dark line is a larger shape beneath: one pixel more
  // on each side than the golden one that follows.
  canvas.roundRect(5, 7, 22, 20, 4, '#241a2e');
  canvas.roundRect(6, 8, 20, 18, 3, '#eba834');
  canvas.rect(8, 9, 16, 2, '#ffd75a');
  canvas.rect(7, 23, 18, 2, '#b8702a');
  // A circle and a flaring shape in the same dark colour run together into a keyhole.
  canvas.ellipse(16, 15, 3.4, 3.4, '#241a2e');
  canvas.polygon('14,16 18,16 20,23 12,23', '#241a2e');
}

/** Sticks of ice lollies, side by side. */
function drawSticks(canvas: Canvas): void {
  for (let stick = 0; stick < 4; stick++) {
    const x = stick * 8;
    canvas.rect(x, 0, 8, size, '#6a4234');
    // One column narrower than the dark ground beneath, which leaves a gap at the right of each
    // stick.
    canvas.rect(x, 0, 7, size, stick % 2 === 0 ? '#dca45e' : '#d0984f');
    canvas.rect(x, 0, 1, size, '#f0c27a');
    canvas.rect(x + 6, 0, 1, size, '#a8693c');
  }
  // The crosspiece covers rows 12 to 17 over all the sticks, with its light row and its dark row
  // inside that height.
  canvas.rect(0, 12, size, 6, '#a8693c');
  canvas.rect(0, 12, size, 1, '#d0924e');
  canvas.rect(0, 17, size, 1, '#5a3430');
}

function drawBark(canvas: Canvas): void {
  canvas.fill('#70492f');
  for (const [i, [x, y]] of points('2,1 18,3 10,7 26,9 0,13 16,15 8,19 24,21 4,25 20,27').entries()) {
    canvas.rect(x, y, 10, 2, i % 2 === 0 ? '#8c6040' : '#82583a');
    canvas.rect(x + 1, y + 2, 9, 1, '#50332a');
    // A strip is 10 long, so from column 22 on it would pass the edge. One that starts at 26 ends
    // at 36, and its last 4 pixels are painted here at the left, in the lighter tone.
    if (x > 22) canvas.rect(0, y, x - 22, 2, '#8c6040');
  }
  canvas.ellipse(13, 12, 4, 3, '#50332a');
  canvas.ellipse(13, 12, 2.4, 1.6, '#a5744e');
}

/** Dressed stone, and on each block a cat's head: whoever counts them gets to eight. */
function drawTomb(canvas: Canvas): void {
  canvas.fill(worn(['#5c5876', '#56526f', '#504c68']));
  // Light above and on the left, dark below and on the right, so each tile stands out as a block
  // of its own. The dark edges come later and win in the corners they share with the light ones.
  canvas.rect(0, 0, size, 1, '#79748f');
  canvas.rect(0, 0, 1, size, '#716c88');
  canvas.rect(0, size - 2, size, 2, '#3a3650');
  canvas.rect(size - 2, 0, 2, size, '#403c56');
  // The head twice: dark and a little larger first, then lighter inside it, so that a dark rim
  // remains. Eyes and nose come last.
  canvas.polygon('8,23 7,9 12,13 20,13 25,9 24,23 20,26 12,26', '#423e5a');
  canvas.polygon('9,22 8,12 12,15 20,15 24,12 23,22 19,25 13,25', '#69658a');
  for (const x of [12, 18]) canvas.rect(x, 18, 2, 3, '#2c2840');
  canvas.rect(15, 22, 2, 1, '#2c2840');
}

/**
 * Here the colours meet the patterns. The calls to grass, crumbs and stones run when the list is
 * made and give back drawings; the others are drawings already. Each triple must go from light to
 * dark.
 */
export const pictures = [
  tile('rpg_grama', grass(['#86ba5b', '#7fb355', '#78ac50'], '#6c9f48')),
  tile('rpg_grama_escura', grass(['#528b54', '#4c844f', '#467c4a'], '#3d7044')),
  tile('rpg_terra', crumbs(['#aa835c', '#a47d56', '#9e7751'], '#b58f68', '#8f6945')),
  tile('rpg_estrada', stones('7,6 22,3 29,17 14,17 3,24 20,27', ['#bfb5a5', '#b9ae9d', '#b2a796'], '#a09482')),
  tile('rpg_praca', drawSquare),
  tile('rpg_areia', drawStraw),
  tile('rpg_lama', drawMud),
  tile('rpg_musgo', grass(['#64824f', '#5d7b4a', '#567345'], '#4d683f')),
  tile('rpg_cinza', crumbs(['#7d7674', '#77706f', '#716a69'], '#88807c', '#645d5e')),
  tile('rpg_ruina', stones('8,8 24,7 16,23 0,22', ['#6d6881', '#67627b', '#615c75'], '#534e67')),
  tile('rpg_madeira', drawPlanks),
  tile('rpg_sebe', drawHedge),
  tile('rpg_feno', drawHay),
  tile('rpg_trigo', drawWheat),
  tile('rpg_portao', drawGate),
  tile('rpg_cadeado', drawLock),
  tile('rpg_porteira', drawSticks),
  tile('rpg_tronco', drawBark),
  tile('rpg_tumba', drawTomb),
];
