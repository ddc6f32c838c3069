// Toy blocks: each colour has a block (_1), its pale glass ghost (_2) and a barred gate (_3).
// A colour also has an emblem of its own, so that the blocks differ for those who see colours alike.

import { type Canvas, drawnRows, layer } from '../canvas';
import { palette, type Ramp } from '../palette';
import type { Picture } from './picture';

const { blue, green, red, yellow, stone, sand, earth, plum } = palette;
const size = 32;

const emblems = {
  drop: [
    '.......##.......',
    '.......##.......',
    '......####......',
    '......####......',
    '.....######.....',
    '....########....',
    '....########....',
    '...##########...',
    '..############..',
    '..############..',
    '..############..',
    '..############..',
    '..############..',
    '...##########...',
    '....########....',
    '......####......',
  ],
  leaf: [
    '..........#####.',
    '.......########.',
    '.....##########.',
    '....#######.###.',
    '...#######.####.',
    '..#######.#####.',
    '..######.######.',
    '.######.######..',
    '.#####.#######..',
    '.####.#######...',
    '.###.#######....',
    '.##.#######.....',
    '..#.######......',
    '...#..##........',
    '.##.............',
    '.#..............',
  ],
  flame: [
    '........#.......',
    '.......##.......',
    '.......###......',
    '......#####.....',
    '..#...######....',
    '..##.#######.#..',
    '.###.#######.##.',
    '.####.#########.',
    '.##############.',
    '.#######.######.',
    '.######..######.',
    '.#####....#####.',
    '..####....####..',
    '..####....####..',
    '...####..####...',
    '.....######.....',
  ],
  star: [
    '.......##.......',
    '.......##.......',
    '......####......',
    '......####......',
    '.....######.....',
    '################',
    '.##############.',
    '..############..',
    '...##########...',
    '....########....',
    '....########....',
    '...##########...',
    '...####..####...',
    '..###......###..',
    '..#..........#..',
  ],
} as const;

type Emblem = keyof typeof emblems;

/** The emblem in the middle of the block; the plain grey blocks have none. */
function stamp(canvas: Canvas, emblem: Emblem | null, color: string, around: (mark: Canvas) => void): void {
  if (!emblem) return;
  // The sheet is as large as the block, so the emblem has eight free pixels at its sides, where
  // `around` can add a shadow or an outline before the whole goes onto the block.
  const mark = layer(size, size, sheet => sheet.blit(drawnRows(emblems[emblem], { '#': color }), 8, 8));
  around(mark);
  canvas.blit(mark, 0, 0);
}

/** A shadow below and to the right, as if the emblem stood out of the block. */
function raised(shadow: string): (mark: Canvas) => void {
  return mark => {
    // The copy keeps the bare emblem, so that a shadow pixel just painted can't cast another. A
    // pixel at 10,10 darkens 11,11, but only if the emblem leaves that place empty.
    const shape = mark.copy();
    mark.fill((x, y) => (shape.get(x, y) === null && shape.get(x - 1, y - 1) !== null ? shadow : undefined));
  };
}

/** The frame that all blocks share: a dark seam, a light edge at the upper left, a dark one at the lower right. */
function frame(canvas: Canvas, ramp: Ramp, width: number): void {
  // What the next shape leaves uncovered of this, one pixel all round and the rounded corners, is
  // the seam.
  canvas.rect(0, 0, size, size, ramp.deep);
  // The diagonal from 1,30 to 30,1, where x + y is 31, parts light from dark and takes the middle
  // tone itself, so the two edges meet in a mitre.
  canvas.roundRect(1, 1, 30, 30, 2, (x, y) => {
    if (x + y < 31) return ramp.light;
    return x + y > 31 ? ramp.dark : ramp.mid;
  });
  // With a width of 3 this fills 4 to 27 and leaves the edges at 1 to 3 and 28 to 30.
  canvas.rect(1 + width, 1 + width, 30 - 2 * width, 30 - 2 * width, ramp.mid);
}

function drawBlock(canvas: Canvas, ramp: Ramp, emblem: Emblem | null): void {
  frame(canvas, ramp, 3);
  canvas.rect(3, 3, 3, 1, ramp.shine);
  canvas.rect(3, 4, 1, 2, ramp.shine);
  stamp(canvas, emblem, ramp.shine, raised(ramp.dark));
}

function drawGhost(canvas: Canvas, ramp: Ramp, emblem: Emblem | null): void {
  canvas.fill(ramp.mid);
  canvas.roundRect(2, 2, 28, 28, 3, ramp.shine);
  // Keeps the two white gleams on the pane, so that they don't run over its rim.
  canvas.over([ramp.shine], () => {
    canvas.polygon('2,13 13,2 19,2 2,19', '#ffffff');
    canvas.polygon('17,30 30,17 30,20 20,30', '#ffffff');
  });
  stamp(canvas, emblem, ramp.mid, () => {});
}

function drawGate(canvas: Canvas, ramp: Ramp, emblem: Emblem | null): void {
  frame(canvas, ramp, 3);
  canvas.rect(4, 4, 24, 24, plum.deep);
  // Bars four pixels wide, one every six, leave gaps of two: the first covers 5 to 8, the next
  // starts at 11. The last ends at 26, so one dark column remains at each side.
  for (const x of [5, 11, 17, 23]) {
    canvas.rect(x, 4, 4, 24, ramp.mid);
    canvas.rect(x, 4, 1, 24, ramp.light);
    canvas.rect(x + 3, 4, 1, 24, ramp.dark);
  }
  // The outline parts the emblem from the bars, which have tones of the same ramp.
  stamp(canvas, emblem, ramp.shine, mark => mark.outline());
}

/** A hewn stone: chips broken from its edges and one fine crack. */
function drawStone(canvas: Canvas): void {
  drawBlock(canvas, stone, null);
  canvas.polygon('21,1 28,1 26,5 22,5', stone.dark);
  canvas.rect(22, 5, 5, 1, stone.light);
  canvas.polygon('1,18 5,20 5,25 1,26', stone.dark);
  canvas.rect(5, 20, 1, 5, stone.light);
  canvas.stroke('28,17 22,17 23,22 17,23', 1, 1, stone.dark);
}

function drawFragile(canvas: Canvas): void {
  // Only the darkest tone is exchanged, so the seam, the cracks and the missing corner all have
  // the same brown.
  const crumbly: Ramp = { ...sand, deep: earth.deep };
  frame(canvas, crumbly, 3);
  // Each crack starts near the middle and runs out to another side: top, right, bottom, left.
  const cracks = ['15,15 9,12 11,5 6,0', '15,15 21,10 24,13 32,8', '15,15 13,21 19,24 17,32', '14,17 8,18 6,23 0,22'];
  // The cracks get a sheet of their own because the next step has to ask where they are.
  const split = layer(size, size, sheet => {
    for (const crack of cracks) sheet.stroke(crack, 2.5, 1, crumbly.deep);
  });
  // Lights the pixels to the lower right of a crack, as the far edge of a groove. The cracks go on
  // top afterwards and cover the light that fell inside them.
  canvas.fill((x, y) => (split.get(x - 1, y - 1) ? crumbly.light : undefined));
  canvas.blit(split, 0, 0);
  canvas.polygon('32,24 32,32 24,32', crumbly.deep);
}

/**
 * Each entry yields three pictures; the name goes into their keys, as in `box_blue_1` to
 * `box_blue_3`.
 */
const colors: readonly [name: string, ramp: Ramp, emblem: Emblem][] = [
  ['blue', blue, 'drop'],
  ['green', green, 'leaf'],
  ['red', red, 'flame'],
  ['yellow', yellow, 'star'],
];

function box(name: string, draw: (canvas: Canvas) => void): Picture {
  return { folder: 'blocos', key: `box_${name}`, width: size, height: size, draw };
}

export const pictures: Picture[] = [
  ...colors.flatMap(([name, ramp, emblem]) => [
    box(`${name}_1`, canvas => drawBlock(canvas, ramp, emblem)),
    box(`${name}_2`, canvas => drawGhost(canvas, ramp, emblem)),
    box(`${name}_3`, canvas => drawGate(canvas, ramp, emblem)),
  ]),
  box('gray_1', drawStone),
  box('gray_2', canvas => drawGhost(canvas, stone, null)),
  box('gray_3', canvas => drawGate(canvas, stone, null)),
  box('fragile_1', drawFragile),
];
