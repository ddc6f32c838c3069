// Vehicles on a running farm: bought, driven and parked, boats at every coast, and machines that work by themselves.
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { preloadModels } from '../../base/models';
import type { FarmHooks } from '../../module';
import { runFarm } from '..';
import { addMini, removeMini } from '../core/building/minis';
import { placeBuilding, removeBuilding } from '../core/building/placeBuilding';
import { addHelper, helpers } from '../core/crew/helpers';
import { updateFarm } from '../core/frame';
import { isBlocked } from '../core/ground/groundTests';
import { spotById } from '../core/ground/spots';
import { setWalkTarget } from '../core/input';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { producers } from '../core/production/producers';
import { farmState } from '../core/save/state';
import { element } from '../front/hud';
import { petObjects } from '../wild/petList';
import { spawnPets } from '../wild/tamedPets';
import { coastAt } from '../world/terrain/coast';
import { unlockZone } from '../world/terrain/unlockZone';
import { coastRowAt, zoneAt } from '../world/terrain/zones';
import { berthBeside, isMooring, marinaBerth } from './berth';
import { drivenMachine, drivenVehicle, riddenHorse } from './driven';
import { driveVehicle, leaveVehicle, stepBesideVehicle } from './getInOut';
import { goToMachine } from './machineRide';
import { makeVehicleObject } from './parkedVehicles';
import { payIncome } from './seaIncome';
import { teleportPlayer } from './teleport';
import { goToVehicle } from './vehicleGoal';
import { vehicleObjects } from './vehicleObjects';
import { workMachines } from './workMachines';

/**
 * The farmer's live position: writing to it moves him at once, without walking, and reading it
 * shows where he is now.
 */
const { position } = farmPlayer.o;

// The farm is started once and all tests play on it, one after another. What one builds, buys or
// earns is there for the next, so later tests rely on the marina and the net of earlier ones, and
// each removes what would be in the way.
beforeAll(async () => {
  localStorage.clear();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Taken before the spy replaces it. The mock passes the loading of models on to it and would
  // otherwise call itself without end.
  const { fetch } = window;
  vi.spyOn(window, 'fetch').mockImplementation((address, options) => {
    // A TypeError is what fetch itself rejects with when the network fails, so the farm runs as it
    // would offline.
    return String(address).includes('/api/') ? Promise.reject(new TypeError('no server')) : fetch(address, options);
  });
  // The farm's own frames would play along.
  vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0);
  await preloadModels();
  const hooks = { onMute() {}, onAchieved() {}, happytime() {}, achieve() {}, gameplay() {} } as unknown as FarmHooks;
  await runFarm(document.body.appendChild(document.createElement('div')), { type: 'farm' }, hooks);
});

beforeEach(() => {
  // This also takes him out of a vehicle in which the test before may have left him.
  teleportPlayer({ x: -1.2, z: 1.2 });
  farmState.coins = 50_000;
});

function play(seconds: number): void {
  // Steps of a twentieth of a second, so play(3) is about sixty updates. One long step would not
  // do for things that happen on the way, such as walking up to a vehicle and getting in.
  for (let t = 0; t < seconds; t += 0.05) updateFarm(0.05);
}

/** Plays until something has happened, but no longer than that many seconds. */
function playUntil(hasHappened: () => boolean, seconds: number): void {
  for (let t = 0; t < seconds && !hasHappened(); t += 0.05) updateFarm(0.05);
  // Fails the test when the time ran out first, so callers need no check of their own.
  expect(hasHappened()).toBe(true);
}

function buy(i: number, j: number): void {
  const zone = zoneAt(i, j);
  // Tests share the farm and may ask for the same zone. A second key would count as one more area
  // wherever the list is counted.
  if (farmState.zones.includes(zone.key)) return;
  farmState.zones.push(zone.key);
  unlockZone(zone, false);
}

function build(key: string, spotId: string): void {
  const spot = spotById(spotId);
  if (!spot) throw new Error(`no spot ${spotId}`);
  // The saved entry and the building in the world are set together, as the farm expects both. No
  // coins are taken.
  farmState.built[spotId] = key;
  placeBuilding(spotId, spot.x, spot.z, key, false);
}

function addVehicle(type: string, x: number, z: number): number {
  // push returns the new length, so one less is the index. The object is made for that index,
  // which keeps the saved list and vehicleObjects in step.
  const index = farmState.vehicles.push({ type, x, z, ry: 0 }) - 1;
  makeVehicleObject(index);
  return index;
}

test('a car is bought, driven and parked', () => {
  build('garagem', 'sw2');
  buy(1, 0);
  play(0.6);
  position.set(-7, 0, 1.6);
  play(0.6);
  expect(element('veh').style.display).toBe('block');
  const card = (key: string): HTMLElement | null => document.querySelector(`#vopts [data-v=${key}]`);
  // The tractor asks for two areas and only one is bought, so the click that follows must change
  // nothing.
  expect(card('trator')?.textContent).toContain('🔒 libere 2 áreas (1/2)');
  card('trator')?.click();
  expect(farmState.vehicles).toEqual([]);
  // Two quick clicks buy one car, not two: 50,000 − 1,500 = 48,500.
  card('picape')?.click();
  card('picape')?.click();
  expect([farmState.vehicles.length, farmState.coins]).toEqual([1, 48_500]);

  const [car] = farmState.vehicles;
  position.set((car?.x ?? 0) + 1, 0, car?.z ?? 0);
  play(0.1);
  element('bDrive').click();
  // Index 0 is a vehicle like the others; only null means that he is on foot. His own figure is
  // hidden while he drives.
  expect([drivenVehicle, farmPlayer.o.visible]).toEqual([0, false]);
  setWalkTarget({ x: 5, z: 0 });
  play(3);
  expect(distance(position, { x: 5, z: 0 })).toBeLessThan(0.5);
  element('bDrive').click();
  // He gets out beside the car, on ground where he can walk on, and not inside something.
  expect([drivenVehicle, farmPlayer.o.visible, isBlocked(position.x, position.z)]).toEqual([null, true, false]);
  // Who has just got out isn't put in again.
  play(2);
  expect(drivenVehicle).toBe(null);
  expect(distance(farmState.vehicles[0] ?? position, { x: 5, z: 0 })).toBeLessThan(0.5);
  // He finds himself beside it, also when he closed the page at the wheel.
  Object.assign(position, farmState.vehicles[0]);
  stepBesideVehicle();
  expect(distance(position, { x: 5, z: 0 })).toBeGreaterThan(1);

  // Every garage sells.
  build('garagem', 'sw3');
  const other = spotById('sw3') ?? position;
  // 1.8 from the building toward the middle of the farm, whichever side it is on: for a z of 8
  // that is 6.2, and for −8 it is −6.2.
  position.set(other.x, 0, other.z - 1.8 * Math.sign(other.z));
  play(1.2);
  expect(element('veh').style.display).toBe('block');
  // The harvester's test builds on sw3 again, so the spot has to be empty by then.
  removeBuilding('sw2');
  removeBuilding('sw3');
});

test.each([-4, -3, -2, -1, 0, 1, 2, 3, 4])(
  'at the beach of column %i he boards a boat, sails the bay and gets off',
  column => {
    const beach = zoneAt(column, coastRowAt(column));
    buy(column, beach.j);
    for (const spot of beach.spots) {
      const berth = berthBeside(spot);
      const boat = addVehicle('barco', berth.x, berth.z);
      position.set(spot.x, 0, beach.z);
      // He starts on the sand and has to walk to the berth and board by himself within the three
      // seconds.
      goToVehicle(boat, berth, true);
      play(3);
      expect(drivenVehicle).toBe(boat);
      // Nobody has bought the sea behind it.
      setWalkTarget({ x: berth.x, z: berth.z + 9 });
      play(2);
      // The bay belongs to the beach, so he gets more than 6 out although the target lies in water
      // that isn't his.
      expect(position.z - coastAt(position.x)).toBeGreaterThan(6);
      // He has to come back first, for he can only get off near the sand.
      setWalkTarget(berth);
      play(2);
      leaveVehicle();
      expect([drivenVehicle, isBlocked(position.x, position.z)]).toEqual([null, false]);
      expect(position.z).toBeLessThan(coastAt(position.x) + 0.6);
      vehicleObjects[boat]?.removeFromParent();
      // Cuts both lists at the boat's index. They are matched by index, so shortening just one
      // would give the next vehicle a wrong object.
      vehicleObjects.length = farmState.vehicles.length = boat;
    }
  },
);

test('the marina brings a boat, which sails over bought water, collects, and goes home when he is called away', () => {
  const row = coastRowAt(0);
  buy(0, row);
  buy(0, row + 1);
  build('marina', `0,${row}:01`);
  build('rede', `0,${row + 1}:10`);
  // Set before the farm plays on, so that there is a known sum to collect. Of 120.5 at least the
  // 120 whole coins must arrive.
  farmState.seaBank = { [`0,${row + 1}:10`]: 120.5 };
  play(6);
  // Looked up by kind, since the car from the first test is still in the list.
  const boat = farmState.vehicles.findIndex(({ type }) => type === 'barco');
  const berth = marinaBerth();
  const net = spotById(`0,${row + 1}:10`);
  if (!berth || !net) throw new Error('no berth');
  expect(farmState.vehicles[boat]).toMatchObject(berth);

  driveVehicle(boat);
  const { coins } = farmState;
  // Beside the net and not on it, as the boat can't sail into a building. Being near is enough to
  // collect.
  setWalkTarget({ x: net.x, z: net.z + 2.6 });
  play(4);
  // What the net has earned meanwhile comes on top.
  expect(farmState.coins - coins).toBeGreaterThanOrEqual(120);
  expect(farmState.coins - coins).toBeLessThan(150);
  leaveVehicle();
  // Out here there is no sand within reach, so he stays at the wheel and is told why.
  expect([drivenVehicle, element('toast').textContent]).toEqual([boat, expect.stringContaining('Encoste na areia')]);
  teleportPlayer({ x: 0, z: 0 });
  // The stack he carries was on the boat and must hang on his own figure again, or his goods would
  // stay behind.
  expect([drivenVehicle, farmPlayer.o.visible, farmPlayer.stack.parent]).toEqual([null, true, farmPlayer.o]);
  expect(farmState.vehicles[boat]).toMatchObject(berth);
});

test('a boat floats where one can board it, whatever is built there or was saved', () => {
  const beach = zoneAt(1, coastRowAt(1));
  const sea = zoneAt(1, beach.j + 1);
  buy(beach.i, beach.j);
  buy(sea.i, sea.j);
  // The spot nearest to the coast, measured along z, because a building there takes the boat's
  // place at the shore.
  const [spot] = sea.spots.toSorted((a, b) => a.z - coastAt(a.x) - (b.z - coastAt(b.x)));
  if (!spot) throw new Error('no spot in the sea');
  const index = addVehicle('barco', spot.x, coastAt(spot.x) + 1);
  const boat = vehicleObjects[index]?.position ?? position;
  // Two plain numbers that keep the old place, while boat is the live position and moves along
  // with the object.
  const { x, z } = boat;
  expect(isMooring(x, z)).toBe(true);
  build('rede', spot.id);
  play(0.1);
  expect(isMooring(x, z)).toBe(false);
  // The boat has moved to a place where it can lie, and the saved x has followed, so it will be
  // there after loading too.
  expect([isMooring(boat.x, boat.z), farmState.vehicles[index]?.x]).toEqual([true, boat.x]);

  // Puts the boat on dry land, as a bad save might. The teleport must bring it back to the water.
  boat.set(0, 0, 0);
  teleportPlayer({ x: -1.2, z: 1.2 });
  expect(isMooring(boat.x, boat.z)).toBe(true);
  removeBuilding(spot.id);
  vehicleObjects[index]?.removeFromParent();
  vehicleObjects.length = farmState.vehicles.length = index;
});

test('horses that no way leads to swim after the farmer’s boat, and wait beside him', () => {
  const beach = zoneAt(0, coastRowAt(0));
  buy(beach.i, beach.j);
  const cells = Array.from({ length: 60 }, (_, n) => zoneAt((n % 20) - 10, beach.j + 2 + Math.floor(n / 20)));
  const island = cells.find(zone => zone.island && !zone.rect) ?? expect.fail('no round island');
  buy(island.i, island.j);
  farmState.pets = ['cavalo', 'cavalo'];
  // Horse 0 stands on the island, cut off from the farm by water. Horse 1 is on the farm's own
  // land and can be reached on foot, so it has no reason to move.
  farmState.horsePos = { 0: { x: island.x + 1, z: island.z, ry: 0 }, 1: { x: 2, z: 1, ry: 0 } };
  spawnPets();
  const boat = addVehicle('barco', beach.x, coastAt(beach.x) + 1);
  driveVehicle(boat);
  // Getting off right away is enough: the farmer is on the beach again, and the horse has two
  // seconds to come within 4 of him.
  leaveVehicle();
  play(2);
  expect([drivenVehicle, riddenHorse]).toEqual([null, null]);
  expect(distance(farmState.horsePos[0] ?? island, position)).toBeLessThan(4);
  // The horse that is seen and its saved place must agree, or it would jump when the farm is
  // loaded.
  expect(petObjects[0]?.position).toMatchObject({ x: farmState.horsePos[0]?.x, z: farmState.horsePos[0]?.z });
  expect(farmState.horsePos[1]).toMatchObject({ x: 2, z: 1 });
  vehicleObjects[boat]?.removeFromParent();
  vehicleObjects.length = farmState.vehicles.length = boat;
});

test('a crab cage pays without a boat', () => {
  const { coins } = farmState;
  addMini('0_99', 'gaiola');
  payIncome();
  payIncome();
  // Both rounds together bring five coins, and they go straight to the farmer and not into a bank
  // at sea.
  expect(farmState.coins - coins).toBe(5);
  removeMini('0_99');
});

test('a broken sea building earns nothing until it is repaired', () => {
  // A building that has a bank already, such as the net from the marina's test. Run alone, this
  // test would find none.
  const [id = ''] = Object.keys(farmState.seaBank ?? {});
  const earned = (): number => {
    const before = farmState.seaBank?.[id] ?? 0;
    payIncome();
    return (farmState.seaBank?.[id] ?? 0) - before;
  };
  farmState.damaged[id] = true;
  expect(earned()).toBe(0);
  delete farmState.damaged[id];
  // The first round after the repair pays the usual 10, without making up for the one that was
  // missed.
  expect(earned()).toBe(10);
});

test('with the farmer away two helpers sail and bring the sea’s money', () => {
  const id = Object.keys(farmState.seaBank ?? {})[0] ?? '';
  // Replaces all banks, so the 500 coins can only come from this one building.
  farmState.seaBank = { [id]: 500 };
  const berth = marinaBerth();
  while (helpers.length < 2) addHelper();
  // On the land side of the berth, near enough to be called soon.
  for (const { o } of helpers) o.position.set(berth?.x ?? 0, 0, (berth?.z ?? 0) - 3);
  const { coins } = farmState;
  // Where the farmer has left it at an island, nobody tries to fetch it.
  const boat = vehicleObjects[farmState.vehicles.findIndex(({ type }) => type === 'barco')] ?? expect.fail('no boat');
  boat.position.z += 20;
  let isCalled = false;
  for (let seconds = 0; seconds < 36; seconds++) {
    play(1);
    // Looked at after each second and remembered, since a task could be given and dropped again
    // before the end.
    isCalled ||= helpers.some(({ task }) => task?.type === 'boat');
  }
  expect(isCalled).toBe(false);
  boat.position.z -= 20;
  // The three waits follow the trip in its order: somebody is aboard, the money has arrived, and
  // all have got off.
  playUntil(() => helpers.some(({ aboard }) => aboard), 40);
  playUntil(() => farmState.coins - coins >= 500, 40);
  playUntil(() => !helpers.some(({ aboard }) => aboard), 40);
  // With 0 digits a difference below 0.5 is allowed, as the boat needn't stop exactly at its
  // berth.
  expect(farmState.vehicles.find(({ type }) => type === 'barco')?.x).toBeCloseTo(berth?.x ?? 0, 0);
});

test('a harvester with a driver collects and sells, and has the farmer on board when he likes', () => {
  build('gerador', 'sw3');
  build('colheitadeira', 'sw4');
  for (const bed of producers) {
    // Makes all beds ripe at once, so the machine has work without waiting for crops to grow.
    if (bed.kind === 'bed') Object.assign(bed, { t: bed.cycle, ripeSeconds: 0, rotten: false });
  }
  play(0.6);
  const machine = workMachines.get('sw4');
  if (!machine) throw new Error('no machine');
  // The link runs both ways: one helper names the machine, and the machine names that same helper.
  expect(helpers.filter(({ machine: at }) => at === 'sw4')).toEqual([machine.driver]);
  playUntil(() => machine.bag.length > 4, 20);
  // A bag that was filled and is empty again shows that the goods were brought away.
  playUntil(() => machine.bag.length === 0, 40);

  position.set(machine.o.position.x + 1.5, 0, machine.o.position.z);
  setWalkTarget(null);
  goToMachine(machine, false);
  playUntil(() => drivenMachine === 'sw4', 5);
  play(0.1);
  // There is one seat, so the helper has to give it up when the farmer gets in.
  expect(machine.driver).toBe(null);
  element('autoExit').click();
  expect([drivenMachine, position.y, isBlocked(position.x, position.z)]).toEqual([null, 0, false]);
  // Nobody sits in it while it can't work.
  const isDriven = (): boolean => helpers.some(({ machine: at }) => at === 'sw4');
  // Waits for a new driver first; otherwise the check after the damage would pass with nobody ever
  // in the seat.
  playUntil(isDriven, 20);
  farmState.damaged.sw4 = true;
  play(0.1);
  expect(isDriven()).toBe(false);
  delete farmState.damaged.sw4;
  // It goes with its building.
  removeBuilding('sw4');
  // The machine and its driver are let go in the next update, not by the removal itself.
  play(0.1);
  expect([workMachines.size, helpers.some(({ machine: at }) => at)]).toEqual([0, false]);
});
