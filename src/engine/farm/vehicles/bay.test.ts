// Where a boat may go before any sea was bought.
import { beforeEach, expect, test } from 'vitest';
import { findPath } from '../core/ground/findPath';
import { isBlocked } from '../core/ground/groundTests';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { isShippingLane } from '../wild/openWater';
import { coastAt } from '../world/terrain/coast';
import { zoneCentreX, zoneKey } from '../world/terrain/zoneRules';
import { coastRowAt } from '../world/terrain/zones';
import { berthAt } from './berth';
import { setDrivenVehicle } from './driven';

/**
 * Sixteen columns, from -8 to 7; the test also buys the one after each, up to 8.
 */
const columns = Array.from({ length: 16 }, (_, n) => n - 8);

beforeEach(() => {
  setFarmState(newFarmState());
  // The boat is vehicle 0 and is being driven, which is what opens the water to `isBlocked`.
  farmState.vehicles.push({ type: 'barco', x: 0, z: 0, ry: 0 });
  setDrivenVehicle(0);
});

function buyBeaches(...of: number[]): void {
  farmState.zones.push(...of.map(i => zoneKey(i, coastRowAt(i))));
}

test('the bay lies before the own beach, for boats only, and no strange boat comes near it', () => {
  buyBeaches(1);
  const x = zoneCentreX(1);
  const at = (away: number): boolean => !isBlocked(x, coastAt(x) + away);
  // Sand is closed to the boat, and the bay ends between 7.4 and 8.5.
  expect([-1, 0.1, 4, 7.4, 8.5].map(at)).toEqual([false, true, true, true, false]);
  expect(isBlocked(zoneCentreX(3), coastAt(zoneCentreX(3)) + 2)).toBe(true);
  // At 9 the bay is already over, yet strange boats still keep away; at 11 they may pass.
  expect([4, 9, 11].map(away => isShippingLane(x, coastAt(x) + away))).toEqual([false, false, true]);
  // With nobody driving, the same water blocks again.
  setDrivenVehicle(null);
  expect(at(2)).toBe(false);
});

test.each(columns)('from the beach of column %i one sails to the next, however far out that lies', column => {
  buyBeaches(column, column + 1);
  const [from, to] = [column, column + 1].map(i => berthAt(zoneCentreX(i)));
  if (!from || !to) throw new Error('no berths');
  // Cells of 0.25 are fine enough for the narrow way around a beach that lies farther out.
  const way = findPath(from.x, from.z, to.x, to.z, (x, z) => !isBlocked(x, z), { cellSize: 0.25, margin: 12 });
  // The path has to end at the berth itself.
  expect(way?.at(-1)).toMatchObject(to);
});
