// A farm that the farm server keeps: begun without a wait, and still the same farm after whatever can go wrong on the way.
import type { BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Farm } from './farmer';
import { openSite, type Site, type Visit } from './visit';

const small: BrowserContextOptions = { viewport: { width: 400, height: 300 } };

let site: Site;

beforeAll(async () => {
  site = await openSite({ online: true });
});

afterAll(() => site?.close());

test('a newcomer plays at once, on one farm, though the answer to its first save gets lost', async () => {
  let isLost = false;
  const { page, close } = await begin(page =>
    page.route('**/api/farms/*', async (route, request) => {
      if (request.method() !== 'PUT' || isLost) return route.continue();
      isLost = true;
      await route.fetch();
      await route.abort();
    }),
  );
  await expect.poll(() => ownFarms(page)).toHaveLength(1);
  await earn(page, 1000);
  await page.reload();
  await enter(page, 1000);
  await expect.poll(() => ownFarms(page)).toMatchObject([{ name: 'Minha fazenda', coins: 1000 }]);
  expect(isLost).toBe(true);
  await close();
});

test('a server that is away gets the farm when it is back, and the player notices nothing', async () => {
  const { page, close } = await begin();
  await expect.poll(() => ownFarms(page)).toHaveLength(1);
  await site.interrupt();
  await earn(page, 2000);
  await site.resume();
  await earn(page, 3000);
  await expect.poll(() => ownFarms(page)).toMatchObject([{ coins: 3000 }]);
  expect(await page.isVisible('#start')).toBe(false);
  await close();
});

test('neither a lost key nor an emptied storage costs the player his farm', async () => {
  const { page, close } = await begin();
  await expect.poll(() => ownFarms(page)).toHaveLength(1);
  await earn(page, 4000);
  // The server now takes the browser for another one.
  await page.context().clearCookies();
  await page.reload();
  await enter(page, 4000);
  await expect.poll(() => ownFarms(page)).toMatchObject([{ coins: 4000 }]);
  await page.goto(`${site.address}favicon.ico`);
  await page.evaluate(() => localStorage.clear());
  await page.goto(site.address);
  await page.waitForURL(/farm=/);
  await enter(page, 4000);
  await close();
});

test('nobody gets into a farm of somebody else, whatever the address says', async () => {
  const { page: theirs, close } = await begin();
  await expect.poll(() => ownFarms(theirs)).toHaveLength(1);
  await earn(theirs, 5000);
  const guest = await site.open(new URL(theirs.url()).search, small, paintNothing);
  await enter(guest.page, 200);
  await expect.poll(() => ownFarms(guest.page)).toMatchObject([{ coins: 200 }]);
  await earn(theirs, 6000);
  await expect.poll(() => ownFarms(theirs)).toMatchObject([{ coins: 6000 }]);
  await guest.close();
  await close();
});

async function begin(arrange?: (page: Page) => Promise<unknown>): Promise<Visit> {
  const visit = await site.open('?nosplash', small, paintNothing, arrange);
  await enter(visit.page, 200);
  return visit;
}

/** Nobody looks, and the machine has better things to do. */
function paintNothing(): void {
  const nothing = (): void => {};
  const painter = { drawArrays: nothing, drawElements: nothing };
  Object.assign(WebGL2RenderingContext.prototype, painter, {
    drawArraysInstanced: nothing,
    drawElementsInstanced: nothing,
  });
}

/** Presses "Jogar", and plays a farm with that many coins. */
async function enter(page: Page, coins: number): Promise<void> {
  await page.click('#sPlay');
  await page.waitForSelector('#start', { state: 'hidden' });
  expect(await page.evaluate(() => (window as unknown as { __dbg: Farm }).__dbg.S.coins)).toBe(coins);
}

/** He gets so many coins and looks into another window: then everything is saved. */
function earn(page: Page, coins: number): Promise<void> {
  return page.evaluate(coins => {
    (window as unknown as { __dbg: Farm }).__dbg.S.coins = coins;
    dispatchEvent(new Event('blur'));
  }, coins);
}

/** What the server lists as this browser's. */
function ownFarms(page: Page): Promise<readonly { name: string; coins: number }[]> {
  return page.evaluate(async () => {
    const farms: readonly { name: string; coins: number; foreign?: boolean }[] = await (
      await fetch('/api/farms')
    ).json();
    return farms.filter(farm => !farm.foreign);
  });
}
