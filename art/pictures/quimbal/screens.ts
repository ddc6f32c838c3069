// What the screens are made of. Frames are cut in nine; only their corners hold details, so that edges and middle may
// stretch. Like all that games show over their worlds, they have ink round them, whose corners are left out.

import { type Canvas, layer, points } from '../../canvas';
import { type Color, lighter, outlineColor, palette } from '../../palette';
import { inflate } from '../../shading';
import { placeAt } from '../heroine/tools';
import { addPart } from '../part';
import type { Picture } from '../picture';
import { globe } from './icon';
import { drawMatch, flickers } from './match';
import { drawMouse } from './mouse';
import { drawSlingshot, drawToothpick } from './weapons';

/**
 * Paints the parts of the screens: stretchable frames, the ring for the orb, the title's sign, two
 * cursors and a strip of torch frames. The frames are plain rectangles laid over each other from
 * the outside in, so each step counts on the next to cover its middle. The richer pictures are put
 * together from parts, back to front, and borrow mouse, match and weapons from their own modules.
 * The table at the end ties keys and sizes to the drawings, some of which have their coordinates
 * written for just that size.
 */
const { earth, gold, mouse, plum, red, sand, wood, yellow } = palette;

const edge = 3;
const paper = '#fff3d9';

/**
 * Two overlapping rectangles cover everything but a square of 3 by 3 at each corner. At 48 by 48
 * they are 42 by 48 and 48 by 42.
 */
function drawInk(canvas: Canvas): void {
  const { width, height } = canvas;
  canvas.rect(edge, 0, width - 2 * edge, height, outlineColor);
  canvas.rect(0, edge, width, height - 2 * edge, outlineColor);
}

/** A line round the inside of a frame, lit from above. */
function drawRing(canvas: Canvas, inset: number, wide: number, upper: Color, lower: Color): void {
  const { width, height } = canvas;
  const [across, down] = [width - 2 * inset, height - 2 * inset];
  // Fills the whole inside, not just a line, so rings must be painted from the outer to the inner
  // one. Upper then covers the top and left strips, and lower stays visible at the right and
  // bottom.
  canvas.rect(inset, inset, across, down, lower);
  canvas.rect(inset, inset, across, wide, upper);
  canvas.rect(inset, inset, wide, down, upper);
}

/** Sheets of paper on wood, whose corners are tied with red thread. For dark text. */
function drawPanel(canvas: Canvas): void {
  drawInk(canvas);
  drawRing(canvas, edge, 1, wood.shine, wood.dark);
  drawRing(canvas, edge + 1, 4, wood.light, wood.mid);
  drawRing(canvas, edge + 5, 1, outlineColor, outlineColor);
  drawRing(canvas, edge + 6, 2, sand.mid, paper);
  canvas.rect(11, 11, 26, 26, paper);
  // The threads are painted once for the upper left and mirrored to the others, at 48 - 16 = 32.
  // They cross the wood at 11 to 14, so the 16 pixels in the middle of each side stay plain and
  // can stretch.
  const corner = layer(16, 16, part => {
    for (const [i, thread] of [red.dark, red.mid, red.dark, red.mid].entries()) {
      part.rect(11 + i, 3, 1, 5, thread);
      part.rect(3, 11 + i, 5, 1, thread);
    }
  });
  for (const flipX of [false, true])
    for (const flipY of [false, true]) canvas.blit(corner, flipX ? 32 : 0, flipY ? 32 : 0, { flipX, flipY });
}

/** A button with the lip below it. */
function drawPlaque(canvas: Canvas, light: Color, face: Color, lip: Color): void {
  const { width, height } = canvas;
  drawInk(canvas);
  canvas.rect(edge, edge, width - 2 * edge, height - 2 * edge, face);
  canvas.rect(edge, edge, width - 2 * edge, 2, light);
  // The lip takes the last 4 rows above the ink: in a height of 32 these are 25 to 28.
  canvas.rect(edge, height - edge - 4, width - 2 * edge, 4, lip);
}

/** A hollow, dark so that every thing stands out in it. */
function drawSlot(canvas: Canvas): void {
  canvas.rect(2, 0, 28, 32, outlineColor);
  canvas.rect(0, 2, 32, 28, outlineColor);
  canvas.rect(2, 2, 28, 28, plum.dark);
  // The shade lies at the top and left and the light at the bottom, the reverse of a plaque, which
  // makes this look sunken.
  canvas.rect(2, 2, 28, 3, '#2e2139');
  canvas.rect(2, 2, 2, 28, '#2e2139');
  canvas.rect(2, 29, 28, 1, plum.light);
}

/** The teeth of a bottle's cap round the orb. */
function drawOrbFrame(canvas: Canvas): void {
  addPart(canvas, cap => {
    // Twenty teeth stand 18 degrees apart, starting at 9. Their centers are 27 from the middle and
    // their radius is 4, so they reach 31 of the 32 pixels there are and stand 3 beyond the disc.
    for (let tooth = 0; tooth < 20; tooth++) {
      const angle = ((tooth + 0.5) / 20) * 2 * Math.PI;
      cap.ellipse(32 + 27 * Math.cos(angle), 32 + 27 * Math.sin(angle), 4, 4, gold.mid);
    }
    cap.ellipse(32, 32, 28, 28, gold.mid);
    // A null color clears, which opens the hole for the orb. It comes before the shading, so that
    // the inner rim is shaded as an edge too.
    cap.ellipse(32, 32, 23, 23, null);
    inflate(cap, gold, 4);
  });
}

/** Hung up by two strings: who wants the cheese back, and with what. */
function drawSign(canvas: Canvas): void {
  for (const x of [30, 130]) {
    addPart(canvas, string => {
      string.rect(x - 2, 0, 4, 36, sand.dark);
      for (let y = 0; y < 34; y += 4) string.line(x - 2, y + 2, x + 1, y, earth.dark);
    });
  }
  addPart(canvas, board => {
    board.roundRect(3, 28, 154, 66, 10, wood.mid);
    inflate(board, wood, 4);
    // The light field starts two rows lower and is one pixel narrower at each side, but ends at
    // the same row, 88. What remains of the dark one is a shadow under the upper rim.
    board.roundRect(9, 34, 142, 54, 6, wood.dark);
    board.roundRect(10, 36, 140, 52, 6, wood.light);
    for (const [x, y, length] of [
      [14, 44, 26],
      [20, 82, 30],
      [116, 42, 22],
      [104, 83, 38],
    ] as const) {
      board.rect(x, y, length, 1, wood.mid);
    }
  });
  for (const x of [30, 130]) addPart(canvas, knot => globe(knot, sand, x, 32, 4));
  // Both weapons are drawn for 32 by 32 pixels, so each gets such a layer and is then moved. At 14
  // and 114 they lie equally far from the middle, 80.
  canvas.blit(
    layer(32, 32, part => drawToothpick(part, placeAt([7, 25], 45), 31)),
    14,
    47,
  );
  canvas.blit(layer(32, 32, drawSlingshot), 114, 47);
  drawMouse(canvas, { x: 80, y: 42, radius: 21 });
  addPart(canvas, cheese => {
    cheese.polygon('48,64 96,54 112,64', yellow.shine);
    cheese.rect(48, 64, 64, 26, yellow.mid);
    cheese.rect(48, 64, 64, 2, yellow.light);
    cheese.rect(48, 86, 64, 4, yellow.dark);
    for (const [x, y, radius] of [
      [60, 76, 5],
      [78, 82, 3],
      [92, 73, 6],
      [105, 84, 3],
    ] as const) {
      cheese.ellipse(x, y, radius, radius, yellow.deep);
      // Moved down and right, but painted only where the hole already is: a darker crescent stays
      // at its upper left and gives it depth.
      cheese.over([yellow.deep], () => cheese.ellipse(x + 1, y + 1.4, radius, radius, yellow.dark));
    }
  });
  // After the cheese, since the paws reach over its upper edge at 64.
  for (const x of [66, 90]) {
    addPart(canvas, paw => {
      paw.roundRect(x - 2, 57, 9, 10, 4, mouse.light);
      for (const toe of [x + 1, x + 4]) paw.rect(toe, 63, 1, 3, mouse.dark);
    });
  }
}

/** One finger points to the upper left corner. */
function drawPaw(canvas: Canvas): void {
  addPart(canvas, sleeve => {
    sleeve.stroke('22,22 26,26', 9, 9, red.mid);
    sleeve.stroke('24,19 27,22', 1.6, 1.6, red.light);
  });
  // The thumb goes before the hand, which hides its root, and the curled fingers follow on top.
  addPart(canvas, thumb => thumb.stroke('14,22 9,19', 5, 5, mouse.mid));
  addPart(canvas, hand => {
    hand.stroke('5.5,5.5 15,15', 6, 7, mouse.light);
    hand.ellipse(17.5, 17.5, 7.4, 7.4, mouse.light);
    inflate(hand, lighter(mouse), 4);
  });
  for (const [x, y] of points('18,11 22,14 24,18'))
    addPart(canvas, finger => globe(finger, { ...lighter(mouse), light: mouse.light }, x, y, 3));
}

function drawTorches(canvas: Canvas): void {
  // Each frame has its own layer, 24 wide, so a leaning flame can't spill into its neighbor. Four
  // flickers fill the 96 pixels given in the table; another number of them needs another width.
  // The highest tip, with a sink of -3, is at 47 - 24 + 2 - 22 - 3 = 0, the top row.
  for (const [i, flicker] of flickers.entries()) {
    canvas.blit(
      layer(24, 48, frame => drawMatch(frame, 12, 47, flicker)),
      24 * i,
      0,
    );
  }
}

function picture(key: string, width: number, height: number, draw: (canvas: Canvas) => void): Picture {
  return { folder: 'quimbalScreens', key, width, height, draw };
}

/**
 * The plaques differ in color only, so their shape must be changed in drawPlaque. The attack
 * cursor points to the upper left, as the paw does.
 */
export const pictures: readonly Picture[] = [
  picture('orb_frame', 64, 64, drawOrbFrame),
  picture('sign', 160, 96, drawSign),
  picture('cursor', 32, 32, drawPaw),
  picture('cursor_attack', 32, 32, canvas => drawToothpick(canvas, placeAt([22, 22], 135), 28)),
  picture('panel', 48, 48, drawPanel),
  picture('plaque', 48, 32, canvas => drawPlaque(canvas, '#ffffff', '#fffaf0', '#cac4c2')),
  picture('plaque_red', 48, 32, canvas => drawPlaque(canvas, red.mid, red.dark, '#92283c')),
  picture('plaque_hover', 48, 32, canvas => drawPlaque(canvas, yellow.shine, gold.light, '#caaa50')),
  picture('slot', 32, 32, drawSlot),
  picture('torch', 96, 48, drawTorches),
];
