// Furry animals: pets, crop thieves and those of the zoo's yards.

import type { Model } from '../kit/figure';
import { cats } from './furryAnimals/cats';
import { climbers } from './furryAnimals/climbers';
import { diggers } from './furryAnimals/diggers';
import { dogs } from './furryAnimals/dogs';
import { furry, furryHead } from './furryAnimals/furry';
import { swimmers } from './furryAnimals/swimmers';

/**
 * Should two groups share a key, the later one would win without an error.
 */
const rows = Object.entries({ ...cats, ...dogs, ...climbers, ...diggers, ...swimmers });

export const models: readonly Model[] = rows.map(([key, row]) => ({
  key,
  // The row is a function, so its shapes are made when a model is asked for, and anew for body and
  // head.
  build: () => furry(row()),
  head: () => furryHead(row()),
}));
