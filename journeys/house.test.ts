// The farmhouse on a phone: what is bought for it stands there after a reload, and what is sold is gone.
import type { FarmState } from '@farm/core/save/state';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSavedFarm, stateOf } from './savedFarm';
import { openSite, type Site } from './visit';

let site: Site;

beforeAll(async () => {
  site = await openSite();
});

afterAll(() => site?.close());

test('three pieces are bought and put up, one is moved, and one is sold', async () => {
  const farm = { coins: 1000, task: 12, stats: { builds: 7 } };
  const { page, clock, enterAnew, complaints, close } = await openSavedFarm(site, farm);
  const tapRoom = async (x: number, y: number): Promise<void> => {
    await page.touchscreen.tap(x, y);
    await clock.run(0.5);
  };
  await page.tap('#bHome');
  await clock.run(1);
  for (const [piece, x, y] of [
    ['bedSingle', 200, 230],
    ['chair', 110, 300],
    ['rugRound', 250, 330],
  ] as const) {
    await page.tap(`#homeCat [data-f=${piece}]`);
    await tapRoom(x, y);
  }
  const before = await homeOf(page);
  expect([before.coins, before.items.map(({ n }) => n)]).toEqual([420, ['bedSingle', 'chair', 'rugRound']]);

  await enterAnew();
  await page.tap('#bHome');
  await clock.run(1);
  // The house's own safe has given a few coins meanwhile; inside he takes none.
  const back = await homeOf(page);
  expect(back.coins).toBeGreaterThanOrEqual(before.coins);
  expect(back.items).toEqual(before.items);
  await tapRoom(250, 330);
  await page.tap('#homeSel [data-a=move]');
  await tapRoom(200, 380);
  await tapRoom(200, 380);
  await page.tap('#homeSel [data-a=sell]');
  const after = await homeOf(page);
  expect([after.coins, after.items]).toEqual([back.coins + 75, before.items.slice(0, 2)]);
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

async function homeOf(page: Page): Promise<{ coins: number; items: NonNullable<FarmState['home']>['items'] }> {
  const { coins, home } = await stateOf(page);
  return { coins, items: home?.items ?? [] };
}
