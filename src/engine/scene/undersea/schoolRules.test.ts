/*
 * Moves schools in steps of 0.05 seconds and checks their speeds, how far they stray, and their
 * flight from a player. `newSchool` places and paces its fish by chance, so the checks are limits
 * and not exact values. `stepSchool` fills the grid itself, so an empty one is enough.
 */
import { Vector3 } from 'three';
import { expect, test } from 'vitest';
import { fastest, newSchool, SchoolGrid, stepSchool } from './schoolRules';

const spec = { center: [0, 5, 0], size: 40, spawnBounds: [4, 2, 4], minSpeed: 0.3, maxSpeed: 1, radius: 8 } as const;
const habits = { speedScale: 2, separation: 1.6, alignment: 1, cohesion: 0.7, follow: 0.8 };

test('fish keep to their speeds, on their round and fleeing, and none is ever lost', () => {
  const school = newSchool(spec, 1);
  const [first, second] = school.fish;
  if (!first || !second) throw new Error('no fish');
  // Two in one place, one that stands still, and a player right in it.
  second.position.copy(first.position);
  first.velocity.set(0, 0, 0);
  const player = first.position.clone();
  const grid = new SchoolGrid();
  /** Parts of each fish's top speed, and how far they get. */
  const speeds: number[] = [];
  const distances: number[] = [];
  for (let time = 0; time < 60; time += 0.05) {
    stepSchool(school, grid, habits, time, 0.05, player);
    for (const { position, topSpeed, velocity } of school.fish) {
      // The 2 has to match `speedScale` in `habits`; the share then runs from 0.45 to 1, and the
      // limits below leave room for rounding.
      speeds.push(velocity.length() / fastest(topSpeed, 2));
      distances.push(position.distanceTo(school.center));
    }
  }
  speeds.sort((a, b) => a - b);
  expect(speeds[0]).toBeGreaterThan(0.4499);
  expect(speeds.at(-1)).toBeLessThan(1.0001);
  // A distance that is not a number fails here too.
  expect(distances.every(distance => distance < 50)).toBe(true);
});

test('a fish swims away from a player who comes near', () => {
  const school = newSchool({ ...spec, size: 1 }, 0);
  const [fish] = school.fish;
  if (!fish) throw new Error('no fish');
  const player = fish.position.clone().add(new Vector3(0.5, 0, 0));
  const grid = new SchoolGrid();
  // One second in all, begun half a unit away, where fish flee within three.
  for (let i = 0; i < 20; i++) stepSchool(school, grid, habits, 0, 0.05, player);
  expect(fish.position.distanceTo(player)).toBeGreaterThan(2);
});
