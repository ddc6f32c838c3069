// Two players in two browsers: one finds the other, becomes his friend and visits him.
import type { BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type FastClock, installClock } from './fastClock';
import { openSite, type Site, type Visit } from './visit';

const small: BrowserContextOptions = { viewport: { width: 400, height: 700 } };
/** A farm looks for news more often than that. */
const mostSeconds = 100;

let site: Site;

beforeAll(async () => {
  site = await openSite({ online: true });
});

afterAll(() => site?.close());

test('two players become friends, and one visits the other and comes home', async () => {
  const [bia, tom] = [await signUp('Bia'), await signUp('Tom')];
  const bond = tom.page.locator('#giftList .sfarm', { hasText: 'Bia' }).locator('[data-star]');
  await openNeighbours(tom.page);
  await expect.poll(() => bond.textContent()).toBe('🤝 Amizade');
  await bond.click();
  await expect.poll(() => bond.textContent()).toBe('⏳ Pedida');

  await hear(bia.page, await playOn(bia.page), 'Tom · fazenda quer ser sua amiga');
  await openNeighbours(bia.page);
  await bia.page.locator('[data-fa]').dispatchEvent('click');
  await expect.poll(() => bia.page.textContent('#giftList')).toMatch(/⭐ Amigos\s*Tom/);

  const clock = await playOn(tom.page);
  await hear(tom.page, clock, 'Bia · fazenda aceitou sua amizade');
  await openNeighbours(tom.page);
  await expect.poll(() => bond.textContent()).toBe('⭐ Amigos');

  await tom.page.locator('.sfarm', { hasText: 'Bia' }).locator('[data-visit]').dispatchEvent('click');
  await tom.page.waitForURL(/visit=c/);
  await arrive(tom.page, clock);
  expect(await tom.page.textContent('#labels .host')).toContain('Bia · fazenda dá as boas-vindas!');
  await tom.page.locator('#visitBack').dispatchEvent('click');
  await tom.page.waitForURL(url => !url.search.includes('visit'));
  await arrive(tom.page, clock);
  expect(await tom.page.isVisible('#start')).toBe(false);
  const complaints = [...bia.complaints, ...tom.complaints];
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
});

/** Begins a farm that belongs to a new account. */
async function signUp(name: string): Promise<Visit> {
  const visit = await site.open('?nosplash', small);
  const { page } = visit;
  await page.click('#sAcc [data-account]');
  await page.fill('#accName', name);
  await page.fill('#accMail', `${name}@example.com`);
  await page.fill('#accPass', 'segredo1');
  // As soon as he plays, others find him.
  const isListed = page.waitForResponse(answer => !!answer.request().postData()?.includes('/public/'));
  await Promise.all([page.waitForEvent('load'), page.click('#accUp')]);
  await isListed;
  await expect.poll(() => page.evaluate('window.__ready')).toBe(true);
  return visit;
}

/** Comes back to his farm, with its time in our hands. */
async function playOn(page: Page): Promise<FastClock> {
  const clock = await installClock(page);
  await arrive(page, clock);
  await page.locator('#sPlay').dispatchEvent('click');
  return clock;
}

async function arrive(page: Page, clock: FastClock): Promise<void> {
  while (!(await page.evaluate('window.__ready'))) await clock.run(0.5);
  await clock.run(2);
}

async function hear(page: Page, clock: FastClock, text: string): Promise<void> {
  for (let second = 0; second < mostSeconds; second++) {
    if ((await page.textContent('#toast'))?.includes(text)) return;
    await clock.run(1);
  }
  throw new Error(`Nobody has said "${text}".`);
}

/** Newcomers don't see the button yet. */
function openNeighbours(page: Page): Promise<void> {
  return page.evaluate(() => document.getElementById('bGift')?.click());
}
