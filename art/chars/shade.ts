// Shades a picture as the other models are shaded: darker where little light comes to the body that wears it.

import { Canvas, type Point } from '../canvas';
import type { Shape } from '../models/kit/shape';
import { type Light, solidOf, toLight } from '../models/kit/solid';
import type { Color } from '../palette';
import { margin, pictureSize, type Spread } from './wrap';

/** Few steps of shade, so that the files stay small. */
const steps = 24;

export type Shade = (x: number, y: number) => Light;

export function shaded(picture: Canvas, shadeAt: Shade): Canvas {
  const result = new Canvas(picture.width, picture.height);
  result.fill((x, y) => {
    const [red, green, blue] = toLight(picture.get(x, y) ?? '#000000');
    const shade = shadeAt(x, y);
    return toColor([red * shade[0], green * shade[1], blue * shade[2]]);
  });
  return result;
}

function toColor(light: Light): Color {
  const parts = light.map(value => {
    const screen = value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055;
    return Math.round(Math.min(1, screen) * 255)
      .toString(16)
      .padStart(2, '0');
  });
  return `#${parts.join('')}`;
}

/** How much light reaches each pixel of the picture. The body is white, so its corners hold nothing but shade. */
export function shadeOn(body: Shape, spread: Spread): Shade {
  const shades: Light[] = [];
  const triangles = solidOf(body);
  // At first also beyond the edges, so that the patches' borders are shaded as what they border on.
  for (const beyond of [margin, 0]) {
    for (const { corners, material } of triangles) {
      const [a, b, c] = spread({ corners: corners.map(({ at }) => at), material });
      if (a && b && c) {
        fillTriangle([a, b, c], beyond, (x, y, weights) => {
          const part = (i: 0 | 1 | 2): number =>
            corners.reduce((sum, { light }, corner) => sum + light[i] * (weights[corner] ?? 0), 0);
          shades[y * pictureSize + x] = [stepped(part(0)), stepped(part(1)), stepped(part(2))];
        });
      }
    }
  }
  return (x, y) => shades[y * pictureSize + x] ?? [1, 1, 1];
}

/** Calls `paint` for each pixel in the triangle, or so many pixels beyond it, with its nearness to the corners. */
function fillTriangle(
  [a, b, c]: readonly [Point, Point, Point],
  beyond: number,
  paint: (x: number, y: number, weights: readonly number[]) => void,
): void {
  const area = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  if (Math.abs(area) < 0.01) return;
  const [left, top] = [Math.min(a[0], b[0], c[0]), Math.min(a[1], b[1], c[1])];
  const [right, bottom] = [Math.max(a[0], b[0], c[0]), Math.max(a[1], b[1], c[1])];
  for (let y = Math.floor(top - beyond); y <= bottom + beyond; y++) {
    for (let x = Math.floor(left - beyond); x <= right + beyond; x++) {
      const [px, py] = [x + 0.5 - a[0], y + 0.5 - a[1]];
      const nearB = (px * (c[1] - a[1]) - py * (c[0] - a[0])) / area;
      const nearC = ((b[0] - a[0]) * py - (b[1] - a[1]) * px) / area;
      const weights = [1 - nearB - nearC, nearB, nearC];
      if (beyond === 0 && Math.min(...weights) < 0) continue;
      const inside = weights.map(weight => Math.max(0, weight));
      const sum = inside.reduce((total, weight) => total + weight, 0);
      paint(
        x,
        y,
        inside.map(weight => weight / sum),
      );
    }
  }
}

function stepped(shade: number): number {
  return Math.round(shade * steps) / steps;
}
