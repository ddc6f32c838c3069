// Sparks of a scene, where the camera looks.
import { Vector3 } from 'three';
import { pixelsPerUnit } from '../../base/common';
import type { Engine } from '../../run/engine';

const rainColorList = ['#59d14c', '#3fa9ff', '#ff5a5a', '#ffd21f'] as const;
/** How far from the middle of the view colours fall, and from how high. */
const rainReach = 8;
const rainHeight = 9;
/** Pairs a second. */
const rainRate = 30;

const down = new Vector3(0, -5, 0);
const place = new Vector3();

export function burstInView(engine: Engine): void {
  engine.burst(engine.cam.target, '#ffd21f', 50, 6);
}

/** Colours fall from above for another moment. */
export function rainColors({ cam, fxAdd }: Engine, dt: number): void {
  if (Math.random() >= rainRate * dt) return;
  place.set(near(cam.target.x), cam.target.y + rainHeight, near(cam.target.z));
  const color = rainColorList[Math.floor(Math.random() * rainColorList.length)];
  fxAdd.spawn({ pos: place, vel: down, spread: 0.3, life: 1.8, size: 3 / pixelsPerUnit, color, gravity: 2 }, 2);
}

function near(middle: number): number {
  return middle + rainReach * (2 * Math.random() - 1);
}
