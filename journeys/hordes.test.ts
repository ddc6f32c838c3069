// Hordes, from the invitation to the end: a farm that is ready for them wins, and what another one loses is mended.
import type { Horde, HordeKey } from '@farm/defence/activeHorde';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Farm } from './farmer';
import { openSavedFarm, type SavedFarm, stateOf } from './savedFarm';
import { openSite, type Site } from './visit';

interface Fight extends Farm {
  readonly horde: Horde | null;
}

/** From the middle down to the shallow sea. */
const land = { zones: ['0,1', '0,2', '0,3', '0,4'], coastJ: 3, coldJ: -3 };
const farm = {
  coins: 1000,
  task: 12,
  stats: { builds: 12 },
  nextInvite: 8e15,
  nextChest: 8e15,
  mePos: [0, 1],
  ...land,
};

let site: Site;

beforeAll(async () => {
  site = await openSite();
});

afterAll(() => site?.close());

test('towers, soldiers, a scarecrow and a patrol beat each kind, and each is paid', async () => {
  const built = { sw1: 'torre', se2: 'torre', se4: 'quartel', sw4: 'espantalho', '0,4:00': 'patrulha' };
  const lvl = { sw1: 3, se2: 3, se4: 3, sw4: 3 };
  const visit = await openSavedFarm(site, { ...farm, built, lvl, helpers: 3 });
  const { page, clock, complaints, close } = visit;
  for (const [type, icon, hour, reward] of [
    ['bichos', '🦊', 12, 60],
    ['mar', '🦈', 12, 105],
    ['praga', '🐀', 22, 43],
    ['zumbi', '🧟', 22, 72],
  ] as const) {
    const { coins } = await stateOf(page);
    const { total } = await accept(visit, type, icon, hour);
    expect(total).toBeGreaterThan(4);
    for (let seconds = 0; (await hordeOf(page)) && seconds < 200; seconds += 5) await clock.run(5);
    // The chip goes with the next frame.
    await clock.run(0.1);
    expect(await page.textContent('#zchip')).toBe('');
    expect((await stateOf(page)).coins - coins).toBeGreaterThanOrEqual(total * reward);
  }
  const { hordes, pestsDone, seaHordes, beastsDone } = await stateOf(page);
  expect([hordes, pestsDone, seaHordes, beastsDone]).toEqual([1, 1, 1, 1]);
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

test('who is beaten wakes up at home, a reload ends only the horde, and what broke is mended', async () => {
  const visit = await openSavedFarm(site, { ...farm, built: { sw1: 'enfermaria' }, hordes: 8, res: { madeira: 20 } });
  const { page, clock, enterAnew, close } = visit;
  await accept(visit, 'zumbi', '🧟', 22);
  const health = [100];
  const hasFainted = (): boolean => health.some((hp, n) => hp > (health[n - 1] ?? hp));
  const isBroken = async (): Promise<boolean> => Object.keys((await stateOf(page)).damaged).length > 1;
  for (let seconds = 0; seconds < 200 && !(hasFainted() && (await isBroken())); seconds++) {
    await clock.run(1);
    health.push(Number((await page.textContent('#zchip'))?.split('❤️')[1]));
  }
  const lost = await stateOf(page);
  expect([hasFainted(), lost.damaged]).toEqual([true, { casa0: true, sw1: true }]);

  await enterAnew();
  expect(await hordeOf(page)).toBe(null);
  const { built, coins, hordes } = await stateOf(page);
  expect([built, hordes]).toEqual([lost.built, 8]);
  expect(coins).toBeGreaterThanOrEqual(lost.coins);
  // If he has woken up before his house, he mends that by himself.
  const sign = page.locator('.hurt:visible').first();
  for (let taps = 0; taps < 2 && (await sign.isVisible()); taps++) {
    await sign.tap({ force: true });
    await clock.run(5);
  }
  const { damaged, res } = await stateOf(page);
  expect([damaged, res.madeira]).toEqual([{}, lost.res.madeira - 4]);
  await close();
});

/** The farm invites by itself at that hour, and the player looks for the kind that he wants. */
async function accept({ page, clock }: SavedFarm, type: HordeKey, icon: string, hour: number): Promise<Horde> {
  await page.evaluate(hour => {
    const { S } = (window as unknown as { __dbg: Farm }).__dbg;
    // A day of the farm takes ten minutes, and begins at six.
    S.dayShift = (24 + hour - ((((Date.now() / 25_000) % 24) + 6) % 24)) % 24;
    S.nextInvite = 0;
  }, hour);
  for (let seconds = 0; !(await page.textContent('#zchip'))?.includes('📯') && seconds < 60; seconds += 2)
    await clock.run(2);
  await page.tap('#zchip button');
  expect(await page.textContent('#hask h3')).toContain('📯 Convite');
  for (let turn = 0; turn < 4 && !(await page.textContent('#hgo'))?.includes(icon); turn++) await page.tap('#hnext');
  await page.tap('#hgo');
  const horde = await hordeOf(page);
  if (horde?.type !== type) throw new Error(`no ${type} came`);
  return horde;
}

function hordeOf(page: Page): Promise<Horde | null> {
  return page.evaluate(() => (window as unknown as { __dbg: Fight }).__dbg.horde);
}
