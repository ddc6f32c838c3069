import { appendFileSync } from 'node:fs';
const mark=(t:unknown)=>appendFileSync('/tmp/neigh/marks', Date.now()%1e6+' '+t+'\n');
// Two players in two browsers: one finds the other, becomes his friend and visits him.
import type { BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Farm } from './farmer';
import { stateOf } from './savedFarm';
import { openSite, type Site, type Visit } from './visit';

const small: BrowserContextOptions = { viewport: { width: 400, height: 700 } };
/** A farm looks for news every 45 seconds. */
const untilNews = { timeout: 60_000 };

let site: Site;

beforeAll(async () => {
  site = await openSite({ online: true, build: '.cache/neighbours' });
});

afterAll(() => site?.close());

test('two players become friends, and one visits the other and comes home', async () => {
  const [bia, tom] = [await signUp('Bia'), await signUp('Tom')];
  mark('const [bia, tom] = [await signUp(Bia), await signUp(Tom)];');
  const bond = tom.page.locator('.sfarm', { hasText: 'Bia' }).locator('[data-star]');
  mark('const bond = tom.page.locator(.sfarm, { hasText: Bia }).locator([');
  await openNeighbours(tom.page);
  mark('await openNeighbours(tom.page);');
  await new Promise(r=>setTimeout(r,3000)); mark(await tom.page.evaluate(() => document.getElementById('giftp')!.className + '|' + document.getElementById('giftList')!.textContent!));
  await expect.poll(() => bond.textContent()).toBe('🤝');
  await bond.click();
  mark('await bond.click();');
  await expect.poll(() => bond.textContent()).toBe('⏳');
  mark('await expect.poll(() => bond.textContent()).toBe(⏳);');

  await expect.poll(() => bia.page.textContent('#toast'), untilNews).toContain('Tom · fazenda quer ser sua amiga');
  mark('await expect.poll(() => bia.page.textContent(#toast), untilNews).toC');
  await openNeighbours(bia.page);
  mark('await openNeighbours(bia.page);');
  await bia.page.click('[data-fa]');
  mark('await bia.page.click([data-fa]);');
  await expect.poll(() => bia.page.textContent('#giftList')).toMatch(/⭐ Amigos\s*Tom/);
  mark('await expect.poll(() => bia.page.textContent(#giftList)).toMatch(/⭐ ');

  await tom.page.reload();
  mark('await tom.page.reload();');
  await tom.page.click('#sPlay');
  mark('await tom.page.click(#sPlay);');
  await expect.poll(() => tom.page.textContent('#toast'), untilNews).toContain('Bia · fazenda aceitou sua amizade');
  mark('await expect.poll(() => tom.page.textContent(#toast), untilNews).toC');
  await openNeighbours(tom.page);
  mark('await openNeighbours(tom.page);');
  await expect.poll(() => bond.textContent()).toBe('⭐');
  mark('await expect.poll(() => bond.textContent()).toBe(⭐);');

  await tom.page.locator('.sfarm', { hasText: 'Bia' }).locator('[data-visit]').click();
  mark('await tom.page.locator(.sfarm, { hasText: Bia }).locator([data-vi');
  await tom.page.waitForURL(/visit=c/);
  mark('await tom.page.waitForURL(/visit=c/);');
  await expect.poll(() => tom.page.textContent('#labels .host')).toContain('Bem-vindo à Bia · fazenda!');
  mark('await expect.poll(() => tom.page.textContent(#labels .host)).toConta');
  await tom.page.click('#visitToggle');
  mark('await tom.page.click(#visitToggle);');
  await tom.page.click('#visitBack');
  mark('await tom.page.click(#visitBack);');
  await tom.page.waitForURL(url => !url.search.includes('visit'));
  mark('await tom.page.waitForURL(url => !url.search.includes(visit));');
  await tom.page.waitForSelector('#topr');
  mark('await tom.page.waitForSelector(#topr);');
  expect(await tom.page.isVisible('#start')).toBe(false);
  mark('expect(await tom.page.isVisible(#start)).toBe(false);');
  const complaints = [...bia.complaints, ...tom.complaints];
  mark('const complaints = [...bia.complaints, ...tom.complaints];');
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  mark('expect(complaints.filter(text => !text.startsWith([admob]))).toEqual');
});

test('a gift that fulfils a wish arrives once, though its giver loads his page anew before he hears of it', async () => {
  const [ana, leo] = [await signUp('Ana'), await signUp('Leo')];
  mark('const [ana, leo] = [await signUp(Ana), await signUp(Leo)];');
  await openNeighbours(ana.page);
  mark('await openNeighbours(ana.page);');
  await ana.page.click('#wishBox [data-wr=ferro]');
  mark('await ana.page.click(#wishBox [data-wr=ferro]);');
  await leo.page.waitForFunction(() => '__dbg' in window);
  mark('await leo.page.waitForFunction(() => __dbg in window);');
  await leo.page.evaluate(() => {
    (window as unknown as { __dbg: Farm }).__dbg.S.res.ferro = 12;
  });
  await openNeighbours(leo.page);
  mark('await openNeighbours(leo.page);');
  await leo.page.locator('.sfarm', { hasText: 'Ana' }).locator('[data-gift]').click();
  mark('await leo.page.locator(.sfarm, { hasText: Ana }).locator([data-gi');
  // The cloud takes the gift, but its answer never comes.
  const arrived = new Promise<void>(resolve => {
    let isLost = false;
    leo.page.route('**/documents:commit*', async route => {
      if (isLost || !route.request().postData()?.includes('/gifts/')) return route.continue();
      isLost = true;
      await route.fetch();
      resolve();
    });
  });
  await leo.page.click('#gsB [data-r=ferro]');
  mark('await leo.page.click(#gsB [data-r=ferro]);');
  await arrived;
  mark('await arrived;');
  await leo.page.reload();
  mark('await leo.page.reload();');
  await leo.page.click('#sPlay');
  mark('await leo.page.click(#sPlay);');

  await expect.poll(() => ana.page.textContent('#toast'), untilNews).toContain('Seu pedido de 🔩 foi atendido');
  mark('await expect.poll(() => ana.page.textContent(#toast), untilNews).toC');
  expect((await stateOf(ana.page)).res.ferro).toBe(10);
  mark('expect((await stateOf(ana.page)).res.ferro).toBe(10);');
  await expect.poll(async () => (await stateOf(leo.page)).coins, untilNews).toBe(250);
  mark('await expect.poll(async () => (await stateOf(leo.page)).coins, untilNe');
  expect((await stateOf(leo.page)).res.ferro).toBe(2);
  mark('expect((await stateOf(leo.page)).res.ferro).toBe(2);');
});

/** Begins a farm that belongs to a new account. */
async function signUp(name: string): Promise<Visit> {
  const visit = await site.open('?nosplash', small, paintNothing);
  mark('const visit = await site.open(?nosplash, small, paintNothing);');
  const { page } = visit;
  mark('const { page } = visit;');
  await page.click('#sAcc [data-account]');
  mark('await page.click(#sAcc [data-account]);');
  await page.fill('#accName', name);
  mark('await page.fill(#accName, name);');
  await page.fill('#accMail', `${name}@example.com`);
  mark('await page.fill(#accMail, `${name}@example.com`);');
  await page.fill('#accPass', 'segredo1');
  mark('await page.fill(#accPass, segredo1);');
  // As soon as he plays, others find him.
  const isListed = page.waitForResponse(answer => !!answer.request().postData()?.includes('/public/'));
  mark('const isListed = page.waitForResponse(answer => !!answer.request().pos');
  await Promise.all([page.waitForEvent('load'), page.click('#accUp')]);
  mark('await Promise.all([page.waitForEvent(load), page.click(#accUp)]);');
  await page.waitForSelector('#start', { state: 'hidden' });
  mark('await page.waitForSelector(#start, { state: hidden });');
  await isListed;
  mark('await isListed;');
  return visit;
}

/** Newcomers don't see the button yet. */
async function openNeighbours(page: Page): Promise<void> {
  await expect.poll(() => page.evaluate('window.__ready'), untilNews).toBe(true);
  mark('await expect.poll(() => page.evaluate(window.__ready), untilNews).to');
  await page.evaluate(() => document.getElementById('bGift')?.click());
  mark('await page.evaluate(() => document.getElementById(bGift)?.click());');
}

/** Nobody looks, and the machine has better things to do. */
function paintNothing(): void {
  const nothing = (): void => {};
  mark('const nothing = (): void => {};');
  const painter = { drawArrays: nothing, drawElements: nothing };
  mark('const painter = { drawArrays: nothing, drawElements: nothing };');
  Object.assign(WebGL2RenderingContext.prototype, painter, {
    drawArraysInstanced: nothing,
    drawElementsInstanced: nothing,
  });
}
