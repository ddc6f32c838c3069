// The large wild animals.

import type { Model } from '../kit/figure';
import { heavy } from './bigAnimals/heavy';
import { hoofed } from './bigAnimals/hoofed';
import { upright } from './bigAnimals/upright';

export const models: readonly Model[] = [...heavy, ...hoofed, ...upright];
