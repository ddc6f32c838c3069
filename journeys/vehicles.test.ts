// Vehicles on a phone: a car is bought, driven and parked, and nobody is caught on his boat.
import type { vehicleObjects } from '@farm/vehicles/vehicleObjects';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Farm } from './farmer';
import { openSavedFarm, stateOf, tapWorld } from './savedFarm';
import { openSite, type Site } from './visit';

/**
 * Plays two saved farms through taps on the world and on buttons, and checks the outcome in the
 * saved state, in the label of the drive button and in the objects behind `__dbg`. Both tests
 * share one site, but each opens and closes a page of its own. After a tap the clock has to run
 * before anything is read, since walking, boarding and driving take game time.
 */
interface Garage extends Farm {
  readonly vehObjs: typeof vehicleObjects;
}

const farm = { task: 12, stats: { builds: 12 }, nextInvite: 8e15, nextChest: 8e15, coastJ: 3, coldJ: -3 };

let site: Site;

beforeAll(async () => {
  site = await openSite();
});

// If opening the site failed, `site` was never set, whatever its type says.
afterAll(() => site?.close());

test('a car is bought in the garage, driven and parked, and stands there when the page loads anew', async () => {
  const { page, clock, enterAnew, complaints, close } = await openSavedFarm(site, {
    ...farm,
    coins: 2000,
    built: { sw2: 'garagem' },
    mePos: [-4, 0.8],
  });
  await tap(page, -7, 1.6);
  await clock.run(3);
  await page.tap('#vopts [data-v=picape]');
  const { coins, vehicles } = await stateOf(page);
  const [bought] = vehicles;
  // Of 2000 coins 500 are left, so the car cost 1500.
  expect([coins, vehicles.length, bought?.type]).toEqual([500, 1, 'picape']);

  await tap(page, bought?.x ?? 0, bought?.z ?? 0);
  await clock.run(3);
  // He must be sitting in it before the next tap, which is meant to drive the car and not to send
  // him walking.
  expect(await page.textContent('#bDrive')).toBe('⬇ Sair do veículo');
  await tap(page, -4, 0);
  await clock.run(3);
  await page.tap('#bDrive');
  await clock.run(0.5);
  const [parked] = (await stateOf(page)).vehicles;
  // A car at (-3.7, 0.4) is 0.5 from the goal and passes. The fallback of 9 puts a missing car far
  // off, so that it fails.
  expect(Math.hypot((parked?.x ?? 9) + 4, parked?.z ?? 9)).toBeLessThan(0.6);

  await enterAnew();
  expect((await stateOf(page)).vehicles).toEqual([parked]);
  // The state alone could be right while the car is drawn elsewhere, so its object is compared
  // too.
  const place = await page.evaluate(() =>
    (window as unknown as { __dbg: Garage }).__dbg.vehObjs[0]?.position.toArray(),
  );
  expect(place).toEqual([parked?.x, 0, parked?.z]);
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

test('who has no zone of the sea sails out into his bay, comes back and gets off', async () => {
  const built = { '0,3:01': 'marina' };
  const { page, clock, close } = await openSavedFarm(site, {
    ...farm,
    coins: 100,
    zones: ['0,1', '0,2', '0,3'],
    built,
    mePos: [-9, 43],
  });
  const [boat] = (await stateOf(page)).vehicles;
  expect(boat?.type).toBe('barco');
  await tap(page, boat?.x ?? 0, boat?.z ?? 0);
  await clock.run(5);
  expect(await page.textContent('#bDrive')).toBe('⬇ Sair do veículo');
  // Measured from where the boat lay at first: `boat` was read before sailing and doesn't move
  // with it.
  const wayFromBerth = async (): Promise<number> => {
    const { x, z } = await page.evaluate(() => (window as unknown as { __dbg: Farm }).__dbg.me.o.position);
    return Math.hypot(x - (boat?.x ?? 0), z - (boat?.z ?? 0));
  };
  await tap(page, boat?.x ?? 0, (boat?.z ?? 0) + 4);
  await clock.run(3);
  // With 0 digits, anything less than 0.5 away from 4 passes.
  expect(await wayFromBerth()).toBeCloseTo(4, 0);
  await tap(page, boat?.x ?? 0, boat?.z ?? 0);
  await clock.run(3);
  await page.tap('#bDrive');
  await clock.run(0.5);
  expect(await page.textContent('#bDrive')).toContain('Dirigir Barco');
  // He has to land near the berth, not where he had sailed to.
  expect(await wayFromBerth()).toBeLessThan(2.5);
  await close();
});

function tap(page: Page, x: number, z: number): Promise<void> {
  return tapWorld(page, { x, z }, 0.3);
}
