// The pictures of the platformer, the rescue and the shooter.

import type { Picture } from '../picture';
import { rescued } from './rescued';
import { tiles } from './tiles';

export const pictures: readonly Picture[] = [...tiles, ...rescued];
