// A red flag on its pole, flying or let down.

import { type Canvas, drawnRows } from '../canvas';
import { palette } from '../palette';
import { ball, bevel, inflate } from '../shading';
import { addPart } from './part';

const { gold, red, wood } = palette;

/**
 * The pole fills columns 4 to 6 from row 5 to the row above `foot`, so `foot` must be more than 5.
 * The knob comes second and sits centred on its upper end.
 */
function drawPole(canvas: Canvas, foot: number): void {
  addPart(canvas, pole => {
    pole.rect(4, 5, 3, foot - 5, wood.mid);
    bevel(pole, wood);
  });
  addPart(canvas, knob => knob.ellipse(5.5, 3.5, 2.5, 2.5, ball(gold, 5.5, 3.5, 2.5, 2.5)));
}

export function drawRaisedFlag(canvas: Canvas, foot: number): void {
  drawPole(canvas, foot);
  addPart(canvas, cloth => {
    cloth.polygon('7,6 13,6 17,8 23,8 30,6 31,6 28,13 31,21 30,21 23,23 17,23 13,21 7,21', red.mid);
    inflate(cloth, red, 3);
    // Only cloth that still has the middle tone after the shading turns dark, so the fold keeps
    // the lights and shades it crosses.
    cloth.over([red.mid], () => cloth.polygon('13,6 17,8 17,23 13,21', red.dark));
  });
}

const hangingCloth = [
  'll#........',
  '##l##......',
  '###ll#.....',
  '#d##ll#....',
  '##d##l##...',
  '##dd#ll#...',
  '###d##l#d..',
  '###d##l#d..',
  '###dd#l#dd.',
  '####d#l##d.',
  '####d#l##d.',
  '####d##l#dd',
  '####dd#l#dd',
  '.###dd#l#dd',
  '..##.d##l#d',
  '......##.#d',
];

export function drawLoweredFlag(canvas: Canvas, foot: number): void {
  drawPole(canvas, foot);
  // Eleven columns by sixteen rows, set right beside the pole: the cloth ends at row 26.
  addPart(canvas, cloth => cloth.blit(drawnRows(hangingCloth, { '#': red.dark, d: red.deep, l: red.mid }), 7, 11));
}
