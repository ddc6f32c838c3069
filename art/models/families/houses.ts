// Finished houses and what stands in a town's street.

import type { Model } from '../kit/figure';
import { homes } from './houses/homes';
import { street } from './houses/street';

export const models: readonly Model[] = [...homes, ...street];
