// What a visitor comes for, what he pays, and what he says.
import { Group } from 'three';
import { beforeEach, expect, test, vi } from 'vitest';
import { buildingObjects } from '../core/building/buildingObjects';
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import { buildingCatalog } from '../core/catalog/buildings';
import { distance } from '../core/math';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import type { HauntedPlace } from '../finds/hauntList';
import { dayState } from '../world/sky/day';
import { zoneAt } from '../world/terrain/zones';
import { foodShopsByDistance, townPlaces } from './townMeasures';
import { visitorComments } from './visitorComments';
import { payAt, remarkAt } from './visitorPay';
import { arrivalPause, mostAtOnce, placeBefore, planVisit, type Stop } from './visitorPlan';

/**
 * Vitest moves the mocks above the imports, so what they use must be hoisted too; a plain constant
 * wouldn't be set yet.
 */
const nothing = vi.hoisted(() => () => {});
vi.mock('../front/hud', () => ({ setHtmlIfChanged: nothing, bumpHud: nothing }));
vi.mock('../front/pops', () => ({ popText: nothing }));

// The farm, the objects and the night are shared by the whole module, and a test that left a
// building behind would change the fees in the next.
beforeEach(() => {
  setFarmState(newFarmState());
  buildingObjects.clear();
  dayState.night = 0;
});

/** Builds them side by side, the first at x = 0. */
function build(...keys: string[]): void {
  // The ids s0, s1 and so on follow the order of the keys, and a second call in the same test
  // replaces what stood on the same ids.
  keys.forEach((key, i) => {
    const object = new Group();
    object.position.set(i * 2, 0, 4);
    buildingObjects.set(`s${i}`, object);
    farmState.built[`s${i}`] = key;
  });
}

function stopAt(kind: 'animals' | 'ride' | 'purchase'): Stop {
  // The first building whose entry has the part belonging to the kind is taken, so the order of
  // `build` decides when several fit.
  const [sight] = townPlaces(
    ({ exotic, attraction, shop }) => ({ animals: exotic, ride: attraction, purchase: shop })[kind],
  );
  if (!sight) throw new Error('nothing to see');
  return { kind, sight };
}

function mealStop(): Stop {
  const [sight] = foodShopsByDistance({ x: 0, z: 0 });
  if (!sight) throw new Error('nothing to eat');
  return { kind: 'meal', sight };
}

/**
 * Only the kind is read for the remark, and the plan passes the place on untouched, so a few
 * fields and a cast are enough.
 */
const haunt = { kind: 'cemiterio', x: 0, z: 0, spot: 's' } as unknown as HauntedPlace;

// The plain fee of the giraffes is 80, and each row changes one thing about it. Many shops
// together stop at 0.75, hence 80 × 1.75 = 140; the meal of 65 doubles to 130 beside animals, and
// the store lifts that by a tenth to 143.
test.each([
  ['animals alone', ['girafas'], () => stopAt('animals'), 80],
  ['beside a snack bar', ['girafas', 'lanchonete'], () => stopAt('animals'), 80 * 1.25],
  [
    'among more shops than count',
    ['girafas', 'lanchonete', 'sorvetes', 'lembrancas', 'acampamento'],
    () => stopAt('animals'),
    80 * 1.75,
  ],
  ['with a train on the farm', ['girafas', 'trenzinho'], () => stopAt('animals'), 80 * 1.3],
  ['a river animal far from water', ['hipopotamos'], () => stopAt('animals'), 55],
  ['a ride', ['trenzinho'], () => stopAt('ride'), 40],
  ['a disco by day', ['boate'], () => stopAt('ride'), 80],
  ['something to take home', ['lembrancas'], () => stopAt('purchase'), 55],
  ['a meal far from all sights', ['restaurante'], mealStop, Math.round(65 * 1.3)],
  ['a meal beside the animals', ['girafas', 'restaurante'], mealStop, 130],
  ['the same with a store of food', ['girafas', 'restaurante', 'galpao'], mealStop, 143],
] as const)('pays for %s', (_what, keys, stop, coins) => {
  // The stop is a function because it can only be found once the buildings stand.
  build(...keys);
  expect(payAt(stop(), 1, () => 0.5)).toBe(coins);
});

test('the night, a level, more kinds, the cold, and a fright have their price', () => {
  build('boate');
  dayState.night = 1;
  // No chance is fixed here, as a ride draws none: the 80 of the day simply doubles.
  expect(payAt(stopAt('ride'), 1)).toBe(160);
  expect([payAt({ kind: 'haunt', haunt }, 1), remarkAt({ kind: 'haunt', haunt })]).toEqual([
    60,
    '👻 Que medo desse cemitério!',
  ]);
  // The giraffes take over s0 from the disco, so its ride no longer adds to their fee.
  build('girafas');
  farmState.lvl.s0 = 2;
  // Level 2 brings 3.5 and three kinds bring 1.3, together 364 coins.
  expect(payAt(stopAt('animals'), 3)).toBe(80 * 3.5 * 1.3);
  const spot = `${zoneAt(0, -9).key}:s`;
  buildingObjects.set(spot, new Group());
  // Replacing the whole record takes the giraffes away, so `stopAt` finds the penguins. Their 78
  // coins are 60 × 1.3 for the cold.
  farmState.built = { [spot]: 'pinguins' };
  expect(payAt(stopAt('animals'), 1)).toBe(78);
});

test('one comes for every kind of animal, with a remark of his own', () => {
  const kinds = new Set(Object.values(buildingCatalog).flatMap(({ exotic }: BuildingEntry) => exotic?.kind ?? []));
  // Both lists are sorted because the comparison minds the order; a missing kind and a surplus one
  // both fail.
  expect(Object.keys(visitorComments).sort()).toEqual([...kinds].sort());
  const remarks = Object.values(visitorComments).flatMap(pair => pair ?? []);
  // Two remarks for each kind, and none used twice, even between kinds.
  expect(new Set(remarks).size).toBe(2 * kinds.size);
  // Longer ones would be a wall of words.
  expect(remarks.filter(({ length }) => length > 28)).toEqual([]);
  build('pinguins');
  expect(remarkAt(stopAt('animals'), () => 0)).toBe('🐧 Pinguins numa fazenda?!');
});

test('a visit: one to three animals, each once, and what else he likes', () => {
  build('girafas', 'zebras', 'pandas', 'lemures', 'trenzinho');
  const animals = townPlaces(({ exotic }) => exotic);
  const rides = townPlaces(({ attraction }) => attraction);
  const kindsOf = (plan: readonly Stop[]): string[] => plan.map(({ kind }) => kind);
  // A chance of 0 gives the smallest count, 1 animal, and lies below the taste of 0.6 for both
  // ride and haunt.
  expect(kindsOf(planVisit({ animals, rides, haunts: [haunt] }, () => 0))).toEqual(['animals', 'ride', 'haunt']);
  // 0.99 would refuse the ride, but with an empty plan he takes it all the same.
  expect(kindsOf(planVisit({ animals: [], rides, haunts: [] }, () => 0.99))).toEqual(['ride']);
  // 1 + floor(0.99 × 3) makes three of the four animals, while ride and haunt are refused.
  const long = planVisit({ animals, rides, haunts: [haunt] }, () => 0.99);
  expect(kindsOf(long)).toEqual(['animals', 'animals', 'animals']);
  expect(new Set(long.map(stop => (stop.kind === 'haunt' ? '' : stop.sight.id))).size).toBe(3);
  // He would like a ride at 0.5, but there is none to pick, and nothing empty may get into the
  // plan.
  expect(kindsOf(planVisit({ animals: animals.slice(0, 1), rides: [], haunts: [] }, () => 0.5))).toEqual(['animals']);
});

test('one kind and no shop bring somebody every 28 seconds, up to four', () => {
  expect([arrivalPause(1, 0, 1), mostAtOnce(1, 0, 1)]).toEqual([28, 4]);
  // 28 / 20 is under the least pause of 5, which five shops divide by 1.6; (2 + 40 + 5) × 4 = 188
  // is cut to 18.
  expect([arrivalPause(20, 5, 1), mostAtOnce(20, 5, 4)]).toEqual([5 / 1.6, 18]);
});

test('in front of a sight nobody stands on anybody, or in what is in the way', () => {
  const people: { x: number; z: number }[] = [];
  const isFree = (x: number): boolean => x < 1;
  // The same growing list is passed each time, so everyone makes room for those before him.
  for (let i = 0; i < 4; i++) people.push(placeBefore({ x: 0, z: 5 }, people, isFree));
  people.forEach((one, i) => {
    expect(one.x).toBeLessThan(1);
    // They stand 1.9 to 3.3 before the sight at z = 5, that is at 3.1 or less.
    expect(one.z).toBeLessThan(3.2);
    // Chance is real here, and after all tries the best place may have less than the elbow room
    // wanted, so the limit is looser than that.
    for (const other of people.slice(i + 1)) expect(distance(one, other)).toBeGreaterThan(0.3);
  });
});
