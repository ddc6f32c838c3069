// Light from the upper left, in three tones a colour; and seeded chance, in points and in soft hills.

import type { Canvas, Paint, Point } from './canvas';
import { distancesTo, grown, overlap } from './distances';
import type { Color, Ramp } from './palette';

const light = { x: -0.5, y: -0.68, z: 0.54 };

/** How bright a tone must be lit to be light or dark: between them lies the middle tone. */
export interface ToneLimits {
  lightAbove?: number;
  darkBelow?: number;
}

function toneOf(ramp: Ramp, brightness: number, { lightAbove = 0.8, darkBelow = 0.28 }: ToneLimits): Color {
  if (brightness > lightAbove) return ramp.light;
  return brightness < darkBelow ? ramp.dark : ramp.mid;
}

/** Paint for an ellipse that looks like a ball; give the same centre and radii as to the ellipse. */
export function ball(
  ramp: Ramp,
  centerX: number,
  centerY: number,
  radiusX: number,
  radiusY: number,
  limits: ToneLimits = {},
): Paint {
  return (x, y) => {
    const nx = (x + 0.5 - centerX) / radiusX;
    const ny = (y + 0.5 - centerY) / radiusY;
    const nz = Math.sqrt(Math.max(0, 1 - nx * nx - ny * ny));
    return toneOf(ramp, nx * light.x + ny * light.y + nz * light.z, limits);
  };
}

/** Gives flat areas of the ramp's middle tone a light edge at the upper left and a dark one at the lower right. */
export function bevel(canvas: Canvas, ramp: Ramp, lightWidth = 1, darkWidth = lightWidth): void {
  const isBody = bodyTest(canvas, ramp.mid);
  const reaches = (x: number, y: number, step: number, width: number): boolean => {
    for (let i = 1; i <= width; i++) if (!isBody(x + step * i, y) || !isBody(x, y + step * i)) return true;
    return false;
  };
  canvas.over([ramp.mid], () =>
    canvas.fill((x, y) => {
      if (reaches(x, y, 1, darkWidth)) return ramp.dark;
      return reaches(x, y, -1, lightWidth) ? ramp.light : undefined;
    }),
  );
}

/**
 * Shades any shape of the ramp's middle tone as if it were puffed up: soft bodies, leaves, arms, cushions. Deep ones need
 * more softness, or the edge's steps show on them.
 */
export function inflate(canvas: Canvas, ramp: Ramp, depth = 6, limits: ToneLimits = {}, softness = 1): void {
  const isBody = bodyTest(canvas, ramp.mid);
  const area = overlap(grown(canvas.drawn, softness + 1), canvas.whole);
  const width = area.right - area.left;
  const away = distancesTo(area, (x, y) => !isBody(x, y));
  const rise = away.map((distance, at) => {
    const [x, y] = [area.left + (at % width), area.top + Math.floor(at / width)];
    const toEdge = Math.min(distance, x + 1, y + 1, canvas.width - x, canvas.height - y) - 0.5;
    return toEdge < 0 ? 0 : depth * Math.sqrt(1 - (1 - Math.min(1, toEdge / depth)) ** 2);
  });
  const soft = softened(softened(rise, width, softness), width, softness);
  const at = (x: number, y: number): number =>
    x < area.left || x >= area.right ? 0 : (soft[(y - area.top) * width + x - area.left] ?? 0);
  canvas.over([ramp.mid], () =>
    canvas.fill((x, y) => {
      const nx = (at(x - 1, y) - at(x + 1, y)) / 2;
      const ny = (at(x, y - 1) - at(x, y + 1)) / 2;
      return toneOf(ramp, (nx * light.x + ny * light.y + light.z) / Math.hypot(nx, ny, 1), limits);
    }),
  );
}

/** A repeatable source of numbers from 0 up to 1. */
export function seededChance(seed: number): () => number {
  let state = seed >>> 0;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

/** Soft hills from 0 to 1 that repeat after `size` pixels both ways, with `cells` hills across. */
export function tilingNoise(seed: number, size: number, cells: number): (x: number, y: number) => number {
  const chance = seededChance(seed);
  const knots = Array.from({ length: cells * cells }, chance);
  const knot = (x: number, y: number): number => knots[(y % cells) * cells + (x % cells)] ?? 0;
  const ease = (part: number): number => part * part * (3 - 2 * part);
  return (x, y) => {
    const across = x * (cells / size);
    const down = y * (cells / size);
    const column = Math.floor(across);
    const row = Math.floor(down);
    const right = ease(across - column);
    const below = ease(down - row);
    const upper = knot(column, row) * (1 - right) + knot(column + 1, row) * right;
    const lower = knot(column, row + 1) * (1 - right) + knot(column + 1, row + 1) * right;
    return upper * (1 - below) + lower * below;
  };
}

/** Whether a pixel has the colour now, whatever is painted later. */
function bodyTest(canvas: Canvas, color: Color): (x: number, y: number) => boolean {
  const { left, top, right, bottom } = canvas.drawn;
  const width = right - left;
  const body = new Uint8Array(Math.max(0, width * (bottom - top)));
  for (let y = top; y < bottom; y++) {
    for (let x = left; x < right; x++) if (canvas.get(x, y) === color) body[(y - top) * width + x - left] = 1;
  }
  return (x, y) => x >= left && x < right && body[(y - top) * width + x - left] === 1;
}

/** Each value becomes the mean of the square around it; what lies outside counts as 0. */
function softened(values: Float64Array, width: number, radius: number): Float64Array {
  const height = values.length / width;
  const means = new Float64Array(values.length);
  const blur = (start: number, step: number, count: number): void => {
    let sum = 0;
    const line = Array.from({ length: count }, (_, i) => means[start + i * step] ?? 0);
    for (let i = -radius; i < count; i++) {
      sum += (line[i + radius] ?? 0) - (line[i - radius - 1] ?? 0);
      if (i >= 0) means[start + i * step] = sum / (2 * radius + 1);
    }
  };
  means.set(values);
  for (let y = 0; y < height; y++) blur(y * width, 1, width);
  for (let x = 0; x < width; x++) blur(x, width, height);
  return means;
}

/** Cells round the given points on a tile of `size` pixels that repeats: how far a pixel is from its cell's border. */
export function tilingCells(points: readonly Point[], size: number): (x: number, y: number) => number {
  const around = (a: number, b: number): number => {
    const apart = Math.abs(a - b) % size;
    return Math.min(apart, size - apart);
  };
  return (x, y) => {
    const distances = points.map(([px, py]) => Math.hypot(around(x + 0.5, px), around(y + 0.5, py)));
    const [nearest = 0, second = size] = distances.sort((a, b) => a - b);
    return (second - nearest) / 2;
  };
}
