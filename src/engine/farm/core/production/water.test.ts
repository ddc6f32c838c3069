/*
 * Checks how much water a farm can hold and gain, what a pump draws near a river, when water
 * counts as short, and which advice is given then. Every test starts from a new farm and changes
 * farmState directly, since the functions read it at each call. buyRiver gives the farm a zone
 * with a river for the tests that need one.
 */
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { riverLineZ } from '../../world/terrain/rivers';
import type { Zone } from '../../world/terrain/zone';
import { zoneAt } from '../../world/terrain/zones';
import { session } from '../save/session';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { nearRiver, tickPump, waterCap, waterRate } from './water';
import { runsShort, waysToWater } from './waterWatch';

beforeEach(() => {
  setFarmState({ ...newFarmState(), coastJ: 3, coldJ: -3 });
  // Visitors see the machines run too, but no drops fly.
  session.visitId = 'x';
});

function buyRiver(): Zone {
  // Looks through two rows of 20 cells, from -10 to 9, and makes the first fitting zone the farm's
  // only one.
  const cells = Array.from({ length: 40 }, (_, n) => zoneAt((n % 20) - 10, n < 20 ? 1 : 2));
  const zone = cells.find(({ river, big }) => river && !big);
  if (!zone) throw new Error('no river in sight');
  farmState.zones = [zone.key];
  return zone;
}

test('each kind of building adds its room and its flow', () => {
  expect([waterCap(), waterRate()]).toEqual([15, 0.25]);
  farmState.built = { a: 'caixa', b: 'caixa', c: 'poco', d: 'bomba', e: 'pipa', f: 'coletor', g: 'casa' };
  Object.assign(farmState.lvl, { b: 2, c: 3 });
  farmState.damaged.a = true;
  expect(waterCap()).toBe(15 + 30 + 105 + 5 + 20 + 60 + 40);
  // All of the 0.25 * 12 comes from the well of level 3: once that is broken, only the first 0.25
  // is left.
  expect(waterRate()).toBe(0.25 + 0.25 * 12);
  // What is broken still holds water, but gives none.
  farmState.damaged.c = true;
  expect(waterRate()).toBe(0.25);
  farmState.damaged = {};
  buyRiver();
  expect(waterCap()).toBe(15 + 30 + 105 + 5 + 20 + 60 + 40 + 20);
  expect(waterRate()).toBe(0.25 + 0.25 * 12 + 0.5);
});

test('pumps near a river of the farm fill fast, and never beyond the room there is', () => {
  const zone = buyRiver();
  const line = riverLineZ(zone, zone.x);
  const pump = new Group();
  // One second from an empty stock, so the result is the flow per second, unless the cap cuts it.
  const flow = (away: number, factor: number): number => {
    pump.position.set(zone.x, 0, line + away);
    farmState.res.agua = 0;
    tickPump(pump, factor, 1);
    return farmState.res.agua;
  };
  // The edge lies between 4.9 and 5.1 from the river's line: within it factor 1 gives 2 and factor
  // 3.5 gives 7, beyond it only 0.3.
  expect([flow(4.9, 1), flow(4.9, 3.5), flow(5.1, 1), flow(0, 1000)]).toEqual([2, 7, 0.3, waterCap()]);
  expect([nearRiver(zone.x, line + 1.1), nearRiver(zone.x, line + 1.3)]).toEqual([true, false]);
  farmState.zones = [];
  expect(nearRiver(zone.x, line)).toBe(false);
});

test('water is short when too many beds wait for it, and until there is plenty again', () => {
  const room = 20;
  expect(runsShort({ amount: 5, room, thirsty: 6 }, false)).toBe(true);
  expect(runsShort({ amount: 7, room, thirsty: 6 }, false)).toBe(false);
  expect(runsShort({ amount: 2, room, thirsty: 3 }, false)).toBe(false);
  expect(runsShort({ amount: 0, room, thirsty: 3 }, false)).toBe(true);
  // The last argument says that water was short already. Then 9 of 20 isn't enough to end it, even
  // with no thirsty bed, but 10 is.
  expect(runsShort({ amount: 9, room, thirsty: 0 }, true)).toBe(true);
  expect(runsShort({ amount: 10, room, thirsty: 9 }, true)).toBe(false);
});

test('what brings most water comes first, and only what the farm can still get', () => {
  const told = (): string => waysToWater().join('\n');
  expect(told()).toMatch(/^Fique junto de um poço.*\nUm Poço.*\nLibere 🌿 Trilha \(900 🪙\).*\nCom um Barômetro/);
  Object.assign(farmState, { zones: ['0,1'], built: { a: 'poco' }, mini: { b: 'barometro' } });
  // The closing $ lets nothing follow the line about the river, so the barometer that the farm now
  // has is no longer advised.
  expect(told()).toMatch(/^Entre no seu rio.*\nMais um Poço.*\nLibere .* rio[^\n]*$/);
});
