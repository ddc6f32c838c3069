// Who may stand where on a farm with one zone, and how walkers get about on it.
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { frontierZones } from '../../world/terrain/frontier';
import type { FarmHelper } from '../crew/helpers';
import type { HelperTask } from '../crew/tasks';
import type { Producer } from '../production/producers';
import { newFarmState, setFarmState } from '../save/state';
import { addFootprint, hitsFootprint, removeFootprints } from './footprints';
import { isBlocked, isOutsideFarm } from './groundTests';
import { type Walker, walkTo } from './walking';

beforeEach(() => {
  setFarmState(newFarmState());
  removeFootprints(() => true);
  // The land around is there once somebody has asked what is for sale.
  frontierZones();
});

test.each([
  ['the open ground', -1.2, 1.2, false, false],
  ['the cows’ pen', 5, -6, true, false],
  ['a house', 8, 5, true, false],
  ['the pad that sells the next zone', 14.8, 0, false, false],
  ['a zone of somebody else', 16, 0, true, true],
  ['the side of such a zone without a pad', 14.8, 4, true, true],
])('%s', (_, x, z, blocked, outside) => {
  addFootprint(8, 5, 2, 2, 'casa', true);
  expect([isBlocked(x, z), isOutsideFarm(x, z)]).toEqual([blocked, outside]);
});

function walkerAt(x: number, z: number, task: HelperTask | null = null): Walker & { steps: boolean[] } {
  const o = new Group();
  o.position.set(x, 0, z);
  return {
    o,
    task,
    steps: [],
    setMoving(on) {
      this.steps.push(on);
    },
  };
}

/** Seconds until he arrives; his way is checked on each step. */
function walk(walker: Walker, x: number, z: number, limit: number, check?: () => void): number {
  for (let time = 0; time < limit; time += 0.05) {
    if (walkTo(walker, x, z, 3, 0.05)) return time;
    check?.();
  }
  return limit;
}

test('a walker goes around a row of houses, and stops where he was sent', () => {
  addFootprint(-3, 4, 12, 1, 'casas', true);
  const walker = walkerAt(-4, 2);
  const time = walk(walker, -4, 6.5, 30, () => {
    const { x, z } = walker.o.position;
    expect(hitsFootprint(x, z, 0.12)).toBe(false);
  });
  expect(time).toBeLessThan(12);
  expect(walker.o.position.distanceTo(new Group().position.set(-4, 0, 6.5))).toBeLessThan(0.15);
  expect(walker.steps.at(-1)).toBe(false);
});

test('whoever was built upon walks out, and work at a wall is in reach', () => {
  addFootprint(0, 0, 3, 3, 'casa', true);
  expect(walk(walkerAt(0.2, 0), 5, 0, 10)).toBeLessThan(3);
  expect(walk(walkerAt(5, 0), 1.3, 0, 10)).toBeLessThan(3);
});

test('who is locked in gives up the task that he chose himself, and never one that the player gave', () => {
  // Too thick to be jumped over, with a room in the middle.
  for (const [x, z, w, d] of [
    [-3.4, 0, 6, 13],
    [3.4, 0, 6, 13],
    [0, -3.4, 0.8, 6],
    [0, 3.4, 0.8, 6],
  ] as const) {
    addFootprint(x, z, w, d, 'muro', true);
  }
  const producer = {} as Producer;
  const own = walkerAt(0, 0, { type: 'get', producer });
  producer.claim = own as unknown as FarmHelper;
  expect(walk(own, 9, 5, 20)).toBeLessThan(10);
  expect([own.task, producer.claim]).toEqual([null, undefined]);

  const ordered = walkerAt(0, 0, { type: 'go', x: 9, z: 5, manual: true });
  expect(walk(ordered, 9, 5, 20)).toBe(20);
  expect(ordered.task).not.toBeNull();
});
