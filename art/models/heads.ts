// The animals' heads, for figures that wear one and for portraits.

import { models as bigAnimals } from './families/bigAnimals';
import { models as birds } from './families/birds';
import { models as farmAnimals } from './families/farmAnimals';
import { models as furryAnimals } from './families/furryAnimals';
import { models as waterAnimals } from './families/waterAnimals';
import type { Shape } from './kit/shape';
import { otherHeads } from './otherHeads';

const heads = new Map([
  ...[...bigAnimals, ...furryAnimals, ...farmAnimals, ...birds, ...waterAnimals].flatMap(({ key, head }) =>
    head ? [[key.slice(3), head] as const] : [],
  ),
  ...Object.entries(otherHeads),
]);

/** Every species that has a head, by the name that its model's key ends with. */
export const headSpecies: readonly string[] = [...heads.keys()];

/** A head alone, facing +z: its neck goes in at the origin, its skull is one unit high, and ears and horns rise above. */
export function headFor(species: string): Shape {
  const head = heads.get(species);
  if (!head) throw new Error(`no head for ${species}; there are ${headSpecies.join(', ')}`);
  return head();
}
