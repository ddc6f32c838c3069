// From a shape to what can be drawn: triangles with colours that hold a little shade where light hardly comes.

import type { Color } from '../../palette';
import type { Figure } from './figure';
import { cross, dot, type Face, normalOf, Shape, subtract, unit, type Vec3 } from './shape';

/** Red, green and blue from 0 to 1, in linear light. */
export type Light = readonly [red: number, green: number, blue: number];

export interface Corner {
  at: Vec3;
  light: Light;
  joint: string | undefined;
  color: Color;
}

export interface Triangle {
  corners: readonly [Corner, Corner, Corner];
  material: string | undefined;
}

/** What little light reaches a corner deep in shade, and what a free corner at the very top gets. */
export const deepShade: Light = [0.42, 0.36, 0.52];
export const topLight: Light = [1.06, 1.04, 0.98];

const rayCount = 26;
const rays = spiral(rayCount);

export function solidOf(model: Shape | Figure): Triangle[] {
  const shape = model instanceof Shape ? model : model.shape;
  const shadeAt = shadeOf(shape);
  const corner = (at: Vec3, { color, joint, jointAt, glow }: Face): Corner => {
    const light = toLight(color);
    return {
      at,
      joint: jointAt?.(at) ?? joint,
      color,
      light: glow ? light : multiply(light, shadeAt(at)),
    };
  };
  return shape.faces.flatMap(face =>
    triangulate(face).map(
      ([a, b, c]): Triangle => ({
        corners: [corner(a, face), corner(b, face), corner(c, face)],
        material: face.material,
      }),
    ),
  );
}

export function toLight(color: Color): Light {
  const part = (from: number): number => {
    const value = Number.parseInt(color.slice(from, from + 2), 16) / 255;
    return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
  };
  return [part(1), part(3), part(5)];
}

function multiply(a: Light, b: Light): Light {
  return [a[0] * b[0], a[1] * b[1], a[2] * b[2]];
}

type Corners = readonly [Vec3, Vec3, Vec3];

/** Cuts a face into triangles: four corners along the shorter way, more by clipping ears. */
function triangulate(face: Face): Corners[] {
  const { corners } = face;
  const [a, b, c, d] = corners;
  if (!a || !b || !c) return [];
  if (!d) return [[a, b, c]];
  const normal = normalOf(face);
  if (corners.length === 4) {
    const convex = isEar([d, a, b], [], normal) && isEar([b, c, d], [], normal);
    const shorter = Math.hypot(...subtract(a, c)) <= Math.hypot(...subtract(b, d)) + 1e-9;
    return shorter || !convex
      ? [
          [a, b, c],
          [a, c, d],
        ]
      : [
          [a, b, d],
          [b, c, d],
        ];
  }
  const triangles: Corners[] = [];
  const rest = [...corners];
  while (rest.length > 3) {
    const ear = rest.findIndex((_, i) => isEar(around(rest, i), rest, normal));
    const at = Math.max(0, ear);
    triangles.push(around(rest, at));
    rest.splice(at, 1);
  }
  triangles.push(around(rest, 1));
  return triangles;
}

function around(corners: readonly Vec3[], i: number): Corners {
  const at = (index: number): Vec3 => corners[(index + corners.length) % corners.length] ?? [0, 0, 0];
  return [at(i - 1), at(i), at(i + 1)];
}

function isEar([a, b, c]: Corners, others: readonly Vec3[], normal: Vec3): boolean {
  const turns = (from: Vec3, to: Vec3, point: Vec3): number =>
    dot(cross(subtract(to, from), subtract(point, from)), normal);
  if (turns(a, b, c) <= 1e-12) return false;
  return !others.some(
    point =>
      point !== a &&
      point !== b &&
      point !== c &&
      turns(a, b, point) > 0 &&
      turns(b, c, point) > 0 &&
      turns(c, a, point) > 0,
  );
}

/** How much light reaches each corner of a shape: rays into the open, and those that soon meet something are lost. */
function shadeOf(shape: Shape): (at: Vec3) => Light {
  const { low, high } = shape.bounds();
  const size = Math.max(...subtract(high, low)) || 1;
  const height = high[1] - low[1] || 1;
  const reach = size * 0.35;
  const blocks = packed(shape);
  const normals = new Map<string, Vec3>();
  for (const face of shape.faces) {
    const normal = normalOf(face);
    for (const corner of face.corners) {
      const key = placeKey(corner);
      const sum = normals.get(key) ?? [0, 0, 0];
      normals.set(key, [sum[0] + normal[0], sum[1] + normal[1], sum[2] + normal[2]]);
    }
  }
  const known = new Map<string, Light>();
  return at => {
    const key = placeKey(at);
    const found = known.get(key);
    if (found) return found;
    const outward = unit(normals.get(key) ?? [0, 1, 0]);
    const open = openness(at, outward, blocks, low[1], reach, size * 0.004);
    const rise = (at[1] - low[1]) / height;
    const mix = (i: 0 | 1 | 2): number => (deepShade[i] + (1 - deepShade[i]) * open) * (1 + (topLight[i] - 1) * rise);
    const light: Light = [mix(0), mix(1), mix(2)];
    known.set(key, light);
    return light;
  };
}

function placeKey([x, y, z]: Vec3): string {
  return `${Math.round(x * 1e4)} ${Math.round(y * 1e4)} ${Math.round(z * 1e4)}`;
}

/** The triangles as plain numbers: one corner and the two edges from it. */
function packed(shape: Shape): Float64Array {
  const numbers: number[] = [];
  for (const face of shape.faces) {
    for (const [a, b, c] of triangulate(face)) numbers.push(...a, ...subtract(b, a), ...subtract(c, a));
  }
  return Float64Array.from(numbers);
}

function openness(at: Vec3, outward: Vec3, blocks: Float64Array, ground: number, reach: number, lift: number): number {
  const from: Vec3 = [at[0] + outward[0] * lift, at[1] + outward[1] * lift, at[2] + outward[2] * lift];
  let open = 0;
  let all = 0;
  for (const ray of rays) {
    const facing = dot(ray, outward);
    if (facing <= 0.05) continue;
    all += facing;
    let distance = nearestHit(from, ray, blocks, reach);
    if (ray[1] < 0) distance = Math.min(distance, Math.max(0, (ground - from[1]) / ray[1]) + reach * 0.25);
    open += facing * Math.min(1, distance / reach);
  }
  return all === 0 ? 1 : open / all;
}

function nearestHit([ox, oy, oz]: Vec3, [dx, dy, dz]: Vec3, blocks: Float64Array, reach: number): number {
  let nearest = reach;
  for (let i = 0; i < blocks.length; i += 9) {
    const bx = blocks[i + 3] as number;
    const by = blocks[i + 4] as number;
    const bz = blocks[i + 5] as number;
    const cx = blocks[i + 6] as number;
    const cy = blocks[i + 7] as number;
    const cz = blocks[i + 8] as number;
    const px = dy * cz - dz * cy;
    const py = dz * cx - dx * cz;
    const pz = dx * cy - dy * cx;
    const scale = bx * px + by * py + bz * pz;
    if (scale > -1e-12 && scale < 1e-12) continue;
    const tx = ox - (blocks[i] as number);
    const ty = oy - (blocks[i + 1] as number);
    const tz = oz - (blocks[i + 2] as number);
    const u = (tx * px + ty * py + tz * pz) / scale;
    if (u < 0 || u > 1) continue;
    const qx = ty * bz - tz * by;
    const qy = tz * bx - tx * bz;
    const qz = tx * by - ty * bx;
    const v = (dx * qx + dy * qy + dz * qz) / scale;
    if (v < 0 || u + v > 1) continue;
    const distance = (cx * qx + cy * qy + cz * qz) / scale;
    if (distance > 0 && distance < nearest) nearest = distance;
  }
  return nearest;
}

/** Directions spread evenly over the whole ball. */
function spiral(count: number): Vec3[] {
  return Array.from({ length: count * 2 }, (_, i) => {
    const y = 1 - (2 * i + 1) / (count * 2);
    const radius = Math.sqrt(1 - y * y);
    const angle = i * Math.PI * (3 - Math.sqrt(5));
    return [Math.cos(angle) * radius, y, Math.sin(angle) * radius];
  });
}
