// The animals of the pens and the yard.

import type { Model } from '../kit/figure';
import { livestock } from './farmAnimals/livestock';
import { poultry } from './farmAnimals/poultry';

export const models: readonly Model[] = [...livestock, ...poultry];
