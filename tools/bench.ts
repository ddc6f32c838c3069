// npm run bench: what the start of the game costs, beside a bare page measured in the same run.
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { build } from 'vite';
import { startServer } from '../server/server';
import { findBrowser } from './browser.js';
import { projectFolder } from './run.js';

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
  await devtools.send('HeapProfiler.collectGarbage');
  const { metrics } = await devtools.send('Performance.getMetrics');
  const memory = metrics.find(metric => metric.name === 'JSHeapUsedSize')?.value ?? 0;
  await context.close();
  return { firstFrame, sent, memory, parts: new Map(parts) };
}

function median(values: readonly number[]): number {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? 0;
}

async function serve(folder: string): Promise<{ address: string; stop(): void }> {
  const server = await startServer(folder, 0);
  const { port } = server.address() as AddressInfo;
  return { address: `http://localhost:${port}/`, stop: () => server.close() };
}

const bareFolder = join(projectFolder, '.cache', 'bare');
await build({ root: projectFolder, logLevel: 'warn' });
await build({
  configFile: false,
  root: join(projectFolder, 'tools', 'bare'),
  logLevel: 'warn',
  build: { outDir: bareFolder, emptyOutDir: true, target: 'es2022' },
});

const game = await serve(join(projectFolder, 'dist'));
const bare = await serve(bareFolder);
const browser = await chromium.launch({ executablePath: findBrowser() });
const gameRuns: Figures[] = [];
const bareRuns: Figures[] = [];
// The two take turns, so that whatever else the machine does meets both; the first round only warms up.
for (let round = 0; round <= rounds; round++) {
  const figures = [await measure(browser, bare.address), await measure(browser, game.address)] as const;
  if (round === 0) continue;
  bareRuns.push(figures[0]);
  gameRuns.push(figures[1]);
}
await browser.close();
game.stop();
bare.stop();

const rows: [what: string, unit: string, read: (figures: Figures) => number][] = [
  ['first frame', 'ms', figures => figures.firstFrame],
  ['sent', 'kB', figures => figures.sent / 1000],
  ['script memory', 'MB', figures => figures.memory / 1e6],
];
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
  console.log(
    `  ${name.padEnd(22)}${median(gameRuns.map(run => run.parts.get(name) ?? 0))
      .toFixed(1)
      .padStart(10)}`,
  );
}
