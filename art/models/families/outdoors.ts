// The camp, the river and the beach, the machine yard, and a few things to hold.

import type { Model } from '../kit/figure';
import { camp } from './outdoors/camp';
import { machines } from './outdoors/machines';
import { palms } from './outdoors/palms';
import { things } from './outdoors/things';
import { waterside } from './outdoors/waterside';

export const models: readonly Model[] = [...camp, ...waterside, ...palms, ...machines, ...things];
