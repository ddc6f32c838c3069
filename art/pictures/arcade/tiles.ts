// What the courses, the kitchen and the dairy are built of: crates, planks, wallpaper.

import { type Canvas, drawnRows } from '../../canvas';
import { palette, type Ramp } from '../../palette';
import { bevel } from '../../shading';
import { type Picture, tileSize as size } from '../picture';

const { brick, cloud, gold, plum, red, sand, steel, stone, wood, yellow } = palette;

/** Boards side by side, with a dark gap and a nail at each end. */
function planks(canvas: Canvas, ramp: Ramp, count: number): void {
  // `count` should divide the tile's size, so that boards begin on whole pixels: 32 / 4 = 8.
  const height = size / count;
  for (let board = 0; board < count; board++) {
    const top = board * height;
    canvas.rect(0, top, size, height, ramp.mid);
    canvas.rect(0, top, size, 2, ramp.light);
    canvas.rect(0, top + height - 2, size, 2, ramp.dark);
    // The strokes are placed by the board's number, so neighbours differ, yet the picture comes
    // out the same each time. Boards 0 to 3 have the dark stroke at 5, 16, 13 and 10 and the light
    // one at 20, 7, 4 and 1. On boards eight pixels high both lie in row 4, but they don't touch.
    const grain = 5 + ((board * 11) % 14);
    canvas.rect(grain, top + 4, 9, 1, ramp.dark);
    canvas.rect((grain + 15) % 24, top + height - 4, 6, 1, ramp.light);
  }
}

/** A frame of beams round the boards, held by bolts. */
function frame(canvas: Canvas, ramp: Ramp): void {
  for (const [x, y, width, height] of [
    [0, 0, size, 5],
    [0, size - 5, size, 5],
    [0, 0, 5, size],
    [size - 5, 0, 5, size],
  ] as const) {
    canvas.rect(x, y, width, height, ramp.light);
  }
  // Light comes from the upper left. The dark lines are drawn after the bright ones and so win the
  // two corners that they share.
  canvas.rect(0, 0, size, 1, ramp.shine);
  canvas.rect(0, 0, 1, size, ramp.shine);
  canvas.rect(0, size - 1, size, 1, ramp.deep);
  canvas.rect(size - 1, 0, 1, size, ramp.deep);
  // The shadow of the upper and left beams, on the first row and column that the beams leave free.
  canvas.rect(5, 5, size - 10, 1, ramp.deep);
  canvas.rect(5, 5, 1, size - 10, ramp.deep);
  for (const x of [2, size - 4]) for (const y of [2, size - 4]) canvas.rect(x, y, 2, 2, ramp.deep);
}

/** A wedge of cheese, as a sign on what holds one. */
const cheese = drawnRows(
  [
    '........kk....',
    '......kkyyk...',
    '....kkyyyyyk..',
    '..kkyyyyoyyyk.',
    '.kyyyyyyyyyyyk',
    'kllllllllllllk',
    'kyyoyyyyyyooyk',
    'kyyyyyoyyyooyk',
    'kyoyyyyyyyyyyk',
    'kkkkkkkkkkkkkk',
  ],
  { k: plum.dark, y: yellow.mid, l: yellow.shine, o: gold.dark },
);

/**
 * A width given alone also sets the height, which is how the platform becomes 96 by 96.
 */
function tile(folder: string, key: string, draw: (canvas: Canvas) => void, width = size, height = width): Picture {
  return { folder, key, width, height, draw };
}

function crate(canvas: Canvas, ramp: Ramp): void {
  planks(canvas, ramp, 4);
  frame(canvas, ramp);
}

const faded: Ramp = { deep: '#4a3f4c', dark: '#6a5c62', mid: '#8a7a78', light: '#a39490', shine: '#bdb0a8' };

export const tiles: readonly Picture[] = [
  tile('plataforma', 'land_caixa', canvas => {
    crate(canvas, wood);
    canvas.blit(cheese, 9, 11);
  }),
  tile('plataforma', 'land_caixa_vazia', canvas => crate(canvas, faded)),
  tile('plataforma', 'land_tabua', canvas => planks(canvas, wood, 2)),
  tile(
    'plataforma',
    'land_plataforma',
    canvas => {
      for (let board = 0; board < 6; board++) {
        canvas.rect(0, 16 * board, 96, 16, board % 2 === 0 ? wood.mid : '#b2733f');
        canvas.rect(0, 16 * board, 96, 2, wood.light);
        canvas.rect(0, 16 * board + 14, 96, 2, wood.dark);
      }
      for (const at of [0, 90]) {
        canvas.rect(at, 0, 6, 96, red.mid);
        canvas.rect(at, 0, 2, 96, red.light);
        canvas.rect(0, at, 96, 6, red.mid);
        canvas.rect(0, at, 96, 2, red.light);
      }
      // It moves.
      canvas.blit(arrow, 40, 20);
      // The mirror image of the arrow above: that one fills rows 20 to 29, this one rows 66 to 75,
      // so both are twenty pixels from their edge.
      canvas.blit(arrow, 40, 66, { flipY: true });
    },
    96,
  ),
  tile('plataforma', 'land_mola', canvas => {
    canvas.fill(red.mid);
    bevel(canvas, red, 2);
    // Each disc covers the middle of the one before, which leaves rings three and four pixels wide
    // round the yellow.
    canvas.ellipse(16, 16, 11, 11, cloud.light);
    canvas.ellipse(16, 16, 8, 8, red.mid);
    canvas.ellipse(16, 16, 4, 4, yellow.light);
  }),
  tile('plataforma', 'land_pedra', canvas => bricks(canvas, stone)),

  tile('resgate', 'rc_parede', canvas => {
    canvas.fill('#46527a');
    for (let x = 0; x < size; x += 8) canvas.rect(x, 0, 3, size, '#4d5a84');
    // The two stars are sixteen pixels apart both ways, half a tile, so that they stay evenly
    // spread when the tile repeats.
    canvas.blit(star, 3, 4);
    canvas.blit(star, 19, 20);
  }),
  tile('resgate', 'rc_piso', canvas => {
    canvas.fill(brick.mid);
    for (const [x, y] of [
      [0, 0],
      [16, 16],
    ] as const) {
      canvas.rect(x, y, 16, 16, brick.light);
    }
    for (const at of [0, 16]) {
      canvas.rect(0, at, size, 1, brick.shine);
      canvas.rect(0, at + 15, size, 1, brick.deep);
      canvas.rect(at, 0, 1, size, brick.shine);
      canvas.rect(at + 15, 0, 1, size, brick.deep);
    }
  }),
  // Only its board carries: below it one sees the wall.
  tile('resgate', 'rc_prateleira', canvas => {
    canvas.rect(0, 0, size, 9, wood.mid);
    canvas.rect(0, 0, size, 3, wood.shine);
    canvas.rect(0, 3, size, 1, wood.light);
    // Covers the board's last row, 8, and adds row 9, so the bracket begins at row 10.
    canvas.rect(0, 8, size, 2, wood.deep);
    canvas.polygon('4,10 12,10 4,18', wood.dark);
    canvas.rect(4, 10, 2, 9, wood.deep);
  }),

  tile('queijaria', 'zq_caixa', canvas => {
    crate(canvas, sand);
    canvas.blit(cheese, 9, 11);
  }),
  tile('queijaria', 'zq_porta', canvas => {
    planks(canvas, wood, 2);
    frame(canvas, steel);
    canvas.ellipse(24, 17, 2.5, 2.5, gold.light);
  }),
];

/**
 * Stands below the list that uses it. That works because the draw functions read it only when they
 * are called; one called while the module still loads would throw.
 */
const arrow = drawnRows(
  [
    '.......kk.......',
    '......kyyk......',
    '.....kyyyyk.....',
    '....kyyyyyyk....',
    '...kyyyyyyyyk...',
    '..kkkkyyyykkkk..',
    '.....kyyyyk.....',
    '.....kyyyyk.....',
    '.....kyyyyk.....',
    '.....kkkkkk.....',
  ],
  { k: wood.deep, y: yellow.light },
);

const star = drawnRows(
  ['...a...', '...a...', '.a.a.a.', '..aaa..', 'aaaaaaa', '..aaa..', '.a.a.a.', '...a...', '...a...'],
  {
    a: '#5d6c9a',
  },
);

function bricks(canvas: Canvas, ramp: Ramp): void {
  canvas.fill(ramp.dark);
  for (let row = 0; row < 4; row++) {
    // Odd rows are shifted by half a brick. Their bricks at -8 and 24 are cut by the tile's edges:
    // on 32 pixels, columns 25 to 31 and 0 to 6 show, seven each, and join to a whole brick of
    // fourteen when tiles lie side by side.
    for (const x of row % 2 === 0 ? [0, 16] : [-8, 8, 24]) {
      canvas.rect(x + 1, 8 * row + 1, 14, 6, ramp.mid);
      canvas.rect(x + 1, 8 * row + 1, 14, 1, ramp.light);
    }
  }
}
