// What the brute's blow does: the club's trail in the air, the flash where it lands, and the wave of earth.

import type { Canvas, Point } from '../../canvas';
import { palette } from '../../palette';
import { ball } from '../../shading';
import { layInFront } from '../part';
import { addSoftPart, placed, smooth } from './rig';

const { cloud, sand, soil, yellow } = palette;

/** The wave at one moment. Each item is written as `ahead,height` or `ahead,height,size`. */
export interface Wave {
  heaps: string;
  clods: string;
  dust: string;
}

const curlingHeap =
  '-0.5,0.1 -0.32,-0.35 -0.5,-0.68 -0.95,-0.78 -0.6,-1 -0.1,-0.94 0.35,-0.6 0.8,-0.25 1.2,0.1 0.2,0.3';
const lowHeap = '-1.3,0.1 -0.8,-0.7 0,-1 0.8,-0.6 1.5,0.1 0,0.3';
const clod = '-1,-0.6 0.2,-1 1,-0.3 0.7,0.8 -0.5,1';

/** The wave rolls to the left, away from the point on the ground that everything is measured from. */
export function drawWave(canvas: Canvas, { heaps, clods, dust }: Wave, [footX, ground]: Point): void {
  for (const [ahead, up, size] of items(dust)) drawDust(canvas, footX - ahead, ground - up, size);
  for (const [ahead, tall] of items(heaps)) {
    const place = { x: footX - ahead, y: ground, scaleX: 4 + tall * 0.7, scaleY: tall };
    const heap = smooth(placed(tall < 9 ? lowHeap : curlingHeap, place));
    addSoftPart(canvas, soil, 5, part => part.polygon(heap, soil.mid));
  }
  for (const [ahead, up, size] of items(clods)) {
    const flying = placed(clod, { x: footX - ahead, y: ground - up, scaleX: size, scaleY: size });
    addSoftPart(canvas, soil, 2, part => part.polygon(flying, soil.mid));
  }
}

function items(text: string): [ahead: number, up: number, size: number][] {
  return text.split(' ').map(item => {
    const [ahead = 0, up = 0, size = 1] = item.split(',').map(Number);
    return [ahead, up, size];
  });
}

function drawDust(canvas: Canvas, x: number, y: number, size: number): void {
  layInFront(canvas, part => {
    for (const [side, round] of [
      [1, 0.7],
      [-0.9, 0.6],
      [0, 1],
    ] as const) {
      const puff = [x + side * size, y + (1 - round) * size, size * round, size * round] as const;
      part.ellipse(...puff, ball(sand, ...puff));
    }
  });
}

/** Draws only where nothing is yet. */
function drawBehind(canvas: Canvas, draw: () => void): void {
  canvas.within((x, y) => canvas.get(x, y) === null, draw);
}

/** The trail round the shoulders from one angle to another: thin where the club was, broad where it is. */
export function drawTrail(canvas: Canvas, [x, y]: Point, from: number, to: number): void {
  const arc = (radius: number, taper: number): Point[] =>
    Array.from({ length: 13 }, (_, step) => {
      const angle = ((from + ((to - from) * step) / 12) * Math.PI) / 180;
      const reach = radius - (taper * step) / 12;
      return [x + Math.sin(angle) * reach, y - Math.cos(angle) * reach];
    });
  drawBehind(canvas, () => canvas.polygon([...arc(84, -4), ...arc(82, 10).reverse()], cloud.light));
  drawBehind(canvas, () => canvas.polygon([...arc(82, 10), ...arc(82, 20).reverse()], cloud.dark));
}

export function drawFlash(canvas: Canvas, [x, y]: Point): void {
  const star = Array.from({ length: 22 }, (_, i): Point => {
    const angle = (Math.PI * i) / 11;
    const reach = i % 2 === 1 ? 20 : i % 4 === 2 ? 40 : 48;
    return [x + Math.sin(angle) * reach, y - Math.cos(angle) * reach * 0.85];
  });
  drawBehind(canvas, () => canvas.polygon(star, yellow.shine));
}
