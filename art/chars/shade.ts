// Shades a picture as the other models are shaded: darker where little light comes to the body that wears it.

import type { Canvas, Point } from '../canvas';
import { type Light, toByte, toLight } from '../models/kit/light';
import { blend, weightsAt } from '../models/kit/raster';
import { multiply, type Shape, type Vec3 } from '../models/kit/shape';
import { solidOf } from '../models/kit/solid';
import type { Image } from '../png';
import { margin, pictureSize, type Spread } from './wrap';

/** Few steps of shade, so that the files stay small. */
const steps = 24;

export type Shade = (x: number, y: number) => Light;

export function shaded(picture: Canvas, shadeAt: Shade): Image {
  const { width, height } = picture;
  const data = new Uint8Array(width * height * 4).fill(255);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const light = multiply(toLight(picture.get(x, y) ?? '#000000'), shadeAt(x, y));
      data.set(light.map(toByte), (y * width + x) * 4);
    }
  }
  return { width, height, data };
}

/** How much light reaches each pixel of the picture. The body is white, so its corners hold nothing but shade. */
export function shadeOn(body: Shape, spread: Spread): Shade {
  const shades: Light[] = [];
  const triangles = solidOf(body);
  // At first also beyond the edges, so that the patches' borders are shaded as what they border on.
  for (const beyond of [margin, 0]) {
    for (const { corners, material } of triangles) {
      const [a, b, c] = spread({ corners: corners.map(({ at }) => at), material });
      // Faces that look straight up or down lie on the picture as a line.
      if (!a || !b || !c || Math.abs((b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0])) < 0.01) continue;
      fillTriangle([a, b, c], beyond, (x, y, weights) => {
        const shade = blend(corners[0].light, corners[1].light, corners[2].light, weights);
        shades[y * pictureSize + x] = [stepped(shade[0]), stepped(shade[1]), stepped(shade[2])];
      });
    }
  }
  return (x, y) => shades[y * pictureSize + x] ?? [1, 1, 1];
}

/** Calls `paint` for each pixel in the triangle, or so many pixels beyond it, with its nearness to the corners. */
function fillTriangle(
  corners: readonly [Point, Point, Point],
  beyond: number,
  paint: (x: number, y: number, weights: Vec3) => void,
): void {
  const [columns, rows] = [corners.map(([x]) => x), corners.map(([, y]) => y)];
  for (let y = Math.floor(Math.min(...rows) - beyond); y <= Math.max(...rows) + beyond; y++) {
    for (let x = Math.floor(Math.min(...columns) - beyond); x <= Math.max(...columns) + beyond; x++) {
      const weights = weightsAt(corners, x + 0.5, y + 0.5);
      if (beyond === 0 && Math.min(...weights) < 0) continue;
      const [a, b, c] = weights.map(weight => Math.max(0, weight)) as [number, number, number];
      const sum = a + b + c;
      paint(x, y, [a / sum, b / sum, c / sum]);
    }
  }
}

function stepped(shade: number): number {
  return Math.round(shade * steps) / steps;
}
