/*
 * Lets the dog fetch for a minute from a made-up list of producers and checks the order in which
 * goods reach the farmer's bag.
 */
import { Group } from 'three';
import { expect, test, vi } from 'vitest';
import { farmPlayer } from '../core/player';
import { type Producer, producers } from '../core/production/producers';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { tickCompanion } from './companion';
import { petObjects } from './petList';

vi.mock('../front/pops', () => ({ popText: () => {} }));
vi.mock('../core/report', () => ({ reportAchievement: () => {} }));

function ripe(good: string): Producer {
  // Three from the farmer, thus inside the dog's reach of 1.2 to 7.
  return { kind: 'build', good, value: 1, ax: 3, az: 0, t: 1, cycle: 1 } as Producer;
}

test('the dog first brings what somebody waits for, and goes on while there is room in the bag', () => {
  const orders = [{ g: 'ovo', n: 6, got: 0, reward: 460, wait: 0 }];
  setFarmState({ ...newFarmState(), pets: ['cao'], activePet: 0, orders });
  petObjects.push(new Group());
  farmPlayer.o.position.set(0, 0, 0);
  // Lettuce comes before the egg in the list, so the egg can only be first because an order waits
  // for it. Twenty of corn then fill the bag.
  producers.push(ripe('alface'), ripe('ovo'), ...Array.from({ length: 20 }, () => ripe('milho')));
  for (let time = 0; time < 60; time++) tickCompanion(1);
  expect(farmPlayer.bag.slice(0, 2).map(({ g }) => g)).toEqual(['ovo', 'alface']);
  expect(farmPlayer.bag).toHaveLength(farmPlayer.cap());
  expect(farmState.orders).toEqual(orders);
});
