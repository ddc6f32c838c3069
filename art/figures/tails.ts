// Tails of animals who walk on two legs: as long as a frame has room for.

import { spine } from '../models/kit/bodyParts';
import type { Shape } from '../models/kit/shape';
import { type Color, palette } from '../palette';

/**
 * Keeps one tail builder for each species and picks it by name, handing on the colour of the fur.
 * Every tail starts at 0.42,-0.12, the height and depth of the turning point, so move both
 * together or the tail swings loose from its root.
 */
const { ash, cloud, pink } = palette;

/** Where a tail turns. */
export const tailAt = [0, 0.42, -0.12] as const;

const tails: Readonly<Record<string, (fur: Color) => Shape>> = {
  beaver: () => spine('0.42,-0.12,0.14 0.26,-0.3,0.28,0.1 0.12,-0.42,0.32,0.1 0.06,-0.48,0.2,0.08', ash.shine),
  cat: fur => spine('0.42,-0.12,0.12 0.32,-0.34,0.12 0.42,-0.5,0.12 0.64,-0.48,0.1', fur, { sides: 5 }),
  // Four points make three stretches, each with its own colour: the last one is the pale tip.
  fox: fur => spine('0.42,-0.12,0.12 0.32,-0.3,0.24 0.32,-0.44,0.24 0.42,-0.62,0.04', [fur, fur, cloud.light]),
  monkey: fur => spine('0.42,-0.12,0.1 0.24,-0.32,0.1 0.32,-0.5,0.1 0.54,-0.48,0.09', fur, { sides: 5 }),
  mouse: () => spine('0.42,-0.12,0.11 0.18,-0.28,0.1 0.14,-0.44,0.1 0.32,-0.56,0.08', pink.mid, { sides: 5 }),
  raccoon: fur =>
    spine('0.42,-0.12,0.12 0.34,-0.26,0.22 0.3,-0.38,0.24 0.32,-0.5,0.2 0.4,-0.6,0.06', [
      fur,
      ash.light,
      fur,
      ash.light,
    ]),
  squirrel: fur => spine('0.42,-0.12,0.14 0.36,-0.34,0.26 0.6,-0.44,0.34 0.86,-0.4,0.28 0.96,-0.54,0.08', fur),
};

export function tailOf(species: string, fur: Color): Shape | undefined {
  // Without the check for own keys, a name like 'toString' would find an inherited function.
  // Unknown species get undefined.
  return Object.hasOwn(tails, species) ? tails[species]?.(fur) : undefined;
}
