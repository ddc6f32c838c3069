/*
 * Checks the hours of the farm and the place of sun and moon against fixed times of the device's
 * clock. The table goes through one whole day of 600 seconds using pure functions alone. The last
 * test sets a fake clock and runs `startDay` on the shared farm state, so its steps build on each
 * other and must stay in order.
 */
import { expect, test, vi } from 'vitest';
import { farmState, newFarmState, setFarmState } from '../../core/save/state';
import { dayState, hourAt, nightAt, startDay } from './day';
import { arcPlace, clockText } from './dayDial';

// `startDay` ends in `showHour`, which would build the dial in the page; the rest of the module
// stays real.
vi.mock('./dayDial', async load => ({ ...(await load<object>()), showHour: () => {} }));

// Seconds of the device's clock since a full ten minutes.
test.each([
  { second: 0, time: '06:00', night: 0, isDay: true, left: 0 },
  { second: 162.5, time: '12:30', night: 0, isDay: true, left: 50 },
  { second: 300, time: '18:00', night: 0, isDay: true },
  { second: 325, time: '19:00', night: 0.5, isDay: false, left: 0 },
  { second: 350, time: '20:00', night: 1, isDay: false },
  { second: 462.5, time: '00:30', night: 1, isDay: false, left: 50 },
  { second: 550, time: '04:00', night: 1, isDay: false },
  { second: 575, time: '05:00', night: 0.5, isDay: false },
  { second: 600, time: '06:00', night: 0, isDay: true, left: 0 },
])('after $second s it is $time, dark by $night', ({ second, time, night, isDay, left }) => {
  // 1,800,000,000 is a multiple of 600, so `second` counts from 06:00: 162.5 / 600 * 24 + 6 =
  // 12.5, or 12:30.
  const hour = hourAt((1_800_000_000 + second) * 1000);
  expect(clockText(hour)).toBe(time);
  expect(nightAt(hour)).toBeCloseTo(night);
  const place = arcPlace(hour);
  expect(place.isDay).toBe(isDay);
  if (left !== undefined) expect(place.left).toBeCloseTo(left);
});

test('a new farm begins in the morning and keeps its hours; one that was played before keeps the clock', () => {
  // 350 s into the cycle is 20:00, so the shift becomes (24 + 7 - 20) % 24 = 11.
  vi.useFakeTimers({ now: 1_800_000_350_000 });
  setFarmState(newFarmState());
  startDay();
  expect(dayState).toEqual({ hour: expect.closeTo(7), night: 0 });

  // The start screen was open for two hours of the farm; then he plays for two, and loads the page anew.
  vi.setSystemTime(1_800_000_400_000);
  startDay();
  expect(dayState.hour).toBeCloseTo(7);
  vi.setSystemTime(1_800_000_450_000);
  // Progress stops `startDay` from setting the shift again: it stays 9, and the clock's hour 0
  // becomes 9.
  setFarmState({ ...farmState, task: 1 });
  startDay();
  expect(dayState.hour).toBeCloseTo(9);

  setFarmState({ ...newFarmState(), task: 3 });
  startDay();
  expect(dayState).toEqual({ hour: expect.closeTo(0), night: 1 });
  vi.useRealTimers();
});
