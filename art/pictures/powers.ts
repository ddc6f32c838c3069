// The heroine's tools and powers, as the shop and the bar of tools show them.

import { type Canvas, drawnRows } from '../canvas';
import { lighter, palette } from '../palette';
import { ball, bevel, inflate } from '../shading';
import { drawSword, placeAt, swords } from './heroine/tools';
import { sproutMark } from './marks';
import { addPart } from './part';
import type { Picture } from './picture';

const { blue, cloud, gold, green, leaf, orange, pink, red, skin, violet, water, wood, yellow } = palette;

/**
 * Gives every icon the same folder, size and prefix: the name tiro becomes the key poder_tiro.
 */
function power(name: string, draw: (canvas: Canvas) => void): Picture {
  return { folder: 'icones', key: `poder_${name}`, width: 32, height: 32, draw };
}

function drawStick(canvas: Canvas): void {
  // The side twig and the stick share one part, so no line parts them at the fork and the shading
  // runs over both.
  addPart(canvas, twig => {
    twig.stroke('15,17 14,9 10,5', 3, 2, wood.mid);
    twig.stroke('4,28 13,17 28,4', 5, 4, wood.mid);
    inflate(twig, wood, 2.5);
  });
  for (const [x, y, flipX] of [
    [4, 1, true],
    [22, 10, false],
  ] as const) {
    // One leaf serves both ends. Mirrored for the left one, its dark edge changes sides together
    // with its shape.
    const rows = ['.llll..', 'lllmmm.', 'llmmmmd', '.mmmddd', '...dd..'];
    const { light: l, mid: m, dark: d } = leaf;
    addPart(canvas, part => part.blit(drawnRows(rows, { l, m, d }), x, y, { flipX }));
  }
}

/**
 * Gives back a drawing for one level. The length stands after the spread and so replaces the
 * sword's own: all three blades are 30 long here.
 */
function sword(level: 0 | 1 | 2): (canvas: Canvas) => void {
  return canvas => {
    drawSword(canvas, placeAt([8, 24], 45), { ...swords[level], length: 30 }, 3.6);
    if (level === 2)
      for (const [x, y] of [
        [9, 8],
        [25, 21],
      ] as const)
        drawTwinkle(canvas, x, y);
    // The sword is outlined at the end and not part by part, so the twinkles of the third one get
    // their line with it.
    canvas.outline();
  };
}

/**
 * Two bars that cross in x, y, three pixels each way. It adds no line; whether there is one
 * depends on what the caller does next.
 */
function drawTwinkle(canvas: Canvas, x: number, y: number): void {
  canvas.rect(x - 1, y, 3, 1, cloud.light);
  canvas.rect(x, y - 1, 1, 3, cloud.light);
}

function drawBroom(canvas: Canvas): void {
  addPart(canvas, pole => {
    pole.stroke('29,3 15,17', 3.4, 3.4, wood.light);
    // The pole is filled with the light tone of wood, so the bevel gets a ramp lightened to match.
    bevel(pole, lighter(wood));
  });
  addPart(canvas, bristles => {
    bristles.polygon('13,13 19,19 17,28 13,31 1,19 4,15', yellow.mid);
    inflate(bristles, yellow, 5);
    for (const path of ['13,17 5,20', '14,18 9,25', '16,19 14,28']) bristles.stroke(path, 1, 1, yellow.dark);
  });
  // Runs along the upper edge of the bristles, from 13,13 to 19,19, and hides where they meet the
  // pole.
  addPart(canvas, band => band.stroke('12.5,13.5 18.5,19.5', 3, 3, red.mid));
}

function drawPack(canvas: Canvas): void {
  // The hose has to come first: the tank laid over it hides its lower end, so that it seems to
  // come out from behind.
  addPart(canvas, hose => {
    hose.stroke('22,27 33,31 28,15 27,12', 2.4, 2.4, green.mid);
    hose.stroke('27,12 29,6', 4, 3, orange.mid);
  });
  addPart(canvas, lid => {
    lid.roundRect(9, 1, 8, 6, 1, orange.mid);
    bevel(lid, orange);
  });
  addPart(canvas, tank => {
    tank.roundRect(2, 5, 22, 26, 6, blue.mid);
    inflate(tank, blue, 4);
  });
  addPart(canvas, glass => {
    glass.roundRect(7, 10, 12, 16, 3, cloud.light);
    // Draws the same rounded shape again, but only from row 16 down. The water thus keeps the
    // round corners of the glass, and its bright surface goes exactly on that first row.
    glass.within(
      (_, y) => y > 15,
      () => glass.roundRect(7, 10, 12, 16, 3, water.mid),
    );
    glass.rect(7, 16, 12, 1, water.shine);
    glass.rect(9, 19, 2, 4, water.light);
  });
}

/** A star of magic with its tail. */
function drawShot(canvas: Canvas): void {
  addPart(canvas, tail => {
    // Both strokes start at 20,12 and taper to a single pixel. The lighter one is narrower and
    // shorter, so violet shows all round it.
    tail.stroke('20,12 10,20 2,29', 15, 1, violet.mid);
    tail.stroke('20,12 11,20 5,26', 10, 1, violet.light);
  });
  addPart(canvas, orb => orb.ellipse(20.5, 11.5, 9.7, 9.7, ball(pink, 20.5, 11.5, 9.7, 9.7)));
  // Both stars share the orb's centre, 20.5,11.5. The larger reaches 7.5 from it and the orb 9.7,
  // so they stay inside and need no line.
  canvas.polygon('20.5,4 22.5,9.5 28,11.5 22.5,13.5 20.5,19 18.5,13.5 13,11.5 18.5,9.5', yellow.light);
  canvas.polygon('20.5,8 21.5,10.5 24,11.5 21.5,12.5 20.5,15 19.5,12.5 17,11.5 19.5,10.5', yellow.shine);
  for (const [x, y] of [
    [4, 17],
    [15, 28],
  ] as const)
    drawTwinkle(canvas, x, y);
}

function drawShield(canvas: Canvas): void {
  const edge = '16,1 30,5 30,15 26,24 16,31 6,24 2,15 2,5';
  addPart(canvas, rim => {
    rim.polygon(edge, gold.mid);
    bevel(rim, gold, 1, 2);
  });
  canvas.polygon('16,4 27,7 27,15 24,22 16,28 8,22 5,15 5,7', blue.mid);
  // Shades the right half. The rectangle covers everything from column 16 on, but only pixels of
  // the middle blue take the colour, so the gold rim is left alone.
  canvas.over([blue.mid], () => canvas.rect(16, 0, 16, 32, blue.dark));
  canvas.blit(drawnRows(sproutMark, { '#': yellow.light }), 8, 10);
}

/** An arm that shows its muscle. */
function drawStrength(canvas: Canvas): void {
  addPart(canvas, arm => {
    // Forearm, upper arm and muscle are shaded together as one piece. The fist and the sleeve come
    // later and cover its two ends.
    arm.stroke('28,25 8,26', 9, 8, skin.mid);
    arm.stroke('6.5,25 6.5,17 9,9', 8, 6, skin.mid);
    arm.ellipse(19.5, 20.5, 6, 6.5, skin.mid);
    inflate(arm, skin, 4, { lightAbove: 0.72 });
  });
  addPart(canvas, fist => {
    fist.roundRect(5, 1, 13, 10, 4, skin.mid);
    inflate(fist, skin, 4, { lightAbove: 0.72 });
    for (const y of [4, 7]) fist.rect(13, y, 4, 1, skin.dark);
    fist.rect(8, 7, 5, 1, skin.dark);
  });
  addPart(canvas, sleeve => {
    sleeve.roundRect(25, 18, 6, 13, 2, red.mid);
    bevel(sleeve, red, 1, 2);
    sleeve.rect(26, 19, 2, 11, red.shine);
  });
  for (const path of ['21,4 23,9', '29,7 26,11']) canvas.stroke(path, 2, 2, yellow.mid);
}

function drawLife(canvas: Canvas): void {
  addPart(canvas, heart => {
    // The circles reach from 1.5 to 29.5, just where the polygon has its upper corners, so the
    // sides run on without a step. If one moves, the other has to follow.
    heart.ellipse(9.5, 11, 8, 8, red.mid);
    heart.ellipse(21.5, 11, 8, 8, red.mid);
    heart.polygon('1.5,11.5 29.5,11.5 27,18 16.5,29 14.5,29 4,18', red.mid);
    inflate(heart, red, 7);
    heart.rect(6, 6, 4, 2, red.shine);
    heart.rect(5, 8, 2, 3, red.shine);
  });
  addPart(canvas, plus => {
    // Both bars are centred on 24,23 and lie in one part, or a line would cut the plus where they
    // cross.
    plus.rect(22, 17, 4, 12, cloud.light);
    plus.rect(18, 21, 12, 4, cloud.light);
  });
}

export const pictures: Picture[] = [
  power('graveto', drawStick),
  power('espada1', sword(0)),
  power('espada2', sword(1)),
  power('espada3', sword(2)),
  power('vassoura', drawBroom),
  power('mochila', drawPack),
  power('tiro', drawShot),
  power('escudo', drawShield),
  power('forca', drawStrength),
  power('vida', drawLife),
];
