// What stands in the house to sit on, to lie on, to eat at and to put things in.

import type { Model } from '../kit/figure';
import { beds } from './furniture/beds';
import { seats } from './furniture/seats';
import { sofas } from './furniture/sofas';
import { storage } from './furniture/storage';
import { tables } from './furniture/tables';

export const models: readonly Model[] = [...seats, ...sofas, ...beds, ...tables, ...storage];
