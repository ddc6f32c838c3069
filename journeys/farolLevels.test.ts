// The second game, built anew: it opens with a level of its own, and each of its levels can be asked for by address.
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { projectFolder } from '../tools/run.js';
import { adventure } from './adventurer';
import { desktop, openFarol, phone, type Site, type Visit } from './visit';
import { rightAhead, way as throughCave } from './ways/cave';
import { way as throughForge } from './ways/forja';
import { pastAllHouses } from './ways/village';

/**
 * Each file name less its ending becomes a level's id, so a JSON file added to the folder gets its
 * own test below. This is read as the module loads, because `test.each` needs its rows before
 * `beforeAll` has run.
 */
const levels = readdirSync(join(projectFolder, 'games/farol/levels'))
  .map(file => file.replace('.json', ''))
  .filter(id => id !== 'campaign');

let site: Site;

beforeAll(async () => {
  site = await openFarol();
});

// `site` is still undefined here when `openFarol` failed, hence the `?.`.
afterAll(() => site?.close());

/** The level that the engine runs, as the window's `__game` tells it. */
function runningLevel({ page }: Visit): Promise<unknown> {
  // Takes `__game` apart at once and would throw without it, so callers first wait until the
  // window has it. Only two plain values are returned, since the result has to be serialized on
  // its way out of the page.
  return page.evaluate(() => {
    const { def, state } = (window as unknown as { __game: { def: { id: string }; state: string } }).__game;
    return { id: def.id, state };
  });
}

test.each(levels)('the level "%s" starts by its address, without a complaint', async id => {
  const visit = await site.open(`?shots&level=${id}`, phone);
  await visit.page.waitForFunction(() => '__game' in window);
  expect(await runningLevel(visit)).toEqual({ id, state: 'playing' });
  // Leaves the level running a moment longer, so that complaints which come only after the start
  // are counted too.
  await visit.page.waitForTimeout(300);
  expect(visit.complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await visit.close();
});

test.each([
  ['', false],
  ['&level=escola', false],
  ['&level=tabuleiro', false],
  ['&level=hill', true],
])('at "%s" an upright phone is asked to be turned: %s', async (query, asks) => {
  const { close, page } = await site.open(`?shots${query}`, phone);
  await page.waitForFunction(() => '__game' in window);
  await page.touchscreen.tap(1, 1);
  // `isVisible` answers at once without waiting. Asked before the page has taken note of the
  // touch, it could say false too early, and the rows that expect no hint would pass for nothing.
  await page.waitForSelector('.touch-device');
  expect(await page.isVisible('.rotate-hint')).toBe(asks);
  if (asks) await page.tap('.rotate-hint button');
  expect(await page.isVisible('.rotate-hint')).toBe(false);
  await close();
});

test('there is a way through the cave, and whoever runs right ahead is told how it begins', async () => {
  const visit = await site.open('?shots&level=cave', desktop);
  await visit.page.waitForFunction(() => '__game' in window);
  // How this run ends doesn't matter; it only has to bring up the hint, which must show `J` as its
  // single key.
  await adventure(visit.page, [rightAhead]);
  expect(await visit.page.locator('.hint:not(.hidden) kbd').allInnerTexts()).toEqual(['J']);
  expect(await adventure(visit.page, throughCave)).toMatchObject({ level: 'cave', state: 'complete' });
  await visit.close();
});

test('there is a way through the forge, for who comes with the best sword', async () => {
  const visit = await site.open('?shots&level=forja', desktop);
  await visit.page.waitForFunction(() => '__game' in window);
  // Has to come before the walk: the loop calls `add('arma', 2)`, `add('escudo', 1)` and
  // `add('vida', 20)`.
  await visit.page.evaluate(() => {
    const { rules } = (window as unknown as { __game: { rules: { add(item: string, n: number): void } } }).__game;
    for (const [item, n] of Object.entries({ arma: 2, escudo: 1, vida: 20 })) rules.add(item, n);
  });
  const end = await adventure(visit.page, throughForge);
  expect(end).toMatchObject({ level: 'forja', state: 'complete', items: { martelo: 1 } });
  await visit.close();
});

test('once the bridges have thawed, one walks past all houses of the village without a leap', async () => {
  const visit = await site.open('?shots&level=village', desktop);
  await visit.page.waitForFunction(() => '__game' in window);
  // The same way must fail first, or the second walk would not prove that the bridges made the
  // difference.
  expect((await adventure(visit.page, pastAllHouses)).stuckAt).toBeDefined();
  await visit.page.evaluate(() => {
    const { world } = (
      window as unknown as { __game: { world: { setGroupHidden(group: string, hidden: boolean): void } } }
    ).__game;
    for (const bridge of ['dedos', 'canelas', 'cais']) world.setGroupHidden(`ponte_${bridge}`, true);
  });
  const end = await adventure(visit.page, pastAllHouses);
  expect(end.stuckAt, `stuck at ${end.at}`).toBeUndefined();
  await visit.close();
});

test('an address that names no level opens the title', async () => {
  // Plain objects inherit a property called `constructor`, so a careless lookup by id would find
  // something here; it has to count as unknown.
  const visit = await site.open('?shots&level=constructor', desktop);
  await visit.page.waitForFunction(() => '__game' in window);
  expect(await runningLevel(visit)).toEqual({ id: 'hill', state: 'title' });
  await visit.close();
});

test.each(['all', 'bi_cow'])('the gallery shows "%s" without a complaint', async model => {
  const visit = await site.open(`games/farol/gallery.html?model=${model}`, desktop);
  const facts = visit.page.locator('output');
  // The numbers may appear some time after the page has loaded, so the text is read again until
  // both are there.
  await expect.poll(() => facts.innerText()).toMatch(/\d+ calls, \d+ triangles/);
  // Without a match this is NaN, which is below no limit, so the test fails. For one model, up to
  // 4 calls pass.
  const calls = Number(/(\d+) calls/.exec(await facts.innerText())?.[1]);
  // Each model is drawn once for the eye and once for the sun.
  expect(calls).toBeLessThan(model === 'all' ? 900 : 5);
  expect(visit.complaints).toEqual([]);
  await visit.close();
});
