import { expect, test } from 'vitest';
import { freePointAround, slide } from './movementRules';

/** A wall along x, from z = 1 on, with a second one from x = 3 on. */
const isWall = (x: number, z: number): boolean => z > 1 || x > 3;

test('a walker slides along a wall, and is told when nothing is left', () => {
  const walker = { x: 0, z: 0.9 };
  expect(slide(walker, 0.5, 0.5, isWall)).toBe(true);
  expect(walker).toEqual({ x: 0.5, z: 0.9 });

  const cornered = { x: 2.9, z: 0.9 };
  expect(slide(cornered, 0.5, 0.5, isWall)).toBe(false);
  expect(cornered).toEqual({ x: 2.9, z: 0.9 });
  expect(slide({ x: 0, z: 0.9 }, 0.001, 0.5, isWall)).toBe(false);
});

test('who is stuck finds the nearest free ring, or nothing far and wide', () => {
  const house = (x: number, z: number): boolean => Math.abs(x) > 1.4 || Math.abs(z) > 1.4;
  const exit = freePointAround({ x: 0, z: 0 }, house);
  expect(Math.hypot(exit?.x ?? 0, exit?.z ?? 0)).toBeCloseTo(1.5);
  expect(freePointAround({ x: 0, z: 0 }, () => false)).toBeNull();
});
