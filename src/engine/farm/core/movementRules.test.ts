/*
 * Checks the movement rules against small made-up grounds, each a function that says whether a
 * spot is blocked. The rules change the walker object and the way array in place, so the tests
 * look at those as well as at the returned values.
 */
import { expect, test } from 'vitest';
import { follow, freePointAround, slide, steerAround } from './movementRules';

/** A wall along x, from z = 1 on, with a second one from x = 3 on. */
const isWall = (x: number, z: number): boolean => z > 1 || x > 3;

test('a walker slides along a wall, and is told when nothing is left', () => {
  const walker = { x: 0, z: 0.9 };
  expect(slide(walker, 0.5, 0.5, isWall)).toBe(true);
  expect(walker).toEqual({ x: 0.5, z: 0.9 });

  const cornered = { x: 2.9, z: 0.9 };
  expect(slide(cornered, 0.5, 0.5, isWall)).toBe(false);
  expect(cornered).toEqual({ x: 2.9, z: 0.9 });
  // Getting on by 0.001 of a 0.5 step is less than a tenth of it, so it counts as standing still.
  expect(slide({ x: 0, z: 0.9 }, 0.001, 0.5, isWall)).toBe(false);
});

test('the mere edge of something holds nobody up', () => {
  const isPost = (x: number, z: number): boolean => Math.abs(x) < 0.5 && z > 1;
  const walker = { x: 0.45, z: 0.95 };
  expect(slide(walker, 0, 0.1, isPost)).toBe(true);
  // Straight ahead is blocked, and so is 0.08 to the left (x = 0.37); 0.08 to the right gives
  // 0.53, just past the post's edge at 0.5.
  expect(walker).toEqual({ x: expect.closeTo(0.53), z: expect.closeTo(1.05) });
  expect(slide({ x: 0, z: 0.95 }, 0, 0.1, isPost)).toBe(false);
});

test('who is steered against something goes round its nearer end, and stands before a long wall', () => {
  const isHouse = (x: number, z: number): boolean => Math.abs(x) < 1.4 && z > 1 && z < 3;
  const steer = (x: number, dx: number, isBlocked = isHouse): { x: number; z: number } => {
    const walker = { x, z: 0.95 };
    for (let i = 0; i < 60; i++) steerAround(walker, dx, 0.1, isBlocked);
    return walker;
  };
  // The right end is 1.2 away and the left one 1.6: about twelve steps of 0.1 go aside, the rest
  // past the house.
  expect(steer(0.2, 0)).toEqual({ x: expect.closeTo(1.4), z: expect.toSatisfy(z => z > 3) });
  expect(steer(-0.2, 0).x).toBeCloseTo(-1.4);
  // 0.04 to 0.1 is a slant of 0.4, above the 0.25 that counts as meaning a side, so he goes right
  // although the left end is nearer.
  expect(steer(-0.2, 0.04).x).toBeGreaterThan(1.4);
  expect(steer(0, 0, isWall)).toEqual({ x: 0, z: 0.95 });
});

test('a way is walked to its very points, and what is left of a step goes into the next part', () => {
  const walker = { x: 0, z: 0 };
  const way = [
    { x: 1, z: 0 },
    { x: 1, z: 0.8 },
  ];
  const walk = (): boolean => follow(walker, way, 0.7, isWall);
  // The array is filled from left to right, so the length is read after both walks. The second
  // spends 0.3 on reaching the first point and 0.4 on the next part.
  expect([walk(), walk(), way.length]).toEqual([true, true, 1]);
  expect(walker).toEqual({ x: 1, z: expect.closeTo(0.4) });
  expect([walk(), way.length, walker]).toEqual([true, 0, { x: 1, z: 0.8 }]);
  way.push({ x: 1, z: 3 });
  expect([walk(), way.length]).toEqual([false, 1]);
});

test('who is stuck finds the nearest free ring, or nothing far and wide', () => {
  const house = (x: number, z: number): boolean => Math.abs(x) > 1.4 || Math.abs(z) > 1.4;
  const exit = freePointAround({ x: 0, z: 0 }, house);
  // The rings at 0.5 and 1 lie wholly inside the house; the third, at 1.5, is the first to reach
  // past 1.4.
  expect(Math.hypot(exit?.x ?? 0, exit?.z ?? 0)).toBeCloseTo(1.5);
  expect(freePointAround({ x: 0, z: 0 }, () => false)).toBeNull();
});
