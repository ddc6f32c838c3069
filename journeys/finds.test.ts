// What the farm's land hides: a chest, a haunted place and a skeleton's island pay once, also when the page loads anew.
import type { chestMarkers } from '@farm/finds/chests';
import type { hauntedPlaces } from '@farm/finds/hauntList';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Farm } from './farmer';
import { openSavedFarm, stateOf, tapWorld } from './savedFarm';
import { openSite, type Site } from './visit';

interface Finds extends Farm {
  readonly chests: typeof chestMarkers;
  readonly haunts: typeof hauntedPlaces;
}

type Thing = 'chest' | 'haunt';

const farm = { coins: 5000, task: 12, coastJ: 3, coldJ: -3, haunts: {}, nextChest: 8e15, nextInvite: 8e15 };

let site: Site;

beforeAll(async () => {
  site = await openSite();
});

afterAll(() => site?.close());

test('a tap leads to a chest, which opens once', async () => {
  const { page, clock, enterAnew, complaints, close } = await openSavedFarm(site, {
    ...farm,
    zones: ['1,0'],
    mePos: [20, 0],
  });
  await tap(page, 'chest');
  await clock.run(4);
  const { coins, res, ads } = await stateOf(page);
  // Coins, materials, or a surprise egg.
  expect(coins > 5000 || res.tabua + res.tijolo + res.ferro > 0 || ads > 3).toBe(true);
  await enterAnew();
  const later = await stateOf(page);
  expect([later.coins, later.res.tabua, later.ads]).toEqual([coins, res.tabua, ads]);
  expect(await page.evaluate(() => (window as unknown as { __dbg: Finds }).__dbg.chests.length)).toBe(0);
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

test('a new chest turns up when its time has come, and is still there when the page loads anew', async () => {
  const { page, hear, enterAnew, close } = await openSavedFarm(site, { ...farm, zones: ['2,0'], nextChest: 1 });
  const chests = (): Promise<string[]> =>
    page.evaluate(() => (window as unknown as { __dbg: Finds }).__dbg.chests.map(({ id }) => id));
  expect(await chests()).toEqual([]);
  await hear('Um baú do tesouro apareceu');
  const found = await chests();
  expect(found).toHaveLength(1);
  await enterAnew();
  expect(await chests()).toEqual(found);
  await close();
});

test('whoever clears a haunted place gets his coins back, and a place to build on', async () => {
  const haunts = { '1,0': '1,0:12' };
  const { page, clock, enterAnew, close } = await openSavedFarm(site, {
    ...farm,
    zones: ['1,0'],
    haunts,
    loot: { '1,0#chest': 1 },
    mePos: [20, 0],
  });
  await tap(page, 'haunt');
  await page.tap('#hauntClear');
  // The farmer stands beside it.
  await clock.run(33);
  const { coins, res } = await stateOf(page);
  // The clearing costs 1700, and the treasure is worth less than twice as much.
  expect(coins).toBeGreaterThanOrEqual(5000);
  expect(coins).toBeLessThan(5000 + 1700);
  expect(res.tabua).toBe(6);
  await enterAnew();
  expect((await stateOf(page)).coins).toBe(coins);
  expect(await page.evaluate(() => (window as unknown as { __dbg: Finds }).__dbg.pads.has('1,0:12'))).toBe(true);
  await close();
});

test('a skeleton gives his island for what he asked for, however often one comes', async () => {
  const isles = { '-3,6': { g: 'milho', n: 5, got: 0 } };
  const bag = [1, 2, 3].map(() => ({ g: 'milho', v: 12 }));
  const island = { ...farm, zones: ['-3,6'], isles, mePos: [-45, 74] };
  const { page, clock, enterAnew, close } = await openSavedFarm(site, { ...island, bag });
  await clock.run(2);
  expect([(await stateOf(page)).isles?.['-3,6']?.got, await spotsToBuild(page)]).toEqual([3, 0]);
  await page.evaluate(bag => {
    (window as unknown as { __dbg: Finds }).__dbg.me.bag.push(...bag);
  }, bag);
  await clock.run(3);
  const { coins } = await stateOf(page);
  expect([coins, await spotsToBuild(page)]).toEqual([5000 + 3800, 6]);
  await enterAnew();
  expect([(await stateOf(page)).coins, await spotsToBuild(page)]).toEqual([coins, 6]);
  await close();
});

async function tap(page: Page, thing: Thing): Promise<void> {
  const place = await page.evaluate(thing => {
    const { chests, haunts } = (window as unknown as { __dbg: Finds }).__dbg;
    const [found] = thing === 'chest' ? chests : [...haunts.values()];
    const { x = 0, z = 0 } = found?.o.position ?? {};
    return { x, z };
  }, thing);
  await tapWorld(page, place, 0.4);
}

function spotsToBuild(page: Page): Promise<number> {
  return page.evaluate(() => {
    const { pads } = (window as unknown as { __dbg: Finds }).__dbg;
    return [...pads.keys()].filter(id => id.startsWith('-3,6:')).length;
  });
}
