// What swims, crawls and hops by the water.

import type { Model } from '../kit/figure';
import { crawlers } from './waterAnimals/crawlers';
import { shore } from './waterAnimals/shore';
import { swimmers } from './waterAnimals/swimmers';

export const models: readonly Model[] = [...swimmers, ...crawlers, ...shore];
