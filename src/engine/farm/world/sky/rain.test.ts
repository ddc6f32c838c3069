// When it rains, and what the rain does to the farm.
import { beforeEach, expect, test, vi } from 'vitest';
import { type Bed, producers } from '../../core/production/producers';
import { session } from '../../core/save/session';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { rainAmount, tickRain } from './rain';

/**
 * Vitest lifts vi.mock above the imports, so its factory runs before ordinary constants exist. The
 * spy has to come from vi.hoisted to be there in time.
 */
const messages = vi.hoisted(() => ({ showToast: vi.fn() }));
vi.mock('../../front/messages', () => messages);

/**
 * The same length as in rainCycle.ts, which doesn't export it. If one changes alone, the seconds
 * below no longer hit the shower or the warning.
 */
const cycle = 780;
/** Each test begins with a cycle of its own, so that no warning of the last one counts. */
let firstCycle = 1_000_000;

beforeEach(() => {
  firstCycle += 10;
  vi.useFakeTimers();
  setFarmState(newFarmState());
  farmState.res.agua = 0;
  farmState.mini = { h3_4: 'barometro' };
  // Emptied in place, for the rain walks this very array.
  producers.length = 0;
  session.visitId = null;
  // Whatever it was doing, it has stopped.
  rainFor(1, 300);
  messages.showToast.mockClear();
  farmState.res.agua = 0;
});

/** Plays seconds of the farm from a second of the rain's cycle on. */
function rainFor(seconds: number, second: number): void {
  // The small margin keeps rounding in the sum of 0.05 from adding a tick: one second is 20 ticks.
  for (let passed = 0; passed < seconds - 1e-6; passed += 0.05) {
    // The clock is set before the tick, because tickRain reads the phase of the cycle from
    // Date.now() and uses its argument only for fading and watering.
    vi.setSystemTime((firstCycle * cycle + second + passed) * 1000);
    tickRain(0.05);
  }
}

function addBed(t: number, wet = false): Bed {
  const bed = { kind: 'bed', t, cycle: 10, wet } as Bed;
  producers.push(bed);
  return bed;
}

test('without a barometer it never rains', () => {
  farmState.mini = { h3_4: 'aspersor' };
  const bed = addBed(2);
  rainFor(10, 0);
  expect(farmState.res.agua).toBe(0);
  expect(bed.wet).toBe(false);
  expect(messages.showToast).not.toHaveBeenCalled();
  farmState.mini.h5_4 = 'barometro';
  rainFor(5, 20);
  // Each tick closes 4% of the gap, so after 100 ticks less than 0.02 of it is left.
  expect(rainAmount).toBeGreaterThan(0.9);
  expect(messages.showToast).toHaveBeenCalledTimes(1);
});

test('a shower lasts for the first 100 seconds, is told of once, and fills the tanks as far as they go', () => {
  farmState.built = { sw1: 'coletor', sw2: 'coletor' };
  rainFor(5, 0);
  // 32 in 5 seconds is 6.4 a second: 0.4 that every farm gets, and 3 from each of the two
  // collectors.
  expect(farmState.res.agua).toBeCloseTo(32);
  rainFor(95, 5);
  expect(messages.showToast.mock.calls).toEqual([
    ['🌧️ Começou a chover: as plantações se molham e os coletores enchem'],
  ]);
  // Uncapped, 100 seconds would bring 640, so 95 is what the tanks hold.
  expect(farmState.res.agua).toBe(95);
  farmState.res.agua = 0;
  rainFor(5, 100);
  expect(farmState.res.agua).toBe(0);
  expect(rainAmount).toBeLessThan(0.1);
});

test('ten dry beds a second get wet, those that still grow', () => {
  const [ripe, wet] = [addBed(10), addBed(3, true)];
  const dry = Array.from({ length: 25 }, () => addBed(4));
  const wetBeds = (): number => dry.filter(bed => bed.wet).length;
  // The first tick already waters ten, and the pause of a second then outlasts this half.
  rainFor(0.5, 0);
  expect(wetBeds()).toBe(10);
  rainFor(1, 0.5);
  expect(wetBeds()).toBe(20);
  rainFor(2, 1.5);
  expect(wetBeds()).toBe(25);
  // Both stand before the dry beds in the list, yet neither uses up one of the ten.
  expect([ripe.wet, wet.wet]).toEqual([false, true]);
});

test('the barometer warns once in the last minute before a shower', () => {
  // This ends at 718.95, still 61.05 seconds before the next shower. The warning needs fewer than
  // 60.
  rainFor(10, 709);
  expect(messages.showToast).not.toHaveBeenCalled();
  rainFor(60, 719.5);
  expect(messages.showToast.mock.calls).toEqual([['🌡️ Barômetro: a umidade subiu, vai chover em 1 minuto!']]);
});

test('a visitor sees the rain, and changes nothing by it', () => {
  session.visitId = 'somebody';
  const bed = addBed(2);
  rainFor(5, 0);
  expect(rainAmount).toBeGreaterThan(0.9);
  expect([farmState.res.agua, bed.wet, messages.showToast.mock.calls.length]).toEqual([0, false, 0]);
});
