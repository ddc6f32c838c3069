// A walk through the farm in another language, on which all opens that can be opened: what it shows, and what has no room.

import type { Point } from '@farm/core/math';
import type { BrowserContextOptions, Page } from 'playwright-core';
import type { Farm } from './farmer';
import { type FastClock, installClock } from './fastClock';
import type { Site } from './visit';

export interface Sights {
  /** Every text that the page has shown, with the element where it stood first. */
  readonly shown: Readonly<Record<string, string>>;
  /** Texts that are wider than the button, line or panel that they belong to. */
  readonly leaving: readonly string[];
  readonly complaints: readonly string[];
}

interface Handles {
  startHorde(kind: string): void;
}

interface Walk {
  readonly page: Page;
  readonly clock: FastClock;
  /** Each with the step on which it was seen first. */
  readonly leaving: Map<string, string>;
}

/** Opened one after the other, on the start screen and in play. */
const startButtons = ['sSetBtn', 'bCtl', 'bChar', 'sFarmsBtn'];
const playButtons =
  'howYes res money bag task bSet bTeam bZoo bH hnext hm1 bH ad bMap mapIn bCity bGift bSave askNo dclock summary'.split(
    ' ',
  );

/**
 * `save`: the farm to walk through, as a text. `translations`: shown in the place of those of the language, so that every text
 * without one stands out.
 */
export async function walkFarm(
  site: Site,
  size: BrowserContextOptions,
  language: string,
  save: string,
  translations?: Readonly<Record<string, string>>,
): Promise<Sights> {
  const { page, complaints, close } = await site.open(`?nosplash&lang=${language}`, size, undefined, async page => {
    // Whoever runs this may name functions by a helper that the page doesn't have.
    await page.addInitScript('globalThis.__name = made => made');
    await page.addInitScript(watchTexts);
    await page.addInitScript(paintNothing);
    await page.addInitScript(save => {
      // Who comes back after hours gets a letter.
      const farm = { ...JSON.parse(save), t: Date.now() - 4 * 3_600_000 };
      if (!sessionStorage.started) localStorage['pomarel-proto-v6'] = JSON.stringify(farm);
      sessionStorage.started = 1;
    }, save);
    const body = `export default ${JSON.stringify(translations)}`;
    if (translations) {
      await page.route(RegExp(`/${language}-[^/]*\\.js`), route =>
        route.fulfill({ contentType: 'text/javascript', body }),
      );
    }
  });
  const clock = await installClock(page);
  while (!(await page.evaluate('window.__ready'))) await clock.run(0.5);
  const walk = { page, clock, leaving: new Map<string, string>() };
  await look(walk, 'start');
  for (const id of startButtons) await press(walk, id);
  await press(walk, 'sPlay');
  for (const id of playButtons) await press(walk, id);
  await chooseBuildings(walk);
  await askMachines(walk);
  await goAround(walk);
  await meetHordes(walk);
  await press(walk, 'bHome');
  await clock.run(3);
  await pressEach(walk, '#homeCat .tabs button');
  await press(walk, 'homeExit');
  const shown = await page.evaluate(() => (window as unknown as { shownTexts: Record<string, string> }).shownTexts);
  await close();
  return { shown, leaving: [...walk.leaving].map(([text, step]) => `${step} > ${text}`), complaints };
}

/** Opens the build menu on a free spot, with all its tabs. */
async function chooseBuildings(walk: Walk): Promise<void> {
  const spot = await walk.page.evaluate(() => {
    const { pads } = (window as unknown as { __dbg: Farm }).__dbg;
    const free = [...pads.values()].find(({ spec }) => spec.kind === 'spot');
    return free && { x: free.spec.x, z: free.spec.z };
  });
  if (spot) await standAt(walk, spot);
  await pressEach(walk, '#cats button');
  await press(walk, 'pickX');
}

/** Taps on one small machine of each kind: its panel tells what it lacks. */
async function askMachines(walk: Walk): Promise<void> {
  const { page } = walk;
  const machines = await page.evaluate(() => {
    const { S } = (window as unknown as { __dbg: Farm }).__dbg;
    return Object.entries(Object.fromEntries(Object.entries(S.mini ?? {}).map(([spot, kind]) => [kind, spot])));
  });
  for (const [kind, spot] of machines) {
    const [x = 0, z = 0] = spot.split('_').map(tenths => Number(tenths) / 10);
    await standAt(walk, { x, z: z + 1.2 });
    const seen = await page.evaluate(
      ([x, z]) => {
        const { me, cam } = (window as unknown as { __dbg: Farm }).__dbg;
        const point = me.o.position.clone().set(x, 0.15, z).project(cam);
        return { x: ((point.x + 1) / 2) * innerWidth, y: ((1 - point.y) / 2) * innerHeight };
      },
      [x, z] as const,
    );
    await page.mouse.click(seen.x, seen.y);
    await walk.clock.run(0.5);
    await look(walk, kind);
    await page.keyboard.press('Escape');
  }
}

/** Stands for a moment at one pad of each kind, one thing of each kind, and on the ground in between. */
async function goAround(walk: Walk): Promise<void> {
  const places = await walk.page.evaluate(() => {
    const { pads, prods, obstacles, S } = (window as unknown as { __dbg: Farm }).__dbg;
    const found: Record<string, Point> = {};
    for (const { spec } of pads.values()) found[`pad ${spec.kind}`] ??= { x: spec.x, z: spec.z };
    for (const { kind, x, z } of prods) found[kind] ??= { x, z: z + 1.5 };
    for (const { type, x, z } of obstacles) found[type] ??= { x: x + 0.8, z };
    for (const vehicle of S.vehicles) found[vehicle.type] ??= { x: vehicle.x + 1, z: vehicle.z };
    return Object.entries(found);
  });
  for (const [name, place] of places) {
    await standAt(walk, place);
    await look(walk, name);
  }
}

async function standAt({ page, clock }: Walk, place: Point): Promise<void> {
  await page.evaluate(({ x, z }) => {
    const { me } = (window as unknown as { __dbg: Farm }).__dbg;
    me.o.position.set(x, me.o.position.y, z);
  }, place);
  await clock.run(1);
}

async function meetHordes(walk: Walk): Promise<void> {
  for (const kind of ['zumbi', 'praga', 'mar', 'bichos']) {
    await walk.page.evaluate(kind => (window as unknown as { __dbg: Handles }).__dbg.startHorde(kind), kind);
    await walk.clock.run(8);
    await look(walk, kind);
  }
}

async function pressEach(walk: Walk, buttons: string): Promise<void> {
  const { page, clock } = walk;
  const count = await page.locator(buttons).count();
  for (let index = 0; index < count; index++) {
    await page.evaluate(([buttons, index]) => document.querySelectorAll<HTMLElement>(buttons)[index]?.click(), [
      buttons,
      index,
    ] as const);
    await clock.run(0.5);
    await look(walk, `${buttons} ${index}`);
  }
}

async function press(walk: Walk, id: string): Promise<void> {
  await walk.page.evaluate(id => document.getElementById(id)?.click(), id);
  await walk.clock.run(1);
  await look(walk, id);
}

/** Notes whose text is wider than what it belongs to, or is cut off. */
async function look({ page, leaving }: Walk, step: string): Promise<void> {
  const found = await page.evaluate(() => {
    const root = document.getElementById('farm-root') ?? document.body;
    const lines: string[] = [];
    const texts = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
    for (let node = texts.nextNode(); node; node = texts.nextNode()) {
      const words = node.textContent?.trim() ?? '';
      const parent = node.parentElement;
      const box = parent?.closest('button, .pill, #task, #toast p, .sheet, .wpanel, #labels > *');
      if (!parent || !box || !/\p{L}/u.test(words) || !parent.checkVisibility({ opacityProperty: true })) continue;
      const range = document.createRange();
      range.selectNodeContents(node);
      const text = range.getBoundingClientRect();
      const edge = box.getBoundingClientRect();
      const isOut = text.left < edge.left - 1 || text.right > edge.right + 1 || text.width > innerWidth;
      const isCut = getComputedStyle(parent).overflowX === 'hidden' && parent.scrollWidth > parent.clientWidth + 1;
      // There is room for one line below a picture.
      const wraps = parent.matches('.lbl') && range.getClientRects().length > 1;
      // What scrolls sideways may be longer than its box.
      const scrolls = parent.closest('.tabs, #cats, .list') !== null && box.matches('.sheet, .wpanel');
      if ((isOut && !scrolls) || isCut || wraps) lines.push(`${box.id || box.className || box.tagName}: ${words}`);
    }
    return lines;
  });
  for (const line of found) if (!leaving.has(line)) leaving.set(line, step);
}

/** Runs in the page: texts stand on the page itself, and a painted farm takes a computer without graphics card most of its time. */
function paintNothing(): void {
  const painter = WebGL2RenderingContext.prototype;
  const skip = (): void => {};
  Object.assign(painter, {
    clear: skip,
    drawArrays: skip,
    drawElements: skip,
    drawArraysInstanced: skip,
    drawElementsInstanced: skip,
  });
}

/** Runs in the page: keeps every text that it shows, as it stands when the translator is through with it. */
function watchTexts(): void {
  const shown: Record<string, string> = {};
  Object.assign(window, { shownTexts: shown });
  const note = (node: Node): void => {
    if (node instanceof Text) {
      const text = node.data.trim().replace(/\s+/g, ' ');
      if (!/\p{L}/u.test(text) || /^(SCRIPT|STYLE)$/.test(node.parentElement?.tagName ?? 'STYLE')) return;
      shown[text] ??= node.parentElement?.closest('[id]')?.id ?? '';
      return;
    }
    for (const name of ['title', 'placeholder']) {
      const text = node instanceof Element && node.getAttribute(name);
      if (text) shown[text] ??= name;
    }
    node.childNodes.forEach(note);
  };
  new MutationObserver(changes => {
    queueMicrotask(() => {
      for (const { target, addedNodes } of changes) {
        if (target instanceof Text) note(target);
        addedNodes.forEach(note);
      }
    });
  }).observe(document, { childList: true, characterData: true, subtree: true });
}
