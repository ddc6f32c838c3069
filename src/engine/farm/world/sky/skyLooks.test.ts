// The light of each hour.
import type { Color } from 'three';
import { expect, test } from 'vitest';
import { lookAt, newLook, type SkyLook } from './skyLooks';

/**
 * Makes a new target for each call, since lookAt overwrites the one it gets. Two looks can
 * therefore be compared side by side.
 */
function look(hour: number, rain = 0, night = 0): SkyLook {
  const target = newLook();
  lookAt(hour, rain, night, target);
  return target;
}

test('the day is clear and golden, the night blue, and never so dark that nobody finds his corn', () => {
  // Noon and half past midnight lie between rows that are alike, and 18.8 is a row itself, so
  // these are looks straight from the table.
  const [noon, midnight, dusk] = [look(12), look(0.5), look(18.8)];
  expect(noon.haze).toBe(0);
  expect(noon.sun.r).toBeGreaterThan(noon.sun.b);
  expect(dusk.sun.r - dusk.sun.b).toBeGreaterThan(noon.sun.r - noon.sun.b);
  expect(midnight.sun.b).toBeGreaterThan(midnight.sun.r);
  for (let hour = 0; hour < 24; hour += 0.25) {
    const { sunLight, skyLight } = look(hour);
    // The lowest sum in the table is 4.7, at 6.5, and blending between rows can't go below both.
    expect(sunLight + skyLight, `${hour} o'clock`).toBeGreaterThan(4);
  }
});

test('no hour is darker than the night', () => {
  // The usual weights for luminance, meant for linear colours.
  const brightness = ({ r, g, b }: Color): number => 0.2126 * r + 0.7152 * g + 0.0722 * b;
  const light = (hour: number): number => {
    const { sun, sunLight, above, skyLight } = look(hour);
    return brightness(sun) * sunLight + brightness(above) * skyLight;
  };
  const night = light(0);
  for (let hour = 0; hour < 24; hour += 0.1) expect(light(hour), `${hour} o'clock`).toBeGreaterThan(0.98 * night);
});

test('no hour begins with a jump, midnight neither', () => {
  for (let hour = 0; hour < 24; hour += 0.1) {
    // The remainder pairs the last step of the day with hour 0.
    const [before, after] = [look(hour), look((hour + 0.1) % 24)];
    expect(Math.abs(before.air.r - after.air.r), `${hour} o'clock`).toBeLessThan(0.12);
    expect(Math.abs(before.sunLight - after.sunLight)).toBeLessThan(0.15);
  }
});

test('rain takes the sun from the day, and changes no night', () => {
  // Full rain takes noon from 3.1 to 1.75, three quarters of the way to 1.3.
  expect(look(12, 1).sunLight).toBeLessThan(0.7 * look(12).sunLight);
  // At full night the share of the rain is 0, so the looks are exactly equal.
  expect(look(0, 1, 1)).toEqual(look(0, 0, 1));
});
