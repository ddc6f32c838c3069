// What the farm costs a cheap phone.
import type { FarmState } from '@farm/core/save/state';
import { type Browser, chromium } from 'playwright-core';
import { testBrowser } from '../testBrowser.js';
import { storageOf } from './playFarm';
import { openSlowPhone, type SlowPhone, workPerPicture, yardstickBoxes, yardstickMs } from './slowPhone';

const settleMs = 3000;
/** So long the farmer walks before he turns round. */
const walkMs = 1500;
/** Pictures reach the screen as on a phone, by a process that draws. Else the page itself would copy each of them. */
const drawingProcess = ['--use-angle=swiftshader', '--enable-unsafe-swiftshader'];
/** Eleven in the morning: the day decides on lamps and rain. */
const partOfDay = 5 / 24;

export async function benchPhone(address: string, field: string, fullFarm: FarmState): Promise<void> {
  const browser = await chromium.launch({ ...testBrowser, args: drawingProcess });
  const yardstick = await openSlowPhone(browser);
  await yardstick.page.goto(`${field}?boxes=${yardstickBoxes}`);
  const full = await openFarm(browser, address, fullFarm);
  const standing = await workPerPicture(full, yardstick);
  const walking = await whileWalking(full, () => workPerPicture(full, yardstick));
  await full.close();
  const fresh = await openFarm(browser, address);
  const newFarm = await workPerPicture(fresh, yardstick);
  await fresh.close();
  await browser.close();

  console.log('\nA cheap phone, 390 x 844: ms of its main thread for each picture, drawing left out');
  console.log(
    `(only the ratio to a bare page of ${yardstickBoxes} boxes is measured, which counts as ${yardstickMs} ms)\n`,
  );
  const rows = [
    ['full farm, standing', standing, 16],
    ['full farm, walking', walking, 20],
    ['new farm', newFarm, 7],
  ] as const;
  for (const [what, cost, goal] of rows) {
    console.log(`${what.padEnd(30)}${cost.toFixed(1).padStart(12)}${`goal ${goal}`.padStart(22)}`);
  }
}

async function openFarm(browser: Browser, address: string, save?: FarmState): Promise<SlowPhone> {
  const phone = await openSlowPhone(browser);
  const { page } = phone;
  const stored = save && storageOf(address, save).localStorage;
  await page.addInitScript(
    ([partOfDay, stored]) => {
      const dayMs = 600_000;
      const now = Date.now.bind(Date);
      const shift = partOfDay * dayMs - (now() % dayMs) + dayMs;
      Date.now = () => now() + shift;
      for (const { name, value } of stored) localStorage.setItem(name, value);
    },
    [partOfDay, stored ?? []] as const,
  );
  await page.goto(address);
  // A mouse that stays on the page would cost it time in every frame.
  await page.tap('#sPlay', { timeout: 120_000 });
  await page.waitForTimeout(settleMs);
  return phone;
}

async function whileWalking<T>({ page }: SlowPhone, work: () => Promise<T>): Promise<T> {
  let walks = true;
  const walk = async (): Promise<void> => {
    for (let turn = 0; walks; turn++) {
      const key = turn % 2 ? 'KeyA' : 'KeyD';
      await page.keyboard.down(key);
      await page.waitForTimeout(walkMs);
      await page.keyboard.up(key);
    }
  };
  const walked = walk();
  const result = await work();
  walks = false;
  await walked;
  return result;
}
