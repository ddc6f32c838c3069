/*
 * Checks the camera through its public functions, on the real farmer and camera: what the first
 * picture shows, which zoom is remembered, and how long a glance lasts. The tests share the
 * farmer, the input, the stored zoom and the camera, so each puts the farmer where it needs him
 * first. The second one also counts on no zoom being stored before it begins.
 */
import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import { pageStorage } from '../../base/storage';
import { followPlayer, glanceAt, openView, placeCamera, zoomBy } from './camera';
import { firstPlace, startBedsPos, startPen } from './ground/places';
import { input } from './input';
import { farmPlayer } from './player';
import { farmKey } from './save/session';
import { farmCamera } from './stage';

/** Pixels that the counters take at the top, and the buttons at the right side down to the last of them. */
const covered = { top: { upright: 115, wide: 80 }, right: 62, bottom: 335 };

test.each([
  [390, 844],
  [412, 915],
  [360, 640],
  [844, 390],
  [1280, 800],
])(
  'the first picture holds the farmer and all of his corn in a window of %i × %i, and a cow where it is wide',
  (width, height) => {
    // openView takes the player for new only if the farmer stands exactly here; anywhere else it
    // would choose the usual zoom.
    farmPlayer.o.position.set(firstPlace.x, 0, firstPlace.z);
    farmCamera.aspect = width / height;
    // three.js applies a changed aspect only with this call, and project below depends on it.
    farmCamera.updateProjectionMatrix();
    openView(width, height);
    placeCamera();
    // Projection gives -1 to 1 with y upwards; this turns it into pixels with y downwards. In a
    // window 390 wide, 0 becomes 195.
    const seen = (x: number, z: number) => {
      const { x: right, y: up } = new Vector3(x, 0.4, z).project(farmCamera);
      return { x: ((right + 1) / 2) * width, y: ((1 - up) / 2) * height };
    };
    // The right edge is blocked only as far down as the last button: at 390 wide, a point beyond x
    // = 328 must lie below y = 335.
    const isFree = ({ x, y }: { x: number; y: number }): boolean =>
      x > 10 &&
      x < width - 10 &&
      y > covered.top[width < height ? 'upright' : 'wide'] &&
      y < height &&
      (x < width - covered.right || y > covered.bottom);
    const bed = 0.7;
    // Four beds in a row, 1.5 apart, with 0.7 around their centres: 5.9 units from west to east.
    const [west, east] = [startBedsPos.x - bed, startBedsPos.x + 3 * 1.5 + bed];
    const [north, south] = [startBedsPos.z - bed, startBedsPos.z + 1.5 + bed];
    for (const [x, z] of [
      [west, north],
      [west, south],
      [east, north],
      [east, south],
      [firstPlace.x, firstPlace.z],
    ] as const) {
      expect(isFree(seen(x, z)), `${x}, ${z}`).toBe(true);
    }
    if (width > height) expect(isFree(seen(startPen.x0 + 1, startPen.z0 + startPen.d - 1.1))).toBe(true);
  },
);

test('who has zoomed finds his farm like that again, and never beyond the limits', () => {
  farmPlayer.o.position.set(firstPlace.x + 9, 0, firstPlace.z);
  const reopen = (): number => {
    // Reset first, so that the result can only come from openView and not from the zoom before.
    input.zoomLevel = 1;
    openView(1280, 800);
    return input.zoomLevel;
  };
  const usual = reopen();
  zoomBy(1.5);
  expect(reopen()).toBeCloseTo(1.5 * usual);
  pageStorage.setItem(farmKey('zoom'), '99');
  expect(reopen()).toBe(1.9);
  // This becomes NaN, which isn't above zero, so openView falls back to the usual zoom.
  pageStorage.setItem(farmKey('zoom'), 'near');
  expect(reopen()).toBe(usual);
});

test('another place is shown until there was time to tap on it, and whoever has set out is soon followed again', () => {
  farmPlayer.o.position.set(0, 0, 0);
  placeCamera();
  const near = farmCamera.position.x;
  const seenAfter = (seconds: number): number => {
    for (let time = 0; time < seconds; time += 0.05) followPlayer(0.05);
    return farmCamera.position.x - near;
  };
  glanceAt({ x: 10, z: 0 });
  // Five seconds are within the seven that a glance lasts while the farmer stands.
  expect(seenAfter(5)).toBeCloseTo(10);
  // With a target he counts as walking, not as steered, which leaves the glance two seconds
  // instead of ending it at once.
  input.walkTarget = { x: 10, z: 0 };
  farmPlayer.moving = true;
  expect(seenAfter(1)).toBeCloseTo(10);
  // The farmer himself stays at 0. The last second of the glance runs out, and the other three
  // bring the camera back to him.
  expect(seenAfter(4)).toBeCloseTo(0, 1);
});
