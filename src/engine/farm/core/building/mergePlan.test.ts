import { expect, test } from 'vitest';
import type { Spot } from '../../world/terrain/zone';
import { planMerge } from './mergePlan';

/** A letter is what stands on the spot, a small one what was only chosen, "+" a free spot; each 3.6 from the next. */
function plan(...rows: string[]): string {
  const owned = new Map<string, Spot[]>();
  const open: { spot: Spot; choice: string | undefined }[] = [];
  for (const [z, row] of rows.entries()) {
    for (const [x, sign] of [...row].entries()) {
      const spot = { id: `${x},${z}`, x: 3.6 * x, z: 3.6 * z };
      if (/[A-Z]/.test(sign)) owned.set(sign, [...(owned.get(sign) ?? []), spot]);
      else if (sign !== ' ') open.push({ spot, choice: sign === '+' ? undefined : sign.toUpperCase() });
    }
  }
  const { type, spot } = planMerge(owned, open, kind => kind !== 'X') ?? {};
  return `${type} ${spot?.id}`;
}

test.each<[name: string, rows: string[], next: string]>([
  ['the gap in a line is filled', ['+A+A+', '+++++'], 'A 2,0'],
  ['a line goes before three that stand apart', ['++  AA+'], 'A 6,0'],
  ['without a line two neighbours take a third', ['AA B', '   +'], 'A 3,1'],
  ['the nearest third is the best', ['+ AA', '   +'], 'A 3,1'],
  ['what is nearer to a merge goes before what there is more of', ['BB+ A', '    A', 'A    '], 'B 2,0'],
  ['of two that are as near the farm goes on with what it has more of', ['AA+', '   ', 'BB+B'], 'B 2,2'],
  ['of two kinds that are as near and as many the first is taken', ['A B', '+ +', '+ +'], 'A 0,1'],
  ['what was begun is finished', ['+AAa'], 'A 3,0'],
  ['a spot chosen for something else is none', ['bAA+'], 'A 3,0'],
  ['one alone gets a neighbour where a line has room', ['+A ', ' + ', ' + '], 'A 1,1'],
  ['what cannot stand there is not asked for', ['XX+'], 'undefined undefined'],
])('%s', (_name, rows, next) => {
  expect(plan(...rows)).toBe(next);
});
