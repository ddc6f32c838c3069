// The farm as a town: litter is swept, roads are paved, and what was paid stays paid.
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSavedFarm, stateOf } from './savedFarm';
import { openSite, type Site } from './visit';

let site: Site;

beforeAll(async () => {
  site = await openSite();
});

afterAll(() => site?.close());

test('the farmer picks up what he walks over, and the cleaner all the rest', async () => {
  const litter = Array.from({ length: 10 }, (_, n) => [n === 0 ? 0 : 4 + n / 2, 0, n % 3, 7]);
  const farm = { coins: 100, task: 12, built: { sw1: 'limpeza' }, litter, mePos: [0, 0] };
  const { page, clock, close } = await openSavedFarm(site, farm);
  const { litter: left = [], coins } = await stateOf(page);
  expect([left.length, coins]).toEqual([9, 103]);
  // Then he is done with all of it, and no more has come.
  for (let seconds = 0; seconds < 60 && (await stateOf(page)).litter?.length; seconds++) await clock.run(1);
  const swept = await stateOf(page);
  expect([swept.litter, swept.coins, swept.res.madeira, swept.res.pedra]).toEqual([[], 130, 11, 7]);
  await close();
});

test('paved roads are paid once and stay', async () => {
  const farm = { coins: 3000, task: 12, built: { se4: 'burros' }, mePos: [0, 0], res: { pedra: 50 } };
  const { page, clock, enterAnew, complaints, close } = await openSavedFarm(site, farm);
  await page.tap('#bCity');
  await page.tap('#cityB >> text=mais perto');
  await clock.run(0.5);
  expect(await page.textContent('#cityB')).toContain('Ruas pavimentadas: 50%');
  // There is too little stone for the other one.
  await page.tap('#cityB >> text=mais perto');
  await clock.run(0.5);
  expect(await page.textContent('#toast')).toContain('Faltam moedas ou pedra');
  await enterAnew();
  const { coins, res, paved } = await stateOf(page);
  expect([coins, res.pedra, paved]).toEqual([1344, 9, { '0_0_h': 1 }]);
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});
