// Crowns of trees and bushes: round leaf clumps that take their light from the large cushions they sit on.

import type { Canvas } from '../canvas';
import type { Ramp } from '../palette';
import { ball, seededChance } from '../shading';

export type Round = readonly [x: number, y: number, radiusX: number, radiusY: number];

/** Ellipses written as text: `rounds('24,38,21,15 70,38,21,15')`. */
export function rounds(text: string): Round[] {
  return text.split(' ').map(round => {
    const [x = 0, y = 0, radiusX = 1, radiusY = radiusX] = round.split(',').map(Number);
    return [x, y, radiusX, radiusY];
  });
}

interface Clump {
  x: number;
  y: number;
  bright: number;
}

/** Draws the cushions from the back to the front, covered with clumps of about `size` pixels. */
export function drawCrown(canvas: Canvas, ramp: Ramp, cushions: readonly Round[], size: number, seed: number): void {
  for (const cushion of cushions) canvas.ellipse(...cushion, ball(ramp, ...cushion));
  for (const { x, y, bright } of clumpsOn(cushions, size, seed)) {
    const tone = bright < 0.25 ? ramp.dark : bright < 0.78 ? ramp.mid : ramp.light;
    canvas.ellipse(x, y, size * 0.8, size * 0.7, tone);
    if (bright > 1.05)
      canvas.rect(Math.round(x - size * 0.4), Math.round(y - size * 0.3), Math.round(size / 2.5), 1, ramp.shine);
  }
}

/** Clumps in a loose grid over the cushions, the darkest first. */
function clumpsOn(cushions: readonly Round[], size: number, seed: number): Clump[] {
  const chance = seededChance(seed);
  const clumps: Clump[] = [];
  const right = Math.max(...cushions.map(([x, , radiusX]) => x + radiusX));
  const bottom = Math.max(...cushions.map(([, y, , radiusY]) => y + radiusY));
  for (let row = size / 2; row < bottom; row += size * 0.8) {
    for (let column = size / 2; column < right; column += size * 1.1) {
      const x = column + (chance() - 0.5) * size * 0.7;
      const y = row + (chance() - 0.5) * size * 0.5;
      const under = cushions.findLast(cushion => reach(cushion, x, y, size * 0.45) <= 1);
      if (under) clumps.push({ x, y, bright: brightness(under, x, y) });
    }
  }
  return clumps.sort((a, b) => a.bright - b.bright);
}

/** How far out a point lies: 1 at the cushion's rim, less the margin. */
function reach([x, y, radiusX, radiusY]: Round, atX: number, atY: number, margin: number): number {
  return Math.hypot((atX - x) / (radiusX - margin), (atY - y) / (radiusY - margin));
}

function brightness([x, y, radiusX, radiusY]: Round, atX: number, atY: number): number {
  return 0.55 - ((atX - x) / radiusX) * 0.5 - ((atY - y) / radiusY) * 0.68;
}
