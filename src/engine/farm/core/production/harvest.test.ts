import { beforeEach, expect, test } from 'vitest';
import type { FarmHelper } from '../crew/helpers';
import { helpers } from '../crew/helpers';
import { farmPlayer } from '../player';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { pickProcessorFor } from './harvest';
import type { Factory } from './producers';

const factory = (id: string, good: string, ax: number, input: string): Factory =>
  ({
    kind: 'proc',
    id,
    good,
    ax,
    az: 0,
    running: false,
    have: {},
    recipe: { in: { [input]: 1 } },
  }) as unknown as Factory;

const mill = factory('a', 'farinha', 2, 'trigo');
const popcorn = factory('b', 'pipoca', 2, 'milho');
const farPopcorn = factory('c', 'pipoca', 12, 'milho');

beforeEach(() => {
  setFarmState(newFarmState());
  // Emptied in place, because the code under test reads this same array.
  helpers.length = 0;
  farmPlayer.bag = [
    { g: 'milho', v: 12 },
    { g: 'trigo', v: 10 },
  ];
});

test('a bag goes where the most is made of it, less the way there', () => {
  // The mill is as near as the popcorn maker, so the product's value decides, not the dearer corn
  // in the bag.
  expect(pickProcessorFor(farmPlayer, [farPopcorn, popcorn, mill])).toBe(mill);
  expect(pickProcessorFor(farmPlayer, [farPopcorn, popcorn])).toBe(popcorn);
  farmState.damaged.b = true;
  expect(pickProcessorFor(farmPlayer, [farPopcorn, popcorn])).toBe(farPopcorn);
  expect(pickProcessorFor(farmPlayer, [factory('d', 'vinho', 0, 'uva')])).toBeUndefined();
});

test('what another is bringing already is not brought twice', () => {
  const task = { type: 'give', factory: popcorn };
  // One corn is missing and one is coming, so nothing is needed there.
  helpers.push({ bag: [{ g: 'milho', v: 12 }], task } as unknown as FarmHelper);
  expect(pickProcessorFor(farmPlayer, [popcorn])).toBeUndefined();
  expect(pickProcessorFor(farmPlayer, [popcorn, farPopcorn])).toBe(farPopcorn);
});
