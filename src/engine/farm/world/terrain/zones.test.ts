/*
 * Checks how ownership, the fixed rows and the land for sale follow from the saved list of zones.
 * Tests push keys straight into farmState.zones; the next question about ownership notices the new
 * length, or another array, and builds its list again. The coast and cold rows are worked out at
 * the first question and written into the save, so the order of asking and buying matters.
 */
import { beforeEach, expect, test } from 'vitest';
import { allSpots, spotById } from '../../core/ground/spots';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { frontierEdge, frontierZones } from './frontier';
import { seaBridgeColumns } from './seaBridges';
import { coastRow, coldRow, fixRows, isOwnedAt, isZoneOwned, ownedZones, zoneAt } from './zones';

beforeEach(() => setFarmState(newFarmState()));

const keys = (zones: readonly { key: string }[]): string[] => zones.map(zone => zone.key);

test('the coast and the cold lands begin beyond all land that is owned, and then stay', () => {
  expect([coastRow(), coldRow()]).toEqual([3, -3]);
  farmState.zones.push('0,5', '0,-6');
  expect([coastRow(), coldRow()]).toEqual([3, -3]);
  // The coast becomes 1 + max(2, 1, 4, -3, 0) = 5 and the cold row min(-2, -3) - 1 = -4. A key
  // that names no cell counts as row 0.
  setFarmState({ ...newFarmState(), zones: ['0,1', '0,4', '1,-3', 'no zone'] });
  expect([coastRow(), coldRow()]).toEqual([5, -4]);
  expect(farmState).toMatchObject({ coastJ: 5, coldJ: -4 });
});

test('what lies beside the own land is for sale, nearest to the middle', () => {
  expect(keys(frontierZones())).toEqual(['-1,0', '1,0', '0,-1', '0,1']);
  farmState.zones.push('1,0', '1,1');
  expect(keys(ownedZones())).toEqual(['0,0', '1,0', '1,1']);
  // Nearness counts steps, |i| + |j|: three zones at one step, two at two, two at three. By length
  // -1,0 (20 away) would come after 0,-1 (16.5 away).
  expect(keys(frontierZones())).toEqual(['-1,0', '0,-1', '0,1', '2,0', '1,-1', '2,1', '1,2']);
  expect(frontierEdge(zoneAt(0, 1))).toEqual({ x: 0, z: 10.75, d: 0 });
  expect(frontierEdge(zoneAt(2, 1))).toEqual({ x: 26.25, z: 16.5, d: 2 });
  expect(frontierEdge(zoneAt(1, 0))).toBeNull();
  expect(frontierEdge(zoneAt(4, 0))).toBeNull();
});

test('nobody can buy the open sea, and a bridge leads to the land behind the strait', () => {
  // Must come before the push: with row 7 owned and no coast saved yet, the coast would move to 1
  // + 7 = 8.
  fixRows();
  farmState.zones.push('-3,7');
  expect(zoneAt(-3, 8).sea).toBe(true);
  expect(keys(frontierZones())).not.toContain('-3,8');
  expect(seaBridgeColumns()).toContain(0);
  expect(frontierEdge(zoneAt(0, 7))).toBeNull();
  setFarmState({ ...newFarmState(), bridges: { 0: 1 } });
  expect(keys(frontierZones())).toContain('0,7');
  expect(frontierEdge(zoneAt(0, 7))).toMatchObject({ x: 0, d: 6 });
});

test('bought land brings its spots at once', () => {
  expect(allSpots()).toHaveLength(10);
  // Asking before the purchase makes the ownership list, so the checks below also show that a push
  // renews it.
  expect(isOwnedAt(20, 0)).toBe(false);
  farmState.zones.push('1,0');
  expect(allSpots()).toHaveLength(22);
  expect(spotById('1,0:21')).toMatchObject({ x: 23.6 });
  expect([isOwnedAt(20, 0), isZoneOwned('1,0'), isZoneOwned('0,0'), isZoneOwned('2,0')]).toEqual([
    true,
    true,
    true,
    false,
  ]);
});
