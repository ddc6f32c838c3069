// The signs over the doors of the smaller games. The title shows them, too, three times as large: so whoever knows one
// finds the other. The frame has the colour of the house.

import { type Canvas, points } from '../canvas';
import { type Color, palette, type Ramp } from '../palette';
import { ball, bevel } from '../shading';
import { inside, sign } from './doorSigns';
import { addPart } from './part';

const {
  blue,
  cloud,
  coral,
  earth,
  gold,
  grass,
  green,
  leaf,
  mouse,
  orange,
  pink,
  plum,
  red,
  sand,
  steel,
  violet,
  water,
  wood,
  yellow,
} = palette;

/** Of the clinic, and of who keeps it. */
export const mint: Ramp = { deep: '#1f5a6a', dark: '#2f9490', mid: '#58c9b0', light: '#96e8c8', shine: '#d8fbe4' };

/** A frame is painted in its colour's light tone; this one in the next darker. */
function darker({ deep, dark, mid, light }: Ramp): Ramp {
  // Each tone moves up one slot, so the old middle tone ends up where a frame looks for its light
  // one. Nothing is darker than `deep`, which therefore fills two slots, and the old shine drops
  // out.
  return { deep, dark: deep, mid: dark, light: mid, shine: light };
}

/** Two pages that bend up from the middle, and their cover. */
function openBook(canvas: Canvas, top: number, cover: Ramp): void {
  // Only the upper edges follow `top`; the lower ones are fixed around row 25. A larger `top` thus
  // makes a flatter book, not one that moves down, and it has to stay below 24 for the spine to
  // have any height.
  addPart(canvas, book => {
    book.polygon(`5,${top + 1} 39,${top + 1} 39,25 5,25`, cover.dark);
    book.polygon(`7,${top} 18,${top - 2} 22,${top + 1} 22,25 18,23 7,24`, cloud.light);
    book.polygon(`37,${top} 26,${top - 2} 22,${top + 1} 22,25 26,23 37,24`, cloud.mid);
    book.rect(22, top + 1, 1, 24 - top, cloud.deep);
  });
}

function drawComic(canvas: Canvas): void {
  openBook(canvas, 13, blue);
  for (const [x, y, color] of [
    [9, 14, water.mid],
    [15, 14, yellow.mid],
    [9, 19, pink.mid],
    [15, 19, leaf.light],
    [25, 14, coral.mid],
    [31, 14, leaf.light],
    [25, 19, yellow.mid],
    [31, 19, water.mid],
  ] as const) {
    // Two by two panels on each page, five by four pixels, with one pixel of paper between
    // neighbours.
    canvas.rect(x, y, 5, 4, color);
  }
  addPart(canvas, hat => {
    hat.polygon('15,1 29,1 28,10 16,10', plum.dark);
    hat.rect(17, 2, 2, 5, plum.light);
    hat.rect(16, 7, 12, 2, red.light);
    hat.roundRect(11, 9, 22, 3, 1, plum.dark);
    hat.rect(12, 9, 9, 1, plum.light);
  });
}

function drawReading(canvas: Canvas): void {
  inside(canvas, () => {
    canvas.ellipse(22, 9, 13, 10, blue.dark);
    canvas.ellipse(22, 9, 8, 7, violet.mid);
    for (const [x, y] of points('6,10 36,12 9,15 34,9')) canvas.set(x, y, yellow.shine);
  });
  openBook(canvas, 16, wood);
  // Lines of print belong here and not in `openBook`, because the comic fills the same pages with
  // panels.
  for (const x of [9, 27]) for (const y of [17, 19, 21]) canvas.rect(x, y, 8, 1, cloud.deep);
  addPart(canvas, candle => {
    candle.rect(19, 12, 6, 14, sand.shine);
    candle.rect(23, 12, 2, 14, sand.mid);
    candle.rect(19, 14, 1, 4, cloud.shine);
  });
  addPart(canvas, flame => {
    flame.polygon('22,0 26,6 25,10 19,10 18,6', orange.mid);
    flame.ellipse(22, 7.5, 2.5, 3, yellow.shine);
  });
}

function drawPig(canvas: Canvas, x: number, y: number): void {
  addPart(canvas, pig => {
    // Drawn before the head, which starts at `y - 5`: only the tips of the ears, up to `y - 7`,
    // stand out above it.
    for (const side of [-1, 1])
      pig.polygon(`${x + side},${y - 4} ${x + 6 * side},${y - 7} ${x + 6 * side},${y}`, pink.dark);
    pig.roundRect(x - 6, y - 5, 12, 11, 4, pink.mid);
    bevel(pig, pink);
    // The middle of the face is the seam left of column `x`, not the column itself. The head runs
    // from `x - 6` to `x + 5`, so eyes at `x - 4` and `x + 3` mirror each other.
    for (const eye of [x - 4, x + 3]) pig.rect(eye, y - 2, 1, 2, plum.deep);
    pig.roundRect(x - 3, y, 6, 4, 1, pink.shine);
    for (const nostril of [x - 2, x + 1]) pig.rect(nostril, y + 1, 1, 2, pink.dark);
  });
}

function drawRow(canvas: Canvas): void {
  inside(canvas, () => {
    for (const x of [4, 28]) canvas.rect(x, 16, 12, 8, leaf.deep);
  });
  // Heads are twelve pixels wide and stand thirteen apart, which leaves one column between them.
  for (const x of [9, 22, 35]) drawPig(canvas, x, 8);
  addPart(canvas, frog => {
    for (const x of [15, 24]) frog.roundRect(x, 14, 5, 6, 2, green.mid);
    frog.roundRect(15, 17, 14, 9, 4, green.mid);
    bevel(frog, green);
    for (const x of [17, 26]) frog.rect(x, 16, 1, 2, plum.deep);
    frog.rect(18, 22, 8, 1, leaf.deep);
    for (const x of [17, 26]) frog.set(x, 21, leaf.deep);
  });
}

function drawCannon(canvas: Canvas): void {
  inside(canvas, () => {
    canvas.ellipse(10, 27, 14, 6, violet.light);
    canvas.ellipse(36, 27, 12, 5, violet.light);
  });
  for (const [x, y, ramp] of [
    [35.5, 18.5, red],
    [38.5, 6.5, yellow],
  ] as const) {
    addPart(canvas, shot => {
      shot.ellipse(x, y, 3.4, 3.4, ramp.mid);
      bevel(shot, ramp);
    });
  }
  addPart(canvas, monkey => {
    for (const x of [17, 31]) monkey.roundRect(x, 7, 4, 5, 2, wood.light);
    monkey.roundRect(19, 2, 14, 14, 5, wood.mid);
    monkey.roundRect(21, 7, 10, 8, 3, sand.mid);
    for (const x of [23, 28]) monkey.rect(x, 8, 1, 3, plum.deep);
    monkey.rect(24, 13, 4, 1, wood.deep);
  });
  addPart(canvas, helmet => {
    helmet.roundRect(19, 1, 14, 12, 5, steel.mid);
    // Null clears pixels: of the rounded shape only the dome in rows 1 to 6 stays, and the face
    // shows below it. The cut comes before the bevel, so the shading follows the finished form.
    helmet.rect(19, 7, 14, 6, null);
    bevel(helmet, steel);
    helmet.rect(18, 6, 16, 1, steel.dark);
  });
  // After the monkey, so that the barrel hides its lower part and it seems to look out of the
  // muzzle. The gold band runs along that upper edge.
  addPart(canvas, barrel => {
    barrel.polygon('17,9 28,21 14,26 7,25 4,19', plum.light);
    bevel(barrel, plum, 1, 2);
    barrel.stroke('17,9 28,20', 4, 4, gold.mid);
    barrel.stroke('17,8 28,19', 1, 1, gold.light);
  });
  addPart(canvas, wheel => {
    wheel.ellipse(13.5, 21.5, 4.4, 4.4, wood.light);
    wheel.rect(12, 20, 3, 3, wood.dark);
  });
}

export interface MouseHead {
  x: number;
  y: number;
  /** Of the head; the ears follow. */
  radius: number;
  /**
   * Radius of each ear; without it, 0.6 of the head's.
   */
  ear?: number;
}

/**
 * Draws ears and head but no face: callers add eyes to suit their size. For the domino sign, with
 * x 22, y 10 and radius 8, the ears are centred at 14.4 and 29.6, at height 4. They go first, so
 * that the head covers their inner rims.
 */
export function mouseHead(part: Canvas, { x, y, radius, ear = radius * 0.6 }: MouseHead): void {
  for (const side of [-1, 1]) {
    const [earX, earY] = [x + side * radius * 0.95, y - radius * 0.75];
    part.ellipse(earX, earY, ear, ear, mouse.mid);
    part.ellipse(earX, earY, ear * 0.55, ear * 0.55, pink.light);
  }
  part.ellipse(x, y, radius, radius * 0.9, ball(mouse, x, y, radius, radius, { lightAbove: 0.5, darkBelow: 0 }));
}

function drawDomino(canvas: Canvas): void {
  addPart(canvas, head => {
    mouseHead(head, { x: 22, y: 10, radius: 8, ear: 5 });
    for (const x of [18, 24]) {
      head.rect(x, 8, 2, 3, plum.deep);
      head.set(x, 8, cloud.light);
    }
  });
  addPart(canvas, tile => {
    tile.roundRect(7, 13, 30, 13, 2, cloud.light);
    tile.rect(8, 25, 28, 1, cloud.dark);
    tile.rect(21, 14, 2, 11, plum.mid);
    // Each point is the upper left corner of a pip of two by two pixels: five to the left of the
    // bar, three to the right.
    for (const [x, y] of points('10,15 17,15 13,18 10,22 17,22 25,15 29,18 33,22')) tile.rect(x, y, 2, 2, plum.deep);
  });
  // Last of all, across the tile's upper edge at row 13, so that the mouse behind it seems to hold
  // it.
  for (const x of [15, 26]) {
    addPart(canvas, paw => paw.roundRect(x, 12, 4, 3, 1, mouse.light));
  }
}

function drawClinic(canvas: Canvas): void {
  addPart(canvas, tooth => {
    tooth.polygon('13,5 17,2 22,4 27,2 31,5 32,12 29,18 28,25 25,25 23,18 21,18 19,25 16,25 15,18 12,12', cloud.light);
    // Keeps the shade to pixels already drawn: the polygon reaches column 34, while the tooth ends
    // at 32.
    tooth.over('any', () => {
      tooth.polygon('30,4 34,4 34,26 25,26 27,18 30,12', cloud.mid);
      tooth.rect(15, 6, 2, 5, cloud.shine);
    });
    for (const x of [18, 25]) tooth.rect(x, 9, 2, 3, plum.deep);
    tooth.rect(20, 13, 5, 1, coral.mid);
  });
  addPart(canvas, sparkle => drawSpark(sparkle, 36, 6.5, yellow.light));
}

function drawSpark(part: Canvas, x: number, y: number, color: Color): void {
  // Four long tips with four corners close to the middle between them. A `y` that ends in a half
  // puts the upper and lower tips on whole rows: 6.5 gives 1 and 12.
  part.polygon(
    [
      [x, y - 5.5],
      [x + 1.5, y - 1.5],
      [x + 5, y],
      [x + 1.5, y + 1.5],
      [x, y + 5.5],
      [x - 1.5, y + 1.5],
      [x - 5, y],
      [x - 1.5, y - 1.5],
    ],
    color,
  );
}

/** A piece of cheese with its tip to the left. */
export function drawWedge(part: Canvas, x: number, y: number, thick = 5): void {
  part.polygon(`${x},${y + 5} ${x + 10},${y} ${x + 12},${y + 5}`, yellow.shine);
  part.rect(x, y + 5, 12, thick, yellow.mid);
  // The holes sit at fixed places whatever `thick` is. The lower one ends at `y + 8`, so a wedge
  // needs a thickness of at least 4 to contain it.
  for (const [dx, dy] of points('2,6 7,7')) part.rect(x + dx, y + dy, 2, 2, yellow.dark);
}

function drawCup(canvas: Canvas): void {
  inside(canvas, () => {
    // All rays start at 22,14, a point that the cup covers later.
    for (const path of ['22,14 4,6 4,12', '22,14 14,6 22,6', '22,14 32,6 40,6', '22,14 40,14 40,20', '22,14 4,18 4,24'])
      canvas.polygon(path, red.dark);
  });
  // Before the cup, whose rim at row 8 hides the cheese's lowest rows: so it lies in the cup and
  // not in front.
  addPart(canvas, cheese => drawWedge(cheese, 16, 0));
  addPart(canvas, cup => {
    for (const [outer, inner] of [
      ['12,10', '16,16'],
      ['32,10', '28,16'],
    ] as const) {
      const [[x = 0, y = 0] = []] = points(outer);
      cup.ellipse(x, y + 2, 4, 4, gold.mid);
      // Punches the hole that turns the disc into a ring two pixels thick. This has to happen
      // before the bowl is drawn, or the hole could cut into it.
      cup.ellipse(x, y + 2, 2, 2, null);
      cup.stroke(`${x},${y + 5} ${inner}`, 2, 2, gold.mid);
    }
    cup.polygon('13,8 31,8 29,16 25,19 19,19 15,16', gold.light);
    cup.polygon('26,8 31,8 29,16 25,19 22,19', gold.mid);
    cup.rect(15, 9, 2, 6, gold.shine);
    cup.rect(20, 19, 4, 3, gold.mid);
    cup.rect(16, 22, 12, 4, gold.dark);
    cup.rect(16, 22, 12, 1, gold.light);
  });
}

function drawLeap(canvas: Canvas): void {
  inside(canvas, () => {
    canvas.ellipse(22, 28, 26, 7, grass.mid);
  });
  addPart(canvas, carrot => {
    // The leaves all start at 30,22, inside the blunt end of the carrot, which is painted over
    // their roots.
    for (const path of ['30,22 37,18', '30,22 38,22', '30,22 36,25']) carrot.stroke(path, 2, 2, leaf.light);
    carrot.polygon('12,23 29,18 32,22 29,26', orange.mid);
    bevel(carrot, orange);
  });
  addPart(canvas, leaper => {
    leaper.stroke('10,9 4,6 3,11', 1, 1, pink.mid);
    leaper.ellipse(14, 11, 6, 4, ball(mouse, 14, 11, 6, 4));
    leaper.stroke('10,13 6,16', 2, 2, mouse.dark);
    leaper.stroke('18,13 24,15', 2, 2, mouse.dark);
    leaper.ellipse(17, 3.5, 3, 3, mouse.mid);
    leaper.ellipse(17, 3.5, 1.6, 1.6, pink.light);
    // After the ear, whose lower rim it hides. The mouse is seen from the side, with one ear and
    // one eye, so `mouseHead` is no use here.
    leaper.ellipse(21, 8, 4.6, 4, mouse.light);
    leaper.rect(22, 6, 1, 2, plum.deep);
    leaper.rect(25, 8, 2, 1, pink.mid);
  });
  addPart(canvas, cheese => drawWedge(cheese, 29, 2));
}

function drawRescue(canvas: Canvas): void {
  addPart(canvas, cat => {
    cat.polygon('6,12 8,1 16,5 28,5 36,1 38,12 38,24 6,24', plum.dark);
    for (const x of [14.5, 29.5]) {
      cat.ellipse(x, 11, 4.5, 4, yellow.light);
      cat.rect(x - 0.5, 8, 1, 6, plum.deep);
    }
  });
  // Each baby is nine pixels wide from ear to ear, as wide as the step, so the four stand edge to
  // edge from column 4 to 39, in front of the cat.
  for (const x of [4, 13, 22, 31]) {
    addPart(canvas, baby => {
      for (const ear of [x, x + 6]) baby.rect(ear, 16, 3, 3, pink.mid);
      baby.roundRect(x + 1, 17, 7, 8, 3, mouse.shine);
      baby.rect(x + 2, 24, 5, 1, mouse.light);
      for (const eye of [x + 2, x + 6]) baby.rect(eye, 20, 1, 2, plum.deep);
      baby.rect(x + 4, 22, 1, 1, pink.mid);
    });
  }
}

function drawCheeseBomb(canvas: Canvas): void {
  inside(canvas, () => canvas.rect(22, 8, 18, 16, red.mid));
  addPart(canvas, cheese => {
    cheese.ellipse(18.5, 16.5, 8.6, 8.6, yellow.light);
    // Two limits work together: the test picks the lower right and the bottom, and `over` keeps
    // the fill on the cheese. At row 16, column 18 adds up to 34 and stays light, while column 22
    // gives 38 and is shaded.
    cheese.within(
      (x, y) => x + y > 37 || y > 20,
      () => cheese.over('any', () => cheese.fill(yellow.mid)),
    );
    for (const [x, y, size] of [
      [13, 12, 3],
      [20, 16, 4],
      [14, 19, 3],
      [19, 10, 2],
    ] as const) {
      cheese.roundRect(x, y, size, size, 1, yellow.dark);
    }
  });
  addPart(canvas, fuse => fuse.stroke('21,9 22,1 33,5', 2, 2, cloud.light));
  // After the fuse, whose end at 33,5 vanishes under the spark.
  addPart(canvas, spark => {
    drawSpark(spark, 36, 6.5, orange.mid);
    spark.ellipse(36, 6.5, 2.6, 2.6, orange.mid);
    spark.rect(35, 5, 2, 3, yellow.shine);
  });
}

function drawShip(canvas: Canvas): void {
  drawWave(canvas, 16, water);
  addPart(canvas, mast => mast.rect(21, 1, 2, 18, wood.dark));
  addPart(canvas, sail => {
    sail.polygon('12,3 32,3 34,10 32,15 12,15 14,9', cloud.light);
    sail.over('any', () => {
      // The last stripe is wider than what is left of the sail; `over` cuts it off at the edge.
      for (const x of [16, 24, 32]) sail.rect(x, 3, 4, 12, red.mid);
    });
  });
  addPart(canvas, hull => {
    hull.polygon('6,14 13,17 31,17 38,14 34,23 11,23', wood.mid);
    bevel(hull, wood);
  });
  // The second wave goes over the ship and hides the bottom of the hull, while the first lies
  // behind it: so the ship floats between the two.
  drawWave(canvas, 20, blue);
}

/** How far a wave lies below its top, pixel by pixel. */
const crest = [1, 2, 2, 2, 1, 0, 0, 0];

function drawWave(canvas: Canvas, top: number, ramp: Ramp): void {
  inside(canvas, () =>
    canvas.fill((x, y) => {
      // Zero on the crest, negative above it, where nothing is painted. With `top` 16, column 1
      // dips by 2, so its bright pixel lies in row 18; column 9 does the same, as the pattern
      // repeats every eight pixels.
      const depth = y - top - (crest[x % crest.length] ?? 0);
      if (depth < 0) return undefined;
      return depth === 0 ? ramp.shine : ramp.mid;
    }),
  );
}

function drawHero(canvas: Canvas): void {
  inside(canvas, () => {
    canvas.ellipse(8, 26, 14, 9, grass.mid);
    canvas.ellipse(36, 27, 14, 8, grass.dark);
  });
  addPart(canvas, stool => {
    stool.stroke('15,19 12,26', 3, 3, wood.mid);
    stool.stroke('29,19 32,26', 3, 3, wood.mid);
    stool.roundRect(10, 17, 24, 4, 1, wood.light);
    stool.rect(11, 20, 22, 1, wood.mid);
  });
  // Before the hero, so that the arm, which ends near 28,13, covers the lower end of the pick.
  addPart(canvas, pick => pick.stroke('27,14 37,2', 2, 1, sand.shine));
  addPart(canvas, hero => {
    hero.polygon('18,10 26,10 27,17 17,17', red.mid);
    hero.stroke('25,12 28,13', 3, 3, red.mid);
    mouseHead(hero, { x: 21, y: 7, radius: 5.4, ear: 3 });
    for (const x of [18, 22]) hero.rect(x, 6, 1, 2, plum.deep);
    hero.rect(20, 9, 2, 1, pink.mid);
  });
}

/**
 * The last argument is the frame's ramp. Most go through `darker`; violet and the second yellow
 * are passed as they are, so the two signs framed in yellow, `gibi` and `queijaria`, still differ
 * in tone. Both plum frames are the same and rely on their backgrounds to be told apart.
 */
export const pictures = [
  sign('gibi', red.mid, drawComic, darker(yellow)),
  sign('leitura', blue.deep, drawReading, darker(blue)),
  sign('bichos', leaf.dark, drawRow, darker(green)),
  sign('canhao', violet.shine, drawCannon, violet),
  sign('domino', coral.light, drawDomino, darker(plum)),
  sign('clinica', mint.light, drawClinic, darker(mint)),
  sign('esportes', red.deep, drawCup, darker(red)),
  sign('horta', water.light, drawLeap, darker(grass)),
  sign('resgate', violet.dark, drawRescue, darker(plum)),
  sign('queijaria', blue.mid, drawCheeseBomb, yellow),
  sign('mar', water.shine, drawShip, darker(water)),
  sign('vale', sand.light, drawHero, darker(earth)),
];
