// The land under the farm: rolling hills of many small faces in several greens, and the path that leads home.

import { type Light, toLight } from '../models/kit/light';
import { blend } from '../models/kit/raster';
import type { PaintedTriangle } from '../models/kit/render';
import { mix, type Vec3 } from '../models/kit/shape';
import { palette } from '../palette';
import { seededChance, tilingNoise } from '../shading';

const { lawn, soil } = palette;

export type Hill = readonly [x: number, z: number, width: number, depth: number, height: number];
/** Points of the path's middle, from near to far, and how wide it is there. */
export type PathPoint = readonly [z: number, x: number, width: number];

export interface LandPlan {
  hills: readonly Hill[];
  path: readonly PathPoint[];
}

/**
 * The waves and patches repeat after 64 units and the ripples after 16. Places must go through
 * `wrap` first, since the noise finds no knots for negative ones.
 */
const waves = tilingNoise(11, 64, 8);
const patches = tilingNoise(23, 64, 12);
const ripples = tilingNoise(5, 16, 8);

export function heightOf({ hills }: LandPlan): (x: number, z: number) => number {
  return (x, z) => {
    // Even without hills the ground rolls, by at most a quarter of a unit up or down.
    const rolling = (waves(wrap(x, 64), wrap(z, 64)) - 0.5) * 0.5;
    return hills.reduce((sum, [hx, hz, width, depth, height]) => {
      const far = ((x - hx) / width) ** 2 + ((z - hz) / depth) ** 2;
      // A hill has its full height at its middle and about 37% of it one width away: 3 high
      // becomes 1.1. Beyond three widths less than 0.02% would be left, so it is skipped.
      return far > 9 ? sum : sum + height * Math.exp(-far);
    }, rolling);
  };
}

const greens = ['#58a830', '#6cb634', '#78c03c', '#98c83c'].map(toLight);
const path = { middle: toLight(soil.shine), edge: toLight(soil.light) };

/** The land before the eye, which stands at the origin and looks to −z: the farther, the larger its faces. */
export function landOf(plan: LandPlan, spread: number): PaintedTriangle[] {
  const heightAt = heightOf(plan);
  const chance = seededChance(3);
  const columns = 70;
  const rows: Vec3[][] = [];
  // The step grows with the distance: about 0.04 at the first row, 6 at 100 and 18 at 200.
  for (let away = 1.2; away < 300; away += 0.03 * away + 0.0003 * away ** 2) {
    rows.push(
      Array.from({ length: columns + 1 }, (_, i): Vec3 => {
        // Every other row is shifted by half a column and each point by up to 0.3 of one, which
        // hides the grid. A row reaches `spread` times its distance plus one to each side, so 8.25
        // at 10 away with a spread of 0.75.
        const x = ((i + (rows.length % 2) / 2 + (chance() - 0.5) * 0.6) / columns - 0.5) * 2 * spread * (away + 1);
        // The shift is at most 0.9% of the distance, while rows lie at least 3% apart, so they
        // never cross.
        const z = -away * (1 + (chance() - 0.5) * 0.018);
        return [x, heightAt(x, z), z];
      }),
    );
  }
  const colorAt = colorsOf(plan);
  return rows.slice(1).flatMap((row, i) => {
    const before = rows[i] ?? row;
    return row.slice(1).flatMap((corner, j): PaintedTriangle[] => {
      // `row.slice(1)` makes `corner` the point at j + 1. The four run near left, near right, far
      // right, far left, and both triangles go round the same way.
      const [a, b, c, d] = [before[j] ?? corner, before[j + 1] ?? corner, corner, row[j] ?? corner];
      return [
        [a, b, c],
        [a, c, d],
      ].map(corners => face(corners as [Vec3, Vec3, Vec3], 0.94 + chance() * 0.12, colorAt));
    });
  });
}

function face(
  [a, b, c]: readonly [Vec3, Vec3, Vec3],
  tone: number,
  colorAt: (x: number, z: number) => Light,
): PaintedTriangle {
  // All three corners get the same tone, from 0.94 to 1.06, so each face stands out from its
  // neighbours.
  const corner = (at: Vec3) => ({ at, light: [tone, tone, tone] as const, joint: undefined, color: lawn.mid });
  return {
    corners: [corner(a), corner(b), corner(c)],
    material: undefined,
    // The colour is asked for at each place inside the face, so the edge of the path need not
    // follow the edges of triangles.
    paint: weights => {
      const [x, , z] = blend(a, b, c, weights);
      return colorAt(x, z);
    },
  };
}

function colorsOf(plan: LandPlan): (x: number, z: number) => Light {
  const insidePath = pathOf(plan);
  return (x, z) => {
    const tone = patches(wrap(x, 64), wrap(z, 64)) * (greens.length - 1);
    // A tone of 1.25 lies a quarter of the way from the second green to the third.
    const [low, high] = [greens[Math.floor(tone)], greens[Math.ceil(tone)]];
    if (!low || !high) return path.middle;
    const inside = insidePath(x, z);
    return inside > 0 ? mix(path.edge, path.middle, Math.min(1, inside * 2.5)) : mix(low, high, tone % 1);
  };
}

/** From 1 in the middle of the path to 0 at its edge, and below on the meadow. */
export function pathOf({ path: points }: LandPlan): (x: number, z: number) => number {
  return (x, z) => {
    // The points must run from near to far, with z falling, for this to find the first one beyond
    // z. Before the first point or past the last, one of the pair is missing and the place counts
    // as meadow.
    const next = points.findIndex(([at]) => at < z);
    const [from, to] = [points[next - 1], points[next]];
    if (!from || !to) return -1;
    const part = (z - from[0]) / (to[0] - from[0]);
    // The easing makes the path run straight to the far side at each point, so its bends have no
    // kinks.
    const middle = from[1] + (to[1] - from[1]) * part * part * (3 - 2 * part);
    const ripple = (ripples(wrap(x, 16), wrap(z, 16)) - 0.5) * 0.35;
    return 1 - Math.abs(x - middle) / ((from[2] + (to[2] - from[2]) * part) / 2 + ripple);
  };
}

function wrap(value: number, size: number): number {
  // The remainder keeps the sign of the value, so −3 in 64 gives −3 at first and 61 after the
  // addition.
  return ((value % size) + size) % size;
}
