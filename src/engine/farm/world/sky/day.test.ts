// The clock that all farms share.
import { expect, test } from 'vitest';
import { hourAt, nightAt } from './day';
import { arcPlace, clockText } from './dayDial';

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
  const hour = hourAt((1_800_000_000 + second) * 1000);
  expect(clockText(hour)).toBe(time);
  expect(nightAt(hour)).toBeCloseTo(night);
  const place = arcPlace(hour);
  expect(place.isDay).toBe(isDay);
  if (left !== undefined) expect(place.left).toBeCloseTo(left);
});
