// Things that stand in a level. They reach the lowest row, where they run on into the ground.

import { type Canvas, drawnRows, points } from '../canvas';
import { palette, type Ramp } from '../palette';
import { ball, bevel, inflate } from '../shading';
import { drawLoweredFlag, drawRaisedFlag } from './flags';
import { starMark } from './marks';
import { addPart, drawFacets } from './part';
import type { Picture } from './picture';

const { grass, green, leaf, plum, red, steel, stone, violet, wood, yellow } = palette;

/** A row below the picture, where nothing shows any more. */
const underground = 40;

/**
 * The size falls back to 32 by 32 when it is left out or undefined; a picture of another size has
 * to name it, as the portal's frame does.
 */
function object(key: string, draw: (canvas: Canvas) => void, width = 32, height = 32): Picture {
  return { folder: 'objetos', key, width, height, draw };
}

/** The stones that hold the flag's pole. */
function drawStones(canvas: Canvas): void {
  // The pairs are a column and a radius, not a point: 10,5 is a stone from column 5 to 15. Centred
  // on row 32, just below the picture, only the upper half of each can be seen.
  for (const [x, size] of points('10,5 3,4')) {
    addPart(canvas, rock => {
      rock.ellipse(x, 32, size, size, stone.mid);
      inflate(rock, stone, 3);
    });
  }
}

/**
 * Both states share this drawing. The stick stands at 16,26 and only its upper end follows knobX;
 * the base comes after it and hides the foot. The base reaches row 42, beyond the 40 rows of a
 * part, so no line closes it below.
 */
function drawLever(canvas: Canvas, knobX: number, knob: Ramp): void {
  addPart(canvas, stick => {
    stick.stroke(`16,26 ${knobX},7`, 4, 4, steel.mid);
    bevel(stick, steel);
  });
  addPart(canvas, top => top.ellipse(knobX, 6, 5, 5, ball(knob, knobX, 6, 5, 5)));
  addPart(canvas, base => {
    base.roundRect(5, 22, 22, 20, 3, stone.mid);
    bevel(base, stone, 1, 2);
  });
  addPart(canvas, lamp => {
    // The lamp takes its colour from the knob's ramp, so the two cannot disagree about the lever's
    // state.
    lamp.rect(14, 25, 4, 4, knob.mid);
    lamp.rect(14, 25, 2, 2, knob.shine);
  });
}

const grassTuft = ['..l..', 'l.l.#', 'l.l##', 'll###', 'l####', 'l####'];

function drawSign(canvas: Canvas): void {
  addPart(canvas, post => {
    post.rect(14, 16, 4, 30, wood.mid);
    bevel(post, wood);
  });
  addPart(canvas, board => {
    board.roundRect(1, 2, 30, 20, 2, wood.mid);
    bevel(board, wood, 1, 2);
  });
  // These pairs are a row and a length: 7,18 is a line of writing two rows high from column 6 to
  // 23. They lie on the finished board without an outline.
  for (const [y, long] of points('7,18 11,20 15,12')) canvas.rect(6, y, long, 2, wood.shine);
  // The tufts stand on either side of the post, in columns 7 to 11 and 18 to 22. Their last two
  // rows, 32 and 33, fall below the picture, so the grass grows out of the ground.
  for (const x of [7, 18]) {
    addPart(canvas, tuft => tuft.blit(drawnRows(grassTuft, { '#': grass.mid, l: grass.light }), x, 28));
  }
}

function drawSpikes(canvas: Canvas): void {
  // A column and the row of the tip. The tallest spike comes last, so that it stands in front of
  // its neighbours, and the base then covers the feet of all three at row 28.
  for (const [x, top] of points('6,9 26,9 16,3')) {
    addPart(canvas, spike =>
      drawFacets(spike, steel, [
        [`${x - 1},${top} ${x + 1},${top} ${x + 5},28 ${x - 5},28`, 'mid'],
        [`${x - 1},${top} ${x},${top} ${x - 1},28 ${x - 5},28`, 'light'],
        [`${x + 1},${top} ${x + 5},28 ${x + 2},28`, 'dark'],
      ]),
    );
  }
  addPart(canvas, base => {
    base.roundRect(1, 26, 30, 20, 2, stone.mid);
    bevel(base, stone);
  });
}

/** The frame's opening is the arch in which the level's way out turns: 44 wide, its round end 22 high. */
const arch = { middle: 32, spring: 34, inner: 23, outer: 31.1, foot: 76, stones: 7 };

const ivyLeaf = ['..##.', '.ll##', 'lll##', 'll##.', '.#...'];

function drawIvy(canvas: Canvas): void {
  addPart(canvas, ivy => {
    ivy.stroke('59,88 54,70 61,62 57,50', 1, 1, leaf.dark);
    for (const [x, y] of points('55,73 58,67 55,60 58,54 55,48')) {
      // The leaves in column 55 are mirrored and those in 58 are not, so they point away from the
      // stem by turns, left and right.
      ivy.blit(drawnRows(ivyLeaf, { '#': leaf.mid, l: leaf.light }), x, y, { flipX: x < 57 });
    }
  });
}

/**
 * Built from the sill upwards, with star and ivy last. Many numbers here are fixed columns and
 * rows, so the frame fits only the 64 by 80 it is listed with.
 */
function drawPortalFrame(canvas: Canvas): void {
  const { middle, spring, inner, outer, foot } = arch;
  addPart(canvas, sill => {
    sill.rect(8, foot + 1, 48, 12, stone.mid);
    bevel(sill, stone);
  });
  for (const x of [1, 55]) {
    // Each block is 24 high but starts only 14 below the last, so the next one covers its lower
    // end and 14 rows of it stay in sight. The columns, 1 to 8 and 55 to 62, carry on the ring of
    // the arch: 32 - 23 is 9 and 32 + 23 is 55.
    for (const y of [spring, spring + 14, spring + 28]) {
      addPart(canvas, block => {
        block.rect(x, y, 8, 24, stone.mid);
        bevel(block, stone, 1, 2);
      });
    }
  }
  // Every stone is a part of its own, because the line round each part is what makes the joints.
  for (let i = 0; i < arch.stones; i++) {
    addPart(canvas, block => {
      block.fill((x, y) => {
        // Measured from the arch's centre to the middle of the pixel, hence the halves; rows count
        // downwards, so the height is turned round.
        const [right, up] = [x + 0.5 - middle, spring - y - 0.5];
        const reach = Math.hypot(right, up);
        // Turns the angle into a number that grows from 0 at the left end to 7 at the right.
        // Straight up is half of it, 3.5, so the stone with index 3 sits at the top, under the
        // keystone. Since only pixels with a height above 0 count, the number stays between the
        // two ends.
        const place = (1 - Math.atan2(up, right) / Math.PI) * arch.stones;
        return up > 0 && reach > inner && reach < outer && Math.floor(place) === i ? stone.mid : undefined;
      });
      bevel(block, stone, 1, 2);
    });
  }
  addPart(canvas, keystone => {
    keystone.polygon('25,1 39,1 37,11 27,11', violet.mid);
    bevel(keystone, violet, 1, 2);
  });
  canvas.blit(drawnRows(starMark, { '#': yellow.light }), 28, 3);
  drawIvy(canvas);
}

const heart = [
  '..ooo...ooo..',
  '.ollmo.ommmo.',
  'olsmmmommmmdo',
  'olmmmmmmmmmdo',
  'olmmmmmmmmddo',
  '.ommmmmmmddo.',
  '..ommmmmddo..',
  '...ommmddo...',
  '....ommdo....',
  '.....odo.....',
  '......o......',
];

const star = [
  '.......o.......',
  '......olo......',
  '......olo......',
  '.....ollmo.....',
  'ooooollmmmooooo',
  'olllllmmmmmmmdo',
  '.ollsmmmmmmmdo.',
  '..olmmmmmmmdo..',
  '...ommmmmmdo...',
  '...ommmmmmdo...',
  '..olmmmmmmmdo..',
  '..olmmmdmmmdo..',
  '.olmmdooodmddo.',
  '.omdoo...ooddo.',
  '..oo.......oo..',
];

/**
 * For pictures spelt out in letters. The size comes from the rows, 13 by 11 for the heart, so each
 * row must be as long as the first. The dark line is the letter o in the drawing itself, which is
 * why this blits directly and does without addPart.
 */
function small(key: string, ramp: Ramp, rows: readonly string[]): Picture {
  const legend = { o: plum.deep, s: ramp.shine, l: ramp.light, m: ramp.mid, d: ramp.dark };
  return object(key, canvas => canvas.blit(drawnRows(rows, legend), 0, 0), rows[0]?.length, rows.length);
}

/**
 * In each flag the stones follow the pole, to stand before its foot. The knobs at 7 and 25 are
 * both 9 columns from the stick's foot at 16, so the lever tips equally far either way.
 */
export const pictures: Picture[] = [
  object('flag_off', canvas => {
    drawLoweredFlag(canvas, underground);
    drawStones(canvas);
  }),
  object('flag_on', canvas => {
    drawRaisedFlag(canvas, underground);
    drawStones(canvas);
  }),
  small('heart', red, heart),
  object('lever_off', canvas => drawLever(canvas, 7, red)),
  object('lever_on', canvas => drawLever(canvas, 25, green)),
  object('portal_frame', drawPortalFrame, 64, 80),
  object('sign', drawSign),
  object('spikes', drawSpikes),
  small('star', yellow, star),
];
