// What a new farm and a full one cost, each beside a bare field of as many triangles drawn in the same run.
import type { Browser } from 'playwright-core';
import { median, percentile } from './figures';
import { makeFullFarm } from './makeFullFarm';
import { serveBarePage, serveGame } from './pages';
import { benchPhone } from './phoneFarms';
import { type FarmFigures, type PageFigures, playFarm, showField } from './playFarm';

/**
 * One farm with the field that was drawn for its number of triangles; the two print side by side.
 */
interface Column {
  readonly title: string;
  readonly farm: FarmFigures;
  readonly field: PageFigures;
}

/**
 * A row without `ofField` has nothing to compare on a bare field, and `print` leaves that cell
 * blank.
 */
type Row = [
  what: string,
  goal: string,
  ofFarm: (farm: FarmFigures) => number,
  ofField?: (field: PageFigures) => number,
];

/** With a star: painted in software, where the machine has no graphics card. */
const rows: Row[] = [
  ['draw calls', '100 / 300', farm => farm.drawCalls, field => field.drawCalls],
  ['thousand triangles', '', farm => farm.triangles / 1000, field => field.triangles / 1000],
  ['updateFarm: median (ms)', '2', farm => median(farm.update)],
  ['  99th percentile', '', farm => percentile(farm.update, 99)],
  ['  longest', '16', farm => Math.max(...farm.update)],
  ['whole frame: median (ms) *', '', farm => median(farm.whole), field => median(field.whole)],
  ['  99th percentile *', '', farm => percentile(farm.whole, 99), field => percentile(field.whole, 99)],
  ['path searches a second', '', farm => farm.searches],
  ['memory: minute 5 (MB)', '', farm => farm.memoryBefore / 1e6],
  ['  minute 10', 'level', farm => farm.memory / 1e6, field => field.memory / 1e6],
];
/**
 * The steps are sorted by time before the cut, so those left out are the cheapest.
 */
const shownSteps = 12;

export async function benchFarms(browser: Browser): Promise<void> {
  const game = await serveGame({ named: true });
  const field = await serveBarePage('field');
  const fullFarm = await makeFullFarm();
  await benchPhone(game.address, field.address, fullFarm);
  const columns: Column[] = [];
  // The new farm's entry has no second element, so `save` is undefined there and `playFarm` gets
  // no saved game.
  for (const [title, save] of [['new farm'], ['full farm', fullFarm]] as const) {
    const farm = await playFarm(browser, game.address, save);
    // The farm has to be played first, because its triangle count decides how many boxes the field
    // gets. Both run one after the other in the same browser, never at once.
    columns.push({ title, farm, field: await showField(browser, field.address, farm.triangles) });
  }
  game.stop();
  field.stop();
  print(columns);
}

function print(columns: readonly Column[]): void {
  console.log('\nTen minutes on a farm, 1280 x 720, beside a bare field of as many triangles\n');
  // Each column takes 12 characters for the farm and 10 for the field. The cells below use the
  // same widths, so change them together or the titles no longer stand above their figures.
  const titles = columns.map(({ title }) => title.padStart(12) + 'bare'.padStart(10));
  console.log(''.padEnd(30) + titles.join('') + 'goal'.padStart(12));
  for (const [what, goal, ofFarm, ofField] of rows) {
    const cells = columns.map(({ farm, field }) => {
      // Without `ofField` the whole chain gives undefined, `toFixed` included, and the empty text
      // is still padded to 10, which keeps the next column in place. A farm of 250,000 triangles
      // shows as 250.0 in the row of thousands.
      return ofFarm(farm).toFixed(1).padStart(12) + (ofField?.(field).toFixed(1) ?? '').padStart(10);
    });
    console.log(what.padEnd(30) + cells.join('') + goal.padStart(12));
  }
  if (columns.some(({ farm }) => farm.inSoftware)) {
    console.log('\n* This machine paints without a graphics card: only the ratio to the bare field says something.');
  }
  console.log('  The longest updateFarm includes whatever else the machine did in that moment.');
  for (const { title, farm } of columns) printSteps(title, farm);
}

function printSteps(title: string, { steps }: FarmFigures): void {
  console.log(`\nThe dearest steps of updateFarm on the ${title} (ms a frame)`);
  // Spreading the map makes a new array of name and time pairs, so the sort leaves the figures as
  // they were. With fewer steps than `shownSteps`, all are printed.
  const dearest = [...steps].sort(([, a], [, b]) => b - a).slice(0, shownSteps);
  for (const [step, time] of dearest) console.log(`  ${step.padEnd(28)}${time.toFixed(3).padStart(8)}`);
}
