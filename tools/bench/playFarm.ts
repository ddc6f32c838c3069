// Plays a farm for ten minutes and notes what it costs.

import type { FarmState } from '@farm/core/save/state';
import type { HordeKey } from '@farm/defence/activeHorde';
import { cellOfKey, zoneCentreX, zoneCentreZ } from '@farm/world/terrain/zoneRules';
import type { Browser, BrowserContextOptions, CDPSession, Page } from 'playwright-core';
import { type FastClock, installClock } from '../../journeys/fastClock';
import { countCalls, scriptMemory, timeOfSteps } from './devtools';
import { median } from './figures';
import { keepTrueTime, paintsInSoftware, takeFrames, watchFrames } from './frames';

const minutes = 10;
/** So long every frame is painted. */
const paintedSeconds = 5;
const warmUpSeconds = 0.5;
/** So long the farmer stands in a place until all that he sees there is shown. */
const lookSeconds = 1;
/** His round, from each place anew. */
const round = ['KeyD', 'KeyS', 'KeyA', 'KeyW'];
const sideSeconds = 5;
/** They come one after the other, and never is there none. */
const hordes: readonly HordeKey[] = ['zumbi', 'praga', 'mar', 'bichos'];
const roundsPerMinute = 60 / (round.length * sideSeconds);
/** Where the browser keeps its own farm. */
const saveKey = 'pomarel-proto-v6';

export interface PageFigures {
  /** The most that one frame took. */
  readonly drawCalls: number;
  readonly triangles: number;
  /** Milliseconds of each painted frame. */
  readonly whole: readonly number[];
  /** Bytes. */
  readonly memory: number;
}

export interface FarmFigures extends PageFigures {
  /** Milliseconds of each `updateFarm`. */
  readonly update: readonly number[];
  /** Path searches a second. */
  readonly searches: number;
  /** Bytes at half-time. */
  readonly memoryBefore: number;
  /** Milliseconds a frame, by the steps of `updateFarm`. */
  readonly steps: ReadonlyMap<string, number>;
  readonly inSoftware: boolean;
}

interface Visit {
  readonly page: Page;
  readonly clock: FastClock;
  readonly devtools: CDPSession;
}

export async function playFarm(browser: Browser, address: string, save?: FarmState): Promise<FarmFigures> {
  const storageState = save && { cookies: [], origins: [storageOf(address, save)] };
  const visit = await openPage(browser, address, { storageState });
  const { page, clock, devtools } = visit;
  await page.click('#sPlay');
  await clock.run(lookSeconds);
  await watchFrames(page);

  const zones = ['0,0', ...(save?.zones ?? [])];
  await goTo(page, await findBusiest(visit, zones));
  await clock.run(lookSeconds);
  const painted = await paint(visit);

  const playMinutes = async (from: number, to: number): Promise<void> => {
    for (let turn = from * roundsPerMinute; turn < to * roundsPerMinute; turn++) {
      if (save) await attack(page, hordes[turn % hordes.length] ?? 'zumbi');
      await goTo(page, zones[turn % zones.length] ?? '0,0');
      await walkRound(visit);
    }
  };
  await playMinutes(0, minutes / 2);
  const memoryBefore = await scriptMemory(devtools);
  await playMinutes(minutes / 2, minutes);
  const memory = await scriptMemory(devtools);
  const { update } = await takeFrames(page);

  const calls = await countCalls(devtools, 'findPath', () => playMinutes(0, 1));
  await takeFrames(page);
  const times = await timeOfSteps(devtools, 'updateFarm', () => playMinutes(0, 1));
  const frames = (await takeFrames(page)).update.length;
  const steps = new Map([...times].map(([step, time]) => [step, time / frames]));
  const inSoftware = await paintsInSoftware(page);
  await page.context().close();
  return { ...painted, update, searches: calls / 60, memory, memoryBefore, steps, inSoftware };
}

/** A bare field of so many triangles. */
export async function showField(browser: Browser, address: string, triangles: number): Promise<PageFigures> {
  const visit = await openPage(browser, `${address}?triangles=${triangles}`);
  await visit.clock.run(lookSeconds);
  await watchFrames(visit.page);
  const painted = await paint(visit);
  const memory = await scriptMemory(visit.devtools);
  await visit.page.context().close();
  return { ...painted, memory };
}

async function openPage(browser: Browser, address: string, options: BrowserContextOptions = {}): Promise<Visit> {
  const context = await browser.newContext({ viewport: { width: 1280, height: 720 }, ...options });
  // The farm stays in this browser: no farm server takes it over.
  await context.route('**/api/**', route => route.abort());
  await keepTrueTime(context);
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  await page.goto(address);
  const clock = await installClock(page);
  await page.waitForFunction(() => '__ready' in window);
  return { page, clock, devtools };
}

export function storageOf(
  address: string,
  save: FarmState,
): { origin: string; localStorage: { name: string; value: string }[] } {
  // Nobody was away from it.
  const value = JSON.stringify({ ...save, t: Date.now() });
  return { origin: new URL(address).origin, localStorage: [{ name: saveKey, value }] };
}

/** The zone whose sight takes the most draw calls. */
async function findBusiest({ page, clock }: Visit, zones: readonly string[]): Promise<string> {
  const calls: number[] = [];
  for (const zone of zones) {
    await goTo(page, zone);
    await clock.run(lookSeconds);
    calls.push((await takeFrames(page)).calls.at(-1) ?? 0);
  }
  return zones[calls.indexOf(Math.max(...calls))] ?? '0,0';
}

async function paint({ page, clock }: Visit): Promise<Omit<PageFigures, 'memory'>> {
  // The first ones also wait for what was left to be painted before.
  await clock.run(warmUpSeconds, { drawn: true });
  await takeFrames(page);
  await clock.run(paintedSeconds, { drawn: true });
  const { calls, triangles, whole } = await takeFrames(page);
  return { drawCalls: Math.max(...calls), triangles: median(triangles), whole };
}

/** While one horde is on, no other begins. */
async function attack(page: Page, horde: HordeKey): Promise<void> {
  await page.evaluate(horde => {
    const { __dbg } = window as unknown as { __dbg: { startHorde(horde: HordeKey): void } };
    __dbg.startHorde(horde);
  }, horde);
}

async function walkRound({ page, clock }: Visit): Promise<void> {
  for (const key of round) {
    await page.keyboard.down(key);
    await clock.run(sideSeconds);
    await page.keyboard.up(key);
  }
}

/** Puts the farmer into the middle of a zone. */
async function goTo(page: Page, zone: string): Promise<void> {
  const [i, j] = cellOfKey(zone) ?? [0, 0];
  await page.evaluate(
    ([x, z]) => {
      const { __dbg } = window as unknown as { __dbg: { me: { o: { position: { x: number; z: number } } } } };
      Object.assign(__dbg.me.o.position, { x, z });
    },
    [zoneCentreX(i), zoneCentreZ(j)] as const,
  );
}
