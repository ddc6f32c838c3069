// What athletes hold, upright, with the handle at the foot: the game turns it about there.

import { type Canvas, layer } from '../../canvas';
import { type Color, palette, type Ramp } from '../../palette';
import { bevel } from '../../shading';
import type { Picture } from '../picture';

/**
 * Each drawing leaves a free pixel at its sides and its foot, because held lays the outline around
 * the finished shape and needs room for it.
 */
const { blue, cloud, plum, red, steel, wood, yellow } = palette;

/**
 * The inner draw(canvas) calls the parameter and not the method around it, since a method's short
 * name is no variable in its own body. The outline comes last, so that it runs round the whole
 * shape and not round its parts.
 */
function held(key: string, width: number, height: number, draw: (canvas: Canvas) => void): Picture {
  return {
    folder: 'esportes',
    key,
    width,
    height,
    draw(canvas) {
      draw(canvas);
      canvas.outline();
    },
  };
}

const rubber: Ramp = { ...plum, light: plum.light, mid: plum.mid, dark: plum.dark };

function paddle(ramp: Ramp): (canvas: Canvas) => void {
  return canvas => {
    canvas.rect(6, 14, 4, 9, wood.light);
    canvas.rect(8, 14, 2, 9, wood.mid);
    // The face gets a layer of its own, so that bevel finds only the ellipse there and not the
    // wooden handle. It then covers the handle's top, as the ellipse reaches down to 15 and the
    // handle starts at 14.
    canvas.blit(
      layer(16, 24, face => {
        face.ellipse(8, 8, 7, 7, ramp.mid);
        bevel(face, ramp);
      }),
      0,
      0,
    );
    canvas.over([ramp.mid, ramp.dark, ramp.light], () => canvas.rect(0, 13, 16, 2, wood.light));
  };
}

/** A hoop of `radii` pixels with strings in it, pale, so that one also sees it where it is small. */
function strung(
  canvas: Canvas,
  [x, y]: readonly [number, number],
  [across, high]: readonly [number, number],
  frame: Ramp,
): void {
  // Two hoops make the light: the second is half a pixel smaller and shifted by half a pixel, so
  // both begin at the same left and upper edge, but the darker one shows for a pixel at the right
  // and below. With centre 9 and radius 8 both start at 1, and they end at 16 and 17.
  canvas.ellipse(x, y, across, high, frame.mid);
  canvas.ellipse(x - 0.5, y - 0.5, across - 0.5, high - 0.5, frame.light);
  canvas.ellipse(x, y, across - 2, high - 2, (column, row) =>
    column % 2 === 0 && row % 2 === 0 ? steel.mid : cloud.light,
  );
}

/**
 * The row `to` is no longer painted: 21 to 31 gives ten rows.
 */
function grip(canvas: Canvas, x: number, from: number, to: number, width: number, color: Color, turns: Color): void {
  canvas.rect(x, from, width, to - from, (_, row) => (row % 3 === 0 ? turns : color));
}

function drawTennisRacket(canvas: Canvas): void {
  canvas.polygon('4,15 14,15 10.5,22 7.5,22', red.mid);
  // Null cuts a hole in the throat. The hoop comes after both, since the throat starts at 15 and
  // would else lie over its strings, which end at 15 too.
  canvas.polygon('7.5,17 10.5,17 9,20', null);
  grip(canvas, 7, 21, 31, 4, plum.light, plum.mid);
  strung(canvas, [9, 9], [8, 8], red);
}

/** Thin, with a small head. */
function drawBadmintonRacket(canvas: Canvas): void {
  canvas.rect(7, 14, 2, 10, steel.light);
  grip(canvas, 6, 23, 32, 4, yellow.mid, yellow.dark);
  strung(canvas, [8, 8], [6, 7], blue);
}

/** Its blade points to the right. */
function stick(ramp: Ramp): (canvas: Canvas) => void {
  return canvas => {
    canvas.stroke('5,2 13,26', 3, 3, wood.light);
    // Tape on the upper third of the shaft. It must keep the shaft's slant: at height 10 the shaft
    // is at about 7.7, so 8 fits.
    canvas.stroke('5,2 8,10', 3, 3, ramp.mid);
    canvas.polygon('11,24 15,23 17,26 30,26 30,30 14,30', ramp.mid);
    canvas.rect(17, 26, 13, 1, ramp.light);
    // The bands start at 27 to leave the light row at 26 whole.
    for (const x of [19, 23]) canvas.rect(x, 27, 2, 3, cloud.light);
  };
}

/**
 * Paddles must stay 16 by 24, the size of the layer on which paddle draws the face.
 */
export const pictures: readonly Picture[] = [
  held('raquete_vermelha', 16, 24, paddle(red)),
  held('raquete_preta', 16, 24, paddle(rubber)),
  held('raquete_tenis', 18, 32, drawTennisRacket),
  held('raquete_badminton', 16, 33, drawBadmintonRacket),
  held('taco_hoquei', 32, 32, stick(red)),
  held('taco_hoquei_2', 32, 32, stick(blue)),
];
