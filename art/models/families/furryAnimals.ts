// Furry animals: pets, crop thieves and those of the zoo's yards.

import type { Model } from '../kit/figure';
import { cats } from './furryAnimals/cats';
import { climbers } from './furryAnimals/climbers';
import { diggers } from './furryAnimals/diggers';
import { dogs } from './furryAnimals/dogs';
import { swimmers } from './furryAnimals/swimmers';

export const models: readonly Model[] = [...cats, ...dogs, ...climbers, ...diggers, ...swimmers];
