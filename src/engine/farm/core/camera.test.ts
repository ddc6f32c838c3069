import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import { openView, placeCamera } from './camera';
import { firstPlace, startBedsPos, startPen } from './ground/places';
import { farmPlayer } from './player';
import { farmCamera } from './stage';

/** Pixels that the counters take at the top, and the buttons at the right side down to the last of them. */
const covered = { top: 115, right: 62, bottom: 335 };

test.each([
  [390, 844],
  [412, 915],
  [360, 640],
  [844, 390],
  [1280, 800],
])('the first picture holds corn, farmer and a cow in a window of %i × %i', (width, height) => {
  farmPlayer.o.position.set(firstPlace.x, 0, firstPlace.z);
  farmCamera.aspect = width / height;
  farmCamera.updateProjectionMatrix();
  openView(width, height);
  placeCamera();
  const seen = (x: number, z: number) => {
    const { x: right, y: up } = new Vector3(x, 0.4, z).project(farmCamera);
    return { x: ((right + 1) / 2) * width, y: ((1 - up) / 2) * height };
  };
  const nearestCorn = seen(startBedsPos.x + 3 * 1.5, startBedsPos.z + 1.5);
  const cow = seen(startPen.x0 + 1, startPen.z0 + startPen.d - 1.1);
  expect(nearestCorn.x).toBeGreaterThan(0);
  expect(nearestCorn.y).toBeGreaterThan(covered.top);
  expect(cow.x < width - covered.right || cow.y > covered.bottom).toBe(true);
  expect(cow.x).toBeLessThan(width - 10);
});
