// Who may stand where on a farm with one zone, and how walkers get about on it.
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { frontierZones } from '../../world/terrain/frontier';
import { riverCourse, riverLineZ } from '../../world/terrain/rivers';
import { zoneAt } from '../../world/terrain/zones';
import type { FarmHelper } from '../crew/helpers';
import type { HelperTask } from '../crew/tasks';
import type { Producer } from '../production/producers';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { addFootprint, hitsFootprint, removeFootprints } from './footprints';
import { isBlocked, isOutsideFarm } from './groundTests';
import { type Walker, walkTo } from './walking';

// Footprints and the farm's state outlive a test, so walls and bought zones of one would stand in
// the way of the next.
beforeEach(() => {
  setFarmState(newFarmState());
  removeFootprints(() => true);
  // The land around is there once somebody has asked what is for sale.
  frontierZones();
});

// The last two columns are isBlocked and isOutsideFarm. They differ where something stands on the
// farm's own land: the pen spans x 3.4 to 10.4 and z −8.6 to −3.6, so (5, −6) stops the farmer but
// isn't outside.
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
  // Steps of 0.05 s at speed 3 are 0.15 units long. A result equal to the limit means that walkTo
  // never gave true.
  for (let time = 0; time < limit; time += 0.05) {
    if (walkTo(walker, x, z, 3, 0.05)) return time;
    check?.();
  }
  return limit;
}

test('a walker goes around a row of houses, and stops where he was sent', () => {
  // The row fills x −9 to 3 and z 3.5 to 4.5. Around its west end the way is some 12.4 units,
  // about 4 s.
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
  // Who is inside a footprint may take any step, so he goes straight out: 4.8 units in about 1.6
  // s.
  expect(walk(walkerAt(0.2, 0), 5, 0, 10)).toBeLessThan(3);
  // The goal lies 0.2 inside the wall at x = 1.5. Steps that end within 0.6 of the goal may enter
  // a footprint.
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
  // A look comes about every 2.2 s. The first only notes his place, the next three find him stuck,
  // and the last of these drops the task: near 9 s. walkTo gives true then, though he hasn't
  // arrived.
  expect(walk(own, 9, 5, 20)).toBeLessThan(10);
  expect([own.task, producer.claim]).toEqual([null, undefined]);

  const ordered = walkerAt(0, 0, { type: 'go', x: 9, z: 5, manual: true });
  // A manual task is kept however often he is found stuck, so the walk runs to its limit.
  expect(walk(ordered, 9, 5, 20)).toBe(20);
  expect(ordered.task).not.toBeNull();
});

/** South of the start, with a river whose source and end are both in it, and its bridge in the middle. */
function buyRiver(): (place: { x: number; z: number }) => boolean {
  farmState.zones.push('0,1', '0,2');
  const zone = zoneAt(0, 1);
  const { from, to, halfWidth } = riverCourse(zone);
  return ({ x, z }) => Math.abs(x) > 1 && x > from && x < to && Math.abs(z - riverLineZ(zone, x)) < halfWidth - 0.05;
}

test.each([
  ['over the bridge', 5, 13, 5, 20, 9],
  ['around the source', -11, 13, -11, 20, 6],
  ['along the bank, when he is sent into the water', 5, 13, 5, 17, 3],
  ['to the bank first, when he stands in the water', 5, 17.4, 5, 13, 9],
])('walkers go %s', (_, x, z, toX, toZ, seconds) => {
  const isInWater = buyRiver();
  const walker = walkerAt(x, z);
  let [wet, dry] = [0, 0];
  const time = walk(walker, toX, toZ, 20, () => {
    if (isInWater(walker.o.position)) wet++;
    else dry++;
  });
  expect(time).toBeLessThan(seconds);
  // Who starts in the water may still be found in it after two steps, the others not once.
  expect(wet).toBeLessThan(isInWater({ x, z }) ? 3 : 1);
  expect(dry).toBeGreaterThan(5);
});

test('where no bridge can be reached they wade', () => {
  const isInWater = buyRiver();
  // The walls shut the bridge in the middle and the land around both ends of the river, so the
  // search for a dry way fails and a route through the water is taken.
  for (const x of [-12.5, 0, 12.5]) addFootprint(x, 16.5, 3.5, 4, 'muro', true);
  const walker = walkerAt(5, 13);
  let wet = 0;
  const time = walk(walker, 5, 20, 20, () => {
    if (isInWater(walker.o.position)) wet++;
  });
  expect(time).toBeLessThan(5);
  expect(wet).toBeGreaterThan(0);
});
