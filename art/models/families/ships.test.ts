// Games put a crew on a ship where they find room for it, looking down from above.
import { expect, test } from 'vitest';
import { modelsOf } from '../index';
import { type Bounds, normalOf, Shape, type Vec3 } from '../kit/shape';
import { solidBounds, solidOf } from '../kit/solid';

type Corners = readonly [Vec3, Vec3, Vec3];

/** The height at which a line straight down meets a triangle. */
function heightAt(x: number, z: number, [a, b, c]: Corners): number | undefined {
  const side = (from: Vec3, to: Vec3): number => (to[0] - from[0]) * (z - from[2]) - (to[2] - from[2]) * (x - from[0]);
  const [toA, toB, toC] = [side(b, c), side(c, a), side(a, b)];
  const all = toA + toB + toC;
  if (all === 0 || Math.min(toA / all, toB / all, toC / all) < 0) return undefined;
  return (toA * a[1] + toB * b[1] + toC * c[1]) / all;
}

/** Open places along the ship's middle: on a level face above the keel, with nothing level over them. */
function placesOn(faces: readonly Corners[], { low, high }: Bounds): Vec3[] {
  const [width, height, length] = [high[0] - low[0], high[1] - low[1], high[2] - low[2]];
  return Array.from({ length: 45 * 5 }, (_, i): Vec3[] => {
    const x = low[0] + (0.28 + 0.11 * (i % 5)) * width;
    const z = low[2] + (0.05 + (0.9 * Math.floor(i / 5)) / 44) * length;
    const heights = faces.map(face => heightAt(x, z, face)).filter(found => found !== undefined);
    const [lowest, highest] = [Math.min(...heights), Math.max(...heights)];
    const isOpen = heights.length > 0 && lowest > low[1] + 0.06 * height && highest < lowest + 0.1 * height;
    return isOpen ? [[x, lowest, z]] : [];
  }).flat();
}

test.each([
  ['vehicles', 'boat_small', 1],
  ['vehicles', 'pk_boat_large', 2],
  ['ships', 'ship_light', 7],
  ['ships', 'ship_dark', 9],
])('%s: on %s there is one level deck with room for %i', async (family, key, crew) => {
  const built = (await modelsOf(family)).find(model => model.key === key)?.build();
  const solid = solidOf(built ?? new Shape([]));
  const triangles = solid.map(({ corners: [a, b, c] }): Corners => [a.at, b.at, c.at]);
  const level = triangles.filter(corners => normalOf({ corners })[1] > 0.75);
  const places = placesOn(level, solidBounds(solid));
  expect(new Set(places.map(([, y]) => y.toFixed(3))).size).toBe(1);
  expect(places.length).toBeGreaterThan(5 * crew);
});
