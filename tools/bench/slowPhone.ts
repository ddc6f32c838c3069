// A cheap phone: a small page for fingers, on a slow processor. What its graphics card does is left out: the machine that
// measures has another one, or none.
import type { Browser, CDPSession, Page } from 'playwright-core';
import { median } from './figures';

/** How many times slower than this machine's the phone's processor is, when nothing else runs here. */
const slowdown = 6;
/** Milliseconds that the yardstick takes on the phone. */
const yardstickMs = 3.9;
const samples = 12;
const sampleMs = 900;

export interface SlowPhone {
  readonly page: Page;
  readonly devtools: CDPSession;
  close(): Promise<void>;
}

/** An empty page. Whatever it opens is slow from its first script on. */
export async function openSlowPhone(browser: Browser): Promise<SlowPhone> {
  const context = await browser.newContext({
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    locale: 'pt-BR',
  });
  // The farm stays in this browser: no farm server takes it over.
  await context.route('**/api/**', route => route.abort());
  await context.addInitScript(countPictures);
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await devtools.send('Performance.enable');
  await setSlow(devtools, true);
  return { page, devtools, close: () => context.close() };
}

/**
 * The milliseconds for which the phone's main thread works on each picture. What else this machine does hardly matters: the
 * page runs at full speed meanwhile, only the time of its own thread counts, and a yardstick tells how fast that is just now.
 */
export async function workPerPicture({ page, devtools }: SlowPhone): Promise<number> {
  await setSlow(devtools, false);
  const costs: number[] = [];
  for (let i = 0; i < samples; i++) {
    const yardstick = await page.evaluate(takeYardstick);
    const before = await look(page, devtools);
    await page.waitForTimeout(sampleMs);
    const after = await look(page, devtools);
    const speed = (yardstick + (await page.evaluate(takeYardstick))) / 2 / yardstickMs;
    costs.push((after.work - before.work) / Math.max(1, after.pictures - before.pictures) / speed);
  }
  await setSlow(devtools, true);
  return median(costs);
}

async function setSlow(devtools: CDPSession, isSlow: boolean): Promise<void> {
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: isSlow ? slowdown : 1 });
}

async function look(page: Page, devtools: CDPSession): Promise<{ work: number; pictures: number }> {
  const pictures = await page.evaluate(() => (window as { pictures?: number }).pictures ?? 0);
  const { metrics } = await devtools.send('Performance.getMetrics');
  const seconds = metrics.find(({ name }) => name === 'ThreadTime')?.value ?? 0;
  return { work: seconds * 1000, pictures };
}

/** Runs in the page: sums like those of a 3D picture, in pieces so short that hardly one is interrupted. */
function takeYardstick(): number {
  const things = Array.from({ length: 400 }, (_, i) => ({ values: new Float32Array(16).fill(1 + i / 400) }));
  const times: number[] = [];
  let sum = 0;
  for (let piece = 0; piece < 25; piece++) {
    const begin = performance.now();
    for (let i = 0; i < 18_000; i++) {
      const a = things[i % 400]?.values ?? [];
      const b = things[(i * 7 + 1) % 400]?.values ?? [];
      const product: number[] = [];
      for (let at = 0; at < 16; at++) {
        const row = at % 4;
        const column = at - row;
        product.push(
          (a[row] ?? 0) * (b[column] ?? 0) +
            (a[row + 4] ?? 0) * (b[column + 1] ?? 0) +
            (a[row + 8] ?? 0) * (b[column + 2] ?? 0) +
            (a[row + 12] ?? 0) * (b[column + 3] ?? 0),
        );
      }
      sum += product[5] ?? 0;
    }
    times.push(performance.now() - begin);
  }
  // Used, or the browser might leave the sums out.
  Object.assign(window, { sum });
  return times.sort((a, b) => a - b)[12] ?? 0;
}

/** Runs in the page before its own scripts: nothing is drawn, but each picture that would have been counts. */
function countPictures(): void {
  const counter = window as { pictures?: number };
  counter.pictures = 0;
  let isCounted = false;
  const painter = WebGL2RenderingContext.prototype as unknown as Record<string, () => void>;
  for (const name of ['drawArrays', 'drawElements', 'drawArraysInstanced', 'drawElementsInstanced']) {
    painter[name] = () => {
      if (isCounted) return;
      isCounted = true;
      counter.pictures = (counter.pictures ?? 0) + 1;
      queueMicrotask(() => {
        isCounted = false;
      });
    };
  }
}
