// The town's people: a resident gets what he ordered, and a visitor sees the animals and eats.
import type { ResidentOrder } from '@farm/core/save/state';
import type { Resident } from '@farm/town/residentList';
import type { Visitor } from '@farm/town/visitorList';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Farm } from './farmer';
import { openSavedFarm, tapWorld } from './savedFarm';
import { openSite, type Site } from './visit';

interface Town extends Farm {
  readonly residents: readonly Resident[];
  readonly visitors: readonly Visitor[];
}

let site: Site;

beforeAll(async () => {
  site = await openSite();
});

afterAll(() => site?.close());

test('a tap brings a resident what he ordered, and a reload neither loses it nor pays twice', async () => {
  const order = { g: 'milho', n: 3, got: 1, reward: 190, wait: 0 };
  const bag = [1, 2, 3].map(() => ({ g: 'milho', v: 12 }));
  const farm = { coins: 100, task: 12, mePos: [3, 5], bag, orders: [order], stats: { builds: 3 } };
  const { page, clock, enterAnew, complaints, close } = await openSavedFarm(site, farm);
  const { label } = await townOf(page);
  expect(label).toBe('🌽 1/3 🎒2 → 🪙 190');

  await tapResident(page);
  await clock.run(3);
  const paid = await townOf(page);
  expect([paid.coins, paid.bag, paid.order?.got]).toEqual([290, 1, 3]);
  expect(paid.order?.wait).toBeGreaterThan(50);

  await enterAnew();
  await clock.run(3);
  const later = await townOf(page);
  expect([later.coins, later.bag]).toEqual([290, 1]);
  expect(later.order?.wait).toBeLessThan(paid.order?.wait ?? 0);
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

test('a visitor pays for what he sees, and for what he eats', async () => {
  const built = { sw2: 'girafas', sw4: 'restaurante' };
  const { page, clock, close } = await openSavedFarm(site, { coins: 100, task: 12, built, stats: { builds: 3 } });
  const heard: string[] = [];
  for (let seconds = 0; seconds < 80; seconds++) {
    await clock.run(1);
    const { words } = await townOf(page);
    if (words && heard.at(-1) !== words) heard.push(words);
    if (heard.length > 1 && !words) break;
  }
  expect(heard).toEqual([expect.stringMatching(/^🦒 /), expect.stringMatching(/^🍽 /)]);
  const { coins } = await townOf(page);
  // The giraffes are dearer beside a restaurant, where nothing costs less than 40.
  expect(coins).toBeGreaterThanOrEqual(100 + 96 + 40);
  await close();
});

async function tapResident(page: Page): Promise<void> {
  const place = await page.evaluate(() => {
    const { x = 0, z = 0 } = (window as unknown as { __dbg: Town }).__dbg.residents[0]?.o.position ?? {};
    return { x, z };
  });
  await tapWorld(page, place, 0.7);
}

async function townOf(page: Page): Promise<{
  coins: number;
  bag: number;
  order?: ResidentOrder;
  label?: string | null;
  /** What the first visitor says just now. */
  words?: string | null;
}> {
  return page.evaluate(() => {
    const { S, me, residents, visitors } = (window as unknown as { __dbg: Town }).__dbg;
    const [visitor] = visitors;
    return {
      coins: S.coins,
      bag: me.bag.length,
      order: S.orders?.[0],
      label: residents[0]?.label.textContent,
      words: visitor && visitor.speaksFor > 0 ? visitor.label.textContent : '',
    };
  });
}
