// One player, two devices: what he has on one of them he finds on the other.
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { stateOf } from './savedFarm';
import { desktop, openSite, phone, type Site } from './visit';

const mail = 'ana@example.com';
const password = 'milho e vaca';

let site: Site;

beforeAll(async () => {
  site = await openSite({ online: true });
});

afterAll(() => site?.close());

test('a farm follows its player to his other device, and stays when he signs out', async () => {
  const first = await site.open('?nosplash', phone);
  const asked: string[] = [];
  first.page.on('request', request => asked.push(request.url()));
  await first.page.tap('#sAcc button');
  expect(asked.filter(url => url.includes('cloudLibrary'))).toEqual([]);
  await fillIn(first.page, password);
  await first.page.fill('#accName', 'Ana <i>');
  // Nobody gets two accounts by pressing twice.
  await first.page.evaluate(() => {
    for (let i = 0; i < 2; i++) document.getElementById('accUp')?.click();
  });
  await playAccount(first.page, 200);
  expect(await first.page.textContent('#setAcc b')).toBe('Ana i>');
  const stored = first.page.waitForResponse(
    response => response.ok() && /\/farms\/.*777/.test(response.request().postData() ?? ''),
  );
  await first.page.evaluate(() => {
    const { S } = (window as unknown as { __dbg: { S: { coins: number; stats: { builds: number } } } }).__dbg;
    Object.assign(S, { coins: 777, stats: { ...S.stats, builds: 2 } });
    dispatchEvent(new Event('blur'));
  });
  await stored;
  await first.close();

  const { page, close } = await site.open('?nosplash', desktop);
  await page.click('#sAcc button');
  await fillIn(page, 'vaca e milho');
  await page.keyboard.press('Enter');
  await page.waitForSelector('#accMsg >> text=E-mail ou senha errados');
  await fillIn(page, password);
  await page.keyboard.press('Enter');
  await playAccount(page, 777);
  expect((await stateOf(page)).stats.builds).toBe(2);

  await page.click('#bSet');
  await page.click('#setAcc button');
  await page.click('#askYes');
  await page.waitForSelector('#sAcc >> text=Entrar ou criar conta');
  expect((await stateOf(page)).coins).toBe(200);
  await close();
});

test('a server that has lost its accounts costs nobody his farm', async () => {
  const { page, close } = await site.open('?nosplash', phone);
  await page.tap('#sAcc button');
  await fillIn(page, password, 'bia@example.com');
  await page.tap('#accUp');
  await playAccount(page, 200);
  await page.evaluate(() => {
    Object.assign((window as unknown as { __dbg: { S: object } }).__dbg.S, { coins: 888, stats: { builds: 2 } });
  });
  await site.interrupt();
  site.loseFarms();
  await site.resume();
  // What was played is saved, but no longer in the account, and the page says so.
  await page.evaluate(() => dispatchEvent(new Event('blur')));
  await page.waitForFunction(() => !document.getElementById('setAcc')?.textContent?.includes('salva na sua conta'));

  await page.reload();
  await page.tap('#sAcc >> text=Entrar de novo');
  await fillIn(page, password, 'bia@example.com');
  await page.tap('#accUp');
  await playAccount(page, 888);
  await close();
});

async function fillIn(page: Page, typed: string, address = mail): Promise<void> {
  await page.fill('#accMail', address);
  await page.fill('#accPass', typed);
}

/** Waits until the account's farm has opened by itself. It has so many coins, and what it has earned meanwhile. */
async function playAccount(page: Page, coins: number): Promise<void> {
  await page.waitForFunction(
    coins =>
      document.getElementById('setAcc')?.textContent?.includes('salva na sua conta') &&
      document.querySelector('#start.hide') &&
      ((window as unknown as { __dbg?: { S: { coins: number } } }).__dbg?.S.coins ?? 0) >= coins,
    coins,
  );
}
