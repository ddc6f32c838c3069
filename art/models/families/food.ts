// What the farm eats and sells.

import type { Model } from '../kit/figure';
import { fruits } from './food/fruits';
import { meals } from './food/meals';
import { packed } from './food/packed';
import { vegetables } from './food/vegetables';

/**
 * Merges four groups of builders into one list with prefixed keys. A name used twice would keep
 * the later group's builder.
 */
export const models: readonly Model[] = Object.entries({ ...fruits, ...vegetables, ...meals, ...packed }).map(
  ([name, build]) => ({ key: `fd_${name}`, build: () => build().standing() }),
);
