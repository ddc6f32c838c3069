// A cheap phone: a small page for fingers, on a slow processor. What its graphics card does is left out: the machine that
// measures has another one, or none.
import type { Browser, CDPSession, Page } from 'playwright-core';
import { median } from './figures';

/** How many times slower than this machine's the phone's processor is, when nothing else runs here. */
const slowdown = 6;
/**
 * The yardstick is a bare page of so many boxes, drawn one by one, and the phone takes so long for each of its pictures. Only
 * the ratio to it is measured: the milliseconds are a scale, the same on every machine.
 */
export const yardstickBoxes = 300;
export const yardstickMs = 3.3;
const samples = 12;
const sampleMs = 900;
/** A page that was asleep first makes up for it. */
const wakeMs = 250;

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
 * The milliseconds for which the phone's main thread works on each picture of a page. The two pages are awake by turns, at full
 * speed, and only the time of their own threads counts: so what else this machine does slows both alike.
 */
export async function workPerPicture(phone: SlowPhone, yardstick: SlowPhone): Promise<number> {
  await setSlow(phone.devtools, false);
  await setSlow(yardstick.devtools, false);
  const work: number[] = [];
  const measure: number[] = [];
  for (let i = 0; i < samples; i++) {
    await setAsleep(yardstick.devtools, true);
    work.push(await sample(phone));
    await setAsleep(phone.devtools, true);
    measure.push(await sample(yardstick));
  }
  await setAsleep(phone.devtools, false);
  await setSlow(phone.devtools, true);
  return (median(work) / median(measure)) * yardstickMs;
}

async function sample({ page, devtools }: SlowPhone): Promise<number> {
  await setAsleep(devtools, false);
  await page.waitForTimeout(wakeMs);
  const before = await look(page, devtools);
  await page.waitForTimeout(sampleMs);
  const after = await look(page, devtools);
  return (after.work - before.work) / Math.max(1, after.pictures - before.pictures);
}

async function setSlow(devtools: CDPSession, isSlow: boolean): Promise<void> {
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: isSlow ? slowdown : 1 });
}

async function setAsleep(devtools: CDPSession, isAsleep: boolean): Promise<void> {
  await devtools.send('Page.setWebLifecycleState', { state: isAsleep ? 'frozen' : 'active' });
}

async function look(page: Page, devtools: CDPSession): Promise<{ work: number; pictures: number }> {
  const pictures = await page.evaluate(() => (window as { pictures?: number }).pictures ?? 0);
  const { metrics } = await devtools.send('Performance.getMetrics');
  const seconds = metrics.find(({ name }) => name === 'ThreadTime')?.value ?? 0;
  return { work: seconds * 1000, pictures };
}

/**
 * Runs in the page before its own scripts: nothing is drawn, but each picture that would have been counts. What the page asks
 * the graphics card for is in plain sight, as it would mostly be.
 */
function countPictures(): void {
  const counter = window as { pictures?: number };
  counter.pictures = 0;
  let isCounted = false;
  const answer = WebGL2RenderingContext.prototype.getQueryParameter;
  WebGL2RenderingContext.prototype.getQueryParameter = function (query, name) {
    return name === this.QUERY_RESULT ? 1 : answer.call(this, query, name);
  };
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
