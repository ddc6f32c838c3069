/*
 * Checks the rules for fees, gaps and ground with numbers small enough to follow by hand. The golf
 * test chains two of them: the area over its spots is what the course is then laid on.
 */
import { expect, test } from 'vitest';
import { areaOver, feeToMove, gapBetween, golfCourseOn } from './buildingRules';

test('moving costs a part of the price, by level, at least 50', () => {
  // For 500 at level 1 the fee is 75, rounded to 80; for 100 it falls below the floor and becomes
  // 50.
  expect([feeToMove(1000, 2), feeToMove(100, 1), feeToMove(500, 1), feeToMove(12_000, 3)]).toEqual([300, 50, 80, 5400]);
});

test('plots 3.6 apart have a gap of 0.9 between them, farther or slanting ones none', () => {
  const plot = { x: 0, z: 0 };
  expect(gapBetween(plot, { x: -3.6, z: 0 })).toEqual({ x: -1.8, z: 0, w: expect.closeTo(0.9), d: 2.8 });
  expect(gapBetween(plot, { x: 0, z: 4 })).toEqual({ x: 0, z: 2, w: 2.8, d: expect.closeTo(1.3) });
  expect(gapBetween(plot, { x: 0, z: 4.3 })).toBeUndefined();
  expect(gapBetween(plot, { x: 3.6, z: 0.4 })).toBeUndefined();
});

test('a golf course runs out and back over three spots', () => {
  const area = areaOver([
    { x: 7, z: 3.4 },
    { x: 3.4, z: 3.4 },
    { x: 10.6, z: 3.4 },
  ]);
  expect(area).toEqual({ x: 7, z: 3.4, w: expect.closeTo(10), d: 2.8 });
  const { cells, cellSize, windmills } = golfCourseOn(area);
  // A length of 10 holds 7 cells of at least 1.3, so cell 6 ends the way out and cell 7 starts
  // back beside it.
  expect([cells.length, cells[6], cells[7], cells.at(-1)]).toEqual([14, [6, 0], [6, 1], [0, 1]]);
  expect(cellSize).toBeCloseTo(10 / 7);
  expect(windmills).toEqual([2, 9]);
  expect(golfCourseOn({ ...area, w: 2.8, d: 10 }).cells[1]).toEqual([0, 1]);
});
