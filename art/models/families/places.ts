// Haunted places, minigolf and winter things.

import type { Model } from '../kit/figure';
import { haunted } from './places/haunted';
import { minigolf } from './places/minigolf';
import { winter } from './places/winter';

export const models: readonly Model[] = [...haunted, ...minigolf, ...winter];
