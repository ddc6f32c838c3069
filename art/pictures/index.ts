// All pictures, folder by folder.

import { pictures as animals } from './animals';
import { pictures as appIcon } from './appIcon';
import { pictures as arcade } from './arcade/index';
import { pictures as boards } from './boards';
import { pictures as boxes } from './boxes';
import { pictures as courts } from './courts';
import { pictures as crystals } from './crystals';
import { pictures as dirt } from './dirt';
import { pictures as doorSigns } from './doorSigns';
import { pictures as effects } from './effects';
import { pictures as enemies } from './enemies/index';
import { pictures as farmFrames } from './farmFrames';
import { pictures as farmIcons } from './farmIcons';
import { pictures as film } from './film';
import { pictures as forge } from './forge';
import { pictures as gameSigns } from './gameSigns';
import { pictures as heroine } from './heroine/index';
import { pictures as mage } from './heroine/mage';
import { pictures as icons } from './icons';
import { pictures as newcomers } from './newcomers/index';
import { pictures as objects } from './objects';
import type { Picture } from './picture';
import { pictures as powers } from './powers';
import { pictures as quimbal } from './quimbal/index';
import { pictures as reef } from './reef';
import { pictures as scenery } from './scenery';
import { pictures as school } from './school';
import { pictures as seabed } from './seabed';
import { pictures as sports } from './sports/index';
import { pictures as terrain } from './terrain';
import { pictures as travellers } from './travellers';
import { pictures as village } from './village';
import { pictures as villagers } from './villagers';

/**
 * Joins the lists of the picture modules into one flat array, built once when this module loads.
 * The modules export under the same name, pictures, so each import needs an alias, and a new
 * module needs both an import and a spread here. The order of the spreads is the order of the
 * result, with each module's own order kept inside it. Spreading copies references and draws
 * nothing. Keys are not compared: two entries with the same folder and key would both stay, so
 * unique keys are up to the modules. The type is readonly, so callers cannot push to the list.
 */
export const pictures: readonly Picture[] = [
  ...appIcon,
  ...boxes,
  ...crystals,
  ...scenery,
  ...effects,
  ...dirt,
  ...heroine,
  ...mage,
  ...icons,
  ...powers,
  ...enemies,
  ...objects,
  ...terrain,
  ...reef,
  ...seabed,
  ...village,
  ...forge,
  ...doorSigns,
  ...gameSigns,
  ...villagers,
  ...newcomers,
  ...film,
  ...travellers,
  ...boards,
  ...courts,
  ...quimbal,
  ...sports,
  ...arcade,
  ...farmIcons,
  ...farmFrames,
  ...animals,
  ...school,
];
