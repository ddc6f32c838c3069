/*
 * Checks the stage plan in two steps, without a browser. The first table fixes which groups
 * stageGroups makes for a calculation. The second sends such groups through planStage, and roomOf
 * then works out the space they take by its own arithmetic, so that a mistake in the plan's sums
 * does not confirm itself.
 */
import { expect, test } from 'vitest';
import type { CalcOp } from './operations';
import { planStage, stageGaps, stageGroups } from './stagePlan';

test.each([
  ['sub', 5, 2, false, [['plain', 5, 3]]],
  ['sub', 3, 3, false, [['plain', 3, 0]]],
  [
    'mul',
    2,
    3,
    false,
    [
      ['box', 3, 3],
      ['box', 3, 3],
    ],
  ],
  [
    'div',
    7,
    2,
    false,
    [
      ['pile', 7, 0],
      ['plate', 0, 0],
      ['plate', 0, 0],
    ],
  ],
  [
    'div',
    7,
    2,
    true,
    [
      ['pile', 1, 0],
      ['plate', 3, 3],
      ['plate', 3, 0],
    ],
  ],
] as const)('%s of %i and %i, answered %s: groups with how many to count', (op, a, b, answered, groups) => {
  // The tuples hold look, size and counted, in that order; the animal is left out. Sharing 7
  // between 2 leaves 1 in the pile and 3 on each plate, of which only the first is counted.
  expect(stageGroups({ op, a, b, answered }).map(({ counted, look, size }) => [look, size, counted])).toEqual(groups);
});

/** The room that a plan takes, laid out as the page does it. */
function roomOf(op: CalcOp, a: number, b: number, answered: boolean, width: number, height: number): number[] {
  const groups = stageGroups({ op, a, b, answered });
  const { across, cell, columns } = planStage(groups, width, height);
  const sizes = groups.map(({ look, size }, place) => {
    const edge = look === 'box' || look === 'plate' ? 2 * stageGaps.edge : 0;
    const perLine = columns[place] ?? 1;
    // An empty box or plate still takes the height of one line; an empty pile takes none.
    const lines = edge ? Math.max(1, Math.ceil(size / perLine)) : Math.ceil(size / perLine);
    const length = (count: number): number => count * (cell + stageGaps.cell) - stageGaps.cell + edge;
    // The negative height cancels the gap added to each line below, so an empty pile takes up no
    // room.
    return { width: length(perLine), height: lines === 0 ? -stageGaps.group : length(lines) };
  });
  // Taking the pile out first gives it a line to itself, and the plates are then split into lines
  // of across groups.
  const pile = op === 'div' ? sizes.splice(0, 1) : [];
  const lines = pile.map(group => [group]);
  for (let i = 0; i < sizes.length; i += across) lines.push(sizes.slice(i, i + across));
  const sign = op === 'add' ? stageGaps.sign + stageGaps.group : 0;
  const widths = lines.map(line => line.reduce((sum, group) => sum + group.width + stageGaps.group, -stageGaps.group));
  const heights = lines.map(line => Math.max(...line.map(group => group.height)) + stageGaps.group);
  const total = heights.reduce((sum, line) => sum + line, -stageGaps.group);
  return [cell, Math.max(...widths) + (across === 2 ? sign : 0), total + (across === 1 ? sign : 0)];
}

test.each([
  // operation, numbers, answered, width, height → the least size that a child can still count
  ['count', 1, 0, false, 320, 240, 104],
  ['count', 30, 0, false, 320, 240, 40],
  ['add', 1, 4, false, 320, 240, 68],
  ['add', 29, 1, false, 320, 240, 32],
  ['sub', 30, 7, false, 460, 130, 36],
  ['mul', 7, 7, false, 320, 240, 16],
  ['mul', 10, 6, false, 320, 240, 16],
  ['mul', 3, 5, false, 320, 240, 48],
  ['div', 49, 7, false, 320, 240, 20],
  ['div', 49, 7, true, 320, 240, 16],
  ['div', 7, 7, true, 460, 130, 32],
] as const)('%s of %i and %i (answered %s) fits %i x %i with large animals', (op, a, b, answered, w, h, least) => {
  // For 1 and 4 in 320 x 240 the cell is 84: widths 84 and 172 plus 60 for sign and gaps make 316.
  const [cell = 0, width = 0, height = 0] = roomOf(op, a, b, answered, w, h);
  expect(cell).toBeGreaterThanOrEqual(least);
  expect(width).toBeLessThanOrEqual(w);
  expect(height).toBeLessThanOrEqual(h);
});
