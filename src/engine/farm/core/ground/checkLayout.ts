// Looks for things that stand on a road or in each other, for developers.
import { footprints, rectsOverlap } from './footprints';
import { roads } from './roads';

/** The least overlap that the layout check speaks of. */
const touch = 0.01;

/** One line for each of them, which the console gets too. */
export function checkLayout(): string[] {
  const issues: string[] = [];
  for (const footprint of footprints) {
    if (roads.some(road => rectsOverlap(footprint, road, touch))) issues.push(`${footprint.tag} encosta na rua`);
  }
  const things = footprints.filter(({ role }) => role !== 'marker');
  things.forEach((thing, n) => {
    for (const other of things.slice(n + 1)) {
      if (rectsOverlap(thing, other, touch)) issues.push(`${thing.tag} × ${other.tag}`);
    }
  });
  Object.assign(globalThis, { __layoutIssues: issues });
  if (issues.length > 0) console.warn('LAYOUT:', issues);
  else console.info('layout ok:', footprints.length, 'peças');
  return issues;
}
