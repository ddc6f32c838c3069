// The people of the snow village, seen from the front and dressed for the cold, and the penguin on its lake.

import { type Canvas, points } from '../canvas';
import { palette, type Ramp } from '../palette';
import { ball, bevel, inflate } from '../shading';
import { layInFront } from './part';
import type { Picture } from './picture';

const {
  brick,
  blue,
  cloud,
  coral,
  green,
  leaf,
  mouse,
  orange,
  pink,
  plum,
  red,
  sand,
  skin,
  snow,
  steel,
  violet,
  wood,
  yellow,
} = palette;

/**
 * The size of each villager. The drawings below use fixed places on this canvas, so another size
 * would mean moving them all.
 */
const width = 34;
const height = 44;
const middle = 17;

export interface Villager {
  readonly key: string;
  readonly coat: Ramp;
  /**
   * Colours the gloves too, in its dark tone.
   */
  readonly scarf: Ramp;
  readonly hair: Ramp;
  /** Laid over the finished figure: a hat, a beard, what is in the hands. */
  readonly wear: readonly ((canvas: Canvas) => void)[];
}

/**
 * This list calls bobbleHat and mouseHead while the module loads, before their place in the text.
 * That works because function declarations are hoisted; as constants they would fail here. The
 * order in `wear` counts: buns go before the hat that overlaps them, glasses before the headscarf
 * that frames them.
 */
const villagers: readonly Villager[] = [
  { key: 'vila_rosa', coat: red, scarf: yellow, hair: orange, wear: [bun, bobbleHat(red), lantern] },
  { key: 'vila_beto', coat: cloud, scarf: red, hair: wood, wear: [moustache, bakersHat, apron] },
  { key: 'vila_nena', coat: violet, scarf: leaf, hair: steel, wear: [glasses, headscarf] },
  { key: 'vila_lia', coat: blue, scarf: coral, hair: brick, wear: [glasses, topKnot, slate] },
  { key: 'vila_tome', coat: green, scarf: brick, hair: wood, wear: [beard, furCap] },
  { key: 'vila_quim', coat: violet, scarf: yellow, hair: mouse, wear: [mouseHead(mouse), die] },
];

/**
 * Builds the figure from back to front: boots, coat, arms, head, scarf, then what is worn. The
 * coat reaches row 40 and so covers the tops of the boots, which begin at row 37.
 */
export function drawVillager(canvas: Canvas, { coat, hair, scarf, wear }: Omit<Villager, 'key'>): void {
  layInFront(canvas, boots => {
    for (const x of [10, 18]) boots.roundRect(x, 37, 6, 6, 2, wood.mid);
    bevel(boots, wood);
  });
  layInFront(canvas, body => {
    body.polygon('11,23 23,23 27,40 7,40', coat.mid);
    inflate(body, coat, 5);
    // Limits the trimming to pixels already painted. The hem can thus be given across the full
    // width and still follow the slant of the coat.
    body.over('any', () => {
      body.rect(0, 37, width, 3, snow.light);
      body.rect(0, 39, width, 1, snow.dark);
      body.rect(middle - 1, 28, 2, 9, coat.dark);
    });
  });
  for (const side of [-1, 1]) {
    layInFront(canvas, arm => {
      // Mirrored about the middle: the left arm runs from 10,26 to 7,33, the right one from 24,26
      // to 27,33. The right glove lies round 27.5,35, and that is where lantern and other things
      // in the hand are placed.
      arm.stroke(`${middle + 7 * side},26 ${middle + 10 * side},33`, 5, 5, coat.mid);
      bevel(arm, coat);
      arm.ellipse(middle + 10.5 * side, 35, 2.6, 2.6, scarf.dark);
    });
  }
  layInFront(canvas, head => {
    head.ellipse(middle, 13.5, 10.5, 10, hair.mid);
    inflate(head, hair, 5);
    // Smaller than the hair and set two rows lower, so that a crown of hair is left above the
    // face.
    head.ellipse(middle, 15.5, 8.5, 7.6, ball(skin, middle, 15, 10, 10, { lightAbove: 0.2, darkBelow: -0.5 }));
    drawFace(head);
  });
  // After the head, so that the wool lies over the chin.
  layInFront(canvas, wool => {
    wool.roundRect(9, 22, 16, 4, 2, scarf.mid);
    wool.roundRect(20, 24, 4, 8, 1, scarf.mid);
    bevel(wool, scarf);
  });
  // Each piece gets a layer of its own, so its shading or cutting out does not touch the figure
  // beneath. The outline waits until the last one is on.
  for (const piece of wear) layInFront(canvas, piece);
  canvas.outline();
}

/**
 * Also used by mouseHead, so a change here moves the features of both. The places are fixed and
 * suit only a head centred on column 17.
 */
export function drawFace(head: Canvas): void {
  for (const x of [12, 20]) {
    head.rect(x, 14, 2, 4, plum.deep);
    head.set(x, 14, cloud.light);
  }
  head.rect(10, 18, 2, 1, coral.mid);
  head.rect(22, 18, 2, 1, coral.mid);
  head.rect(15, 20, 4, 1, skin.deep);
  // One pixel higher than the mouth at either end, which turns it into a smile.
  for (const x of [14, 19]) head.set(x, 19, skin.deep);
}

export function bobbleHat(ramp: Ramp): (canvas: Canvas) => void {
  return hat => {
    // Only the rows above 9 are kept, and the fur band from row 7 on hides the cut. Band and
    // bobble follow the shading and so stay flat.
    hat.within(
      (_, y) => y < 9,
      () => hat.ellipse(middle, 10, 10.5, 8, ramp.mid),
    );
    inflate(hat, ramp, 5);
    hat.roundRect(6, 7, 22, 4, 2, snow.light);
    hat.rect(8, 10, 18, 1, snow.dark);
    hat.ellipse(middle, 2.5, 2.6, 2.4, snow.light);
  };
}

/** A bun of hair on each side, under the hat. */
function bun(canvas: Canvas): void {
  // The orange is fixed and matches the hair of vila_rosa; another wearer would need it passed in.
  for (const x of [6, 28]) canvas.ellipse(x, 18, 3.2, 3.6, ball(orange, x, 18, 3.2, 3.6));
}

/** The lamp lighter's own light never goes out. */
function lantern(canvas: Canvas): void {
  canvas.rect(27, 33, 1, 3, plum.dark);
  canvas.roundRect(25, 35, 6, 7, 1, yellow.light);
  canvas.rect(27, 37, 2, 3, yellow.shine);
  canvas.rect(25, 35, 6, 1, plum.mid);
  canvas.rect(25, 41, 6, 1, plum.mid);
}

function moustache(canvas: Canvas): void {
  canvas.rect(12, 19, 4, 2, wood.dark);
  canvas.rect(18, 19, 4, 2, wood.dark);
  // The three pieces leave only the middle two pixels of the mouth in sight.
  canvas.rect(15, 18, 4, 2, wood.dark);
}

function bakersHat(hat: Canvas): void {
  for (const x of [11, 17, 23]) hat.ellipse(x, 4.5, 5, 4, cloud.mid);
  hat.rect(9, 5, 16, 5, cloud.mid);
  // Puffs and band are joined first and shaded together, so no seams show between them.
  inflate(hat, cloud, 3);
  hat.rect(9, 9, 16, 1, cloud.dark);
}

function apron(canvas: Canvas): void {
  canvas.roundRect(12, 28, 10, 10, 2, sand.light);
  canvas.rect(14, 31, 6, 1, sand.dark);
}

function glasses(canvas: Canvas): void {
  for (const x of [10, 18]) {
    canvas.roundRect(x, 13, 6, 6, 2, steel.dark);
    canvas.roundRect(x + 1, 14, 4, 4, 1, cloud.light);
    // The lenses cover the eyes that drawFace made, so pupils are drawn again in the same columns,
    // 12 and 20.
    canvas.rect(x + 2, 15, 2, 3, plum.deep);
  }
  canvas.rect(16, 15, 2, 1, steel.dark);
}

/** Held up by a pencil. */
function topKnot(canvas: Canvas): void {
  // The knot goes over the middle of the pencil, and its two ends stick out at the sides.
  canvas.stroke('10,1 25,7', 2, 2, yellow.mid);
  canvas.ellipse(middle, 4, 4.6, 4, ball(brick, middle, 4, 4.6, 4));
}

/** A small one, to write sums on. */
function slate(canvas: Canvas): void {
  canvas.roundRect(22, 30, 11, 9, 1, wood.light);
  canvas.rect(23, 31, 9, 7, leaf.deep);
  canvas.rect(25, 34, 5, 1, cloud.light);
  canvas.rect(27, 32, 1, 5, cloud.light);
}

function headscarf(cloth: Canvas): void {
  cloth.ellipse(middle, 12.5, 12, 11.5, leaf.mid);
  inflate(cloth, leaf, 5);
  for (const [x, y] of points('9,6 14,3 20,3 25,6')) {
    cloth.rect(x, y, 2, 2, leaf.shine);
  }
  // Open for the face.
  cloth.ellipse(middle, 16, 8.6, 8.2, null);
}

function beard(canvas: Canvas): void {
  canvas.polygon('8,18 26,18 24,26 17,30 10,26', wood.mid);
  inflate(canvas, wood, 4);
  // The beard starts at row 18 and hides the mouth at row 20, so a new one is drawn on top.
  canvas.rect(14, 20, 6, 1, skin.deep);
}

function furCap(cap: Canvas): void {
  cap.roundRect(6, 2, 22, 9, 4, brick.mid);
  bevel(cap, brick, 1, 2);
  cap.roundRect(5, 7, 24, 4, 2, sand.light);
  cap.roundRect(4, 9, 5, 9, 2, sand.light);
  cap.roundRect(25, 9, 5, 9, 2, sand.light);
  cap.rect(7, 10, 20, 1, sand.dark);
}

/** Mice wear their ears in all weathers. */
export function mouseHead(fur: Ramp): (canvas: Canvas) => void {
  return head => {
    for (const x of [6.5, 27.5]) {
      head.ellipse(x, 6, 6, 6, ball(fur, x, 6, 6, 6));
      head.ellipse(x, 6.5, 3.6, 3.8, pink.light);
    }
    // Covers the human face, which is why drawFace runs again afterwards. A little hair still
    // shows above it; vila_quim has the same ramp for hair and fur, so it blends in.
    head.ellipse(middle, 14.5, 10, 8.6, ball(fur, middle, 14, 11, 10, { lightAbove: 0.2, darkBelow: -0.5 }));
    head.ellipse(middle, 18.5, 4.6, 3.4, fur.shine);
    drawFace(head);
    head.rect(15, 16, 4, 2, pink.mid);
  };
}

/** One as large as his hand. */
function die(canvas: Canvas): void {
  canvas.roundRect(23, 30, 10, 10, 2, cloud.light);
  canvas.rect(24, 39, 8, 1, cloud.dark);
  // Three spots along the diagonal, each two pixels wide and touching the next at a corner.
  for (const [x, y] of points('25,32 27,34 29,36')) {
    canvas.rect(x, y, 2, 2, red.mid);
  }
}

/**
 * Has its own canvas of 27 by 30, with the middle at 13.5. The wings stand ten columns to either
 * side of it, at 3.5 and 23.5. The scarf comes after the body and wings, so it wraps round both.
 */
function drawPenguin(canvas: Canvas): void {
  layInFront(canvas, feet => {
    for (const x of [6, 14]) feet.roundRect(x, 25, 7, 4, 2, orange.mid);
    bevel(feet, orange);
  });
  layInFront(canvas, body => {
    body.ellipse(13.5, 15, 10, 12, blue.deep);
    body.ellipse(13.5, 18, 7, 8.5, cloud.light);
    for (const x of [10, 17]) body.ellipse(x, 10.5, 4, 4, cloud.light);
  });
  for (const x of [3.5, 23.5]) layInFront(canvas, wing => wing.ellipse(x, 17, 2.4, 6, blue.deep));
  layInFront(canvas, beak => beak.polygon('10,12 17,12 13.5,16', orange.mid));
  for (const x of [9, 16]) canvas.rect(x, 9, 2, 3, plum.deep);
  layInFront(canvas, wool => {
    wool.roundRect(5, 16, 17, 3, 1, red.mid);
    wool.rect(17, 18, 3, 6, red.mid);
    bevel(wool, red);
  });
  canvas.outline();
}

export const pictures: Picture[] = [
  ...villagers.map(
    (villager): Picture => ({
      folder: 'vila',
      key: villager.key,
      width,
      height,
      draw: canvas => drawVillager(canvas, villager),
    }),
  ),
  { folder: 'vila', key: 'vila_pingo', width: 27, height: 30, draw: drawPenguin },
];
