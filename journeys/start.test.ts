// Opening the game: the studio's splash, then the farm, whatever the device, the language and the address.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { desktop, openSite, phone, type Site } from './visit';

let site: Site;

beforeAll(async () => {
  // Not the top folder: the page has to find its own files from anywhere.
  site = await openSite({ folder: '/games/our%20farm/' });
});

afterAll(() => site?.close());

/** The warnings that a plain browser is meant to get: there is no phone shell, so there are no ads. */
function unexpected(complaints: readonly string[]): string[] {
  return complaints.filter(text => !text.startsWith('[admob] não iniciou'));
}

test.each([
  { lang: 'pt', name: "Lunavi's Farm", device: phone },
  { lang: 'en', name: "Lunavi's Farm", device: desktop },
  { lang: 'es', name: 'Lunavi', device: phone },
  { lang: 'fr', name: 'Lunavi', device: desktop },
  { lang: 'zh', name: 'Lunavi', device: phone },
])('a newcomer sees the splash and then the farm ($lang)', async ({ lang, name, device }) => {
  const visit = await site.open(`?lang=${lang}`, device);
  await visit.page.waitForSelector('.studio-splash');
  await visit.page.waitForSelector('#farm-root canvas');
  await visit.page.waitForSelector('.studio-splash', { state: 'detached' });

  expect(await visit.page.getAttribute('html', 'lang')).toBe(lang);
  expect(await visit.page.textContent('#farm-root')).toContain(name);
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

test('the game starts where the browser refuses storage', async () => {
  const visit = await site.open('', phone, () => {
    for (const name of ['localStorage', 'sessionStorage']) {
      Object.defineProperty(window, name, {
        get() {
          throw new DOMException('refused', 'SecurityError');
        },
      });
    }
  });
  await visit.page.waitForSelector('#farm-root canvas');
  await visit.page.waitForSelector('.studio-splash', { state: 'detached' });
  expect(unexpected(visit.complaints)).toEqual([]);
  await visit.close();
});
