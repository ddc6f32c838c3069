/*
 * Runs the planner on zones from makeZone and checks what comes back: ids numbered in list order,
 * gaps between things, distance from the river, and the counts and coins of zone 0,0. No save or
 * scene is set up, because planZone takes all it needs as arguments. Each test therefore has to
 * gather the `taken` rectangles itself, as the planner learns of roads and pads only through them.
 */
import { expect, test } from 'vitest';
import {
  cowMergePadPos,
  cowPadPos,
  farmhousePos,
  hirePadPos,
  penGate,
  salesPoint,
  startPen,
  startRoads,
} from '../../core/ground/places';
import { buildSpots } from '../../core/ground/spots';
import { distance } from '../../core/math';
import type { Spot, Zone } from '../terrain/zone';
import { makeZone } from '../terrain/zoneRules';
import { hasObstacles, planZone } from './obstaclePlan';

const around = (spots: readonly Spot[]) => spots.map(({ x, z }) => ({ x, z, w: 3, d: 3 }));

function planOf(zone: Zone) {
  const taken = [...around(zone.spots), ...[zone.road, zone.road2].filter(road => road !== undefined)];
  return planZone(zone, zone.spots, taken);
}

test('nothing of a plan stands on a road, on another thing or in the river, and all is numbered in a row', () => {
  let rivers = 0;
  // No zone here is 0,0, so the planner's special counts for the centre stay out of it, and each
  // zone's own spots are the right ones to pass.
  for (let i = -4; i <= 4; i++) {
    for (const j of [-2, -1, 1, 2]) {
      const zone = makeZone(i, j, 3, -3);
      if (!hasObstacles(zone)) continue;
      const { obstacles, trees, fruitTrees } = planOf(zone);
      expect(obstacles.map(({ id }) => id)).toEqual(obstacles.map((_, k) => `${i},${j}#${k}`));
      expect(trees.map(({ id }) => id)).toEqual(trees.map((_, n) => `${i},${j}#t${n}`));
      expect(obstacles.some(({ spot }) => spot !== null && spot === zone.ruin?.spot)).toBe(false);

      // Things on a spot are put there without any distance check, so only the others are tested
      // for their gaps; `all` still has them as neighbours to keep away from.
      const free = [...obstacles.filter(({ spot }) => !spot), ...trees, ...fruitTrees];
      const all = [...obstacles, ...trees, ...fruitTrees];
      for (const thing of free) {
        const others = all.filter(other => other !== thing);
        expect(Math.min(...others.map(({ x, z }) => Math.hypot(x - thing.x, z - thing.z)))).toBeGreaterThanOrEqual(2);
        // With a river a draw less than 2 from the middle line is refused, so exactly 2 is
        // allowed. Elsewhere only the rectangles in `taken` push things off the middle.
        if (zone.river) expect(Math.abs(thing.z - zone.z)).toBeGreaterThanOrEqual(2);
        else expect(Math.abs(thing.z - zone.z)).toBeGreaterThan(0.8);
      }
      if (zone.river) rivers++;
    }
  }
  // Without a river among these zones the stricter branch above would never have run.
  expect(rivers).toBeGreaterThan(0);
});

test('the start zone has its rocks on spots, six beside them, four trees and a fruit tree', () => {
  const zone = makeZone(0, 0, 3, -3);
  const { obstacles, trees, fruitTrees } = planZone(zone, buildSpots, [...startRoads, ...around(buildSpots)]);
  expect(obstacles.filter(({ spot }) => !spot)).toHaveLength(6);
  expect(trees).toHaveLength(4);
  expect(fruitTrees).toHaveLength(1);
  const found = obstacles.filter(({ coins }) => coins > 0).map(({ coins }) => coins);
  // The amount is 15 plus the whole part of a hash times 80: a hash of 0.5 gives 55, and one just
  // under 1 gives 94.
  expect(Math.min(...found)).toBeGreaterThanOrEqual(15);
  expect(Math.max(...found)).toBeLessThan(95);
});

test('a tree that would stand before the gate of the starting pen stands beside the pen', () => {
  const pen = { ...startPen, x: startPen.x0 + startPen.w / 2, z: startPen.z0 + startPen.d / 2 };
  const beds = { x: -9, z: -2.8, w: 6, d: 3 };
  const fixed = [farmhousePos, hirePadPos, cowPadPos, cowMergePadPos, salesPoint].map(at => ({ ...at, w: 3, d: 3 }));
  const taken = [...startRoads, ...around(buildSpots), ...fixed, pen, beds];
  const { trees } = planZone(makeZone(0, 0, 3, -3), buildSpots, taken);
  // A tree drawn nearer than 2 to the gate is moved to 1.4 left of the pen, halfway along its
  // depth.
  expect(Math.min(...trees.map(tree => distance(tree, penGate)))).toBeGreaterThan(2);
});
