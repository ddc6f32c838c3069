// Symbols in the colour of the text around them: what buttons do, what is done and what isn't, and the chess figures.

import { drawnRows, layer, type Path } from '../../canvas';
import { textColor } from '../../palette';
import { type Draw, turned } from '../signDrawings/flat';

/**
 * All paths get the same colour, so where they touch or overlap they become one shape. What must
 * stay apart needs a gap between the paths.
 */
const shape =
  (...paths: readonly Path[]): Draw =>
  c => {
    for (const path of paths) c.polygon(path, textColor);
  };

/**
 * Draws on a layer of its own and lays that down flipped, so that what a drawing clears with null
 * is cleared on the layer. The flip goes about the middle of 16 pixels: play spans 4 to 14 and
 * comes out as 2 to 12, with its tip at the left.
 */
const mirrored =
  (draw: Draw): Draw =>
  c =>
    c.blit(layer(16, 16, draw), 0, 0, { flipX: true });

/**
 * Starts at 1,1, so that a drawing 14 wide has a free column on both sides.
 */
const rows =
  (...drawing: readonly string[]): Draw =>
  c =>
    c.blit(drawnRows(drawing, { '#': textColor }), 1, 1);

/** Only the edge of what is drawn. */
const hollow =
  (draw: Draw): Draw =>
  c => {
    const whole = layer(16, 16, draw);
    // Asks the finished layer and not c, so that pixels already written can't change the answer
    // for their neighbours.
    const isIn = (x: number, y: number): boolean => whole.get(x, y) !== null;
    c.fill((x, y) => {
      // A pixel is inside if all nine pixels of the block around it are drawn, the diagonal ones
      // too. The square covers 2 to 13: the pixel 2,2 lacks 1,1 and stays as edge, while 3,3 has
      // all nine and is left out, so the edge is one pixel thick.
      const isInside = [x - 1, x, x + 1].every(column => [y - 1, y, y + 1].every(row => isIn(column, row)));
      return isIn(x, y) && !isInside ? textColor : undefined;
    });
  };

/**
 * It also serves hollow, so its body has to be thick enough to have an inside.
 */
const star = rows(
  '......##......',
  '......##......',
  '.....####.....',
  '.....####.....',
  '##############',
  '.############.',
  '..##########..',
  '...########...',
  '..##########..',
  '..##########..',
  '..####..####..',
  '.###......###.',
  '.#..........#.',
);

/**
 * The circles overlap between 7.2 and 8.8, so no gap is left in the middle, and the triangle
 * starts at 7, well inside them, to hide the joint.
 */
const heart: Draw = c => {
  c.ellipse(4.9, 5.5, 3.9, 3.9, textColor);
  c.ellipse(11.1, 5.5, 3.9, 3.9, textColor);
  c.polygon('1.2,7 14.8,7 8,14.4', textColor);
};

/**
 * The inner ellipse clears with null and leaves a band of two pixels. It clears whatever was there
 * before, so anything in the middle must be drawn after the ring.
 */
const ring: Draw = c => {
  c.ellipse(8, 8, 7, 7, textColor);
  c.ellipse(8, 8, 5, 5, null);
};

const square: Draw = c => c.rect(2, 2, 12, 12, textColor);

/**
 * Points to the right, and turned counts quarter turns with the clock from there: 1 points down, 2
 * left, 3 up. The arrow below follows the same rule.
 */
const play = shape('4,2 14,8 4,14');
const arrow = shape('1,6 8,6 8,1.5 15,8 8,14.5 8,10 1,10');
const tick = shape('1,8.5 3.6,6 6.4,8.8 12.6,2.4 15,5 6.4,13.8');
const cross = shape('2,4.4 4.4,2 8,5.6 11.6,2 14,4.4 10.4,8 14,11.6 11.6,14 8,10.4 4.4,14 2,11.6 5.6,8');

/** Once round against the clock. */
const round: Draw = c => {
  c.ellipse(8, 8.5, 6.6, 6.6, textColor);
  c.ellipse(8, 8.5, 4.2, 4.2, null);
  // Opens the upper left quarter of the ring. The head comes after this, for its tip at 3.4,3.4
  // lies in the cleared part; it points to the left from the end of the band.
  c.rect(0, 0, 7, 8, null);
  c.polygon('8.4,0 8.4,7 3.4,3.4', textColor);
};

/** Back over what was. */
const back: Draw = c => {
  c.ellipse(8.6, 10, 6.4, 6.6, textColor);
  c.ellipse(8.6, 10, 4, 4.2, null);
  // Takes away the lower part and leaves an arch. The head is drawn afterwards, as it reaches down
  // to 13, and sits under the arch's left end, whose band runs from 2.2 to 4.6.
  c.rect(0, 11, 16, 5, null);
  c.polygon('0,8 7,8 3.5,13', textColor);
};

/**
 * The chess figures share a plan: ten rows of figure, an empty row, and two rows of foot. With one
 * colour only, the empty row is what parts foot from body, and the same rows keep them level side
 * by side.
 */
const king = rows(
  '......##......',
  '....######....',
  '......##......',
  '.####.##.####.',
  '##############',
  '##############',
  '##############',
  '.############.',
  '..##########..',
  '...########...',
  '..............',
  '..##########..',
  '..##########..',
);

const queen = rows(
  '......##......',
  '.#....##....#.',
  '.#...####...#.',
  '.##..####..##.',
  '.##..####..##.',
  '.############.',
  '.############.',
  '..##########..',
  '..##########..',
  '...########...',
  '..............',
  '..##########..',
  '..##########..',
);

const rook = rows(
  '..##..##..##..',
  '..##..##..##..',
  '..##########..',
  '...########...',
  '....######....',
  '....######....',
  '....######....',
  '....######....',
  '...########...',
  '..##########..',
  '..............',
  '.############.',
  '.############.',
);

/**
 * The slit in the head is made of empty pixels, as there is no second colour to draw it with.
 */
const bishop = rows(
  '......##......',
  '......##......',
  '.....###......',
  '....###..##...',
  '...###..####..',
  '...##..#####..',
  '...#########..',
  '....#######...',
  '.....#####....',
  '....#######...',
  '..............',
  '..##########..',
  '..##########..',
);

/**
 * The single empty pixel in the fourth row is the eye.
 */
const knight = rows(
  '......#.......',
  '.....####.....',
  '....#######...',
  '...###.#####..',
  '..##########..',
  '.###########..',
  '.###..######..',
  '......######..',
  '.....######...',
  '....#######...',
  '..............',
  '..##########..',
  '..##########..',
);

/**
 * The first row stays empty, so that the pawn is lower than the others while its foot stands level
 * with theirs.
 */
const pawn = rows(
  '..............',
  '.....####.....',
  '....######....',
  '....######....',
  '.....####.....',
  '....######....',
  '.....####.....',
  '.....####.....',
  '....######....',
  '...########...',
  '..............',
  '..##########..',
  '..##########..',
);

/**
 * Order makes the thickness: the second ellipse clears all but the front of the first, down to
 * 11.4, and the top then ends at 10.4. That leaves a clear line of about a pixel between top and
 * side. The last two ellipses cut a groove into the top.
 */
const draughtsman: Draw = c => {
  c.ellipse(8, 9.6, 7, 4.4, textColor);
  c.ellipse(8, 7, 7, 4.4, null);
  c.ellipse(8, 6, 7, 4.4, textColor);
  c.ellipse(8, 6, 4.4, 2.4, null);
  c.ellipse(8, 6, 3, 1.4, textColor);
};

export const marks: Readonly<Record<string, Draw>> = {
  '▶': play,
  '◀': mirrored(play),
  '▸': shape('5,3.5 12,8 5,12.5'),
  '▲': turned(3, play),
  '▼': turned(1, play),
  '⏸': c => {
    c.rect(3, 2, 4, 12, textColor);
    c.rect(9, 2, 4, 12, textColor);
  },
  '⏪': shape('8,2.5 8,13.5 1,8', '15,2.5 15,13.5 8,8'),
  '✓': tick,
  '✔': tick,
  '✗': cross,
  '✘': cross,
  '✕': cross,
  '✖': cross,
  '✚': shape('6,2 10,2 10,6 14,6 14,10 10,10 10,14 6,14 6,10 2,10 2,6 6,6'),
  '✦': shape('8,0.5 10,6 15.5,8 10,10 8,15.5 6,10 0.5,8 6,6'),
  '★': star,
  '☆': hollow(star),
  '♥': heart,
  '♡': hollow(heart),
  '○': ring,
  '●': c => c.ellipse(8, 8, 7, 7, textColor),
  '■': square,
  '□': hollow(square),
  '◉': c => {
    // The ring goes first, since its clearing would wipe out the dot.
    ring(c);
    c.ellipse(8, 8, 3, 3, textColor);
  },
  '∞': rows(
    '..............',
    '..............',
    '..............',
    '..###....###..',
    '.#####..#####.',
    '##...####...##',
    '##....##....##',
    '##....##....##',
    '##...####...##',
    '.#####..#####.',
    '..###....###..',
  ),
  '☰': c => {
    for (const y of [3, 7, 11]) c.rect(2, y, 12, 2, textColor);
  },
  '→': arrow,
  '➜': arrow,
  '↓': turned(1, arrow),
  '←': turned(2, arrow),
  '↑': turned(3, arrow),
  '⇄': shape('1,4 9,4 9,1 15,5 9,9 9,6 1,6', '15,10 7,10 7,7 1,11 7,15 7,12 15,12'),
  '↺': round,
  '⟲': round,
  '⟳': mirrored(round),
  '↶': back,
  '🔁': shape('1,8 1,3 9,3 9,0.5 15,4 9,7.5 9,5 3,5 3,8', '15,8 15,13 7,13 7,15.5 1,12 7,8.5 7,11 13,11 13,8'),
  '⏱': c => {
    c.ellipse(8, 9.4, 6.4, 6.4, textColor);
    c.ellipse(8, 9.4, 4.4, 4.4, null);
    // The hand follows the clearing of the dial, or it would vanish. The last rectangle below
    // fills row 2 between the button and the case, which starts at 3.
    c.rect(7, 6, 2, 4, textColor);
    c.rect(9, 9, 2, 1, textColor);
    c.rect(6, 0, 4, 2, textColor);
    c.rect(7, 2, 2, 1, textColor);
  },
  '♚': king,
  '♛': queen,
  '♜': rook,
  '♝': bishop,
  '♞': knight,
  '♟': pawn,
  '⛀': draughtsman,
};
