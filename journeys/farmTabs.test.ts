// The farm in two tabs at once, both in sight: what was played last lasts, and they don't take turns.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Farm } from './farmer';
import { openSite, type Site } from './visit';

let site: Site;

beforeAll(async () => {
  site = await openSite({ online: true });
});

afterAll(() => site?.close());

test('a farm goes on where it is played, with all that was done in the other tab', async () => {
  const { page: first, close } = await site.open('', { viewport: { width: 400, height: 300 } });
  await enterFarm(first);
  const second = await first.context().newPage();
  await second.goto(site.address);
  await second.waitForSelector('#sPlay');
  await earn(first, 1000);
  await enterFarm(second, 1000);
  await first.waitForSelector('#start >> text=em outra aba');
  await earn(second, 2000);
  await enterFarm(first, 2000);
  await second.waitForSelector('#start >> text=em outra aba');
  expect(await first.isVisible('#start')).toBe(false);
  await close();
});

/** Presses "Jogar", and waits until the farm with that many coins is played. */
async function enterFarm(page: Page, coins = 200): Promise<void> {
  await page.click('#sPlay');
  await page.waitForFunction(
    coins => document.querySelector('#start.hide') && (window as unknown as { __dbg?: Farm }).__dbg?.S.coins === coins,
    coins,
  );
  await page.waitForSelector('#start', { state: 'hidden' });
}

/** He gets so many coins and goes to the other window, which this browser doesn't tell the page by itself. */
async function earn(page: Page, coins: number): Promise<void> {
  await page.evaluate(coins => {
    (window as unknown as { __dbg: Farm }).__dbg.S.coins = coins;
    dispatchEvent(new Event('blur'));
  }, coins);
}
