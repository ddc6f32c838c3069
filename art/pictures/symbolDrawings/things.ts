// Symbols of things: games and their goods, balls and prizes. Each is drawn by its large shapes, and outlined later.

import { type Canvas, points } from '../../canvas';
import { outlineColor, palette, type Ramp } from '../../palette';
import { ball } from '../../shading';
import { type Draw, dots, drawn, lit } from '../signDrawings/flat';
import { heart, padlock } from '../signDrawings/marks';

/**
 * The entries paint from back to front, so a later shape covers an earlier one and the order of
 * the lines matters. Where lit is used, its callback draws the shape with the colour it is handed,
 * and null cuts into that part alone; details follow straight on the canvas.
 */
const { ash, blue, cloud, coral, ember, gold, green, leaf, mouse, orange, pink, plum, red, sand, skin, snow } = palette;
const { steel, violet, water, wood, yellow } = palette;

/**
 * Ellipse and shading get the same centre and radius, so that the light sits right on a ball of
 * any size. Without further numbers it spans 1 to 15.
 */
function globe(canvas: Canvas, ramp: Ramp, x = 8, y = 8, radius = 7): void {
  canvas.ellipse(x, y, radius, radius, ball(ramp, x, y, radius, radius));
}

/**
 * The mouth is a list of single pixels, and y grows downwards: a smile has its ends at 10 and its
 * middle at 12, a sick mouth its ends at 12 and its middle at 11.
 */
const face =
  (ramp: Ramp, mouth: string): Draw =>
  c => {
    globe(c, ramp);
    c.rect(5, 5, 2, 3, outlineColor);
    c.rect(10, 5, 2, 3, outlineColor);
    for (const [x, y] of points(mouth)) c.set(x, y, outlineColor);
  };

const mouseHead: Draw = c => {
  // The ears stand 4.4 to either side of the middle and come first, so that the head covers their
  // lower parts.
  for (const x of [3.6, 12.4]) {
    globe(c, mouse, x, 4.6, 3.4);
    c.ellipse(x, 4.8, 1.8, 1.8, pink.light);
  }
  // Not a globe, since the head is wider than high and globe knows one radius only.
  c.ellipse(8, 9.4, 6, 5.4, ball(mouse, 8, 9.4, 6, 5.4));
  dots(c, '5,8 10,8', outlineColor);
  c.rect(7, 11, 2, 2, coral.dark);
};

/**
 * The arms and legs are in small letters, the shirt in capitals and the trousers in digits, which
 * matches the three ramps handed to drawn: skin, red, blue.
 */
const leaper = [
  'l....####....l',
  'll..#llll#..ll',
  '.ll.ll#l#l.ll.',
  '..ll.llll.ll..',
  '...LLLLLLLL...',
  '....LLLLMM....',
  '.....LLMM.....',
  '.....2222.....',
  '....222222....',
  '..2222..2222..',
  '.222......222.',
  '.ll........ll.',
  'll..........ll',
  '..............',
];

export const things: Readonly<Record<string, Draw>> = {
  '🎲': c => {
    lit(c, cloud, (part, color) => part.roundRect(1, 1, 14, 14, 3, color));
    dots(c, '4,4 10,4 7,7 4,10 10,10', outlineColor);
  },
  '🧩': c => {
    // The knobs above and at the right have the same place and width as the bites below and at the
    // left: columns 4 to 7 and rows 8 to 11. So two such pieces would fit together. The bites must
    // follow the body they cut.
    lit(c, green, (part, color) => {
      part.rect(1, 5, 10, 10, color);
      part.rect(4, 2, 4, 3, color);
      part.rect(11, 8, 3, 4, color);
      part.rect(1, 8, 2, 4, null);
      part.rect(4, 13, 4, 2, null);
    });
  },
  '👑': c => {
    lit(c, gold, (part, color) => part.polygon('1,4 4.6,7.6 8,2 11.4,7.6 15,4 14,14 2,14', color));
    dots(c, '4,11 10,11', water.mid);
    c.rect(7, 10, 2, 3, red.mid);
  },
  '🏳': c => {
    c.rect(2, 1, 2, 14, wood.mid);
    lit(c, cloud, (part, color) => part.polygon('4,2 9,3 15,2 15,9 9,10 4,9', color));
  },
  '📅': c => {
    lit(c, cloud, (part, color) => part.rect(1, 3, 14, 12, color));
    // Covers the top four rows of the sheet, so the days may start at row 8.
    c.rect(1, 3, 14, 4, red.mid);
    dots(c, '4,1 10,1', steel.mid);
    dots(c, '3,8 7,8 11,8 3,12 7,12', plum.light);
  },
  '📣': c => {
    lit(c, orange, (part, color) => part.polygon('2,6 12,1 12,14 2,10', color));
    c.rect(12, 1, 2, 13, orange.shine);
    c.rect(4, 10, 3, 5, red.dark);
  },
  '🛒': c => {
    c.stroke('1,2 3,2 5,11 13,11', 2, 2, steel.dark);
    // The basket covers the middle of the bent wire, of which handle and foot stay in sight.
    lit(c, steel, (part, color) => part.polygon('3,4 15,4 13,10 5,10', color));
    dots(c, '5,13 11,13', outlineColor);
  },
  '🐭': mouseHead,
  '🐁': mouseHead,
  '🕳': c => {
    c.ellipse(8, 9, 7, 4.6, wood.dark);
    // Smaller and a pixel lower than the rim, so the rim shows about two pixels at the back and
    // almost nothing in front, which gives the hole its depth.
    c.ellipse(8, 10, 5.6, 3.4, ash.deep);
  },
  '🔓': padlock('4.5,8 4,0 12,0 12,4'),
  '🖤': heart(plum),
  '🩹': c => {
    lit(c, skin, (part, color) => part.stroke('4,12 12,4', 6, 6, color));
    // Lies on the same slant as the strip: x and y add up to 16 at all four ends.
    c.stroke('6.6,9.4 9.4,6.6', 5, 5, skin.shine);
    dots(c, '7,6 9,8 6,8 8,10', skin.dark, 1);
  },
  '❓': c =>
    lit(c, red, (part, color) => {
      part.stroke('4,5 4,1 12,1 12,6 8,7 8,10', 3, 3, color);
      part.rect(6, 12, 3, 3, color);
    }),
  '🟧': c => lit(c, orange, (part, color) => part.rect(2, 2, 12, 12, color)),
  '🤸': drawn(leaper, skin, red, blue),
  '🤢': face(leaf, '5,12 6,11 7,11 8,11 9,11 10,12'),
  '🙂': face(yellow, '4,10 5,11 6,12 7,12 8,12 9,12 10,11 11,10'),
  '🃏': c => {
    lit(c, cloud, (part, color) => part.roundRect(3, 1, 10, 14, 2, color));
    c.polygon('8,3 10,7 13,8 10,9 8,13 6,9 3,8 6,7', violet.mid);
    dots(c, '4,2 11,13', red.mid, 1);
  },
  '🕯': c => {
    c.ellipse(8, 4, 2.2, 3.4, ember.light);
    c.ellipse(8, 5, 1.2, 1.6, yellow.shine);
    lit(c, cloud, (part, color) => part.rect(5, 8, 6, 7, color));
  },
  '🧲': c => {
    lit(c, red, (part, color) => {
      part.ellipse(8, 9, 7, 6, color);
      part.rect(1, 2, 14, 7, color);
      // The two cuts turn the block into a horseshoe: the ellipse rounds the inside and the
      // rectangle opens it to the top. Poles of four columns remain, 1 to 4 and 11 to 14, just as
      // wide as the steel tips drawn below.
      part.ellipse(8, 8.6, 3, 2.6, null);
      part.rect(5, 0, 6, 9, null);
    });
    c.rect(1, 2, 4, 3, steel.shine);
    c.rect(11, 2, 4, 3, steel.shine);
  },
  '✋': c =>
    lit(c, skin, (part, color) => {
      part.roundRect(4, 7, 10, 8, 3, color);
      // The points are the upper ends of the fingers. Each finger is two wide with a free column
      // to the next, and nine high, so that even the one that starts at 1 reaches the palm at 7.
      for (const [x, y] of points('4,3 7,1 10,2 13,5')) part.rect(x, y, 2, 9, color);
      part.stroke('5,12 1.6,8', 2.4, 2, color);
    }),
  '🎨': c => {
    lit(c, sand, (part, color) => part.ellipse(8, 8.4, 7, 6, color));
    // A real hole, cleared through the paint; it has to follow the board.
    c.ellipse(10.6, 11.4, 1.6, 1.4, null);
    dots(c, '3,7', red.mid);
    dots(c, '5,4', yellow.mid);
    dots(c, '9,3', green.mid);
    dots(c, '12,6', blue.mid);
  },
  '🎬': c => {
    lit(c, plum, (part, color) => part.rect(1, 6, 14, 9, color));
    c.polygon('1,5 14,1 15,3.6 2,7', cloud.light);
    // The stripes climb a pixel in four columns, nearly as the bar does. For x = 4 the corners are
    // 2,4.4 and 4,4 above, 6,5.6 and 4,6 below.
    for (const x of [4, 8, 12])
      c.polygon(
        [
          [x - 2, 5.4 - x / 4],
          [x, 5 - x / 4],
          [x + 2, 6.6 - x / 4],
          [x, 7 - x / 4],
        ],
        plum.dark,
      );
  },
  '🖱': c => {
    lit(c, cloud, (part, color) => part.roundRect(3, 1, 10, 14, 5, color));
    c.rect(3, 7, 10, 1, outlineColor);
    c.rect(7, 2, 2, 5, outlineColor);
  },
  '📜': c => {
    lit(c, sand, (part, color) => part.rect(3, 2, 10, 12, color));
    // The rolls are wider than the sheet and shifted against each other by a column; they cover
    // its first and last rows.
    c.rect(1, 1, 13, 3, sand.light);
    c.rect(2, 12, 13, 3, sand.light);
    for (const y of [5, 7, 9]) c.rect(5, y, 6, 1, wood.mid);
  },
  '🧪': c => {
    lit(c, cloud, (part, color) => part.stroke('11.4,3.6 4.6,11.4', 6, 6, color));
    // Two pixels thinner than the glass, so a pixel of glass stays at either side, and only in the
    // lower half, so the tube looks part full.
    c.stroke('8.4,8 5,11.2', 4, 4, pink.mid);
    c.stroke('9,0.6 14.6,6', 2, 2, steel.mid);
  },
  '⚒': c => {
    c.stroke('3,14 12,4', 2, 2, wood.light);
    c.stroke('13,14 4,4', 2, 2, wood.mid);
    // The heads come last and hide the upper ends of the crossed handles.
    lit(c, steel, (part, color) => {
      part.polygon('8,4 12,0 15,4 12,7', color);
      part.polygon('1,6 3,1 8,1 5,4 4,7', color);
    });
  },
  '💬': c => {
    // Bubble and tail are one part; the tail starts at 10, inside the bubble, so no seam shows.
    lit(c, cloud, (part, color) => {
      part.roundRect(1, 2, 14, 10, 4, color);
      part.polygon('3,10 8,10 3,15', color);
    });
    dots(c, '4,6 7,6 10,6', plum.light);
  },
  '🌀': c => {
    c.ellipse(8, 8, 7, 7, blue.mid);
    c.stroke('13,7 12,2 3,2 3,10', 2, 2, water.shine);
    c.stroke('3,9 5,14 12,12 9,7', 2, 2, water.shine);
  },
  '🎯': c => {
    // From large to small, since each disc covers the middle of the one before.
    for (const [radius, color] of [
      [7, red.mid],
      [5, cloud.light],
      [3, red.mid],
      [1, cloud.light],
    ] as const) {
      c.ellipse(8, 8, radius, radius, color);
    }
  },
  '🏐': c => {
    globe(c, cloud);
    c.stroke('8,8 4,6 2,9', 1, 1, blue.mid);
    c.stroke('8,8 9,4 6,1', 1, 1, blue.mid);
    c.stroke('8,8 11,11 14,9', 1, 1, blue.mid);
    c.stroke('3,4 9,3 13,6', 1, 1, yellow.dark);
  },
  '⚽': c => {
    globe(c, cloud);
    c.polygon('8,5 11,7.4 10,11 6,11 5,7.4', outlineColor);
    dots(c, '7,1 1,6 13,6 3,12 11,12', outlineColor);
  },
  '🎾': c => {
    globe(c, green, 8, 8);
    c.stroke('3,2 7,6 6,10 2,12', 1, 1, cloud.shine);
    c.stroke('13,3 9,6 10,11 14,12', 1, 1, cloud.shine);
  },
  '🏀': c => {
    globe(c, orange);
    c.rect(1, 7, 14, 1, outlineColor);
    c.rect(7, 1, 1, 14, outlineColor);
    c.stroke('3,3 6,7 3,12', 1, 1, outlineColor);
    c.stroke('12,3 9,7 12,12', 1, 1, outlineColor);
  },
  '🏓': c => {
    c.stroke('10,10 14,14', 3, 3, wood.mid);
    // Covers the upper end of the handle, which starts at 10,10 within the blade.
    globe(c, red, 7, 7, 6);
    globe(c, cloud, 13, 4, 2);
  },
  '🏸': c => {
    lit(c, cloud, (part, color) => part.polygon('1,2 10,1 12,10 8,12', color));
    c.line(4, 3, 9, 10, snow.dark);
    c.line(8, 2, 10, 9, snow.dark);
    globe(c, red, 11.4, 12, 3);
  },
  '🏒': c => {
    c.stroke('12,1 7,12 1,12', 3, 3, wood.light);
    c.rect(1, 12, 4, 3, plum.mid);
    c.ellipse(12.4, 13, 2.6, 1.8, plum.mid);
  },
  '🎳': c => {
    lit(c, cloud, (part, color) => {
      part.ellipse(10, 4, 2.4, 3, color);
      part.ellipse(10, 11, 3.4, 4.4, color);
    });
    // The band sits at the neck, where the head ends at 7 and the body begins at 6.6.
    c.rect(8, 6, 4, 1, red.mid);
    globe(c, violet, 4.6, 11.4, 3.6);
  },
  '🏅': c => {
    c.polygon('3,0 7,0 10,7 6,7', blue.mid);
    c.polygon('13,0 9,0 6,7 10,7', red.mid);
    // The disc starts at 5 and hides the place where the two ribbons cross and end.
    globe(c, gold, 8, 10, 5);
    c.ellipse(8, 10, 2.4, 2.4, gold.shine);
  },
  '🔖': c => {
    lit(c, pink, (part, color) => part.polygon('3,1 13,1 13,15 8,11 3,15', color));
  },
  '📖': c => {
    lit(c, red, (part, color) => part.rect(0, 4, 16, 11, color));
    // Smaller than the cover, which stays visible as a red edge at the sides and below. The
    // notches at 8 mark the fold.
    lit(c, cloud, (part, color) => part.polygon('1,3 7,3 8,4 9,3 15,3 15,13 9,13 8,14 7,13 1,13', color));
    c.rect(7, 4, 2, 10, cloud.deep);
    for (const y of [5, 7, 9]) for (const x of [3, 10]) c.rect(x, y, 3, 1, plum.light);
  },
  '⚓': c => {
    lit(c, steel, (part, color) => {
      part.ellipse(8, 3, 2.6, 2.6, color);
      // The eye is cut before the shaft is added; the shaft starts at 5, below the hole, and
      // leaves it open.
      part.ellipse(8, 3, 1, 1, null);
      part.rect(7, 5, 2, 9, color);
      part.rect(4, 6, 8, 2, color);
      part.stroke('2,9 2,14 14,14 14,9', 2, 2, color);
    });
  },
  '🧭': c => {
    globe(c, gold);
    c.ellipse(8, 8, 5, 5, cloud.light);
    // The two halves of the needle share the edge from 6.6,7 to 9.4,9, whose middle is 8,8, the
    // middle of the dial. Move one half and the other must follow.
    c.polygon('11,3 9.4,9 6.6,7', red.mid);
    c.polygon('5,13 6.6,7 9.4,9', plum.light);
  },
};
