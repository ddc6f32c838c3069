// All that has wings.

import type { Model } from '../kit/figure';
import { perching } from './birds/perching';
import { special } from './birds/special';
import { tall } from './birds/tall';

/**
 * Joins the three lists of birds into one, perching ones first, then tall, then special.
 */
export const models: readonly Model[] = [...perching, ...tall, ...special];
