// The second game's campaign, from the title to the last portal, as a person plays it: by keys, and by touch.
import type { BrowserContextOptions, Page } from 'playwright-core';
import type { Camera, Object3D } from 'three';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { adventure, type Hands, type Leg, letGo } from './adventurer';
import { type FastClock, installClock } from './fastClock';
import { openFarol, type Site } from './visit';
import { way as hill } from './ways/hill';
import { way as reef } from './ways/reef';
import { way as tower } from './ways/tower';
import { throughDoor, toSchool, way as village } from './ways/village';

interface Player {
  readonly page: Page;
  readonly clock: FastClock;
  readonly hands: Hands;
}

interface SeenEngine {
  readonly activeCam: Camera;
  readonly entities: readonly { readonly def: { readonly level?: string }; readonly obj: Object3D }[];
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

    await choose(player, 'title', 'Aventura');
    await playLevel(player, 'hill');
    await choose(player, 'complete', 'Próxima fase');
    await playLevel(player, 'reef');
    await page.reload();
    await choose(player, 'title', 'Aventura');
    await visitSchool(player);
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

/**
 * Goes to the school on the way through the village, in by its door or by a tap on its sign, and out by its back button.
 * The ember that the player has by then is one of those that the village waits for.
 */
async function visitSchool(player: Player): Promise<void> {
  const { hands, page } = player;
  await see(player, '.hud-top');
  expect(await adventure(page, toSchool, hands)).toMatchObject({ level: 'village', state: 'playing' });
  if (hands === 'keys') await adventure(page, throughDoor, hands);
  await letGo(page);
  await player.clock.run(0.1);
  if (hands === 'touch') await page.touchscreen.tap(...(await schoolSign(page)));
  await see(player, '.ac-games');
  if (hands === 'keys') await page.keyboard.press('Escape');
  else await page.tap('[data-act="home"]');
  await see(player, '.hud-top');
  expect(await adventure(page, [], hands)).toMatchObject({ level: 'village', state: 'playing', at: [15, 0.1, 13] });
}

/** Where the sign over the school's door is on the screen. */
function schoolSign(page: Page): Promise<[x: number, y: number]> {
  return page.evaluate(() => {
    const { activeCam, entities } = (window as unknown as { __game: SeenEngine }).__game;
    const place = entities.find(({ def }) => def.level === 'escola')?.obj.position.clone();
    if (!place) throw new Error('there is no door to the school');
    place.y += 3.25;
    const { x, y } = place.project(activeCam);
    return [((x + 1) / 2) * innerWidth, ((1 - y) / 2) * innerHeight];
  });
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
