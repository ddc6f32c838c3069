// Trees, bushes, flowers, stones: all that grows outside the farm's beds.

import type { Model } from '../kit/figure';
import { plants } from './nature/plants';
import { stones } from './nature/stones';
import { trees } from './nature/trees';

export const models: readonly Model[] = [...trees, ...plants, ...stones];
