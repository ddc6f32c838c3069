// What the start of the game costs, beside a bare page measured in the same run.
import type { Browser } from 'playwright-core';
import { scriptMemory } from './devtools';
import { median } from './figures';
import { serveBarePage, serveGame } from './pages';

const rounds = 7;
const settleMs = 1500;

interface Figures {
  /** Milliseconds from the request of the page until its first 3D frame is drawn. */
  readonly firstFrame: number;
  /** Compressed bytes that the page asked the server for. */
  readonly sent: number;
  /** Bytes of script memory in use after the start. */
  readonly memory: number;
  /** What the single parts of the start took, in milliseconds. */
  readonly parts: ReadonlyMap<string, number>;
}

const rows: [what: string, unit: string, read: (figures: Figures) => number][] = [
  ['first frame', 'ms', figures => figures.firstFrame],
  ['sent', 'kB', figures => figures.sent / 1000],
  ['script memory', 'MB', figures => figures.memory / 1e6],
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
  game.stop();
  bare.stop();
  print(gameRuns, bareRuns);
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
  const firstFrame = await page.evaluate(() => performance.getEntriesByName('first-frame')[0]?.startTime ?? 0);
  const parts = await page.evaluate(() =>
    performance.getEntriesByType('measure').map(entry => [entry.name, entry.duration] as const),
  );
  const memory = await scriptMemory(devtools);
  await context.close();
  return { firstFrame, sent, memory, parts: new Map(parts) };
}

function print(gameRuns: readonly Figures[], bareRuns: readonly Figures[]): void {
  console.log(`Median of ${rounds} cold starts, 1280 x 720\n`);
  console.log(`${''.padEnd(24)}${'game'.padStart(10)}${'bare page'.padStart(12)}${'ratio'.padStart(8)}`);
  for (const [what, unit, read] of rows) {
    const ours = median(gameRuns.map(read));
    const theirs = median(bareRuns.map(read));
    const ratio = (ours / theirs).toFixed(2);
    console.log(
      `${`${what} (${unit})`.padEnd(24)}${ours.toFixed(1).padStart(10)}${theirs.toFixed(1).padStart(12)}${ratio.padStart(8)}`,
    );
  }
  console.log('\nParts of the start (ms; some run side by side)');
  for (const name of gameRuns[0]?.parts.keys() ?? []) {
    const took = median(gameRuns.map(run => run.parts.get(name) ?? 0));
    console.log(`  ${name.padEnd(22)}${took.toFixed(1).padStart(10)}`);
  }
}
