/*
 * Moves a body through a small world of blocks and one free box, and checks where it stops and
 * what it reports touching. Blocks are centred on whole numbers and reach 0.5 to each side, so
 * resting places follow from that plus half the body: on the floor, 0.5 + 0.45 = 0.95. The helper
 * go adds the gravity, as move is given only a speed and a time.
 */
import { Vector3 } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { BlockBody, type SolidBox } from './blockBody';
import { stepTime } from './steps';

const half = { x: 0.3, y: 0.45, z: 0.3 };
const crate: SolidBox = { min: { x: 2.5, y: 0.5, z: -0.5 }, max: { x: 3.5, y: 1.5, z: 0.5 } };
/** Over the floor, a wall at x −3, a roof at x 0 and z 4, and a block at x 6 that may appear. */
let isShut: boolean;
let body: BlockBody;

function solid3(x: number, y: number, z: number): boolean {
  return y <= 0 || (x === -3 && y < 4) || (x === 0 && y === 3 && z === 4) || (isShut && x === 6 && y === 1);
}

beforeEach(() => {
  isShut = false;
  body = new BlockBody({ solid3 }, half, [crate]);
  body.place({ x: 0, y: 1.5, z: 0 });
});

/** Goes on at a speed, and gives where the body is then. */
function go(x: number, z: number, seconds = 1): number[] {
  for (let step = 0; step < seconds / stepTime; step++) {
    // Sideways speed is set anew at each step, while the fall builds on what the last move left of
    // it.
    body.speed.set(x, body.speed.y - 34 * stepTime, z);
    body.move(stepTime);
  }
  return body.at.toArray().map(place => Number(place.toFixed(2)));
}

test('it falls onto the floor and stays there, and slides along what stops it', () => {
  expect(go(0, 0)).toEqual([0, 0.95, 0]);
  expect([body.ground, body.speed.y]).toEqual(['block', 0]);
  // The wall's face is at -2.5, so the body stops at -2.5 + 0.3 = -2.2, while z still covers its
  // full 2.
  expect(go(-5, 2)).toEqual([-2.2, 0.95, 2]);
  expect([body.wall, body.ground]).toEqual(['block', 'block']);
});

test('it runs into a box that is no block, and stands on it', () => {
  expect(go(4, 0)).toEqual([2.2, 0.95, 0]);
  expect(body.wall).toBe(crate);
  body.place({ x: 3, y: 3, z: 0 });
  expect(go(0, 0)).toEqual([3, 1.95, 0]);
  expect(body.ground).toBe(crate);
});

test('a jump ends at a roof', () => {
  body.place({ x: 0, y: 0.96, z: 4 });
  body.speed.y = 12;
  let top = 0;
  let ceiling: BlockBody['ceiling'];
  for (let step = 0; step < 60; step++) {
    go(0, 0, stepTime);
    top = Math.max(top, body.at.y);
    // Keeps the first touch, as later steps may report no ceiling. The top is 2.5 - 0.45 = 2.05;
    // without a roof, a speed of 12 would carry it to about 3.
    ceiling ??= body.ceiling;
  }
  expect([Number(top.toFixed(2)), ceiling, body.ground]).toEqual([2.05, 'block', 'block']);
});

test('it walks out of a block that has appeared round it', () => {
  body.place({ x: 6, y: 0.96, z: 0 });
  // solid3 reads this at each call, so the block closes round a body that already stands there. It
  // may leave, but coming back it is stopped at 6.5 + 0.3.
  isShut = true;
  expect(go(3, 0)).toEqual([9, 0.95, 0]);
  expect(go(-3, 0)).toEqual([6.8, 0.95, 0]);
});

test('it is drawn between its last two steps', () => {
  body.place({ x: 0, y: 5, z: 0 });
  body.speed.x = 12;
  body.move(0.05);
  // The step covers 12 × 0.05 = 0.6, half of which is 0.3. Feet lie half a height below the
  // centre: 5 - 0.45.
  expect(body.feet(0.5, new Vector3()).toArray()).toEqual([expect.closeTo(0.3), 4.55, 0]);
});
