/*
 * Checks who lives where, and how animals come, move off and vanish as ticks pass. The mocked view
 * gives one answer for all places, so a test decides whether the farmer sees everything or
 * nothing. Time passes in ticks of 0.1 seconds, while the faked clock that settles which land is
 * empty stands still.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { farmPlayer } from '../core/player';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { dayState } from '../world/sky/day';
import { zoneAt, zoneUnder } from '../world/terrain/zones';
import { tickWildlife, zoneWildAnimals } from './wildlife';
import { isWild, wildKinds } from './wildlifeRules';

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory needs this object by then.
 */
const view = vi.hoisted(() => ({ isOpen: false }));
vi.mock('../core/culling', () => ({ isInView: () => view.isOpen }));

const hasAll = (): boolean => true;
const hasNone = (): boolean => false;

// At 1,200,000 ms `isEmptyNow` is in its third span of ten minutes, so its hash gets 7800 + 2 in
// each run.
beforeEach(() => {
  // Which land stands empty depends on the clock.
  vi.useFakeTimers({ now: 1_200_000 });
  setFarmState(newFarmState());
  dayState.night = 0;
  zoneWildAnimals.length = 0;
});

// The order counts too, since the kinds are compared as one string; deer stand twice by day
// because that doubles their odds.
test.each([
  ['by day', {}, false, hasAll, 'deer rabbit wildhorse deer'],
  ['at night', {}, true, hasAll, 'fox boar wolf hyena coyote'],
  ['at night without their models', {}, true, hasNone, 'fox boar'],
  ['in the cold', { cold: true }, true, hasAll, 'polarbear penguin reindeer arcticfox snowweasel ox snowowl rabbit'],
  ['in the cold without models', { cold: true }, false, hasNone, 'rabbit'],
])('who lives %s', (_, zone, isNight, hasModel, kinds) => {
  expect(wildKinds(zone, isNight, hasModel).join(' ')).toBe(kinds);
});

test('land that is bought loses its wild animals, but for the cold; the coast never has any', () => {
  const [meadow, ice, beach] = [zoneAt(1, 1), zoneAt(1, -3), zoneAt(1, farmState.coastJ ?? 3)];
  // For each zone: wild while free, then wild once owned.
  const lives = [meadow, ice, beach].map(zone => [isWild(zone, false), isWild(zone, true)]);
  expect(lives).toEqual([
    [true, false],
    [true, true],
    [false, false],
  ]);
});

test('they come and go where nobody sees it, and trot off from land that is bought and when their time is over', () => {
  // Asks for 35 zones beforehand, as animals can only come to land in the zone map.
  for (let i = 0; i <= 6; i++) for (let j = -2; j <= 2; j++) zoneAt(i, j);
  farmPlayer.o.position.set(30, 0, 0);
  const pass = (seconds: number): void => {
    for (let t = 0; t < seconds; t += 0.1) tickWildlife(0.1);
  };
  // With all in view `hiddenStart` finds no place, so nothing comes.
  view.isOpen = true;
  pass(5);
  expect(zoneWildAnimals).toEqual([]);
  view.isOpen = false;
  // Rounds are 4 seconds apart, so 5 seconds hold at least one, and one round can fill all eight
  // places, one animal to a zone.
  pass(5);
  expect(zoneWildAnimals).toHaveLength(8);
  expect(new Set(zoneWildAnimals.map(({ Z }) => Z)).size).toBe(8);

  view.isOpen = true;
  const [first] = zoneWildAnimals;
  const bought = first?.Z;
  farmState.zones.push(bought?.key ?? '');
  // A single tick: the animal started at its target, so it has arrived and at once sets off for
  // other land.
  pass(0.1);
  expect(first?.trots).toBe(true);
  pass(15);
  expect(zoneWildAnimals).toContain(first);
  expect(zoneUnder(first?.o.position.x ?? 0, first?.o.position.z ?? 0)).toBe(first?.Z);
  expect(first?.Z).not.toBe(bought);

  // By night the day's animals are out of their time but stay while visible, and no new one may
  // appear in view.
  const seen = [...zoneWildAnimals];
  dayState.night = 1;
  pass(5);
  expect(zoneWildAnimals.filter(({ o }) => o.visible).every(animal => seen.includes(animal))).toBe(true);
  view.isOpen = false;
  pass(10);
  expect(zoneWildAnimals.length).toBeGreaterThan(0);
  expect(zoneWildAnimals.every(({ kind }) => kind === 'fox' || kind === 'boar')).toBe(true);
  // Farther than the 34 at which animals are kept, and no land lies within the 28 in which new
  // ones come.
  farmPlayer.o.position.set(500, 0, 0);
  pass(5);
  expect(zoneWildAnimals).toEqual([]);
});
