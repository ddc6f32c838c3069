// The icons of the interface: one thing each, as large as its square allows.

import { type Canvas, drawnRows, points } from '../canvas';
import { palette } from '../palette';
import { ball, bevel, inflate } from '../shading';
import { drawRaisedFlag } from './flags';
import { drawHero } from './hero';
import { heartMark, sproutMark, starMark } from './marks';
import { addPart, drawFacets } from './part';
import type { Picture } from './picture';

/**
 * Paints square interface icons by stacking shapes from back to front and lists them as pictures.
 * A silhouette goes down first in flat tones, bevel or inflate then models it, and highlights and
 * small marks follow the shading so that they keep their own colours. Icons built of several
 * pieces give addPart a callback for a piece, while single bodies such as the heart or the key are
 * painted straight on the canvas and finish with outline. No icon is drawn while the module loads:
 * its painter waits in a Picture until someone calls it with a canvas.
 */
const { cloud, earth, gold, green, orange, plum, red, sand, steel, stone, violet, water, wood, yellow } = palette;

/**
 * Ties a name to its painter without running it: icon('coin', drawCoin) gets the key icon_coin.
 * The painters rely on the fixed size, since their coordinates are plain pixels and nothing scales
 * them.
 */
function icon(name: string, draw: (canvas: Canvas) => void): Picture {
  return { folder: 'icones', key: `icon_${name}`, width: 32, height: 32, draw };
}

/** Gold is lit more widely than other things, else it looks like wood. */
const bright = { lightAbove: 0.7, darkBelow: 0.2 };

function drawBag(canvas: Canvas): void {
  addPart(canvas, handle => handle.roundRect(11, 1, 10, 8, 3, earth.dark));
  addPart(canvas, pockets => {
    // Both side pockets are one strip from column 1 to 30. The body comes later and covers columns
    // 5 to 26, which leaves four pixels of pocket on either side.
    pockets.roundRect(1, 16, 30, 12, 3, earth.mid);
    bevel(pockets, earth, 1, 2);
  });
  addPart(canvas, body => {
    body.roundRect(5, 5, 22, 26, 5, earth.mid);
    inflate(body, earth, 3);
  });
  addPart(canvas, pocket => {
    pocket.roundRect(9, 20, 14, 9, 2, earth.mid);
    bevel(pocket, earth);
  });
  addPart(canvas, flap => {
    flap.roundRect(4, 4, 24, 13, 6, red.mid);
    inflate(flap, red, 4);
    flap.rect(8, 6, 4, 1, red.shine);
    flap.rect(7, 7, 2, 1, red.shine);
  });
  addPart(canvas, buckle => {
    buckle.rect(13, 13, 6, 6, gold.mid);
    bevel(buckle, gold);
    buckle.rect(15, 15, 2, 2, gold.deep);
  });
}

function drawBook(canvas: Canvas): void {
  addPart(canvas, cover => {
    cover.polygon('1,7 31,7 31,28 18,28 18,30 14,30 14,28 1,28', red.mid);
    bevel(cover, red);
  });
  addPart(canvas, pages => {
    pages.polygon('3,4 5,3 11,3 16,6 16,27 11,24 5,24 3,25', cloud.light);
    pages.polygon('29,4 27,3 21,3 16,6 16,27 21,24 27,24 29,25', cloud.mid);
    pages.rect(15, 6, 1, 20, cloud.dark);
    pages.rect(16, 6, 1, 20, cloud.deep);
  });
  // A pair here is a row and a length, not a point: '20,5' draws five pixels on row 20. The
  // longest line starts at column 5 and ends at 12, clear of the fold at 15.
  for (const [y, long] of points('8,8 11,7 14,8 17,8 20,5')) canvas.rect(5, y, long, 1, cloud.deep);
  // The right page starts its lines at row 17 to leave the upper part to the heart, stamped from
  // row 7.
  for (const [y, long] of points('17,8 20,6')) canvas.rect(19, y, long, 1, cloud.deep);
  canvas.blit(drawnRows(heartMark, { '#': red.mid, l: red.light }), 19, 7);
}

function drawChat(canvas: Canvas): void {
  addPart(canvas, bubble => {
    bubble.roundRect(1, 2, 30, 22, 9, cloud.mid);
    // The tail starts at row 20, inside the bubble, whose last row is 23. The two must be one
    // silhouette before inflate runs, or the shading would treat their joint as an edge.
    bubble.polygon('7,20 18,22 8,31 6,31', cloud.mid);
    inflate(bubble, cloud, 4);
  });
  for (const x of [7, 14, 21]) canvas.rect(x, 11, 4, 4, plum.mid);
}

function drawClock(canvas: Canvas): void {
  addPart(canvas, feet => {
    feet.stroke('9,26 5,30', 3, 3, gold.dark);
    feet.stroke('23,26 27,30', 3, 3, gold.dark);
  });
  for (const x of [8, 24]) {
    addPart(canvas, bell => {
      bell.ellipse(x, 7, 6, 5, ball(gold, x, 7, 6, 5));
      // The glint sits left of the middle on both bells, at columns 5 and 21. It is not mirrored,
      // because the light comes from one side.
      bell.rect(x - 3, 4, 2, 1, gold.shine);
    });
  }
  addPart(canvas, button => button.rect(14, 1, 4, 5, gold.mid));
  addPart(canvas, rim => rim.ellipse(16, 17, 13, 13, ball(red, 16, 17, 13, 13)));
  addPart(canvas, face => {
    face.ellipse(16, 17, 9, 9, cloud.dark);
    // The light disc lies one pixel right and down of the dark one, so a dark crescent remains at
    // the upper left, like the shadow of the rim.
    face.ellipse(17, 18, 9, 9, cloud.light);
  });
  for (const y of [9, 24]) canvas.rect(15, y, 2, 1, cloud.deep);
  for (const x of [8, 23]) canvas.rect(x, 16, 1, 2, cloud.deep);
  canvas.rect(15, 11, 2, 7, plum.deep);
  canvas.rect(16, 16, 5, 2, plum.deep);
}

function drawCoin(canvas: Canvas): void {
  addPart(canvas, coin => coin.ellipse(16, 16, 15, 15, ball(gold, 16, 16, 15, 15, bright)));
  canvas.ellipse(16, 16, 12, 12, gold.dark);
  // The dark disc spans 4 to 28 on both axes and this one 5 to 28. They meet at the lower right,
  // and the dark arc left at the upper left makes the field look sunk.
  canvas.ellipse(16.5, 16.5, 11.5, 11.5, gold.mid);
  // The dark sprout lies one pixel right and down of the shining one. It must come first, so that
  // the second stamp covers it except for a thin shadow.
  canvas.blit(drawnRows(sproutMark, { '#': gold.dark }), 9, 12);
  canvas.blit(drawnRows(sproutMark, { '#': gold.shine }), 8, 11);
}

function drawDoor(canvas: Canvas): void {
  addPart(canvas, frame => {
    // The arch is 40 rows high from row 1, more than the icon's 32, so its rounded lower end falls
    // outside and the sides reach the floor. The door does the same from row 5.
    frame.roundRect(3, 1, 26, 40, 13, stone.mid);
    bevel(frame, stone, 1, 2);
  });
  addPart(canvas, door => {
    door.roundRect(7, 5, 18, 36, 9, wood.mid);
    door.rect(12, 5, 1, 30, wood.dark);
    door.rect(19, 5, 1, 30, wood.dark);
    bevel(door, wood);
    door.rect(7, 12, 10, 2, plum.mid);
    door.rect(7, 23, 10, 2, plum.mid);
  });
  addPart(canvas, knob => knob.rect(20, 17, 3, 3, gold.light));
  addPart(canvas, step => {
    step.rect(1, 28, 30, 3, stone.mid);
    bevel(step, stone);
  });
}

function drawEnemy(canvas: Canvas): void {
  addPart(canvas, horns => {
    horns.polygon('2,1 4,1 6,5 12,8 5,14 2,10 1,5', sand.mid);
    horns.polygon('30,1 28,1 26,5 20,8 27,14 30,10 31,5', sand.mid);
    bevel(horns, sand);
  });
  addPart(canvas, head => {
    head.roundRect(2, 7, 28, 24, 11, violet.mid);
    inflate(head, violet, 6);
    head.rect(9, 9, 4, 1, violet.shine);
    head.rect(7, 10, 3, 1, violet.shine);
  });
  for (const x of [7, 18]) canvas.roundRect(x, 15, 7, 7, 3, cloud.light);
  // The pupils sit one pixel from the inner edge of the eyes and three from the outer, so the
  // enemy squints at its own nose.
  for (const x of [10, 19]) canvas.rect(x, 17, 3, 4, plum.deep);
  // The brows slope down towards the middle and are painted after the eyes, because the scowl
  // comes from their covering the upper inner corners.
  canvas.polygon('6,12 15,16 15,18 6,15', plum.deep);
  canvas.polygon('26,12 17,16 17,18 26,15', plum.deep);
  canvas.roundRect(9, 24, 14, 4, 2, plum.deep);
  for (const x of [11, 18]) {
    canvas.rect(x, 24, 3, 1, cloud.light);
    canvas.rect(x + 1, 25, 1, 1, cloud.light);
  }
}

/**
 * The upper left quarter of the gear. The dots that end the last four rows become the hole: four
 * on the lowest row make eight once mirrored.
 */
const quarterGear = [
  '................',
  '.............###',
  '............####',
  '......##....####',
  '.....####...####',
  '....#######.####',
  '...#############',
  '...#############',
  '....############',
  '.....###########',
  '.....###########',
  '......##########',
  '..############..',
  '.############...',
  '.###########....',
  '.###########....',
];

function drawGear(canvas: Canvas): void {
  const quarter = drawnRows(quarterGear, { '#': steel.mid });
  for (const flipX of [false, true]) {
    for (const flipY of [false, true]) canvas.blit(quarter, flipX ? 16 : 0, flipY ? 16 : 0, { flipX, flipY });
  }
  // The bevel waits until the four quarters are joined. Had the quarter been shaded before the
  // flips, its light would have been mirrored too, and would fall from four sides.
  bevel(canvas, steel, 1, 2);
  canvas.outline();
}

function drawGem(canvas: Canvas): void {
  // The first entry lays the whole gem in the middle tone, and the facets are listed after it. The
  // triangle 11,12 21,12 16,30 has no entry of its own: it is what the first one leaves showing.
  // Neighbours share their corner points, so a moved corner has to move in each path that names
  // it.
  drawFacets(canvas, water, [
    ['1,12 8,3 24,3 31,12 16,30', 'mid'],
    ['8,3 11,12 1,12', 'shine'],
    ['8,3 16,3 11,12', 'light'],
    ['16,3 21,12 11,12', 'shine'],
    ['16,3 24,3 21,12', 'light'],
    ['24,3 31,12 21,12', 'mid'],
    ['1,12 11,12 16,30', 'light'],
    ['21,12 31,12 16,30', 'dark'],
  ]);
  canvas.outline();
}

function drawHeart(canvas: Canvas): void {
  canvas.ellipse(9, 10.5, 8, 8, red.mid);
  canvas.ellipse(23, 10.5, 8, 8, red.mid);
  canvas.polygon('1,11 31,11 29,17 25,22 18,29 14,29 7,22 3,17', red.mid);
  // Two lobes and a wedge in the same red count as one body by now. Inflating them singly would
  // draw their overlaps as creases.
  inflate(canvas, red, 7);
  canvas.rect(6, 6, 4, 2, red.shine);
  canvas.rect(5, 8, 2, 3, red.shine);
  canvas.outline();
}

const keyBit = [
  '..........######',
  '.........######.',
  '........######..',
  '.......######...',
  '......#######...',
  '.....########...',
  '....#########...',
  '...######.###...',
  '..######..###...',
  '.######...###...',
  '######..........',
  '######..........',
  '.#####..........',
  '..####..........',
  '...###..........',
  '...###..........',
];

function drawKey(canvas: Canvas): void {
  canvas.ellipse(21, 11, 10, 10, gold.mid);
  // Null takes colour away, which opens the ring. It comes before inflate so that the hole has a
  // rounded edge too, and the bit stamped next ends at column 16, just short of the hole at 17.
  canvas.ellipse(21, 11, 4, 4, null);
  canvas.blit(drawnRows(keyBit, { '#': gold.mid }), 1, 15);
  inflate(canvas, gold, 2, bright);
  canvas.outline();
}

const filament = [
  '.#......#.',
  '#.#....#.#',
  '#..####..#',
  '.##.##.##.',
  '..#....#..',
  '..#....#..',
  '..#....#..',
  '..#....#..',
  '..#....#..',
  '..#....#..',
];

function drawLight(canvas: Canvas): void {
  addPart(canvas, base => {
    base.roundRect(11, 21, 10, 10, 2, steel.mid);
    bevel(base, steel);
    base.rect(11, 25, 10, 1, steel.deep);
    base.rect(11, 28, 10, 1, steel.deep);
  });
  addPart(canvas, glass => {
    glass.ellipse(16, 12, 11, 11, yellow.mid);
    glass.polygon('7,18 25,18 21,24 11,24', yellow.mid);
    inflate(glass, yellow, 6);
    glass.rect(10, 5, 4, 2, yellow.shine);
    glass.rect(8, 7, 2, 4, yellow.shine);
  });
  // Ten columns from 11 centre the wire on column 16, and its last row is 23, where the glass
  // narrows to its neck. It is stamped after the glass, so inflate does not touch it.
  canvas.blit(drawnRows(filament, { '#': orange.dark }), 11, 14);
}

function drawPlay(canvas: Canvas): void {
  canvas.stroke('7,5 7,27', 8, 8, green.mid);
  canvas.stroke('7,5 27,16', 8, 8, green.mid);
  canvas.stroke('7,27 27,16', 8, 8, green.mid);
  // The strokes reach four pixels inwards from their lines, but the middle of the triangle is
  // about six and a half from the nearest side. This polygon closes the gap they leave.
  canvas.polygon('7,5 27,16 7,27', green.mid);
  inflate(canvas, green, 5, { lightAbove: 0.7 });
  canvas.rect(6, 4, 3, 2, green.shine);
  canvas.rect(5, 6, 2, 3, green.shine);
  canvas.outline();
}

function drawSkull(canvas: Canvas): void {
  addPart(canvas, skull => {
    skull.ellipse(16, 13, 15, 12, cloud.mid);
    skull.roundRect(8, 18, 16, 13, 3, cloud.mid);
    inflate(skull, cloud, 6);
  });
  canvas.roundRect(6, 11, 8, 8, 3, plum.deep);
  canvas.roundRect(18, 11, 8, 8, 3, plum.deep);
  canvas.polygon('16,19 18,22 14,22', plum.deep);
  // Two lines part the jaw, columns 8 to 23, into teeth five, four and five pixels wide.
  for (const x of [13, 18]) canvas.rect(x, 26, 1, 5, cloud.deep);
}

function drawSpark(canvas: Canvas): void {
  addPart(canvas, small => {
    small.polygon('26,1 27.5,4.5 31,6 27.5,7.5 26,11 24.5,7.5 21,6 24.5,4.5', orange.light);
    small.polygon('6,21 7.5,24.5 11,26 7.5,27.5 6,31 4.5,27.5 1,26 4.5,24.5', orange.light);
    for (const [x, y] of points('25,5 5,25')) small.rect(x, y, 2, 2, yellow.shine);
  });
  addPart(canvas, big => {
    // Three stars share the centre 16,16 and shrink from orange to the brightest yellow, so the
    // largest has to be painted first.
    big.polygon('16,1 20,12 31,16 20,20 16,31 12,20 1,16 12,12', orange.mid);
    big.polygon('16,5 19,13 27,16 19,19 16,27 13,19 5,16 13,13', yellow.light);
    big.polygon('16,10 18,14 22,16 18,18 16,22 14,18 10,16 14,14', yellow.shine);
  });
}

/**
 * The left half, 15 columns wide. Stamped at column 1 it ends at 15, and its mirror image starts
 * at 16, so the middle is two columns and the star 30 wide.
 */
const halfStar = [
  '..............#',
  '.............##',
  '.............##',
  '............###',
  '............###',
  '...........####',
  '...........####',
  '..........#####',
  '..........#####',
  '........#######',
  '.##############',
  '###############',
  '###############',
  '.##############',
  '..#############',
  '...############',
  '....###########',
  '.....##########',
  '......#########',
  '......#########',
  '......#########',
  '.....##########',
  '.....##########',
  '.....##########',
  '....###########',
  '....#########..',
  '....#######....',
  '.....####......',
];

function drawStar(canvas: Canvas): void {
  const half = drawnRows(halfStar, { '#': yellow.mid });
  canvas.blit(half, 1, 2);
  canvas.blit(half, 16, 2, { flipX: true });
  inflate(canvas, yellow, 5);
  canvas.rect(13, 8, 1, 3, yellow.shine);
  canvas.outline();
}

function drawTrophy(canvas: Canvas): void {
  addPart(canvas, handles => {
    for (const x of [7, 25]) {
      handles.ellipse(x, 10, 6, 6, gold.mid);
      handles.ellipse(x, 10, 3, 3, null);
    }
    bevel(handles, gold);
  });
  addPart(canvas, foot => {
    foot.rect(14, 18, 4, 8, gold.dark);
    foot.roundRect(8, 25, 16, 6, 1, wood.mid);
    bevel(foot, wood);
  });
  addPart(canvas, cup => {
    cup.roundRect(7, -6, 18, 27, 9, gold.mid);
    // The cup starts as a rounded box from row -6 to 20. Cutting away the rows above 2 takes its
    // round top off and leaves a flat rim over a round bottom. The cut precedes inflate, so that
    // the rim is shaded as an edge.
    cup.rect(7, -6, 18, 8, null);
    inflate(cup, gold, 5, bright);
    cup.rect(9, 4, 2, 8, gold.shine);
    cup.blit(drawnRows(starMark, { '#': gold.deep }), 13, 6);
  });
}

/**
 * The painters are not exported, so an icon exists for others only through its entry here. The
 * flag needs a closure to pass its extra argument, 31.
 */
export const pictures: Picture[] = [
  icon('bag', drawBag),
  icon('book', drawBook),
  icon('chat', drawChat),
  icon('clock', drawClock),
  icon('coin', drawCoin),
  icon('door', drawDoor),
  icon('enemy', drawEnemy),
  icon('flag', canvas => drawRaisedFlag(canvas, 31)),
  icon('gear', drawGear),
  icon('gem', drawGem),
  icon('heart', drawHeart),
  icon('key', drawKey),
  icon('light', drawLight),
  icon('play', drawPlay),
  icon('player', drawHero),
  icon('skull', drawSkull),
  icon('spark', drawSpark),
  icon('star', drawStar),
  icon('trophy', drawTrophy),
];
