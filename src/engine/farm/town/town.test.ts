// What the town is worth to visitors, and what it is told that it lacks.
import { Group } from 'three';
import { beforeEach, expect, test } from 'vitest';
import { buildingObjects } from '../core/building/buildingObjects';
import { buildStartRoads, roads, roadTileKey } from '../core/ground/roads';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { dayState } from '../world/sky/day';
import { cityTips } from './cityTips';
import { arrivalFactor, foodShopsByDistance, parkStars, pavedShare, shopsNear, spendFactor } from './townMeasures';

// The roads are not cleared here, so the test without roads has to run before the one that builds
// them.
beforeEach(() => {
  setFarmState(newFarmState());
  buildingObjects.clear();
  dayState.night = 0;
});

/** Buildings side by side, so many units apart. */
function build(keys: readonly string[], apart = 4): void {
  // Each building is entered twice under the same id, because townPlaces takes only what has both
  // a key in the state and an object in the scene. Ids start at spot0 on each call, so a second
  // call replaces the earlier buildings.
  keys.forEach((key, n) => {
    const object = new Group();
    object.position.x = n * apart;
    farmState.built[`spot${n}`] = key;
    buildingObjects.set(`spot${n}`, object);
  });
}

test('without roads none is paved', () => {
  expect([roads.length, pavedShare()]).toEqual([0, 0]);
});

// Without an exotic kind shops earn no star. In the last row one kind and two shops give 1 +
// floor((1 + 0.5 * 2) / 2) = 2.
test.each([
  [['lanchonete', 'lembrancas'], 0],
  [['zebras'], 1],
  [['zebras', 'zebras', 'lanchonete', 'lanchonete'], 2],
])('a park with %j has %d stars', (keys, stars) => {
  build(keys);
  expect(parkStars()).toBe(stars);
});

test('all roads paved, parking, buses and pools bring four times as many visitors, and litter takes their money', () => {
  buildStartRoads();
  farmState.paved = Object.fromEntries(roads.map(tile => [roadTileKey(tile), 1]));
  build([...Array(4).fill('estacionamento'), ...Array(4).fill('ponto'), ...Array(3).fill('natacao')]);
  // The factors are capped: four car parks and four bus stops count as three each, three pools as
  // two.
  expect(arrivalFactor()).toBeCloseTo(1.6 * 1.6 * 1.3 * 1.2);
  // One that is broken brings nobody.
  farmState.damaged.spot10 = true;
  // The pools are spot8 to spot10. Losing one still leaves the two that count; only the second
  // loss lowers 1.2 to 1.1.
  farmState.damaged.spot9 = true;
  expect(arrivalFactor()).toBeCloseTo(1.6 * 1.6 * 1.3 * 1.1);
  farmState.damaged = {};
  farmState.built.camp = 'acampamento';
  // By day the camp changes nothing; at night it adds its own factor of 1.2.
  expect(arrivalFactor()).toBeCloseTo(1.6 * 1.6 * 1.3 * 1.2);
  dayState.night = 1;
  expect(arrivalFactor()).toBeCloseTo(1.6 * 1.6 * 1.3 * 1.2 * 1.2);
  // 35 pieces are more than the 30 that count, so the loss stays at a quarter: 1.25 * 0.75 =
  // 0.9375.
  farmState.litter = Array.from({ length: 35 }, (_, x) => [x, 0, 0, 0]);
  expect(spendFactor()).toBeCloseTo(0.9375);
});

test('shops count while they stand, undamaged, and food knows whether there is something to see beside it', () => {
  // They stand at x = 0, 9, 18 and 27. The zebras at 9 are within 9.5 of spot0 but 18 away from
  // spot3, and the damaged spot2 drops out.
  build(['lanchonete', 'zebras', 'lanchonete', 'lanchonete'], 9);
  farmState.damaged.spot2 = 1;
  const food = foodShopsByDistance({ x: 27, z: 0 });
  expect(food.map(({ id, away, isNear }) => [id, away, isNear])).toEqual([
    ['spot3', 0, false],
    ['spot0', 27, true],
  ]);
  expect(shopsNear({ x: 5, z: 0 }).map(({ id }) => id)).toEqual(['spot0']);
});

/**
 * The sign that opens a tip is enough to tell which one it is.
 */
const firstWords = (): string[] => cityTips().map(tip => tip.split(' ')[0] ?? '');

test('the tips come in the order in which they matter', () => {
  expect(firstWords()).toEqual(['🦒', '🏖️']);
  build(['zebras']);
  expect(firstWords()).toEqual(['🍔', '🛣️', '🅿️', '🧸', '🏖️']);
  // Takes the place of the zebras at spot0. At 20 apart no building lies in another's
  // neighbourhood of 9.5.
  build(['aqcavalos', 'lanchonete', 'estacionamento', 'galpao'], 20);
  farmState.pantry = 2;
  farmState.zones = ['0,-3', '0,3'];
  farmState.coldJ = -3;
  farmState.coastJ = 3;
  expect(firstWords()).toEqual(['🍔', '🛣️', '🧸', '⚡', '⛵', '❄️', '🍽']);
  expect(cityTips()[3]).toContain('Cavalos-marinhos estão sem energia');
});
