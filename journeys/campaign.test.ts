// The second game's adventure as a person plays it, from the title to the end: by keys, and by touch. On the way the page
// is loaded anew at bad moments, and all that was earned or paid has to be there again.
import type { BrowserContextOptions, Page } from 'playwright-core';
import type { Camera, Object3D } from 'three';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { adventure, type Hands, type Leg, letGo, type Progress } from './adventurer';
import { type FastClock, installClock } from './fastClock';
import { openFarol, type Site } from './visit';
import { way as cave } from './ways/cave';
import { way as hill } from './ways/hill';
import { way as morning } from './ways/morning';
import { way as reef } from './ways/reef';
import { way as tower } from './ways/tower';
import * as village from './ways/village';

interface Player {
  readonly page: Page;
  readonly clock: FastClock;
  readonly hands: Hands;
}

interface SeenEngine {
  readonly state: string;
  readonly def: { readonly id: string };
  readonly activeCam: Camera;
  readonly entities: readonly { readonly def: { readonly level?: string }; readonly obj: Object3D }[];
  readonly explore: {
    readonly map: { readonly x0: number; readonly z0: number; readonly w: number; readonly h: number };
  };
}

interface DrawnEngine {
  /** The next frame is to be drawn. */
  watched?: boolean;
  frame(dt: number, render: boolean): void;
}

/** The lake's well in the village. */
const well = { x: 28, z: -2 };

let site: Site;

beforeAll(async () => {
  site = await openFarol();
});

afterAll(() => site?.close());

test.each<{ hands: Hands; device: BrowserContextOptions }>([
  { hands: 'keys', device: { viewport: { width: 800, height: 450 } } },
  { hands: 'touch', device: { viewport: { width: 844, height: 390 }, hasTouch: true, isMobile: true } },
])('the adventure leads from its film to its end, and reloads cost nothing ($hands)', async ({ hands, device }) => {
  const { page, complaints, close } = await site.open('?shots&lang=pt', device, playBlind);
  const player = { page, clock: await installClock(page), hands };

  await choose(player, 'title', 'Aventura');
  await arrive(player, 'manha');
  expect(await walk(player, morning)).toMatchObject({ level: 'manha', state: 'paused' });
  await see(player, '.film');
  await reload(player);
  await see(player, '.film');
  if (hands === 'touch') await page.tap('.skip-film');
  await arrive(player, 'village');

  expect(await walk(player, village.firstTools)).toMatchObject({ items: { graveto: 1, vassoura: 1 } });
  await reloadInVillage(player);
  expect(await walk(player, village.sweep)).toMatchObject({ items: { limpeza: 3 } });
  await playLevel(player, village.toHill, 'hill', hill);
  // Its card is never answered.
  await reload(player);
  await arrive(player, 'village');
  expect(await walk(player, village.waterPack)).toMatchObject({ items: { mochila: 1, peca_yellow: 1 } });

  await visitSchool(player);
  await reloadInVillage(player);
  expect(await walk(player, village.douse)).toMatchObject({ items: { fogo: 3 } });
  await playLevel(player, village.toReef, 'reef', reef);
  await choose(player, 'complete', 'Voltar à vila');
  await arrive(player, 'village');

  expect(await walk(player, village.firstEmber)).toMatchObject({ items: { brasa: 1, peca_yellow: 2 } });
  expect(await walk(player, village.otherEmbers)).toMatchObject({ items: { brasa: 3 } });
  expect(await walk(player, village.lamps)).toMatchObject({ colors: ['red'] });
  expect(await walk(player, village.cliff)).toMatchObject({ items: { chave: 1 } });
  await playLevel(player, village.toCave, 'cave', cave);
  await choose(player, 'complete', 'Voltar à vila');
  await arrive(player, 'village');

  expect(await walk(player, [])).toMatchObject({ items: { peca_yellow: 3 }, colors: ['red', 'yellow'] });
  await travelToWell(player);
  await playLevel(player, village.toTower, 'tower', tower);
  expect(await page.innerText('.screen-complete h2')).toBe('O farol brilha de novo!');
  await choose(player, 'complete', 'Continuar');
  await see(player, '.skip-film');
  if (hands === 'touch') await page.tap('.skip-film');
  await arrive(player, 'village');
  // The feast's light is where she stands.
  expect(await walk(player, [{ wait: 0.2 }])).toMatchObject({ items: { festa: 1, peca_yellow: 3 } });
  await reloadInVillage(player, true);

  expect(complaints.filter(text => !text.startsWith('[admob]'))).toEqual([]);
  await close();
});

/**
 * Leaves the engine's pictures out, but for where the player looks for something: software draws them here, and that would
 * take most of the time. Runs in the page.
 */
function playBlind(): void {
  let game: DrawnEngine | undefined;
  Object.defineProperty(window, '__game', {
    get: () => game,
    set(engine: DrawnEngine) {
      const { frame } = engine;
      engine.frame = dt => {
        frame.call(engine, dt, engine.watched === true);
        engine.watched = false;
      };
      game = engine;
    },
  });
}

/** Walks, and lets the game live on by itself afterwards. */
async function walk({ clock, hands, page }: Player, legs: readonly Leg[]): Promise<Progress> {
  const progress = await adventure(page, legs, hands);
  expect(progress.stuckAt, `stuck in ${progress.level} at ${progress.at}`).toBeUndefined();
  await letGo(page);
  await clock.run(0.1);
  return progress;
}

/** Goes through a door of the village and the level behind it, until its card shows. */
async function playLevel(player: Player, door: readonly Leg[], level: string, way: readonly Leg[]): Promise<void> {
  expect(await walk(player, door)).toMatchObject({ level: 'village', state: 'complete' });
  await arrive(player, level);
  expect(await walk(player, way)).toMatchObject({ level, state: 'complete' });
  await see(player, '.screen-complete');
  // Stars that nobody has to take don't make a whole run nothing.
  expect(await player.page.innerText('.screen-complete')).not.toMatch(/\b0%/);
}

/** Comes back to the game, which begins with its title. */
async function reload(player: Player): Promise<void> {
  await player.page.reload();
  await choose(player, 'title', 'Aventura');
}

/** Comes back to the village: the player has what she had, and stands where she stood, or else at the well. */
async function reloadInVillage(player: Player, wellUsed = false): Promise<void> {
  const { at, colors, items } = await walk(player, []);
  await reload(player);
  await arrive(player, 'village');
  const now = await walk(player, []);
  expect(now).toMatchObject({ colors, items });
  if (wellUsed) expectAtWell(now);
  else expect(Math.hypot(...at.map((place, axis) => place - (now.at[axis] ?? 0)))).toBeLessThan(1);
}

/** Goes to the school and back: in by its door or by a tap on its sign, and out by its back button. */
async function visitSchool(player: Player): Promise<void> {
  const { hands, page } = player;
  await walk(player, hands === 'keys' ? [...village.toSchool, ...village.throughDoor] : village.toSchool);
  if (hands === 'touch') await page.touchscreen.tap(...(await schoolSign(player)));
  await see(player, '.ac-games');
  if (hands === 'keys') await page.keyboard.press('Escape');
  else await page.tap('[data-act="home"]');
  await arrive(player, 'village');
  expect(await walk(player, [])).toMatchObject({ level: 'village', state: 'playing', at: [15, 0.1, 13] });
  await walk(player, village.fromSchool);
}

/** Where the sign over the school's door is on the screen. */
async function schoolSign({ clock, page }: Player): Promise<[x: number, y: number]> {
  await page.evaluate(() => {
    (window as unknown as { __game: DrawnEngine }).__game.watched = true;
  });
  await clock.run(0.1);
  return page.evaluate(() => {
    const { activeCam, entities } = (window as unknown as { __game: SeenEngine }).__game;
    const place = entities.find(({ def }) => def.level === 'escola')?.obj.position.clone();
    if (!place) throw new Error('there is no door to the school');
    place.y += 3.25;
    const { x, y } = place.project(activeCam);
    return [((x + 1) / 2) * innerWidth, ((1 - y) / 2) * innerHeight];
  });
}

/** Travels over the map to the one well that the player has used. */
async function travelToWell(player: Player): Promise<void> {
  const { clock, hands, page } = player;
  if (hands === 'keys') {
    await page.keyboard.press('KeyM');
    await see(player, '.world-map');
    await page.keyboard.press('Enter');
  } else {
    await page.tap('.map-btn');
    await see(player, '.world-map');
    await page.touchscreen.tap(...(await wellOnMap(page)));
  }
  await clock.run(1);
  expectAtWell(await walk(player, []));
}

function expectAtWell({ at: [x = 0, , z = 0] }: Progress): void {
  expect(Math.hypot(x - well.x, z - well.z)).toBeLessThan(3);
}

function wellOnMap(page: Page): Promise<[x: number, y: number]> {
  return page.evaluate(({ x, z }) => {
    const { map } = (window as unknown as { __game: SeenEngine }).__game.explore;
    const picture = document.querySelector('.world-map canvas')?.getBoundingClientRect();
    if (!picture) throw new Error('there is no map');
    const { height, left, top, width } = picture;
    return [left + ((x + 0.5 - map.x0) / map.w) * width, top + ((z + 0.5 - map.z0) / map.h) * height];
  }, well);
}

/** Lets time pass until play begins in this level. */
async function arrive({ page, clock }: Player, level: string): Promise<void> {
  const isThere = (): Promise<boolean> =>
    page.evaluate(level => {
      const { def, state } = (window as unknown as { __game: SeenEngine }).__game;
      return def.id === level && state === 'playing';
    }, level);
  do {
    await clock.run(0.5);
  } while (!(await isThere()));
}

/** Takes a choice of a screen: with a finger, or with the arrow keys and Enter. */
async function choose(player: Player, screen: string, label: string): Promise<void> {
  const { page, clock, hands } = player;
  await see(player, `.screen-${screen}`);
  const buttons = page.locator(`.screen-${screen} .buttons button`);
  const steps = (await buttons.allInnerTexts()).indexOf(label);
  expect(steps, label).toBeGreaterThanOrEqual(0);
  if (hands === 'touch') {
    await buttons.nth(steps).tap();
  } else {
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
