// What big friendly faces share: puffed up parts, eyes that look at one, cheeks and smiles. A face is drawn on a square
// of its own, everything by its distance from the middle.

import type { Canvas } from '../canvas';
import { outlineColor, palette, type Ramp } from '../palette';
import { inflate, type ToneLimits } from '../shading';
import { layInFront } from './part';

const { coral, plum } = palette;

export const size = 64;
export const middle = size / 2;

const soft: ToneLimits = { lightAbove: 0.86, darkBelow: 0.12 };

/** One puffed up part in front of what is there. */
export function puff(canvas: Canvas, ramp: Ramp, draw: (part: Canvas) => void, depth = 9): void {
  layInFront(canvas, part => {
    draw(part);
    inflate(part, ramp, depth, soft);
  });
}

/** Draws at the left and its mirror picture at the right; `x` counts from the middle. */
export function both(draw: (at: (x: number) => number) => void): void {
  draw(x => middle - x);
  draw(x => middle + x);
}

interface Eyes {
  x: number;
  y: number;
  width?: number;
  height?: number;
}

/** Large dark eyes whose light is at the upper left in both. */
export function eyes(canvas: Canvas, { x, y, width = 3.6, height = 4.6 }: Eyes): void {
  both(at => {
    const left = at(x);
    canvas.ellipse(left, y, width, height, outlineColor);
    canvas.ellipse(left - width * 0.3, y - height * 0.35, width * 0.45, width * 0.45, '#ffffff');
    canvas.set(Math.floor(left + width * 0.4), Math.floor(y + height * 0.45), plum.light);
  });
}

export function cheeks(canvas: Canvas, x: number, y: number, ramp: Ramp = coral): void {
  both(at => canvas.ellipse(at(x), y, 3.6, 2.4, ramp.light));
}

/** A mouth that smiles, below the nose. */
export function smile(canvas: Canvas, y: number, width = 5): void {
  canvas.rect(middle - 1, y - 3, 2, 4, outlineColor);
  both(at => canvas.stroke(`${at(0)},${y} ${at(width * 0.6)},${y + 4} ${at(width)},${y - 1}`, 2, 1.6, outlineColor));
}

export function nose(canvas: Canvas, y: number, width = 4.5, height = 3): void {
  canvas.ellipse(middle, y, width, height, outlineColor);
  canvas.rect(middle - 3, y - 2, 2, 1, plum.light);
}
