// All that the Vale de Quimbal shows beside its figures: icons, the frames of its screens, the ground, and what stands there.

import type { Picture } from '../picture';
import { pictures as clothes } from './clothes';
import { pictures as goods } from './goods';
import { pictures as ground } from './ground';
import { pictures as scenery } from './scenery';
import { pictures as screens } from './screens';
import { pictures as skills } from './skills';
import { pictures as weapons } from './weapons';

export const pictures: readonly Picture[] = [
  ...skills,
  ...weapons,
  ...clothes,
  ...goods,
  ...screens,
  ...ground,
  ...scenery,
];
