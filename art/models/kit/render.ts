// Draws models as the farm shows them: its sun and sky, its shadows, its tones. For contact sheets, and for the
// pictures behind the menus.

import type { Color } from '../../palette';
import { cross, dot, subtract, unit, type Vec3 } from './shape';
import { type Light, type Triangle, toLight } from './solid';

export interface Image {
  width: number;
  height: number;
  /** Red, green, blue and opacity of each pixel, row by row. */
  data: Uint8Array;
}

export interface View {
  width: number;
  height: number;
  eye: Vec3;
  target: Vec3;
  /** How much the picture shows from top to bottom, in degrees. */
  angle: number;
  sky: Color;
  /** From which distance things fade into the sky, and where they are gone. */
  fog?: readonly [near: number, far: number];
  /** How many times finer the picture is drawn before it is shrunk. */
  fineness?: number;
  shadowSize?: number;
}

const towardsSun = unit([-14, 24, 10]);
const sun = scaled(toLight('#ffe2b0'), 2.4 / Math.PI);
const skyLight = scaled(toLight('#fff2d8'), 1.5 / Math.PI);
const groundLight = scaled(toLight('#7a9a50'), 1.5 / Math.PI);
/** As the farm's renderer has it. */
const exposure = 1.25;

/** The ground is only shone upon: it throws no shadow itself. */
export function render(things: readonly Triangle[], view: View, ground: readonly Triangle[] = []): Image {
  const { fineness = 2, width, height, eye, target } = view;
  const [across, down] = [width * fineness, height * fineness];
  const forward = unit(subtract(target, eye));
  const right = unit(cross(forward, [0, 1, 0]));
  const up = cross(right, forward);
  const zoom = down / 2 / Math.tan((view.angle * Math.PI) / 360);
  const shadow = shadowMap(things, view.shadowSize ?? 512);
  const sky = toLight(view.sky);
  const pixels = new Float32Array(across * down * 3);
  for (let i = 0; i < pixels.length; i += 3) pixels.set(sky, i);
  const depths = new Float32Array(across * down).fill(0);
  for (const { corners } of [...things, ...ground]) {
    const [a, b, c] = corners;
    const normal = unit(cross(subtract(b.at, a.at), subtract(c.at, a.at)));
    if (dot(normal, subtract(a.at, eye)) >= 0) continue;
    const lit = Math.max(0, dot(normal, towardsSun));
    const above = (normal[1] + 1) / 2;
    const ambient = mix(groundLight, skyLight, above);
    const seen = corners.map(({ at }): Vec3 => {
      const away = subtract(at, eye);
      const depth = dot(away, forward);
      return [across / 2 + (dot(away, right) / depth) * zoom, down / 2 - (dot(away, up) / depth) * zoom, 1 / depth];
    }) as [Vec3, Vec3, Vec3];
    if (seen.some(corner => corner[2] <= 0)) continue;
    fillTriangle(seen, across, down, (x, y, wa, wb, wc) => {
      const [da, db, dc] = [wa * seen[0][2], wb * seen[1][2], wc * seen[2][2]];
      const near = da + db + dc;
      const index = y * across + x;
      if (near <= (depths[index] as number)) return;
      depths[index] = near;
      const [pa, pb, pc] = [da / near, db / near, dc / near];
      const place: Vec3 = [
        a.at[0] * pa + b.at[0] * pb + c.at[0] * pc,
        a.at[1] * pa + b.at[1] * pb + c.at[1] * pc,
        a.at[2] * pa + b.at[2] * pb + c.at[2] * pc,
      ];
      const sunshine = lit === 0 ? 0 : lit * shadow(place, normal);
      const haze = view.fog ? Math.min(1, Math.max(0, (1 / near - view.fog[0]) / (view.fog[1] - view.fog[0]))) : 0;
      for (const i of [0, 1, 2] as const) {
        const color = a.light[i] * pa + b.light[i] * pb + c.light[i] * pc;
        const shown = color * (ambient[i] + sun[i] * sunshine);
        pixels[index * 3 + i] = shown + ((sky[i] as number) - shown) * haze;
      }
    });
  }
  return shrunk(pixels, width, height, fineness);
}

/** Calls `paint` for each pixel whose middle lies in the triangle, with the weights of its corners. */
function fillTriangle(
  [a, b, c]: readonly [Vec3, Vec3, Vec3],
  width: number,
  height: number,
  paint: (x: number, y: number, wa: number, wb: number, wc: number) => void,
): void {
  const area = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  if (Math.abs(area) < 1e-9) return;
  const left = Math.max(0, Math.floor(Math.min(a[0], b[0], c[0])));
  const right = Math.min(width - 1, Math.ceil(Math.max(a[0], b[0], c[0])));
  const top = Math.max(0, Math.floor(Math.min(a[1], b[1], c[1])));
  const bottom = Math.min(height - 1, Math.ceil(Math.max(a[1], b[1], c[1])));
  for (let y = top; y <= bottom; y++) {
    for (let x = left; x <= right; x++) {
      const [px, py] = [x + 0.5, y + 0.5];
      const wa = ((b[0] - px) * (c[1] - py) - (b[1] - py) * (c[0] - px)) / area;
      if (wa < 0) continue;
      const wb = ((c[0] - px) * (a[1] - py) - (c[1] - py) * (a[0] - px)) / area;
      if (wb < 0 || wa + wb > 1) continue;
      paint(x, y, wa, wb, 1 - wa - wb);
    }
  }
}

/** How much sun reaches a place, from 0 to 1, with soft edges. */
function shadowMap(triangles: readonly Triangle[], size: number): (place: Vec3, normal: Vec3) => number {
  const side = unit(cross(towardsSun, [0, 1, 0]));
  const up = cross(side, towardsSun);
  const seen = triangles.map(({ corners }) =>
    corners.map(({ at }): Vec3 => [dot(at, side), dot(at, up), dot(at, towardsSun)]),
  );
  const all = seen.flat();
  const lowest = (axis: 0 | 1): number =>
    all.reduce((low, place) => Math.min(low, place[axis]), Number.POSITIVE_INFINITY);
  const highest = (axis: 0 | 1): number =>
    all.reduce((high, place) => Math.max(high, place[axis]), Number.NEGATIVE_INFINITY);
  const [left, low] = [lowest(0), lowest(1)];
  const extent = Math.max(highest(0) - left, highest(1) - low) || 1;
  const grain = size / extent;
  const heights = new Float32Array(size * size).fill(Number.NEGATIVE_INFINITY);
  for (const corners of seen) {
    const flat = corners.map(([x, y, z]): Vec3 => [(x - left) * grain, (y - low) * grain, z]) as [Vec3, Vec3, Vec3];
    fillTriangle(flat, size, size, (x, y, wa, wb, wc) => {
      const height = wa * flat[0][2] + wb * flat[1][2] + wc * flat[2][2];
      const index = y * size + x;
      if (height > (heights[index] as number)) heights[index] = height;
    });
  }
  const margin = 2.5 / grain;
  return (place, normal) => {
    const x = (dot(place, side) + dot(normal, side) * margin - left) * grain;
    const y = (dot(place, up) + dot(normal, up) * margin - low) * grain;
    const height = dot(place, towardsSun) + margin;
    let free = 0;
    for (let dy = -1; dy <= 1; dy++) {
      for (let dx = -1; dx <= 1; dx++) {
        const [column, row] = [Math.floor(x + dx * 0.8), Math.floor(y + dy * 0.8)];
        const inside = column >= 0 && row >= 0 && column < size && row < size;
        if (!inside || (heights[row * size + column] as number) <= height) free++;
      }
    }
    return free / 9;
  };
}

function shrunk(pixels: Float32Array, width: number, height: number, fineness: number): Image {
  const data = new Uint8Array(width * height * 4);
  const share = 1 / fineness ** 2;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const sum = [0, 0, 0];
      for (let dy = 0; dy < fineness; dy++) {
        for (let dx = 0; dx < fineness; dx++) {
          const at = ((y * fineness + dy) * width * fineness + x * fineness + dx) * 3;
          const shown = toned([pixels[at] as number, pixels[at + 1] as number, pixels[at + 2] as number]);
          for (const i of [0, 1, 2] as const) sum[i] = (sum[i] as number) + shown[i] * share;
        }
      }
      data.set([...sum.map(part => Math.round(part * 255)), 255], (y * width + x) * 4);
    }
  }
  return { width, height, data };
}

/** Filmic tones as the farm's renderer has them, then as a screen wants them. */
function toned([r, g, b]: Light): Light {
  const gain = exposure / 0.6;
  const [x, y, z] = [r * gain, g * gain, b * gain];
  const film = (v: number): number => (v * (v + 0.0245786) - 0.000090537) / (v * (0.983729 * v + 0.432951) + 0.238081);
  const [fr, fg, fb] = [
    film(0.59719 * x + 0.35458 * y + 0.04823 * z),
    film(0.076 * x + 0.90834 * y + 0.01566 * z),
    film(0.0284 * x + 0.13383 * y + 0.83777 * z),
  ];
  const screen = (v: number): number => {
    const value = Math.min(1, Math.max(0, v));
    return value <= 0.0031308 ? value * 12.92 : 1.055 * value ** (1 / 2.4) - 0.055;
  };
  return [
    screen(1.60475 * fr - 0.53108 * fg - 0.07367 * fb),
    screen(-0.10208 * fr + 1.10813 * fg - 0.00605 * fb),
    screen(-0.00327 * fr - 0.07276 * fg + 1.07602 * fb),
  ];
}

function mix(a: Light, b: Light, part: number): Light {
  return [a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part, a[2] + (b[2] - a[2]) * part];
}

function scaled(light: Light, by: number): Light {
  return [light[0] * by, light[1] * by, light[2] * by];
}
