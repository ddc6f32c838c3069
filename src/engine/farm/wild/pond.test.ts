/*
 * Drives the river animals through tickPond in simulated time, and checks who lives where, how
 * ducks dive, and what the crocodile and the trap do to the farmer's goods and coins. The animals
 * and the timer in pond.ts outlive a single test, so the setup first sends the farmer out of reach
 * until the old ones are dropped, then brings him to a big river that has a crocodile.
 */
import { Group } from 'three';
import { beforeEach, expect, test, vi } from 'vitest';
import { buildingObjects } from '../core/building/buildingObjects';
import { frameClock } from '../core/clock';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import type { Zone } from '../world/terrain/zone';
import { zoneAt } from '../world/terrain/zones';
import { pondAnimals, tickPond } from './pond';
import { folkOf } from './pondRules';

// Vitest lifts these mocks above the imports, so the pond already loads with them in place of the
// real display.
vi.mock('../front/hudPlaces', () => ({ counterPlace: () => ({ x: 0, y: 0 }) }));
vi.mock('../front/pops', () => ({ popText: () => {} }));

const cells = Array.from({ length: 200 }, (_, n) => [(n % 20) - 10, n % 2 === 0 ? 1 : 2] as const);

let home: Zone;

/** Seconds pass at the river, in small steps. */
function pass(seconds: number): void {
  // The clock moves along with the ticks because swimmers sway by frameClock.time, not by dt.
  for (let t = 0; t < seconds; t += 0.05) {
    frameClock.time += 0.05;
    tickPond(0.05);
  }
}

function standBesideCrocodile(): void {
  // It swims on, so the farmer has to be put beside it again before each bite that a test waits
  // for.
  const crocodile = pondAnimals.find(({ kind }) => kind === 'croc');
  if (crocodile) farmPlayer.o.position.copy(crocodile.o.position);
}

function goods(): string {
  return farmPlayer.bag.map(({ g }) => g).join(' ');
}

beforeEach(() => {
  vi.stubGlobal('innerWidth', 800);
  vi.stubGlobal('innerHeight', 600);
  setFarmState(newFarmState());
  session.visitId = null;
  buildingObjects.clear();
  const zones = cells.map(([i, j]) => zoneAt(i, j));
  const found = zones.find(zone => zone.river && zone.big && folkOf(zone).croc);
  if (!found) throw new Error('no crocodile anywhere');
  home = found;
  farmState.zones.push(home.key);
  // Away, so that the animals of the last test go.
  farmPlayer.o.position.set(home.x + 500, 0, home.z);
  // Four seconds outlast the three between two rounds of settle(), so at least one round sees
  // where he stands.
  pass(4);
  farmPlayer.o.position.set(home.x, 0, home.z - 5);
  farmPlayer.bag = ['milho', 'ovo', 'leite'].map(g => ({ g, v: 1 }));
  pass(4);
});

test('big rivers have a pair of ducks and perhaps a crocodile, small ones frogs', () => {
  const folk = (big: boolean) => cells.map(([i, j]) => folkOf({ i, j, big }));
  // A set of size 2 means that both answers occur: some big rivers have a crocodile, some don't.
  expect(folk(true).every(({ ducks, frogs }) => ducks === 2 && frogs === 0)).toBe(true);
  expect(new Set(folk(true).map(({ croc }) => croc)).size).toBe(2);
  expect(folk(false).every(({ ducks, frogs, croc }) => ducks <= 1 && frogs >= 1 && frogs <= 3 && !croc)).toBe(true);
});

test('ducks swim below the bridge, not through its planks', () => {
  const river = zoneAt(0, 2);
  farmState.zones.push(river.key);
  farmPlayer.o.position.set(0, 0, river.z);
  pass(4);
  const ducks = pondAnimals.filter(({ Z, kind }) => Z === river && kind === 'duck');
  const heights = { bridge: new Set<number>(), river: new Set<number>() };
  // The slowest duck covers 0.04 of its way a second, 2.4 lengths in a minute, so each passes the
  // bridge. Heights between 1.3 and 4 are left out, as there it may be diving or rising.
  for (let second = 0; second < 60; second++) {
    pass(1);
    for (const { o } of ducks) {
      if (Math.abs(o.position.x) < 1.3) heights.bridge.add(o.position.y);
      if (Math.abs(o.position.x) > 4) heights.river.add(o.position.y);
    }
  }
  expect(Math.max(...heights.bridge)).toBeLessThan(-0.5);
  expect([...heights.river]).toEqual([-0.1]);
  // Only owned zones are settled, and the next test starts a new farm: this river has to be
  // emptied while it is still owned.
  farmPlayer.o.position.x += 500;
  pass(4);
});

test('the crocodile snaps the last two goods, and bites again only after eight seconds', () => {
  standBesideCrocodile();
  pass(0.1);
  expect(goods()).toBe('milho');
  farmPlayer.bag.push({ g: 'ovo', v: 1 });
  standBesideCrocodile();
  // Seven seconds are within the pause after the first bite; the 1.5 below bring it past eight.
  pass(7);
  expect(goods()).toBe('milho ovo');
  standBesideCrocodile();
  pass(1.5);
  expect(goods()).toBe('');
});

test('a trap takes it away for a quarter of an hour, pays once, and then rests', () => {
  const trap = new Group();
  trap.position.set(home.x, 0, home.z);
  buildingObjects.set('trap', trap);
  farmState.built.trap = 'armadilha';
  // A damaged trap catches nothing, though it stands right at the crocodile and a second holds at
  // least one look.
  farmState.damaged.trap = true;
  const crocodile = pondAnimals.find(({ kind }) => kind === 'croc');
  if (crocodile) trap.position.copy(crocodile.o.position);
  pass(1);
  expect(pondAnimals).toContain(crocodile);

  delete farmState.damaged.trap;
  const { coins } = farmState;
  pass(1);
  expect(pondAnimals).not.toContain(crocodile);
  expect(farmState.coins).toBe(coins + 300);
  // The end of its absence is kept in real milliseconds, so it is compared with Date.now(), not
  // with the simulated clock.
  const minutes = ((farmState.crocGone?.[home.key] ?? 0) - Date.now()) / 60_000;
  expect(minutes).toBeCloseTo(15, 1);

  // Going away drops the river's animals and coming back adds them anew; only then is it asked
  // again whether the crocodile is gone.
  const comeAgain = (): void => {
    farmPlayer.o.position.x += 500;
    pass(4);
    farmPlayer.o.position.x -= 500;
    pass(4);
  };
  comeAgain();
  expect(pondAnimals.map(({ kind }) => kind)).not.toContain('croc');
  delete farmState.crocGone;
  comeAgain();
  expect(pondAnimals.map(({ kind }) => kind)).toContain('croc');
});

test("on a stranger's farm nobody loses or earns anything", () => {
  // The visit begins after the setup, so the crocodile is there and beside him, and only the visit
  // keeps the bag whole.
  session.visitId = 'neighbour';
  standBesideCrocodile();
  pass(1);
  expect(goods()).toBe('milho ovo leite');
});
