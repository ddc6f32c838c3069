// The farm in other languages than the one that it is written in.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { makeFullFarm } from '../tools/bench/makeFullFarm';
import { disguisedTexts, findUndisguised, readTranslations } from '../tools/farmTranslations';
import { walkFarm } from './farmWalk';
import { openSite, phone, type Site } from './visit';

/** Names, the clock, and what the engine has translated. */
const asTheyAre =
  /^: |^dclock: \d|^start: (Lunavi's|Farm)$|^langSel: |^won: |^ctlB: [A-Z]|^teamList: (Ana|Beto|Caio|Duda|Edu|Fê|Gabi|Hugo|Iara|Fidalim|Kika|Léo|Mari|Nico|Olga|Pedro)( \d)?$/;

let site: Site;

beforeAll(async () => {
  site = await openSite();
});

afterAll(() => site?.close());

test.concurrent('a translation reaches every text that a walk through a full farm shows', async () => {
  const save = JSON.stringify(await makeFullFarm());
  const { shown } = await walkFarm(site, phone, 'en', save, disguisedTexts());
  expect(Object.keys(shown).length).toBeGreaterThan(400);
  expect(findUndisguised(shown).filter(text => !asTheyAre.test(text))).toEqual([]);
});

test.concurrent('the farm speaks the browser’s language at once, until its player chooses another', async () => {
  const { page, complaints, close } = await site.open('?nosplash&lang=xx', { ...phone, locale: 'fr-CA' });
  const play = page.locator('#sPlayT');
  await play.waitFor();
  expect(await play.innerText()).toBe(readTranslations('fr').Jogar);

  await page.waitForFunction(() => '__ready' in window);
  await page.tap('#sSetBtn');
  await page.selectOption('#langSel', 'es');
  await page.waitForFunction(() => document.documentElement.lang === 'es' && '__ready' in window);
  expect(await play.innerText()).toBe(readTranslations('es').Jogar);
  expect(page.url()).not.toContain('lang=');
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});
