/*
 * Checks where hordes gather: the fronts lie off the owned land, close together, and a purchase
 * shifts them only a little. Each test starts with no fronts and a fresh farm, since both live in
 * module state. The choice is random, so the first test repeats it twenty times.
 */
import { beforeEach, expect, test } from 'vitest';
import { distance } from '../core/math';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { isOwnedAt, zoneUnder } from '../world/terrain/zones';
import { chooseFronts, forgetFronts, fronts, keepFrontsOutside, placeToCome } from './fronts';

const zones = ['1,0', '2,0', '3,0', '4,0', '5,0', '-1,0', '-2,0', '-3,0', '0,1', '0,2', '0,3', '0,4'];

beforeEach(() => {
  forgetFronts();
  setFarmState({ ...newFarmState(), zones: [...zones], coastJ: 3, coldJ: -3 });
});

test.each(['zumbi', 'mar'] as const)('%s: all come from a few places side by side, beyond the border', type => {
  for (let turn = 0; turn < 20; turn++) {
    chooseFronts(type);
    const [first] = fronts;
    if (!first) expect.fail('from nowhere');
    expect(fronts.length).toBeLessThan(4);
    expect(fronts.filter(({ x, z }) => isOwnedAt(x, z) || distance({ x, z }, first) > 20)).toEqual([]);
    const place = placeToCome(type);
    // placeToCome shifts a front by up to 1 on each axis, so the farthest is √2, about 1.41.
    expect(Math.min(...fronts.map(front => distance(front, place)))).toBeLessThan(1.5);
  }
});

test('when the player buys the land that they would come from, they come from beside it', () => {
  chooseFronts('zumbi');
  const [first = { x: 0, z: 0 }] = fronts;
  farmState.zones.push(zoneUnder(first.x, first.z)?.key ?? '');
  keepFrontsOutside();
  const [next = { x: 0, z: 0 }] = fronts;
  expect(isOwnedAt(next.x, next.z)).toBe(false);
  expect(distance(next, first)).toBeLessThan(25);
});
