/*
 * Feeds time to the walking hint by hand and looks in the page for its element, instead of waiting
 * for real frames. The hint's module keeps its timers between calls, so the expectations of the
 * first test build on one another and can't be reordered. The second test asks only callsFarmer,
 * at several stages of the tutorial.
 */
import { beforeAll, expect, test } from 'vitest';
import { farmPlayer } from '../core/player';
import type { Producer } from '../core/production/producers';
import { callsFarmer } from '../core/production/productionStep';
import { farmState, newFarmState, setFarmState } from '../core/save/state';
import { tickFirstSteps } from './firstSteps';
import { togglePanel } from './hud';
import { openTestPage } from './testPage';

beforeAll(openTestPage);

test('the hand shows to who has never walked, goes with his first step, and comes back when he stands about', () => {
  setFarmState(newFarmState());
  farmPlayer.o.position.set(0, 0, 0);
  const showsAfter = (seconds: number, corn = { x: -5, z: 0 }): boolean => {
    for (let time = 0; time < seconds; time += 0.1) tickFirstSteps(0.1, corn);
    return document.querySelector('.gesture') !== null;
  };
  expect([showsAfter(0.3), showsAfter(1)]).toEqual([false, true]);
  // Nothing is explained under a panel.
  togglePanel('setp', true);
  expect(showsAfter(0.5)).toBe(false);
  togglePanel('setp', false);
  farmPlayer.moving = true;
  expect(showsAfter(1)).toBe(false);
  farmPlayer.moving = false;
  // 5 seconds are less than the 6 asked of who has walked before; 2 more make 7, and the hand is
  // back.
  expect([showsAfter(5), showsAfter(2)]).toEqual([false, true]);
  // Who stands before it has only to wait.
  expect(showsAfter(1, { x: 1, z: 0 })).toBe(false);
  // The still seconds went on counting beside the corn, so no new wait of 6 seconds is needed.
  expect(showsAfter(1)).toBe(true);
  farmState.task = 1;
  expect(showsAfter(9)).toBe(false);
});

test('the coins in his house call nobody who has sold nothing yet', () => {
  const safe = { kind: 'cofre', id: 'casa0', coins: 50 } as Producer;
  const calls = [0, 2, 3, 12].map(task => {
    farmState.task = task;
    return callsFarmer(safe);
  });
  expect(calls).toEqual([false, false, true, true]);
});
