// The second game's campaign, from the title to the last portal, as a person plays it: by keys, and by touch.
import type { BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { adventure, type Hands, type Leg, letGo } from './adventurer';
import { type FastClock, installClock } from './fastClock';
import { openFarol, type Site } from './visit';
import { way as hill } from './ways/hill';
import { way as reef } from './ways/reef';
import { way as tower } from './ways/tower';
import { way as village } from './ways/village';

interface Player {
  readonly page: Page;
  readonly clock: FastClock;
  readonly hands: Hands;
}

const ways: Readonly<Record<string, readonly Leg[]>> = { hill, reef, village, tower };

let site: Site;

beforeAll(async () => {
  site = await openFarol();
});

afterAll(() => site?.close());

test.each<{ hands: Hands; device: BrowserContextOptions }>([
  { hands: 'keys', device: { viewport: { width: 800, height: 450 } } },
  { hands: 'touch', device: { viewport: { width: 844, height: 390 }, hasTouch: true, isMobile: true } },
])(
  'the campaign leads from the title to the last portal, and a reload keeps what was reached ($hands)',
  async ({ hands, device }) => {
    const { page, complaints, close } = await site.open('?shots&lang=pt', device);
    const player = { page, clock: await installClock(page), hands };

    await choose(player, 'title', 'Jogar');
    await playLevel(player, 'hill');
    await choose(player, 'complete', 'Próxima fase');
    await playLevel(player, 'reef');
    await page.reload();
    await choose(player, 'title', 'Continuar');
    await playLevel(player, 'village');
    await choose(player, 'complete', 'Próxima fase');
    await playLevel(player, 'tower');
    expect(await page.innerText('.screen-complete h2')).toBe('O farol brilha de novo!');
    await choose(player, 'complete', 'Menu inicial');
    await see(player, '.screen-title');

    expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
    await close();
  },
);

/** Walks through the level that has just begun, until its card shows. */
async function playLevel(player: Player, level: string): Promise<void> {
  await see(player, '.hud-top');
  expect(await adventure(player.page, ways[level] ?? [], player.hands)).toMatchObject({ level, state: 'complete' });
  await letGo(player.page);
  await see(player, '.screen-complete');
}

/** Takes a choice of a screen: with a finger, or with the arrow keys and Enter. */
async function choose(player: Player, screen: string, label: string): Promise<void> {
  const { page, clock, hands } = player;
  await see(player, `.screen-${screen}`);
  const buttons = page.locator(`.screen-${screen} .buttons button`);
  if (hands === 'touch') {
    await buttons.filter({ hasText: label }).tap();
  } else {
    const steps = (await buttons.allInnerTexts()).indexOf(label);
    expect(steps, label).toBeGreaterThanOrEqual(0);
    for (const key of [...Array<string>(steps).fill('ArrowDown'), 'Enter']) {
      await page.keyboard.press(key);
      await clock.run(0.1);
    }
  }
  await clock.run(0.5);
}

/** Lets time pass until this shows on the page. */
async function see({ page, clock }: Player, selector: string): Promise<void> {
  do {
    await clock.run(0.5);
  } while (!(await page.isVisible(selector)));
}
