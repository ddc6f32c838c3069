// All that the sports show beside their athletes.

import type { Picture } from '../picture';
import { pictures as cards } from './cards';
import { pictures as courts } from './courts';
import { pictures as flying } from './flying';
import { pictures as held } from './held';

export const pictures: readonly Picture[] = [...flying, ...held, ...courts, ...cards];
