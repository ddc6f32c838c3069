/*
 * Runs the water watch on a dry farm with a single waiting bed, and checks when advice appears and
 * that it isn't repeated.
 */
import { expect, test, vi } from 'vitest';
import { showToast } from '../../front/messages';
import { farmState, newFarmState, setFarmState } from '../save/state';
import { type Bed, producers } from './producers';
import { tickWaterWatch } from './waterWatch';

vi.mock('../../front/messages', () => ({ showToast: vi.fn() }));

test('where even one bed waits for long, the player is told what brings water, but not again at once', () => {
  setFarmState(newFarmState());
  farmState.res.agua = 0;
  producers.push({ kind: 'bed', wet: false, t: 0, cycle: 9 } as Bed);
  const look = (): void => tickWaterWatch(9);
  look();
  look();
  expect(showToast).not.toHaveBeenCalled();
  // The third dry look ends the wait; the test never moves the clock, so the pause after advice
  // silences the rest.
  for (let n = 0; n < 9; n++) look();
  expect(showToast).toHaveBeenCalledExactlyOnceWith(expect.stringMatching(/^💧 Sem água! ./));
  producers.length = 0;
});
