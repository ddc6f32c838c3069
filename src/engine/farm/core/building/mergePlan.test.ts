/*
 * Checks planMerge on small maps drawn as text and on the farm's own build spots. For the drawn
 * maps a helper turns rows of signs into owned and open spots and prints the plan as a short
 * string to compare. The last test plays a plan through instead: it hands each plan back as
 * `last`, builds where it says, and lets findTriples judge the result.
 */
import { expect, test } from 'vitest';
import type { Spot } from '../../world/terrain/zone';
import { buildSpots } from '../ground/spots';
import { type MergePlan, planMerge } from './mergePlan';
import { findTriples } from './mergeRules';

const anything = { suits: () => true, isMovable: () => true };

/** A letter is what stands on the spot, a small one what was only chosen, "+" a free spot; each 3.6 from the next. */
function plan(...rows: string[]): string {
  const owned = new Map<string, Spot[]>();
  const open: { spot: Spot; choice: string | undefined }[] = [];
  for (const [z, row] of rows.entries()) {
    for (const [x, sign] of [...row].entries()) {
      const spot = { id: `${x},${z}`, x: 3.6 * x, z: 3.6 * z };
      // Kinds enter the map in reading order, which decides a tie. A small letter leaves the spot
      // open with its capital as the choice, so in "bAA+" the first spot is closed to A.
      if (/[A-Z]/.test(sign)) owned.set(sign, [...(owned.get(sign) ?? []), spot]);
      else if (sign !== ' ') open.push({ spot, choice: sign === '+' ? undefined : sign.toUpperCase() });
    }
  }
  // X suits no spot and W can't be moved. Without a plan the empty object makes both fields print
  // as undefined.
  const { type, spot, lonely, builds } =
    planMerge(owned, open, { suits: kind => kind !== 'X', isMovable: kind => kind !== 'W' }) ?? {};
  // "before" means that something is still to be built before the lonely one moves, "from" that it
  // moves now.
  return `${type} ${spot?.id}${lonely ? ` ${builds ? 'before' : 'from'} ${lonely.id}` : ''}`;
}

// In "A   +++" one A stands, so two are to be built on three free spots and the lonely A takes the
// last: "before". In "BB+B" three stand already, so nothing is built and one B moves: "from".
test.each<[name: string, rows: string[], next: string]>([
  ['the gap in a line is filled', ['+A+A+', '+++++'], 'A 2,0'],
  ['a line goes before three that stand apart', ['++  AA+'], 'A 6,0'],
  ['without a line two neighbours take a third', ['AA B', '   +'], 'A 3,1'],
  ['the nearest third is the best', ['  AA', '+  +'], 'A 3,1'],
  ['a third in their row goes before one around the corner', ['+ AA', '   +'], 'A 0,0'],
  ['one alone is built on where a column has room, if with a gap', ['A  +++', '+', ' ', '+'], 'A 0,1'],
  ['what is nearer to a merge goes before what there is more of', ['BB+  A', '      ', 'A     ', '     A'], 'B 2,0'],
  ['of two that are as near the farm goes on with what it has more of', ['AA+', '   ', 'BB+B'], 'B 2,2 from 3,2'],
  ['nothing is built where moving will do', ['BB+ A', '    A', 'A    '], 'A 2,0 from 0,2'],
  ['what nobody can move gets new neighbours', ['W++  W', ' ', ' ', ' ', 'W'], 'W 1,0'],
  ['one beside either of two that stand apart is enough', ['A+ A'], 'A 1,0'],
  ['one without room beside it comes to the others when they stand', ['A   +++'], 'A 4,0 before 0,0'],
  ['of two kinds that are as near and as many the first is taken', ['A B', '+ +', '+ +'], 'A 0,1'],
  ['what was begun is finished', ['+AAa'], 'A 3,0'],
  ['a spot chosen for something else is none', ['bAA+'], 'A 3,0'],
  ['one alone gets a neighbour where a line has room', ['+A ', ' + ', ' + '], 'A 1,1'],
  ['what cannot stand there is not asked for', ['XX+'], 'undefined undefined'],
])('%s', (_name, rows, next) => {
  expect(plan(...rows)).toBe(next);
});

test('a lonely hen house beside the market joins two new ones, and the plan stays the same until then', () => {
  const free = new Set(['sw2', 'sw3', 'sw4', 'sw5']);
  const hens = new Set(['se2']);
  const look = (last?: MergePlan): MergePlan => {
    const owned = buildSpots.filter(({ id }) => hens.has(id));
    const open = buildSpots.filter(({ id }) => free.has(id)).map(spot => ({ spot, choice: undefined }));
    const plan = planMerge(new Map([['galinheiro', owned]]), open, anything, { last });
    if (!plan) throw new Error('no way to three');
    return plan;
  };
  const first = look();
  let plan = first;
  // Two rounds build; the third, with nothing left to build, stands for the move of se2.
  for (const builds of [2, 1, 0]) {
    expect(plan).toMatchObject({ builds, lonely: { id: 'se2' } });
    // Compared as sets, since standing spots are listed before free ones and the order can change
    // as they fill.
    expect(new Set(plan.three)).toEqual(new Set(first.three));
    hens.add(plan.spot.id);
    free.delete(plan.spot.id);
    // Something else was cleared meanwhile.
    free.add('sw1');
    if (builds > 0) plan = look(plan);
  }
  // The last round added the spot the hen house moves to, so its old one has to go, or four would
  // stand.
  hens.delete('se2');
  const built = buildSpots.filter(({ id }) => hens.has(id)).map(spot => ({ spot, type: 'galinheiro', level: 1 }));
  expect([built.length, findTriples(built).length]).toEqual([3, 1]);
});
