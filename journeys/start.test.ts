// Opening the game: the studio's splash, then the farm, whatever the device, the language and the address.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { desktop, openSite, phone, type Site } from './visit';

let site: Site;

beforeAll(async () => {
  // Not the top folder: the page has to find its own files from anywhere.
  site = await openSite({ folder: '/games/our%20farm/' });
});

afterAll(() => site?.close());

/** A plain browser is meant to complain of two things: there is no phone shell for the ads, and no farm server. */
function unexpected(complaints: readonly string[]): string[] {
  return complaints.filter(text => !text.startsWith('[admob] não iniciou') && !text.endsWith('/api/farms'));
}

test.each([
  { lang: 'pt', device: phone },
  { lang: 'en', device: desktop },
  { lang: 'es', device: phone },
  { lang: 'fr', device: desktop },
  { lang: 'zh', device: phone },
])('a newcomer sees the splash and then the start screen ($lang)', async ({ lang, device }) => {
  const visit = await site.open(`?lang=${lang}`, device);
  await visit.page.waitForSelector('.studio-splash');
  await visit.page.waitForSelector('#start');
  await visit.page.waitForSelector('.studio-splash', { state: 'detached' });

  expect(await visit.page.getAttribute('html', 'lang')).toBe(lang);
  expect(await visit.page.innerText('#start h1')).toMatch(/^Lunavi's\s+Farm$/);
  // The farm lies over everything: whatever is in the middle of the screen belongs to it.
  expect(
    await visit.page.evaluate(() => {
      const middle = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
      return middle?.closest('#farm-root') !== null;
    }),
  ).toBe(true);
  expect(unexpected(visit.complaints)).toEqual([]);
  await visit.close();
});

test('the farm is played where the browser refuses storage', async () => {
  const visit = await site.open('', phone, () => {
    for (const name of ['localStorage', 'sessionStorage']) {
      Object.defineProperty(window, name, {
        get() {
          throw new DOMException('refused', 'SecurityError');
        },
      });
    }
  });
  await visit.page.click('#sPlay');
  await visit.page.waitForSelector('#start', { state: 'hidden' });
  expect(await visit.page.innerText('#moneyN')).toBe('200');
  expect(unexpected(visit.complaints)).toEqual([]);
  await visit.close();
});
