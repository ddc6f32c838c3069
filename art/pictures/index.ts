// All pictures, folder by folder.

import { pictures as animals } from './animals';
import { pictures as appIcon } from './appIcon';
import { pictures as boards } from './boards';
import { pictures as boxes } from './boxes';
import { pictures as crystals } from './crystals';
import { pictures as dirt } from './dirt';
import { pictures as effects } from './effects';
import { pictures as enemies } from './enemies/index';
import { pictures as farmFrames } from './farmFrames';
import { pictures as farmIcons } from './farmIcons';
import { pictures as heroine } from './heroine/index';
import { pictures as icons } from './icons';
import { pictures as objects } from './objects';
import type { Picture } from './picture';
import { pictures as reef } from './reef';
import { pictures as scenery } from './scenery';
import { pictures as school } from './school';
import { pictures as terrain } from './terrain';
import { pictures as village } from './village';
import { pictures as villagers } from './villagers';

export const pictures: readonly Picture[] = [
  ...appIcon,
  ...boxes,
  ...crystals,
  ...scenery,
  ...effects,
  ...dirt,
  ...heroine,
  ...icons,
  ...enemies,
  ...objects,
  ...terrain,
  ...reef,
  ...village,
  ...villagers,
  ...boards,
  ...farmIcons,
  ...farmFrames,
  ...animals,
  ...school,
];
