// The pictures of the folder inimigos: thieves who raid the farm, each with its loot on.

import type { Picture } from '../picture';
import { pictures as blob } from './blob';
import { pictures as brute } from './brute';
import { pictures as ghost } from './ghost';
import { pictures as slime } from './slime';

export const pictures: Picture[] = [...blob, ...brute, ...ghost, ...slime];
