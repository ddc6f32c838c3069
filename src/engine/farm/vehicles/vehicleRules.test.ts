// How fast each vehicle is, where the garage puts it, who may be where with it, and what the sea pays.
import { beforeEach, expect, test } from 'vitest';
import { isBlocked } from '../core/ground/groundTests';
import { farmPlayer } from '../core/player';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { coastAt } from '../world/terrain/coast';
import { riverLineZ } from '../world/terrain/rivers';
import { coastRowAt, fixRows, zoneAt } from '../world/terrain/zones';
import { berthAt, landingAt } from './berth';
import { setDrivenVehicle, vehicleReach } from './driven';
import { exitOf, garageKinds, parkingPlace } from './garagePlan';
import { brakingSpeed, paceFactor, rollOn } from './paces';
import { bankAfter } from './seaIncome';
import { planStops } from './tripPlan';
import { vehicleKinds } from './vehicleKinds';

// The driven vehicle is an index held outside the saved state, so it must be cleared too.
// Otherwise a 0 from one test would point into the empty vehicle list of the next.
beforeEach(() => {
  setFarmState(newFarmState());
  setDrivenVehicle(null);
  fixRows();
});

const walk = 5.5;

test.each([
  ['the pick-up on a road', 'picape', true, false, true, 14.3],
  ['the pick-up over land', 'picape', false, false, false, 7.7],
  ['a horse', '', false, true, false, 8.8],
  ['somebody who runs', '', true, false, true, 9.075],
])('%s', (_, key, isOnRoad, isRiding, isRunning, speed) => {
  // The factors behind these speeds are 2.6 for the pick-up on a road, 1.4 over land, 1.6 for the
  // horse and 1.65 for the runner. A key without a kind becomes null, which stands for no vehicle.
  expect(walk * paceFactor(vehicleKinds[key] ?? null, isOnRoad, isRiding, isRunning)).toBeCloseTo(speed);
});

test('a vehicle is fast within half a second, stops as soon, and arrives slowly', () => {
  // Thirty frames of a sixtieth are the half second that is allowed. Stopping must end at exactly
  // 0, not merely come near it.
  const roll = (from: number, to: number, frames: number): number => {
    let speed = from;
    for (let frame = 0; frame < frames; frame++) speed = rollOn(speed, to, 1 / 60);
    return speed;
  };
  expect(roll(0, 14, 30)).toBeGreaterThan(13);
  expect(roll(14, 0, 30)).toBe(0);
  expect(brakingSpeed(0)).toBeLessThan(walk);
});

test('the vehicle that is driven tells how much fits in and how far it reaches', () => {
  // Read before the vehicle exists, so that the difference is the vehicle's own share of the room.
  const onFoot = farmPlayer.cap();
  farmState.vehicles.push({ type: 'carregadeira', x: 0, z: 0, ry: 0 });
  setDrivenVehicle(0);
  expect([farmPlayer.cap() - onFoot, vehicleReach()]).toEqual([16, 2.6]);
});

test('the garage sells land vehicles and parks them side by side, never one in another', () => {
  expect(garageKinds.map(([key]) => key)).toEqual(['picape', 'trator', 'carregadeira', 'caminhao']);
  const exit = exitOf({ x: 3, z: 8 });
  const parked: { x: number; z: number }[] = [];
  // Each call sees the places given out before it. From an exit at x 3, z 6.2 they are x 0.6, 3
  // and 5.4 at z 5, and the fourth starts a second row at x 0.6, z 2.4.
  for (let n = 0; n < 4; n++) parked.push(parkingPlace(exit, parked, () => true));
  expect(exit).toEqual({ x: 3, z: 6.2 });
  expect(parked.map(({ x }) => x - exit.x)).toEqual([-2.4, 0, 2.4, -2.4].map(x => expect.closeTo(x)));
  expect(parked.map(({ z }) => z)).toEqual([5, 5, 5, 2.4].map(z => expect.closeTo(z)));
  const { x, z } = parkingPlace(exit, [], (atX, atZ) => atX > 5 && atZ > 5);
  expect([x > 5, z > 5]).toEqual([true, true]);
});

const nobody = { x: 0, z: 0 };

test('a boat goes over its bay and bought water only, and comes up to the sand', () => {
  const beach = zoneAt(0, coastRowAt(0));
  const sea = zoneAt(0, coastRowAt(0) + 1);
  const shore = coastAt(sea.x);
  farmState.vehicles.push({ type: 'barco', ...nobody, ry: 0 });
  setDrivenVehicle(0);
  farmState.zones = [beach.key];
  // Asks anew at each call, so the same points can be tried again after the zones or the driver
  // have changed.
  const isFree = (z: number): boolean => !isBlocked(sea.x, z);
  const farOut = sea.z + 4;
  expect([isFree(shore - 1), isFree(farOut)]).toEqual([false, false]);
  farmState.zones = [beach.key, sea.key];
  expect([isFree(shore - 1), isFree(shore + 0.5), isFree(farOut)]).toEqual([false, true, true]);
  setDrivenVehicle(null);
  // On foot it is the other way round: the sand is free and the water blocked, although the sea
  // zone is bought.
  expect([isFree(shore - 1), isFree(sea.z)]).toEqual([true, false]);
});

test('wheels stay out of a river, unless they are in it', () => {
  const zone = Array.from({ length: 81 }, (_, n) => zoneAt((n % 9) - 4, Math.floor(n / 9) - 4)).find(
    ({ river, i }) => river && i !== 0,
  );
  if (!zone) throw new Error('no river');
  const [x, z] = [zone.x, riverLineZ(zone, zone.x)];
  farmState.zones = [zone.key];
  expect(isBlocked(x, z)).toBe(false);
  farmState.vehicles.push({ type: 'trator', ...nobody, ry: 0 });
  setDrivenVehicle(0);
  // The same point of the river is tried twice, first with the tractor far from it, then with the
  // tractor in it. Were it blocked in both cases, a vehicle that is in the water could not move
  // on.
  farmPlayer.o.position.set(0, 0, 0);
  expect(isBlocked(x, z)).toBe(true);
  farmPlayer.o.position.set(x, 0, z);
  expect(isBlocked(x, z)).toBe(false);
});

test('one gets off a boat on the sand and on islands, wherever the coast runs', () => {
  for (let x = -60; x <= 60; x += 1.7) {
    const shore = coastAt(x);
    // From a berth he lands 0.2 beyond the coast line. Somebody 0.3 beyond it stays where he is,
    // and at 1.6 the sand is too far.
    expect(landingAt(berthAt(x))).toEqual({ x, z: expect.closeTo(shore + 0.2) });
    expect(landingAt({ x, z: shore + 0.3 })).toEqual({ x, z: shore + 0.3 });
    expect(landingAt({ x, z: shore + 1.6 })).toBeUndefined();
  }
  const island = Array.from({ length: 400 }, (_, n) => zoneAt((n % 40) - 20, 4 + Math.floor(n / 40))).find(
    zone => zone.island && !zone.rect,
  );
  if (!island) throw new Error('no island');
  // Five from the island's middle there is no landing until the island is bought. Then he is put
  // four from the middle.
  const beside = { x: island.x - 5, z: island.z };
  expect(landingAt(beside)).toBeUndefined();
  farmState.zones = [island.key];
  expect(landingAt(beside)).toEqual({ x: expect.closeTo(island.x - 4), z: island.z });
});

test('a floating bar earns twice as much at night, up to ten minutes’ worth', () => {
  const bar = { seaIncome: 6, night: true };
  // A round pays 6 × 5 = 30 by day and twice that at night. 3590 + 60 would be 3650, but the bank
  // ends at 6 × 600 = 3600.
  expect([bankAfter(0, bar, false), bankAfter(0, bar, true), bankAfter(3590, bar, true)]).toEqual([30, 60, 3600]);
  // What several buildings had before they became one stays.
  expect(bankAfter(5000, bar, true)).toBe(5000);
});

test('the boat passes all buildings that wait, and comes back the way it went', () => {
  const zone = { x: 0, z: 50 };
  const stops = planStops({ x: -9, z: 46 }, [
    { x: 7, z: 53, zone },
    { x: -3, z: 47, zone },
  ]);
  // The way enters the zone at x 1.8, turns onto its middle line at z 50, and passes the buildings
  // at their own x on that line. The last two stops are the first two in reverse.
  expect(stops.map(({ x }) => x)).toEqual([1.8, 1.8, -3, 7, 1.8, 1.8]);
  expect(stops.map(({ z }) => z)).toEqual([46.4, 50, 50, 50, 50, 46.4]);
  expect(planStops({ x: 0, z: 0 }, [])).toEqual([]);
});
