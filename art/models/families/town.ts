// The building kit and the things that stand before its houses.

import type { Model } from '../kit/figure';
import { props } from './town/props';
import { roofs } from './town/roofs';
import { walls } from './town/walls';

export const models: readonly Model[] = [...walls, ...roofs, ...props];
