// A newcomer's first day: all tasks of the tutorial, played by hand, with the page loaded anew in between.
import type { Producer } from '@farm/core/production/producers';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Farm, type Farmer, play } from './farmer';
import { installClock } from './fastClock';
import { openSavedFarm } from './savedFarm';
import { openSite, phone, type Site } from './visit';

let site: Site;

beforeAll(async () => {
  site = await openSite({ online: true });
});

afterAll(() => site?.close());

test.each([
  { player: 'finger', device: phone, tasks: 12 },
  { player: 'keys and mouse', device: { viewport: { width: 800, height: 500 } }, tasks: 8 },
])('a newcomer does the first $tasks tasks, and no reload costs him anything ($player)', async ({ device, tasks }) => {
  const { page, complaints, close } = await site.open('', device);
  // The device decides the hands: without a hasTouch entry the farmer plays by keys and mouse, so
  // a new touch device has to carry that entry.
  const farmer = { page, clock: await installClock(page), hasKeys: !('hasTouch' in device) };
  await enterFarm(farmer);

  // The hen house is under construction.
  await play(farmer, ({ task }) => task >= 4);
  await reload(farmer);
  // He saves for a cow, with half a harvest on his back.
  await play(farmer, ({ task, bag }) => task >= 6 && bag >= 4);
  // The bag is part of what reload compares, so the half harvest has to come back too, not just
  // the coins.
  await reload(farmer);
  await play(farmer, ({ task }) => task >= tasks);
  await reload(farmer);

  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

test.each([
  ['a phone held upright', phone],
  ['a phone on its side', { ...phone, viewport: { width: 844, height: 390 } }],
  ['a small desktop', { viewport: { width: 1280, height: 720 } }],
])('who was told nothing is shown within seconds where to tap, and harvests with that (%s)', async (_, device) => {
  const { page, close } = await site.open('', device);
  const farmer = { page, clock: await installClock(page), hasKeys: !('hasTouch' in device) };
  await enterFarm(farmer);
  // The hand has these two seconds to appear; without it there is no box, and the test fails with
  // its own message.
  await farmer.clock.run(2);
  // The place that the fingertip touches.
  const { x, y } = (await page.locator('.gesture').boundingBox()) ?? expect.fail('no hand shows');
  // The box's upper left corner is pressed, not its middle, so the picture of the hand has to keep
  // its fingertip there.
  await (farmer.hasKeys ? page.mouse.click(x, y) : page.touchscreen.tap(x, y));
  await farmer.clock.run(4);
  const harvested = await page.evaluate(() => (window as unknown as { __dbg: Farm }).__dbg.S.stats.milho);
  // The harvest has to count, and the hand has to be gone once its advice was taken.
  expect([harvested > 0, await page.locator('.gesture').count()]).toEqual([true, 0]);
  await close();
});

// The save starts with ten logs and no planks, while the goal is the barn. Play ends only when the
// barn is among the kinds that stand, so the farmer has to be led through the planks on the way.
test('who has the logs for his barn is led to those for its planks, until it stands', async () => {
  const { page, clock, close } = await openSavedFarm(site, {
    ...{ task: 12, goal: 'celeiro', coins: 4000, zones: ['1,0'], built: { sw1: 'galinheiro', sw2: 'serraria' } },
    ...{ res: { madeira: 10, pedra: 10, agua: 10, tabua: 0, tijolo: 0, ferro: 0 }, seenHow: { entrega: 1 } },
    ...{ nextChest: 8e15, nextInvite: 8e15 },
  });
  await play({ page, clock, hasKeys: false }, ({ kinds }) => kinds.includes('celeiro'));
  await close();
});

async function enterFarm(farmer: Farmer): Promise<void> {
  const { page, clock } = farmer;
  await waitForFarm(farmer);
  await page.click('#sPlay');
  await clock.run(1);
}

/** The start screen shows before the farm behind it stands. */
async function waitForFarm({ page, clock }: Farmer): Promise<void> {
  // Game time is moved on between two looks. There is no limit of its own here, so a farm that
  // never stands ends in the test's timeout.
  while (!(await page.evaluate(() => (window as { __ready?: boolean }).__ready))) await clock.run(0.5);
}

/** Loads the page anew, and finds the farm as it was. */
async function reload(farmer: Farmer): Promise<void> {
  // Taken before the page goes, and compared before enterFarm, which lets a second pass and would
  // move the producers' times on.
  const before = await farmOf(farmer.page);
  await farmer.page.reload();
  await waitForFarm(farmer);
  expect(await farmOf(farmer.page)).toEqual(before);
  await enterFarm(farmer);
}

/** The save, and what stands on the farm because of it. */
function farmOf(page: Page): Promise<unknown> {
  return page.evaluate(() => {
    const { S, me, helpers, prods, pads } = (window as unknown as { __dbg: Farm }).__dbg;
    // These are written into it only when it is saved.
    const { t, mePos, playedOn, farmName, grown, dry, safes, fed, hands, onBelts, ...save } = S;
    // What counts as unchanged depends on the kind: a safe has only its coins, a processor its
    // time, whether it runs and what it holds, a bed its time and whether it is wet or rotten. Two
    // decimals are enough: 3.141 and 3.142 both read 3.14.
    const work = (thing: Producer): unknown[] => {
      if (thing.kind === 'cofre') return [thing.coins.toFixed(2)];
      if (thing.kind === 'proc') return [thing.t.toFixed(2), thing.running, thing.have];
      return [thing.t.toFixed(2), ...(thing.kind === 'bed' ? [thing.wet, thing.rotten] : [])];
    };
    // Producers and pads are sorted, so they may be rebuilt in another order; producers become
    // strings first to be sortable. Helpers are not sorted, so their order has to survive. The bag
    // is taken from the farmer himself and stands in for any in the save.
    return {
      save: structuredClone({ ...save, bag: me.bag }),
      helpers: helpers.map(({ bag }) => bag.map(({ g }) => g)),
      producers: prods.map(thing => JSON.stringify([thing.kind, thing.good, thing.x, thing.z, ...work(thing)])).sort(),
      pads: [...pads.keys()].sort(),
    };
  });
}
