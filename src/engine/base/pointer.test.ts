/*
 * Checks where points of the scene land on an 800 × 400 picture, and which count as ahead, for a
 * camera at the origin that looks along negative z.
 */
import { PerspectiveCamera, Vector3 } from 'three';
import { expect, test } from 'vitest';
import { placeOnPage } from './pointer';

/**
 * At depth 10 this view reaches 10 up and, being twice as wide, 20 sideways: hence the corner at
 * (20, 10, −10).
 */
const camera = new PerspectiveCamera(90, 2, 0.1, 100);
camera.updateMatrixWorld();

test.each([
  ['in the middle', [0, 0, -10], { x: 400, y: 200, isAhead: true }],
  ['at the upper right', [20, 10, -10], { x: 800, y: 0, isAhead: true }],
  ['behind the camera', [0, 0, 10], { isAhead: false }],
  ['too far away', [0, 0, -200], { isAhead: false }],
] as const)('a point %s', (_where, [x, y, z], place) => {
  const found = placeOnPage(camera, { width: 800, height: 400 }, new Vector3(x, y, z), { x: 0, y: 0, isAhead: true });
  expect(found).toMatchObject({
    ...place,
    ...('x' in place && { x: expect.closeTo(place.x), y: expect.closeTo(place.y) }),
  });
});
