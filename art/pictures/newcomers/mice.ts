// The mice among the newcomers: the one with the dominoes, the one with the pram, and two who watch over cheese.

import { type Canvas, points } from '../../canvas';
import { palette } from '../../palette';
import { ball, bevel, inflate } from '../../shading';
import { addPart } from '../part';
import { mouseHead } from '../villagers';
import { dressed, type Newcomer } from './newcomer';

/**
 * Gives four mice their clothes, headgear and belongings, and lists them as newcomers. The
 * functions in wear belong to the villager's figure, 34 pixels wide with its middle at column 17.
 * Those in beside paint afterwards in the whole 48-pixel frame, where the figure stands 7 to the
 * right and 4 down, so that middle is column 24. A function moved from one to the other needs its
 * coordinates shifted by as much.
 */
const { brick, cloud, coral, gold, green, leaf, mouse, pink, plum, red, sand, steel, violet, wood } = palette;

/** Like a tile that went for a walk. */
function dots(canvas: Canvas): void {
  // Limits the spots to pixels that already have a tone of the white coat, so a spot at its border
  // cannot spill onto scarf or background.
  canvas.over(Object.values(cloud), () => {
    for (const [x, y] of points('18,32 18,38 21,35 25,38 28,35 11,33')) {
      canvas.rect(x, y, 2, 2, plum.dark);
    }
  });
}

function tuft(canvas: Canvas): void {
  // The three hairs share the root 17,6 and thin from three pixels to one.
  for (const path of ['17,6 12,1', '17,6 17,0', '17,6 21,1']) canvas.stroke(path, 3, 1, mouse.light);
}

function tile(canvas: Canvas): void {
  addPart(canvas, piece => {
    piece.roundRect(33, 29, 9, 15, 1, cloud.light);
    piece.rect(41, 30, 1, 13, cloud.dark);
    piece.rect(34, 36, 7, 1, plum.light);
    // Two spots above the bar on row 36 and one below it: a two and a one.
    for (const [x, y] of points('34,30 39,33 36,39')) {
      piece.rect(x, y, 2, 2, plum.deep);
    }
  });
}

function apron(canvas: Canvas): void {
  canvas.roundRect(11, 27, 12, 11, 2, cloud.light);
  canvas.rect(13, 31, 8, 1, coral.mid);
  canvas.rect(14, 33, 6, 3, cloud.mid);
}

function bow(canvas: Canvas): void {
  canvas.polygon('11,2 17,5 11,8', red.mid);
  canvas.polygon('23,2 17,5 23,8', red.mid);
  canvas.rect(16, 4, 2, 3, red.light);
}

/** Nobody lies in it. */
function pram(canvas: Canvas): void {
  addPart(canvas, wheels => {
    for (const x of [32.5, 42.5]) {
      wheels.ellipse(x, 43.5, 3.2, 3.2, plum.light);
      wheels.rect(x - 0.5, 43, 1, 1, cloud.light);
    }
  });
  addPart(canvas, body => {
    body.ellipse(40, 33, 6.5, 6.5, violet.mid);
    // The dark opening covers rows 33 to 36 of the hood, but the basket painted next starts at row
    // 35, so two rows of it remain.
    body.rect(33, 33, 8, 4, plum.dark);
    body.roundRect(29, 35, 18, 6, 2, violet.mid);
    inflate(body, violet, 3);
    body.rect(30, 35, 10, 1, cloud.light);
  });
}

/** Its holes let the cold in, and thoughts out. */
function colander(helmet: Canvas): void {
  // Cuts the ellipse off below row 7, which turns it into a dome. The brim on rows 7 and 8 then
  // covers the cut.
  helmet.within(
    (_, y) => y < 8,
    () => helmet.ellipse(17, 8.5, 10, 8.5, steel.mid),
  );
  inflate(helmet, steel, 5);
  for (const [x, y] of points('11,5 15,3 19,3 23,5 13,7 17,6 21,7')) {
    helmet.rect(x, y, 1, 1, plum.dark);
  }
  helmet.rect(5, 7, 24, 2, steel.light);
  helmet.rect(5, 8, 24, 1, steel.dark);
}

function medals(canvas: Canvas): void {
  canvas.rect(11, 28, 2, 2, red.mid);
  canvas.rect(11, 30, 2, 2, gold.light);
  canvas.rect(14, 28, 2, 2, palette.blue.mid);
  canvas.rect(14, 30, 2, 2, gold.light);
}

function moustache(canvas: Canvas): void {
  for (const path of ['16,20 11,22', '18,20 23,22']) canvas.stroke(path, 2, 1, brick.deep);
}

function ladle(canvas: Canvas): void {
  addPart(canvas, spoon => {
    spoon.stroke('36,42 38,26', 2, 2, wood.light);
    spoon.ellipse(38.5, 23, 3.4, 4.4, ball(wood, 38.5, 23, 3.4, 4.4, { lightAbove: 0.4, darkBelow: 0 }));
  });
}

function thimble(helmet: Canvas): void {
  helmet.polygon('11,8 13,0 21,0 23,8', steel.mid);
  bevel(helmet, steel, 1, 2);
  // Row 2 starts at column 13 and row 4 at 14, both in steps of two: 13, 15, 17, 19 above 14, 16,
  // 18, 20. The dimples are staggered like those of a thimble.
  for (const y of [2, 4]) for (let x = 13 + (y % 4 === 0 ? 1 : 0); x < 21; x += 2) helmet.set(x, y, steel.dark);
  helmet.rect(9, 7, 16, 2, steel.light);
}

/** As long as he is tall. */
function fork(canvas: Canvas): void {
  addPart(canvas, pike => {
    pike.rect(38, 14, 2, 32, steel.light);
    pike.rect(39, 14, 1, 32, steel.mid);
    pike.roundRect(35, 9, 8, 6, 2, steel.light);
    for (const x of [35, 38, 41]) pike.rect(x, 3, 2, 8, steel.light);
  });
  // The hand comes after the pike, so that it closes around the shaft.
  addPart(canvas, hand => hand.roundRect(36, 36, 5, 4, 1, mouse.light));
}

/**
 * Heads stand before headgear in wear, and the lids take the light tone of the ramp given to
 * mouseHead, so that closed eyes match the fur.
 */
export const mice: readonly Newcomer[] = [
  {
    key: 'vila_domino',
    lids: mouse.light,
    draw: dressed({
      coat: cloud,
      scarf: red,
      hair: mouse,
      wear: [mouseHead(mouse), tuft],
      beside(canvas) {
        dots(canvas);
        tile(canvas);
      },
    }),
  },
  {
    key: 'vila_cotinha',
    lids: sand.light,
    draw: dressed({ coat: coral, scarf: pink, hair: sand, wear: [apron, mouseHead(sand), bow], beside: pram }),
  },
  {
    key: 'vila_brie',
    lids: mouse.light,
    draw: dressed({
      coat: green,
      scarf: leaf,
      hair: mouse,
      wear: [mouseHead(mouse), colander, moustache, medals],
      beside: ladle,
    }),
  },
  {
    key: 'vila_farelo',
    lids: mouse.light,
    draw: dressed({ coat: wood, scarf: red, hair: mouse, wear: [mouseHead(mouse), thimble], beside: fork }),
  },
];
