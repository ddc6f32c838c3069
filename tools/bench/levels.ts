// What levels of the engine cost: a usual one, and one so big that it is built while somebody runs through it.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Browser } from 'playwright-core';
import type { LevelDef } from '../../src/engine/level/definition';
import { projectFolder } from '../run.js';
import { bigLevel } from './bigLevel';
import { median, percentile } from './figures';
import { serveFarol } from './pages';
import { type LevelFigures, playLevel, retries } from './playLevel';

/**
 * The goal is text that is only printed and compared with nothing, so it may be empty or a word
 * such as `level`. `read` draws one number from the figures of a single level.
 */
type Row = [what: string, goal: string, read: (figures: LevelFigures) => number];

/**
 * Printed in this order; leading spaces put a row under the one above it. With 600 frames the 99th
 * percentile is the value at index 594 of the sorted ones, the sixth longest. The first frame is
 * missing from `frames` because `playLevel` counts it as part of `firstLoad`.
 */
const rows: Row[] = [
  ['blocks', '', figures => figures.blocks],
  ['load: in a fresh page (ms)', '', figures => figures.firstLoad],
  ['  once more', '', figures => median(figures.loads)],
  ['frame: median (ms)', '4', figures => median(figures.frames)],
  ['  99th percentile', '', figures => percentile(figures.frames, 99)],
  ['  longest after the first', '50', figures => Math.max(...figures.frames)],
  ['  longest building of ground', '', figures => Math.max(...figures.building)],
  ['draw calls: median', '', figures => median(figures.calls)],
  ['  most', '400', figures => Math.max(...figures.calls)],
  ['thousand triangles', '', figures => median(figures.triangles) / 1000],
  ['allocated in a frame (kB)', '', figures => figures.allocated / 1000],
  ['memory: before the retries (MB)', '', figures => figures.memoryBefore / 1e6],
  [`  after ${retries} of them`, 'level', figures => figures.memory / 1e6],
  ['  left on the graphics card', '0', figures => figures.left],
];

export async function benchLevels(browser: Browser): Promise<void> {
  const game = await serveFarol();
  const columns: LevelFigures[] = [];
  // One after the other, so that the two runs don't slow each other down. The order has to match
  // the headings `usual` and `big` below.
  for (const level of [usualLevel(), bigLevel()]) columns.push(await playLevel(browser, game.address, level));
  game.stop();

  console.log(
    '\nRunning through a level for ten seconds, 1280 x 720, by the time of the scripts alone: nothing is painted\n',
  );
  console.log(`${''.padEnd(34)}${'usual'.padStart(10)}${'big'.padStart(10)}${'goal'.padStart(8)}`);
  for (const [what, goal, read] of rows) {
    // 16.66 becomes `16.7`, filled up to the ten characters that the headings take too.
    const cells = columns.map(figures => read(figures).toFixed(1).padStart(10));
    console.log(what.padEnd(34) + cells.join('') + goal.padStart(8));
  }
  console.log('\n  The longest frames include whatever else the machine did in that moment.');
}

function usualLevel(): LevelDef {
  const file = join(projectFolder, 'games/farol/levels/hill.json');
  // An `id` in the file itself would win over `hill`, as it is spread later.
  return { id: 'hill', ...JSON.parse(readFileSync(file, 'utf8')) };
}
