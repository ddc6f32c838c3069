// The second game's coral reef: who swims there, and what grows on its ground.

import type { Model } from '../kit/figure';
import { animals } from './reef/animals';
import { diver } from './reef/diver';
import { growth } from './reef/growth';
import { lanternfish } from './reef/lanternfish';

export const models: readonly Model[] = [diver, lanternfish, ...animals, ...growth];
