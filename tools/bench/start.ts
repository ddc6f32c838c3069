// What the start of the game costs, beside a bare page measured in the same run, and how long a cheap phone takes.
import type { Browser, Page } from 'playwright-core';
import { scriptMemory } from './devtools';
import { median } from './figures';
import { serveBarePage, serveGame } from './pages';
import { openSlowPhone } from './slowPhone';

const rounds = 7;
const settleMs = 1500;
/** So long somebody on a phone looks at the start screen. */
const lookMs = 3000;

interface Figures {
  /** Milliseconds from the request of the page until "Jogar" can be pressed; for the bare page, until it shows its cube. */
  readonly startScreen: number;
  /** Milliseconds until all is there that the first 3D frame needs. */
  readonly firstFrame: number;
  /** Compressed bytes that the page asked the server for. */
  readonly sent: number;
  /** Bytes of script memory in use after the start. */
  readonly memory: number;
  /** What the single parts of the start took, in milliseconds. */
  readonly parts: ReadonlyMap<string, number>;
}

/** With the goal for the ratio to the bare page, where there is one. */
const rows: [what: string, read: (figures: Figures) => number, goal?: string][] = [
  ['"Jogar" can be pressed (ms)', figures => figures.startScreen, '1.5'],
  ['the farm stands (ms)', figures => figures.firstFrame],
  ['sent (kB)', figures => figures.sent / 1000],
  ['script memory (MB)', figures => figures.memory / 1e6],
];

/** Milliseconds on a cheap phone. */
interface PhoneFigures {
  readonly startScreen: number;
  readonly firstFrame: number;
  /** From the press on "Jogar" until the first step is drawn. */
  readonly firstStep: number;
}

const phoneRows: [what: string, key: keyof PhoneFigures, goal?: string][] = [
  ['until "Jogar" can be pressed', 'startScreen', '2200'],
  ['until the farm stands', 'firstFrame'],
  ['from that press to the first step', 'firstStep', '300'],
];

export async function benchStart(browser: Browser): Promise<void> {
  const game = await serveGame();
  const bare = await serveBarePage('index');
  const gameRuns: Figures[] = [];
  const bareRuns: Figures[] = [];
  // The two take turns, so that whatever else the machine does meets both; the first round only warms up.
  for (let round = 0; round <= rounds; round++) {
    const figures = [await measure(browser, bare.address), await measure(browser, game.address)] as const;
    if (round === 0) continue;
    bareRuns.push(figures[0]);
    gameRuns.push(figures[1]);
  }
  const phoneRuns: PhoneFigures[] = [];
  for (let round = 0; round < rounds; round++) phoneRuns.push(await measurePhone(browser, game.address));
  game.stop();
  bare.stop();
  print(gameRuns, bareRuns);
  printPhone(phoneRuns);
}

async function measure(browser: Browser, address: string): Promise<Figures> {
  const context = await browser.newContext({ viewport: { width: 1280, height: 720 } });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  let sent = 0;
  devtools.on('Network.loadingFinished', event => {
    sent += event.encodedDataLength;
  });
  await devtools.send('Network.enable');
  await devtools.send('Performance.enable');

  await page.goto(address, { waitUntil: 'commit' });
  await page.waitForFunction(() => performance.getEntriesByName('first-frame').length > 0);
  await page.waitForTimeout(settleMs);
  const marks = await readMarks(page);
  const parts = await page.evaluate(() =>
    performance.getEntriesByType('measure').map(entry => [entry.name, entry.duration] as const),
  );
  const memory = await scriptMemory(devtools);
  await context.close();
  return { ...marks, sent, memory, parts: new Map(parts) };
}

async function readMarks(page: Page): Promise<Pick<Figures, 'startScreen' | 'firstFrame'>> {
  return page.evaluate(() => {
    const [firstFrame = 0, startScreen = firstFrame] = ['first-frame', 'start-screen'].map(
      mark => performance.getEntriesByName(mark)[0]?.startTime,
    );
    return { startScreen, firstFrame };
  });
}

async function measurePhone(browser: Browser, address: string): Promise<PhoneFigures> {
  const { page } = await openSlowPhone(browser);
  await page.goto(address);
  await page.waitForFunction(() => '__ready' in window);
  await page.waitForTimeout(lookMs);
  const marks = await readMarks(page);
  await watchFirstStep(page);
  await page.keyboard.down('KeyD');
  await page.tap('#sPlay');
  await page.waitForFunction(() => 'firstStep' in window);
  const firstStep = await page.evaluate(() => (window as unknown as WatchedFarm).firstStep ?? 0);
  await page.context().close();
  return { ...marks, firstStep };
}

interface WatchedFarm {
  firstStep?: number;
  readonly __dbg: {
    readonly me: { readonly o: { readonly position: { readonly x: number } } };
    readonly renderer: { render(...values: unknown[]): void };
  };
}

/** Notes the time from the next press until the picture in which the farmer stands elsewhere. */
async function watchFirstStep(page: Page): Promise<void> {
  await page.evaluate(() => {
    const farm = window as unknown as WatchedFarm;
    const { me, renderer } = farm.__dbg;
    const { position } = me.o;
    const start = position.x;
    let pressed = 0;
    window.addEventListener(
      'pointerdown',
      event => {
        pressed = event.timeStamp;
      },
      { capture: true, once: true },
    );
    const render = renderer.render.bind(renderer);
    renderer.render = (...values) => {
      render(...values);
      if (position.x !== start) farm.firstStep ??= performance.now() - pressed;
    };
  });
}

function print(gameRuns: readonly Figures[], bareRuns: readonly Figures[]): void {
  console.log(`Median of ${rounds} cold starts, 1280 x 720\n`);
  console.log(
    `${''.padEnd(30)}${'game'.padStart(10)}${'bare page'.padStart(12)}${'ratio'.padStart(8)}${'goal'.padStart(8)}`,
  );
  for (const [what, read, goal = ''] of rows) {
    const ours = median(gameRuns.map(read));
    const theirs = median(bareRuns.map(read));
    const ratio = (ours / theirs).toFixed(2);
    console.log(
      `${what.padEnd(30)}${ours.toFixed(1).padStart(10)}${theirs.toFixed(1).padStart(12)}${ratio.padStart(8)}${goal.padStart(8)}`,
    );
  }
  console.log('\nParts of the start (ms; some run side by side)');
  for (const name of gameRuns[0]?.parts.keys() ?? []) {
    const took = median(gameRuns.map(run => run.parts.get(name) ?? 0));
    console.log(`  ${name.padEnd(22)}${took.toFixed(1).padStart(10)}`);
  }
}

function printPhone(runs: readonly PhoneFigures[]): void {
  console.log(
    `\nOn a cheap phone: median of ${rounds} cold starts, the processor slowed six times, painting left out (ms)\n`,
  );
  console.log(''.padEnd(36) + 'game'.padStart(8) + 'goal'.padStart(8));
  for (const [what, key, goal = ''] of phoneRows) {
    const took = median(runs.map(run => run[key])).toFixed(0);
    console.log(what.padEnd(36) + took.padStart(8) + goal.padStart(8));
  }
}
