// What fills the bag: gold, potions, food, and what is gathered for somebody.

import { type Canvas, drawnRows, points } from '../../canvas';
import { lighter, palette, type Ramp } from '../../palette';
import { bevel, inflate } from '../../shading';
import { photographOf } from '../fromModel';
import { addPart, drawFacets, type Facets } from '../part';
import { type Draw, globe, iconsOf } from './icon';
import { drawStool } from './stool';

const { blue, brick, cloud, earth, gold, orange, plum, red, sand, steel, water, wood, yellow } = palette;

function drawCoins(canvas: Canvas): void {
  // From the lowest coin to the highest, because each one has to cover the top of the coin beneath
  // it.
  for (const y of [25, 19, 13]) {
    addPart(canvas, coin => {
      // The dark ellipse lies 2.5 below the light one; what shows of it is the coin's thickness.
      coin.ellipse(21.5, y + 1.5, 8.6, 4, gold.dark);
      coin.ellipse(21.5, y - 1, 8.6, 4, gold.light);
      coin.ellipse(21.5, y - 1, 5.4, 2, gold.mid);
    });
  }
  addPart(canvas, coin => {
    globe(coin, gold, 10.5, 20.5, 9.5);
    // The same trick as a stamped coin: a smaller disc, half a pixel off, leaves a dark curve at
    // the upper left of the face.
    coin.ellipse(10.5, 20.5, 6.6, 6.6, gold.dark);
    coin.ellipse(11, 21, 6, 6, gold.mid);
    coin.rect(9, 17, 3, 7, gold.shine);
  });
}

function drawFlask(canvas: Canvas): void {
  addPart(canvas, cork => cork.roundRect(12, 1, 8, 6, 1, earth.light));
  addPart(canvas, glass => {
    glass.rect(12, 5, 8, 9, cloud.mid);
    glass.ellipse(16, 20, 12, 11, cloud.mid);
    bevel(glass, cloud);
  });
  // The liquid's ellipse would begin at row 11; the level cuts it off at 16. It is smaller than
  // the glass by 2 all round, so the wall stays visible. The gleams come last, to lie over glass
  // and liquid alike.
  fillUp(canvas, red, 16, part => part.ellipse(16, 20, 10, 9, red.mid));
  canvas.rect(9, 16, 2, 5, cloud.shine);
  canvas.rect(11, 14, 2, 2, cloud.shine);
}

function drawPhial(canvas: Canvas): void {
  addPart(canvas, cork => cork.roundRect(12, 1, 8, 6, 1, earth.light));
  addPart(canvas, glass => {
    glass.polygon('12,5 20,5 20,12 29,28 27,31 5,31 3,28 12,12', cloud.mid);
    bevel(glass, cloud);
  });
  // The shape follows the slanting walls, and everything above row 17 is left out. To fill the
  // phial more or less, only the level has to change.
  fillUp(canvas, blue, 17, part => part.polygon('13,13 19,13 27,28 26,29 6,29 5,28', blue.mid));
  canvas.rect(10, 20, 2, 5, cloud.shine);
  canvas.rect(8, 24, 2, 3, cloud.shine);
}

/** What is in a bottle, up to its level. */
function fillUp(canvas: Canvas, ramp: Ramp, level: number, draw: Draw): void {
  // Draws on the picture itself and not on a part, so no dark line comes between the liquid and
  // its glass.
  canvas.within(
    (_, y) => y >= level,
    () => draw(canvas),
  );
  inflate(canvas, ramp, 5);
  // The surface, two rows high. It spans the whole width but only takes hold on the liquid's own
  // tones. It must follow the shading, which is why light and dark are asked for besides the
  // middle tone.
  canvas.over([ramp.light, ramp.mid, ramp.dark], () => canvas.rect(0, level, 32, 2, ramp.shine));
}

function drawScroll(canvas: Canvas): void {
  addPart(canvas, paper => {
    // Paper, rolled end and ring are laid in this order, so the end closes the roll and the ring
    // goes round it.
    paper.stroke('8,24 24,8', 13, 13, sand.light);
    bevel(paper, lighter(sand), 2, 3);
  });
  addPart(canvas, end => {
    end.ellipse(7.5, 24.5, 6.4, 6.4, sand.shine);
    end.stroke('8,25 10,21 3,20 4,27 9,30 12,25', 1, 1, earth.mid);
  });
  addPart(canvas, ring => {
    ring.stroke('11,11 21,21', 5, 5, water.mid);
    ring.stroke('12,11 15,14', 1.6, 1.6, water.shine);
  });
}

function drawBanana(canvas: Canvas): void {
  canvas.stroke('25,5 32,25 6,26', 6, 5, yellow.mid);
  // A thicker stroke along the inner side fills the bend, so the fruit is full in the middle and
  // thin at its ends. Both are shaded and outlined as one.
  canvas.stroke('26,9 27,23 10,25', 10, 9, yellow.mid);
  inflate(canvas, yellow, 5);
  canvas.stroke('23,3 24,7', 3, 4, wood.mid);
  canvas.rect(4, 23, 3, 4, wood.dark);
  canvas.outline();
}

/** Of the sunflower, with their stripes. */
const seed = [
  '.....##.....',
  '....#ww#....',
  '...##ww##...',
  '...w#ww#w...',
  '..#w#ww#w#..',
  '..#w#ww#w#..',
  '.##w#ww#w##.',
  '.#ww#ww#ww#.',
  '.#ww#ww#ww#.',
  '.#ww#ww#ww#.',
  '.##w#ww#w##.',
  '..#w#ww#w#..',
  '..##w##w##..',
  '....####....',
];

function drawSeeds(canvas: Canvas): void {
  // The rows are turned into a drawing once and laid down three times. Each goes through a part of
  // its own, so each seed gets its own line.
  const drawn = drawnRows(seed, { '#': plum.mid, w: cloud.light });
  for (const [x, y] of points('10,1 3,15 17,15')) addPart(canvas, part => part.blit(drawn, x, y));
}

function drawNoodles(canvas: Canvas): void {
  addPart(canvas, fork => {
    fork.stroke('20,12 28,2', 3, 3, steel.light);
  });
  addPart(canvas, heap => {
    heap.ellipse(15, 15, 13, 9, yellow.light);
    heap.over('any', () => {
      for (const x of [4, 9, 14, 19, 24]) {
        // Every strand rises from the left and falls to the right: for 4 it goes by 1,17 and 4,5
        // to 12,12. What leaves the heap is not painted.
        heap.stroke(`${x - 3},17 ${x},5 ${x + 8},12`, 1, 1, yellow.dark);
      }
    });
  });
  addPart(canvas, sauce => {
    sauce.polygon('7,11 10,6 15,4 20,7 22,11 18,13 15,11 11,13', red.mid);
    inflate(sauce, red, 3);
  });
  addPart(canvas, bowl => {
    bowl.ellipse(16, 16, 15, 14, blue.mid);
    // Clears the upper half of the ellipse to make a bowl. That is possible because the part is
    // still on its own layer: noodles and sauce on the picture are not touched.
    bowl.rect(0, 0, 32, 16, null);
    inflate(bowl, blue, 6);
    bowl.rect(1, 16, 30, 2, blue.shine);
  });
  addPart(canvas, strands => {
    // A column and the row where the strand ends. All start at 15, above the rim, so 5,22 hangs 7
    // pixels down over the bowl. They have to come after it.
    for (const [x, foot] of points('5,22 9,26 22,23')) strands.rect(x, 15, 2, foot - 15, yellow.light);
  });
}

/** Iron ore, full of rust. */
export function drawOre(canvas: Canvas, tall = 1): void {
  // Orange moved one step darker, with brick for the two deepest tones. It has every tone of a
  // ramp, so the faces can be named as with any other.
  const rust: Ramp = { deep: brick.deep, dark: brick.dark, mid: orange.dark, light: orange.mid, shine: orange.light };
  const facets: Facets = [
    ['1,23 5,12 14,9 17,2 25,4 28,12 31,22 25,30 8,30', 'mid'],
    ['5,12 14,9 12,18 1,23', 'light'],
    ['14,9 17,2 25,4 21,12', 'shine'],
    ['25,4 28,12 21,12', 'mid'],
    ['14,9 21,12 12,18', 'light'],
    ['28,12 31,22 24,21 21,12', 'dark'],
    ['1,23 12,18 8,30', 'mid'],
    ['12,18 24,21 25,30 8,30', 'dark'],
    ['12,18 21,12 24,21', 'mid'],
    ['24,21 31,22 25,30', 'deep'],
  ];
  drawFacets(
    canvas,
    rust,
    facets.map(([path, tone]) => [points(path).map(([x, y]) => [x, y * tall]), tone]),
  );
  // Runs round everything on the canvas, so whatever a caller has drawn there before gets a line
  // too.
  canvas.outline();
}

function drawBell(canvas: Canvas): void {
  // The loops lie behind the bell and the knot in front of it, which is why the ribbon is drawn in
  // two goes.
  addPart(canvas, ribbon => {
    ribbon.polygon('16,6 4,1 3,11', red.mid);
    ribbon.polygon('16,6 28,1 29,11', red.mid);
    bevel(ribbon, red);
  });
  addPart(canvas, bell => {
    globe(bell, gold, 16, 19.5, 11.4, 11.4);
    bell.rect(5, 18, 22, 2, gold.dark);
    bell.rect(6, 17, 20, 1, gold.shine);
    bell.rect(15, 23, 2, 8, plum.deep);
    bell.ellipse(16, 24, 2.6, 2.6, plum.deep);
  });
  addPart(canvas, knot => knot.roundRect(12, 4, 8, 6, 2, red.mid));
}

export const pictures = iconsOf({
  it_ouro: drawCoins,
  it_pocao_vida: drawFlask,
  it_pocao_mana: drawPhial,
  it_pergaminho: drawScroll,
  // Cheese and apple are photographs of models, taken only when the icon is drawn. At size 32 they
  // are laid down from the corner as they are.
  it_queijo: canvas => canvas.blit(photographOf('fd_cheese', { size: 32, turn: 35, above: 30 }), 0, 0),
  it_maca: canvas => canvas.blit(photographOf('fd_apple', { size: 32 }), 0, 0),
  it_banana: drawBanana,
  it_sementes: drawSeeds,
  it_macarrao: drawNoodles,
  it_minerio: canvas => drawOre(canvas),
  it_guizo: drawBell,
  it_banquinho: canvas => drawStool(canvas),
});
