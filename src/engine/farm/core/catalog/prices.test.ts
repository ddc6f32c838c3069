/*
 * Checks prices, stock and levels against one shared farm state. The functions under test read
 * `farmState` at the moment they are called, so a test first sets the fields it needs and then
 * asks. A new state before each test keeps the buildings and helpers of one from raising the
 * prices of the next.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { goods, isPantryFood } from './goods';
import { buildPrice, cowPrice, hasMaterials, helperPrice, levelFactorOf, levelOf, takeMaterials } from './prices';

beforeEach(() => setFarmState(newFarmState()));

describe('prices', () => {
  it('raises a building by half for each one of its kind, built or under construction', () => {
    const prices = [150, 230, 340, 510, 760, 1140].map((_, count) => {
      farmState.built = Object.fromEntries(Array.from({ length: count }, (_, i) => [`s${i}`, 'milho']));
      return buildPrice('milho');
    });
    expect(prices).toEqual([150, 230, 340, 510, 760, 1140]);

    // One built and one under construction make two: 150 × 1.5² = 337.5, rounded to 340.
    farmState.built = { a: 'milho', b: 'trigo' };
    farmState.building = { c: { type: 'milho', end: 0 } };
    farmState.choice = { d: 'milho' };
    expect(buildPrice('milho')).toBe(340);
  });

  // Ten hired give about 14416, rounded to the nearest 50; the eleventh adds a flat 7000.
  it.each([
    [0, 250],
    [1, 400],
    [2, 550],
    [3, 850],
    [4, 1250],
    [10, 14400],
    [11, 21400],
  ])('asks for helper %i: %i', (hired, price) => {
    farmState.helpers = hired;
    expect(helperPrice()).toBe(price);
    if (hired > 0) {
      farmState.helpers--;
      farmState.hireQ = [1];
      expect(helperPrice()).toBe(price);
    }
  });

  it('asks more for each cow', () => {
    // A new farm has two cows: 300 + 2 × 150.
    expect(cowPrice()).toBe(600);
  });
});

describe('the stock', () => {
  it('pays only what it has', () => {
    farmState.res = { madeira: 6, pedra: 5, tabua: 0, tijolo: 0, ferro: 0, agua: 0 };
    expect(hasMaterials({ madeira: 6, pedra: 6 })).toBe(false);
    expect(hasMaterials({ tabua: 0 })).toBe(true);
    // Nothing is checked here; whoever takes must have asked `hasMaterials` before.
    takeMaterials({ madeira: 4, pedra: 0 });
    expect(farmState.res).toMatchObject({ madeira: 2, pedra: 5 });
  });
});

it('knows a level by its spot', () => {
  farmState.lvl = { far: 3 };
  expect([levelOf('near'), levelOf('far'), levelFactorOf('far')]).toEqual([1, 3, 12]);
});

it('feeds helpers with everything but compost', () => {
  expect(Object.keys(goods)).toHaveLength(54);
  expect(Object.keys(goods).filter(good => !isPantryFood(good))).toEqual(['adubo']);
});
