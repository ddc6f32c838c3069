// A farm that somebody has played before, entered on a phone, with its time in our hands.
import type { Point } from '@farm/core/math';
import type { FarmState } from '@farm/core/save/state';
import type { Page } from 'playwright-core';
import type { Farm } from './farmer';
import { type FastClock, installClock } from './fastClock';
import { phone, type Site, type Visit } from './visit';

const mostSeconds = 300;

export interface SavedFarm extends Visit {
  readonly clock: FastClock;
  /** Loads the page anew and plays on. */
  enterAnew(): Promise<void>;
  /** Plays until the player has been told that; other news may come first. */
  hear(text: string): Promise<void>;
}

/** `save`: what of its record isn't as on a new farm; the coins have to be there. */
export async function openSavedFarm(site: Site, save: object): Promise<SavedFarm> {
  const visit = await site.open('', phone, undefined, page =>
    page.addInitScript(save => {
      if (!sessionStorage.started) localStorage['pomarel-proto-v6'] = JSON.stringify({ ...save, t: Date.now() });
      sessionStorage.started = 1;
    }, save),
  );
  const { page } = visit;
  const clock = await installClock(page);
  await enter(page, clock);
  return {
    ...visit,
    clock,
    async enterAnew() {
      await page.reload();
      await enter(page, clock);
    },
    async hear(text) {
      for (let second = 0; second < mostSeconds; second++) {
        if ((await page.textContent('#toast'))?.includes(text)) return;
        await clock.run(1);
      }
      throw new Error(`Nobody has said "${text}".`);
    },
  };
}

/** The farm's record as it is just now. */
export function stateOf(page: Page): Promise<FarmState> {
  return page.evaluate(() => (window as unknown as { __dbg: Farm }).__dbg.S);
}

/** A finger on a point of the world, so high over the ground. */
export async function tapWorld(page: Page, { x, z }: Readonly<Point>, height: number): Promise<void> {
  const { left, top } = await page.evaluate(
    ({ x, z, height }) => {
      const { cam, me } = (window as unknown as { __dbg: Farm }).__dbg;
      const point = me.o.position.clone().set(x, height, z).project(cam);
      return { left: ((point.x + 1) / 2) * innerWidth, top: ((1 - point.y) / 2) * innerHeight };
    },
    { x, z, height },
  );
  await page.touchscreen.tap(left, top);
}

async function enter(page: Page, clock: FastClock): Promise<void> {
  while (!(await page.evaluate(() => (window as { __ready?: boolean }).__ready))) await clock.run(0.5);
  await page.tap('#sPlay');
  await clock.run(2);
}
