// The heroes' weapons: what lies in drawers, at a mouse's size. Swords point to the upper right, bows stand as one holds
// them.

import { type Canvas, points } from '../../canvas';
import { lighter, palette } from '../../palette';
import { bevel, inflate } from '../../shading';
import { type Place, placeAt } from '../heroine/tools';
import { addPart } from '../part';
import { iconsOf } from './icon';

/**
 * Draws eight weapon icons and hands them to `iconsOf`, one drawing function for each key. The
 * long straight tools are written in coordinates along and across the tool, which a `Place` turns
 * to the slant; the slingshot, the bows and the harp are written directly in canvas pixels. The
 * order of the parts is their depth: a later part covers the ends and joints of earlier ones.
 * Pieces that form one body are laid down together before `bevel` or `inflate`, so that they are
 * shaded as one.
 */
const { brick, cloud, gold, pink, plum, red, sand, steel, wood } = palette;

/**
 * The first number of a pair runs along the tool from this spot, the second across it. At 45
 * degrees, 33 along is about 23 to the right and 23 up, so the needle's tip lands near 28,4.
 */
const aslant = placeAt([5, 27], 45);

/** Sharp at both ends; a piece of another one is tied across it. */
export function drawToothpick(canvas: Canvas, at: Place, length: number): void {
  // The whole stick is filled first, then its negative side again in the lit tone. Both shapes use
  // the shoulders at -2 and `length - 9`, so a length below 7 would fold them over.
  addPart(canvas, stick => {
    stick.polygon(at(`-6,0 -2,-1.8 ${length - 9},-1.8 ${length},0 ${length - 9},1.8 -2,1.8`), sand.mid);
    stick.polygon(at(`-6,0 -2,-1.8 ${length - 9},-1.8 ${length},0`), sand.shine);
  });
  addPart(canvas, guard => guard.stroke(at('4,-5.4 4,5.4'), 2.4, 2.4, sand.dark));
  addPart(canvas, thread => thread.polygon(at('2,-2 6,-2 6,2 2,2'), red.mid));
}

function drawNeedle(canvas: Canvas): void {
  addPart(canvas, thread => thread.stroke('6,26 18,38 16,14 30,25', 2, 2, red.mid));
  addPart(canvas, needle => {
    needle.polygon(aslant('-5,0 -2,-2.8 8,-2.4 33,0 8,2.4 -2,2.8'), steel.mid);
    needle.polygon(aslant('-5,0 -2,-2.8 8,-2.4 33,0'), steel.shine);
    needle.stroke(aslant('0,0 6,0'), 1.8, 1.8, plum.deep);
  });
  // This short end comes after the needle and lies over its eye; the long thread was painted
  // before and runs behind.
  addPart(canvas, thread => thread.stroke('7,25 2,25 2,19', 2, 2, red.mid));
}

function drawFork(canvas: Canvas): void {
  canvas.stroke(aslant('-3,0 17,0'), 4.4, 2.6, steel.mid);
  canvas.polygon(aslant('14,-1 18,-6 21,-6.4 21,6.4 18,6 14,1'), steel.mid);
  // The tines start at 20 although the head ends at 21: the overlap keeps the joint closed.
  for (const across of [-5.4, 0, 5.4]) canvas.stroke(aslant(`20,${across} 30,${across}`), 2.6, 1.6, steel.mid);
  bevel(canvas, steel);
  canvas.stroke(aslant('0,-0.6 12,-0.6'), 1, 1, steel.shine);
  canvas.outline();
}

function drawSpoon(canvas: Canvas): void {
  canvas.stroke(aslant('-3,0 16,0'), 4.4, 2.6, steel.light);
  canvas.polygon(aslant('14,-1.6 18,-5 23,-6.2 28,-5 31,0 28,5 23,6.2 18,5 14,1.6'), steel.light);
  bevel(canvas, lighter(steel));
  // Painted after the bevel, the hollow keeps flat tones. Its shine lies on the positive side,
  // opposite to the toothpick's, so the bowl looks sunken.
  canvas.polygon(aslant('18,-1 21,-3.6 25,-3.4 28,0 25,3.4 21,3.6 18,1'), steel.mid);
  canvas.polygon(aslant('20,2 25,1 27,0 25,3.4 21,3.6'), steel.shine);
  canvas.outline();
  drawTwinkle(canvas, 8, 8);
  drawTwinkle(canvas, 25, 24);
}

function drawTwinkle(canvas: Canvas, x: number, y: number): void {
  addPart(canvas, star => {
    star.rect(x - 2, y, 5, 1, cloud.shine);
    star.rect(x, y - 2, 1, 5, cloud.shine);
  });
}

export function drawSlingshot(canvas: Canvas): void {
  addPart(canvas, fork => {
    fork.stroke('16,30 16,22', 5.4, 5, wood.mid);
    fork.stroke('16,23 4,20 5,3', 5, 4, wood.mid);
    fork.stroke('16,23 28,20 27,3', 5, 4, wood.mid);
    inflate(fork, wood, 2.6);
  });
  addPart(canvas, band => {
    band.stroke('5,6 16,12', 2.4, 2.4, red.mid);
    band.stroke('27,6 16,12', 2.4, 2.4, red.mid);
    for (const x of [3, 25]) band.rect(x, 4, 5, 3, red.mid);
  });
  addPart(canvas, pouch => {
    pouch.roundRect(12, 9, 8, 6, 2, brick.dark);
    pouch.rect(13, 10, 5, 1, brick.mid);
  });
}

function drawHairpinBow(canvas: Canvas): void {
  addPart(canvas, string => string.rect(5, 4, 2, 24, cloud.light));
  addPart(canvas, pin => {
    // Only the upper half is listed. Its mirror image meets it at 25,16, because 32 - 16 is 16
    // again; the knobs at 4 and 28 keep the same axis.
    for (const path of ['7,4 12,2 15,6', '15,6 17,9 21,9', '21,9 25,12 25,16']) {
      pin.stroke(path, 3.4, 3.4, steel.mid);
      pin.stroke(mirroredDown(path), 3.4, 3.4, steel.mid);
    }
    bevel(pin, steel);
  });
  for (const y of [4, 28]) addPart(canvas, knob => knob.ellipse(6, y, 2.8, 2.8, pink.mid));
}

function mirroredDown(path: string): [number, number][] {
  return points(path).map(([x, y]) => [x, 32 - y]);
}

function drawHangerBow(canvas: Canvas): void {
  addPart(canvas, hook => hook.stroke('12,7 12,0 22,2 19,8', 2, 2, steel.light));
  addPart(canvas, string => string.rect(3, 25, 26, 2, cloud.light));
  addPart(canvas, hanger => {
    hanger.stroke('16,11 10,14 3,24', 5, 4.4, brick.mid);
    hanger.stroke('16,11 22,14 29,24', 5, 4.4, brick.mid);
    inflate(hanger, brick, 2.6);
  });
}

function drawHarp(canvas: Canvas): void {
  addPart(canvas, strings => {
    // Column, top and foot of each string. The frame comes later and covers their ends, so a
    // change to its curve may call for new lengths here.
    for (const [x, top, foot] of [
      [11, 8, 24],
      [15, 9, 22],
      [19, 9, 19],
      [23, 7, 14],
    ] as const) {
      strings.line(x, top, x, foot, cloud.light);
    }
  });
  addPart(canvas, frame => {
    frame.stroke('6,4 6,28', 4.4, 4.4, gold.mid);
    frame.stroke('6,5 13,10 20,8', 4, 3.6, gold.mid);
    frame.stroke('20,8 24,6 28,3', 3.6, 4, gold.mid);
    frame.stroke('7,28 20,26 28,6', 5.4, 3.6, gold.mid);
    bevel(frame, gold);
  });
}

export const pictures = iconsOf({
  it_palito: canvas => drawToothpick(canvas, placeAt([7, 25], 45), 31),
  it_agulha: drawNeedle,
  it_garfo: drawFork,
  it_colher: drawSpoon,
  it_estilingue: drawSlingshot,
  it_arco_grampo: drawHairpinBow,
  it_arco_cabide: drawHangerBow,
  it_arco_harpa: drawHarp,
});
