// Whom one meets on the way: the wandering beaver with his wares, the boy on the hill, the miner and the smith.

import type { Canvas } from '../canvas';
import { palette, type Ramp } from '../palette';
import { ball, bevel, inflate } from '../shading';
import { layInFront } from './part';
import type { Picture } from './picture';
import { bobbleHat, drawVillager } from './villagers';

const { blue, brick, cloud, coral, earth, gold, green, leaf, orange, pink, plum, red, sand, steel, stone, violet } =
  palette;
const { water, wood, yellow } = palette;

/**
 * Half the villagers' width of 34. Head, helmet, lamp and nose are centred on it, so they stay in
 * line with the figure that drawVillager paints.
 */
const middle = 17;

/** What the beaver sells sticks out of his pack on all sides. */
function drawWares(canvas: Canvas): void {
  // Later layers cover earlier ones. Broom and sword come before the pack because their lower
  // ends, at 12,24 and 44,22, lie inside it and must vanish behind it.
  layInFront(canvas, broom => {
    broom.stroke('12,24 5,8', 2, 2, wood.light);
    broom.polygon('7,9 3,11 1,3 8,1', yellow.mid);
    bevel(broom, yellow);
  });
  layInFront(canvas, sword => {
    sword.stroke('44,22 50,8', 3, 3, steel.light);
    sword.stroke('45,23 51,9', 1, 1, steel.mid);
    sword.stroke('48,8 53,10', 2, 2, gold.mid);
    sword.stroke('51,7 52,4', 2, 2, wood.mid);
  });
  layInFront(canvas, pack => {
    pack.roundRect(6, 16, 44, 30, 6, blue.mid);
    bevel(pack, blue, 1, 2);
    for (const x of [12, 42]) pack.rect(x, 17, 2, 28, blue.deep);
  });
  layInFront(canvas, blanket => {
    blanket.roundRect(4, 12, 48, 8, 4, red.mid);
    bevel(blanket, red, 1, 2);
    for (const x of [9, 44]) blanket.rect(x, 12, 3, 8, yellow.light);
  });
  layInFront(canvas, pan => {
    pan.stroke('6,22 5,29', 2, 2, steel.deep);
    pan.ellipse(5.5, 32.5, 4.6, 4.6, ball(steel, 5.5, 32.5, 4.6, 4.6));
  });
  layInFront(canvas, bottle => {
    bottle.rect(48, 25, 3, 4, sand.light);
    bottle.roundRect(46, 28, 7, 9, 2, pink.mid);
    bevel(bottle, pink);
  });
}

/**
 * Works from back to front: tail, wares, feet, body, then vest and arms, head, teeth and hat. The
 * wares have to come before the body, or the pack would hang in front of his belly.
 */
function drawBeaver(canvas: Canvas): void {
  // Half the picture's width of 56; body, head and brim are centred here.
  const x = 28;
  layInFront(canvas, tail => {
    tail.ellipse(46, 47, 8.5, 4.6, brick.dark);
    for (const step of [40, 44, 48, 52]) tail.stroke(`${step},43 ${step - 3},51`, 1, 1, brick.deep);
  });
  drawWares(canvas);
  layInFront(canvas, feet => {
    for (const foot of [20.5, 35.5]) feet.ellipse(foot, 50, 5.5, 3, earth.dark);
  });
  layInFront(canvas, body => {
    body.ellipse(x, 40.5, 13, 10.5, earth.mid);
    inflate(body, earth, 6);
    // Painted after the shading, so the pale belly stays flat while the fur around it looks round.
    // The muzzle below is done the same way.
    body.ellipse(x, 42, 7.5, 8, sand.light);
  });
  // Mirrors vest, arm and ear about the middle: the vest's outer edge lies at 28 - 13 = 15 on the
  // left and 28 + 13 = 41 on the right. Within a side the arm follows the vest, so the sleeve edge
  // stays covered.
  for (const side of [-1, 1]) {
    layInFront(canvas, vest => {
      vest.polygon(
        [
          [x + 5 * side, 32],
          [x + 13 * side, 34],
          [x + 13 * side, 48],
          [x + 7 * side, 48],
        ],
        green.mid,
      );
      bevel(vest, green);
    });
    layInFront(canvas, arm => {
      arm.stroke(
        [
          [x + 12 * side, 36],
          [x + 14 * side, 42],
          [x + 8 * side, 43],
        ],
        5,
        5,
        earth.mid,
      );
      bevel(arm, earth);
    });
    layInFront(canvas, ear => ear.ellipse(x + 10.5 * side, 16, 3, 3, earth.dark));
  }
  layInFront(canvas, head => {
    head.ellipse(x, 24, 13, 10.5, earth.mid);
    inflate(head, earth, 5);
    head.ellipse(x, 27.5, 7.5, 4.8, sand.light);
    for (const eye of [20, 34]) {
      head.rect(eye, 20, 2, 4, plum.deep);
      head.set(eye, 20, cloud.light);
    }
    head.roundRect(25, 23, 6, 4, 2, plum.dark);
    head.rect(26, 23, 2, 1, plum.light);
    for (const cheek of [18, 36]) head.rect(cheek, 25, 2, 1, coral.mid);
  });
  layInFront(canvas, teeth => {
    teeth.rect(25, 30, 6, 5, cloud.light);
    teeth.rect(28, 30, 1, 5, cloud.deep);
  });
  layInFront(canvas, hat => {
    hat.roundRect(18, 1, 20, 13, 5, green.mid);
    inflate(hat, green, 4);
    hat.rect(18, 10, 20, 2, yellow.mid);
  });
  // Follows the crown of the hat, whose lower edge at row 14 it hides.
  layInFront(canvas, brim => {
    brim.ellipse(x, 14, 16.5, 3, green.mid);
    bevel(brim, green);
  });
  layInFront(canvas, feather => {
    feather.stroke('36,11 40,7 40,2', 4, 1, orange.mid);
    feather.stroke('36,11 39,7 40,3', 1, 1, orange.shine);
  });
  // Comes last, once the layers are together, so that it goes round the finished figure and not
  // round single parts.
  canvas.outline();
}

/** A tuft of hair under the cap, and a kite that has seen better days. */
function kite(canvas: Canvas): void {
  canvas.stroke('27,43 31,38 27,34', 1, 1, cloud.light);
  // The whole diamond is laid in one colour and two triangles go over it, which leaves no gaps
  // between the patches. It also covers the upper end of the string.
  canvas.polygon('28,24 33,29 28,37 23,29', water.mid);
  canvas.polygon('28,24 33,29 28,29', yellow.light);
  canvas.polygon('23,29 28,29 28,37', coral.mid);
}

/**
 * Worn like a hat: drawVillager has already painted a human face, and this head is large enough to
 * cover it. The strip of hair left above it goes under the helmet.
 */
function moleHead(head: Canvas): void {
  head.ellipse(middle, 14.5, 11, 9.5, ball(plum, middle, 14, 12, 11, { lightAbove: 0.6, darkBelow: 0 }));
  head.ellipse(middle, 18.5, 6, 4, plum.shine);
  for (const x of [10, 21]) {
    head.rect(x, 13, 3, 3, cloud.light);
    // Shifts only the left pupil by one, to columns 11 and 12; the right one stays at 21 and 22.
    // Both then lean towards the nose.
    head.rect(x + (x < middle ? 1 : 0), 14, 2, 2, plum.deep);
  }
  head.rect(15, 20, 4, 1, plum.deep);
}

function pinkNose(canvas: Canvas): void {
  canvas.ellipse(middle, 16.5, 3, 2.4, ball(pink, middle, 16.5, 3, 2.4));
}

function minersHelmet(helmet: Canvas): void {
  // Keeps only the rows above 9 of an ellipse that would reach down to 18. The brim, from row 8
  // on, covers the straight cut.
  helmet.within(
    (_, y) => y < 9,
    () => helmet.ellipse(middle, 10, 10.5, 8.5, yellow.mid),
  );
  inflate(helmet, yellow, 4);
  helmet.roundRect(5, 8, 24, 3, 1, yellow.dark);
}

function helmetLamp(lamp: Canvas): void {
  lamp.ellipse(middle, 6, 3.6, 3.6, steel.mid);
  lamp.ellipse(middle, 6, 2.5, 2.5, yellow.shine);
}

function pickaxe(canvas: Canvas): void {
  canvas.stroke('28,42 28,25', 2, 2, wood.light);
  canvas.stroke('22,28 28,22 33,28', 2, 2, steel.light);
}

function headband(band: Canvas): void {
  band.roundRect(7, 8, 20, 3, 1, red.mid);
  band.rect(8, 8, 10, 1, red.light);
}

/** It stands up like a flame. */
function highTail(hair: Canvas): void {
  // The foot of the tail ends at row 8, where the headband begins; that is why highTail stands
  // before headband in the list.
  hair.polygon('13,8 11,3 15,5 17,1 19,5 24,2 21,8', orange.mid);
  inflate(hair, orange, 3);
}

function leatherApron(apron: Canvas): void {
  apron.polygon('12,26 22,26 27,41 7,41', earth.dark);
  // The apron is filled with the dark tone, so the ramp moves one step down to match: dark serves
  // as mid, mid as light and deep as dark.
  bevel(apron, { ...earth, mid: earth.dark, light: earth.mid, dark: earth.deep });
  apron.rect(14, 33, 6, 1, earth.deep);
  apron.rect(14, 34, 6, 4, earth.mid);
}

function hammer(canvas: Canvas): void {
  canvas.stroke('28,41 28,27', 2, 2, wood.light);
  canvas.roundRect(23, 22, 10, 7, 1, steel.mid);
  bevel(canvas, steel, 1, 2);
}

/**
 * Wraps drawVillager into a picture. The size must stay that of the figure in villagers.ts, and
 * `wear` is laid on in the order given: for miro the head first, then nose, helmet, lamp and
 * pickaxe.
 */
function villager(name: string, coat: Ramp, scarf: Ramp, hair: Ramp, ...wear: ((canvas: Canvas) => void)[]): Picture {
  return {
    folder: 'vila',
    key: `vila_${name}`,
    width: 34,
    height: 44,
    draw: canvas => drawVillager(canvas, { coat, scarf, hair, wear }),
  };
}

export const pictures: Picture[] = [
  { folder: 'vila', key: 'vila_castor', width: 56, height: 54, draw: drawBeaver },
  villager('nino', orange, water, wood, bobbleHat(leaf), kite),
  villager('miro', stone, red, plum, moleHead, pinkNose, minersHelmet, helmetLamp, pickaxe),
  villager('brisa', violet, gold, orange, highTail, headband, leatherApron, hammer),
];
