// What stands round the courts of the sports: steps full of villagers, a snail on his bench, and what tells the places apart.

import type { Model } from '../kit/figure';
import { crowds, lateSnail } from './sports/crowd';
import { fence, juice, parasol, washing } from './sports/places';

export const models: readonly Model[] = [
  ...Object.entries(crowds).map(([key, build]) => ({ key, build })),
  { key: 'es_snail', build: lateSnail },
  { key: 'es_parasol', build: parasol },
  { key: 'es_washing', build: washing },
  { key: 'es_juice', build: juice },
  { key: 'es_fence', build: fence },
];
