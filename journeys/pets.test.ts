// A stray is seen, says what it wants, and is won with it; a horse is mounted, ridden and left. A reload costs nothing.
import type { petObjects, strayPets } from '@farm/wild/petList';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Farm } from './farmer';
import { openSavedFarm, stateOf, tapWorld } from './savedFarm';
import { openSite, type Site } from './visit';

interface Pets extends Farm {
  readonly strayPets: typeof strayPets;
  readonly pets: typeof petObjects;
}

const farm = { coins: 5000, task: 12, coastJ: 3, coldJ: -3, haunts: {}, nextChest: 8e15, nextInvite: 8e15 };

let site: Site;

beforeAll(async () => {
  site = await openSite();
});

afterAll(() => site?.close());

test('a shy dog asks for its food, comes to who has it, and is his for good', async () => {
  const { page, clock, hear, enterAnew, complaints, close } = await openSavedFarm(site, {
    ...farm,
    zones: ['1,0'],
    loot: { '1,0#chest': 1 },
    mePos: [14, 0],
  });
  await tap(page, 'strayPets');
  await hear('🐕 Ele quer 🥚 ou 🍞 — traga na mochila e pare perto');
  await clock.run(5);
  expect((await stateOf(page)).pets).toEqual([]);

  await page.evaluate(() => (window as unknown as { __dbg: Pets }).__dbg.me.bag.push({ g: 'ovo', v: 20 }));
  await enterAnew();
  await tap(page, 'strayPets');
  await clock.run(4);
  const won = await stateOf(page);
  expect([won.pets, won.petsFound, won.activePet, won.bag]).toEqual([['cao'], ['1,0'], 0, []]);
  expect(await page.textContent('#toast')).toContain('🐕 Você domou um cachorro!');
  await enterAnew();
  expect(await stateOf(page)).toMatchObject({ pets: ['cao'], activePet: 0 });
  expect(await page.evaluate(() => (window as unknown as { __dbg: Pets }).__dbg.strayPets.length)).toBe(0);
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

test('a horse carries the farmer, and stands beside him when the page loads anew', async () => {
  const { page, clock, enterAnew, complaints, close } = await openSavedFarm(site, {
    ...farm,
    pets: ['cavalo'],
    horsePos: { 0: { x: 1, z: 0, ry: 0 } },
    mePos: [-2, 0],
  });
  await tap(page, 'pets');
  await clock.run(3);
  expect(await page.textContent('#bDrive')).toBe('⬇ Desmontar');
  await page.touchscreen.tap(60, 430);
  await clock.run(3);
  const { x, z } = await farmer(page);
  expect(x).toBeLessThan(0);

  await enterAnew();
  const [horse] = Object.values((await stateOf(page)).horsePos);
  expect([horse?.x, horse?.z]).toEqual([expect.closeTo(x, 1), expect.closeTo(z, 1)]);
  expect(Math.abs((await farmer(page)).x - x)).toBeCloseTo(1.2, 1);

  expect(await page.textContent('#bDrive')).toBe('🐴 Montar cavalo');
  // Whoever presses twice sits on it all the same.
  await page.tap('#bDrive');
  await page.tap('#bDrive');
  await clock.run(1);
  expect(await page.textContent('#bDrive')).toBe('⬇ Desmontar');
  await page.tap('#bDrive');
  await clock.run(3);
  expect(await page.textContent('#bDrive')).toBe('🐴 Montar cavalo');
  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

async function tap(page: Page, animals: 'strayPets' | 'pets'): Promise<void> {
  const place = await page.evaluate(animals => {
    const { strayPets, pets } = (window as unknown as { __dbg: Pets }).__dbg;
    const { x = 0, z = 0 } = (animals === 'pets' ? pets[0] : strayPets[0]?.o)?.position ?? {};
    return { x, z };
  }, animals);
  await tapWorld(page, place, 0.4);
}

function farmer(page: Page): Promise<{ x: number; z: number }> {
  return page.evaluate(() => {
    const { x, z } = (window as unknown as { __dbg: Pets }).__dbg.me.o.position;
    return { x, z };
  });
}
