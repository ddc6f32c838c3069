// The signs over the village's doors: a board with what one finds behind, so that nobody has to read.

import { type Canvas, points } from '../canvas';
import { type Color, lighter, palette, type Ramp } from '../palette';
import { ball, bevel, inflate } from '../shading';
import { addPart, drawFacets } from './part';
import type { Picture } from './picture';

/**
 * Paints door signs of 44 by 28 pixels: a framed board first, then a small scene on top. Five of
 * the six scenes work in two steps, scenery clipped to the panel and then objects that may overlap
 * the frame; the cat is painted without the clip. The panel's rectangle is shared by the board and
 * the clip, so both move together when it changes.
 */
const {
  blue,
  brick,
  cloud,
  coral,
  ember,
  grass,
  leaf,
  orange,
  pink,
  plum,
  red,
  sand,
  steel,
  stone,
  water,
  wood,
  yellow,
} = palette;

/**
 * The board covers x 1 to 42 and y 5 to 26, so this panel leaves a frame three pixels thick on all
 * four sides.
 */
const inner = { left: 4, top: 8, width: 36, height: 16 };

export function sign(name: string, back: Color, draw: (canvas: Canvas) => void, frame: Ramp = wood): Picture {
  return {
    folder: 'vila',
    key: `placa_${name}`,
    width: 44,
    height: 28,
    draw(canvas) {
      addPart(canvas, board => {
        board.roundRect(1, 5, 42, 22, 2, frame.light);
        // The bevel goes on before the panel, whose flat colour then covers any shading that
        // reached the middle.
        bevel(board, lighter(frame));
        board.rect(inner.left, inner.top, inner.width, inner.height, back);
      });
      // Gets the whole canvas, unclipped, so a scene can rise into the five free rows above the
      // board. What must stay behind the frame has to go through inside().
      draw(canvas);
    },
  };
}

/** Draws only on what lies behind the frame. */
export function inside(canvas: Canvas, draw: () => void): void {
  const { left, top, width, height } = inner;
  // The far edges are exclusive: with left 4 and width 36, x = 39 is still painted and x = 40 is
  // not.
  canvas.within((x, y) => x >= left && x < left + width && y >= top && y < top + height, draw);
}

function drawHill(canvas: Canvas): void {
  inside(canvas, () => {
    canvas.ellipse(11, 13, 3.5, 3.5, yellow.light);
    // The hills' centres lie below the panel's last row, y = 23, so the clip leaves just their
    // rounded tops.
    canvas.ellipse(11, 26, 12, 7, leaf.mid);
    canvas.ellipse(29, 27, 16, 13, grass.mid);
    canvas.ellipse(26, 25, 9, 9, grass.light);
  });
  addPart(canvas, flag => {
    flag.rect(29, 2, 2, 13, cloud.light);
    flag.polygon('31,2 40,5 31,9', red.mid);
    bevel(flag, red);
  });
}

function drawReef(canvas: Canvas): void {
  inside(canvas, () => {
    canvas.rect(4, 8, 36, 2, water.shine);
    canvas.ellipse(12, 26, 14, 4, sand.light);
    canvas.ellipse(34, 26, 12, 5, sand.mid);
    for (const path of ['11,24 11,13', '11,20 7,15', '11,18 15,13']) canvas.stroke(path, 2, 2, pink.mid);
    for (const [x, y] of points('20,19 18,14 21,11')) canvas.rect(x, y, 2, 2, water.shine);
  });
  addPart(canvas, fish => {
    fish.polygon('38,9 42,5 42,15', orange.mid);
    // The shading takes the same centre and radii as the ellipse. Change both together, or the
    // light no longer fits the body.
    fish.ellipse(31.5, 9.5, 7.8, 5.3, ball(orange, 31.5, 9.5, 7.8, 5.3));
    fish.rect(31, 5, 2, 10, cloud.light);
    fish.rect(26, 8, 2, 2, plum.deep);
  });
}

function drawCave(canvas: Canvas): void {
  inside(canvas, () => {
    // Stalactites hang from the panel's top row. The wider gap between the second and the third
    // leaves room for the crystal, which spans x 16 to 28.
    for (const [x, y] of points('8,8 16,8 31,8 37,8')) {
      canvas.polygon(
        [
          [x - 3, y],
          [x + 3, y],
          [x, y + 6],
        ],
        stone.dark,
      );
    }
    canvas.ellipse(22, 27, 22, 6, stone.dark);
  });
  addPart(canvas, crystal =>
    drawFacets(crystal, yellow, [
      ['22,2 28,9 26,23 18,23 16,9', 'mid'],
      ['22,2 22,23 18,23 16,9', 'light'],
      ['22,2 20,9 16,9', 'shine'],
      ['28,9 26,23 23,23', 'dark'],
    ]),
  );
}

function drawForge(canvas: Canvas): void {
  inside(canvas, () => {
    // The radius sets just the width of a flame's foot; the tongues have fixed offsets. For 10,
    // 21, 5 the foot runs from x 5 to 15 and the tip is at y = 11. The foot lies at y = 24, right
    // where the frame begins, so no gap shows below.
    for (const [x, y, radius] of [
      [10, 21, 5],
      [34, 21, 5],
    ] as const) {
      canvas.polygon(
        [
          [x - radius, 24],
          [x - 3, y - 6],
          [x, y - 3],
          [x + 2, y - 10],
          [x + radius, 24],
        ],
        ember.mid,
      );
      canvas.polygon(
        [
          [x - 2, 24],
          [x, y - 3],
          [x + 3, 24],
        ],
        ember.shine,
      );
    }
  });
  addPart(canvas, anvil => {
    anvil.polygon('11,9 32,9 32,13 26,15 26,18 30,22 14,22 18,18 18,15', steel.mid);
    bevel(anvil, steel, 1, 2);
  });
  // Must follow the anvil: the hammer's head reaches down to y = 10, over the anvil's top edge at
  // y = 9.
  addPart(canvas, hammer => {
    hammer.stroke('23,7 34,3', 2, 2, wood.light);
    hammer.polygon('18,3 24,1 27,8 21,10', steel.light);
  });
}

function drawLighthouse(canvas: Canvas): void {
  inside(canvas, () => {
    for (const path of ['22,10 4,8 4,16', '22,10 40,8 40,16']) canvas.polygon(path, yellow.light);
    canvas.ellipse(22, 27, 18, 5, leaf.mid);
  });
  addPart(canvas, tower => {
    tower.polygon('19,8 25,8 28,24 16,24', cloud.light);
    // Limits painting to what the tower already covers, so stripes of one width still follow the
    // tapering walls.
    tower.over('any', () => {
      for (const y of [11, 18]) tower.rect(14, y, 16, 4, red.mid);
      // Shades the right side by reading the colour already there, so it has to come after the
      // stripes: at (24, 12) the red turns dark red, at (24, 16) the white wall turns grey.
      tower.rect(24, 8, 5, 16, (x, y) => (tower.get(x, y) === red.mid ? red.dark : cloud.dark));
    });
  });
  addPart(canvas, lamp => {
    lamp.rect(19, 4, 6, 5, yellow.shine);
    lamp.polygon('22,0 27,4 17,4', brick.mid);
  });
}

/** The stone cat that wants to be washed. */
function drawStoneCat(canvas: Canvas): void {
  addPart(canvas, cat => {
    cat.polygon('12,10 13,1 20,5 25,5 32,1 33,10', stone.mid);
    cat.ellipse(22.5, 12.5, 11.4, 9.4, stone.mid);
    // The stone is rounded before eyes, nose and whiskers go on, so that they keep their flat
    // colours.
    inflate(cat, stone, 4);
    for (const x of [16, 27]) {
      cat.rect(x, 11, 2, 3, plum.deep);
      cat.set(x, 11, cloud.light);
    }
    cat.rect(21, 14, 3, 2, pink.mid);
    for (const path of ['9,14 13,15', '9,18 13,17', '36,14 32,15', '36,18 32,17']) cat.stroke(path, 1, 1, cloud.light);
  });
  for (const [x, y, radius] of [
    [8.5, 20.5, 3.5],
    [14.5, 22.5, 2.5],
    [36.5, 21.5, 3.5],
    [39.5, 8.5, 2.5],
  ] as const) {
    addPart(canvas, bubble => {
      bubble.ellipse(x, y, radius, radius, water.shine);
      // The centres end in .5, which puts the glint on a whole pixel: 8.5 - 1.5 = 7.
      bubble.rect(x - 1.5, y - 1.5, 1, 1, cloud.shine);
    });
  }
}

export const pictures: Picture[] = [
  sign('colina', water.light, drawHill),
  sign('recife', blue.mid, drawReef),
  sign('gruta', plum.mid, drawCave),
  sign('forja', plum.dark, drawForge),
  sign('farol', blue.dark, drawLighthouse),
  sign('limpeza', coral.light, drawStoneCat),
];
