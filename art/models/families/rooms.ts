// The house's floor and walls, and the small things in it.

import type { Model } from '../kit/figure';
import { lamps } from './rooms/lamps';
import { plants } from './rooms/plants';
import { rugs } from './rooms/rugs';
import { stairs } from './rooms/stairs';
import { things } from './rooms/things';
import { walls } from './rooms/walls';

export const models: readonly Model[] = [...walls, ...stairs, ...rugs, ...lamps, ...plants, ...things];
