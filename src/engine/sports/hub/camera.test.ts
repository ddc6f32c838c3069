/*
 * Works out by hand where the corners of each sport's area land in wide and upright windows, and
 * checks that they stay in sight. The angle, focus and height come from the camera's functions;
 * the projection onto the window is done here.
 */
import { Vector3 } from 'three';
import { describe, expect, test } from 'vitest';
import { type CourtView, sportIds, sportsTable } from '../data/sportsTable';
import { angleFor, heightFor, placeFocus } from './camera';

const windows = [
  [1280, 720],
  [390, 844],
  [844, 390],
  [360, 640],
] as const;

/** The corners of what has to be seen, from the window's middle on, where its edges are at 1. */
function cornersOf(id: (typeof sportIds)[number], size: readonly [number, number], view: CourtView): number[][] {
  // Only the width and height are read from the canvas, so a plain object will do.
  const canvas = { width: size[0], height: size[1] } as HTMLCanvasElement;
  const info = sportsTable[id];
  const isTable = id === 'pingpong';
  const angle = angleFor(canvas, view, isTable, 30);
  const focus = new Vector3();
  placeFocus(focus, new Vector3(), view, isTable, angle.yaw, info);
  const half = heightFor(canvas, info, angle, 10, isTable) / 2;
  const [sin, cos] = [Math.sin(angle.yaw), Math.cos(angle.yaw)];
  const [length, width] = info.area;
  return [-length, length].flatMap(x =>
    [-width, width].map(z => {
      const [dx, dz] = [x - focus.x, z - focus.z];
      // The corners lie on the ground while the focus may be above it, which moves them down in
      // the picture by the focus's height times the pitch's cosine.
      const up = -(dx * sin + dz * cos) * Math.sin(angle.pitch) - focus.y * Math.cos(angle.pitch);
      // Half the visible height is 1 upwards; sideways it is also divided by the window's aspect,
      // so that its side edges are at 1 too.
      return [((dx * cos - dz * sin) / half) * (size[1] / size[0]), up / half];
    }),
  );
}

describe.each(windows)('in a window of %i × %i', (...size) => {
  test.each(sportIds)('%s shows its whole court', id => {
    for (const view of ['side', 'back'] as const) {
      const places = cornersOf(id, size, view);
      expect(Math.max(...places.flat().map(Math.abs))).toBeLessThanOrEqual(1);
      if (size[0] > size[1]) continue;
      // The score stands above it, and thumbs below.
      const heights = places.map(([, up = 0]) => up);
      expect(Math.max(...heights)).toBeLessThan(0.83);
      expect(Math.min(...heights)).toBeGreaterThan(-0.67);
    }
  });
});
