// Ways over small maps, each drawn as it lies: x goes right, z goes down, a cell is half a unit.
import { expect, test, vi } from 'vitest';
import type { Point } from '../math';
import { findPath, hasLineOfSight, type Walkable } from './findPath';

const everywhere: Walkable = () => true;

/** Walls of the map block their cell; beyond it all is blocked. */
function walkableOn(...rows: string[]): Walkable {
  return (x, z) => rows[Math.round(2 * z)]?.[Math.round(2 * x)] === '.';
}

/** The way, its start included, as a walker goes it. */
function wayFrom(from: Point, to: Point, walkable: Walkable): Point[] {
  const path = findPath(from.x, from.z, to.x, to.z, walkable);
  if (!path) throw new Error('no way');
  return [from, ...path];
}

test('an open way is one straight line to the very point', () => {
  expect(findPath(0, 0, 4.1, 2.3, everywhere)).toEqual([{ x: 4.1, z: 2.3 }]);
});

test('a way leads around walls, without cutting their corners, and each of its points is in sight of the one before', () => {
  const map = walkableOn(
    '.........', //
    '.#######.',
    '.......#.',
    '######.#.',
    '.......#.',
  );
  const way = wayFrom({ x: 0, z: 2 }, { x: 4, z: 2 }, map);
  expect(way.at(-1)).toEqual({ x: 4, z: 2 });
  way.slice(1).forEach((point, n) => {
    expect(map(point.x, point.z)).toBe(true);
    expect(hasLineOfSight(way[n] ?? point, point, map)).toBe(true);
  });
  expect(way.length).toBeLessThan(9);
});

test.each([
  ['two blocked cells that touch by their corners', walkableOn('.##', '#..'), { x: 1, z: 0.5 }],
  ['a wall', walkableOn('.#.', '.#.'), { x: 1, z: 0 }],
  ['a goal more than seven cells deep in something', walkableOn('.#################'), { x: 8.5, z: 0 }],
  ['more cells than allowed', everywhere, { x: 300, z: 300 }],
  ['a goal that is no place', everywhere, { x: Number.NaN, z: 0 }],
])('there is no way past %s', (_, walkable, goal) => {
  expect(findPath(0, 0, goal.x, goal.z, walkable)).toBeNull();
});

test('a goal inside of something becomes the free place beside it that is nearest to the start', () => {
  const house: Walkable = (x, z) => Math.abs(x - 5) > 1.2 || Math.abs(z) > 1.2;
  expect(findPath(0, 0, 5, 0, house)?.at(-1)).toEqual({ x: 3.5, z: 0 });
  expect(findPath(10, 0, 5, 0, house)?.at(-1)).toEqual({ x: 6.5, z: 0 });
});

test('dear ground is gone around, and only the turns of such a way are left', () => {
  const cost = (x: number, z: number): number => (Math.abs(x - 3) < 1.5 && z < 2 ? 10 : 1);
  const path = findPath(0, 0, 6, 0, everywhere, { cellSize: 1, cost }) ?? [];
  expect(path.some(({ z }) => z >= 2)).toBe(true);
  expect(path.length).toBeLessThan(7);
});

test('where no way leads to a goal, one that leads near it will do for who asks for that', () => {
  const moat: Walkable = (x, z) => Math.hypot(x - 10, z) > 2 || Math.hypot(x - 10, z) < 1;
  const sea: Walkable = x => x < 5;
  expect(findPath(0, 0, 10, 0, moat, { orNear: true })?.at(-1)).toEqual({ x: 8, z: 0.5 });
  expect(findPath(0, 0, 20, 3, sea, { orNear: true })?.at(-1)).toEqual({ x: 4.5, z: 3 });
  expect(findPath(0, 0, 20, 3, sea)).toBeNull();
});

test('hardly any place is asked twice, and a search ends at its limit', () => {
  const asked = vi.fn((x: number, z: number) => Math.hypot(x - 10, z) > 2 || Math.hypot(x - 10, z) < 1);
  expect(findPath(0, 0, 10, 0, asked)).toBeNull();
  const places = asked.mock.calls.map(place => place.join());
  expect(places.length).toBeLessThan(1.1 * new Set(places).size);
  const wall: Walkable = (x, z) => Math.abs(x - 10) > 1 || z > 3;
  expect([40, 4000].map(mostSteps => findPath(0, 0, 20, 0, wall, { mostSteps }) !== null)).toEqual([false, true]);
});
