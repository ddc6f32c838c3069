// The signs that stand among the farm's letters, in place of emoji, which every device draws in its own way.

import { type Canvas, layer } from '../canvas';
import type { Sign } from '../signFont';
import { pictures as icons } from './farmIcons';
import { creatures } from './signDrawings/creatures';
import { outlined } from './signDrawings/flat';
import { goods } from './signDrawings/goods';
import { marks } from './signDrawings/marks';
import { objects } from './signDrawings/objects';
import { people } from './signDrawings/people';
import { photographs } from './signDrawings/photographs';
import { pixels } from './signDrawings/pixels';
import { places } from './signDrawings/places';
import { wildlife } from './signDrawings/wildlife';

/** The page's own icons, where they say the same. */
const sameAsIcons = {
  '🪙': 'coin',
  '🪵': 'log',
  '⚡': 'bolt',
  '💧': 'drop',
  '🏠': 'house',
  '☀': 'sun',
  '🌙': 'moon',
  '⭐': 'star',
  '⚙': 'gear',
  '📺': 'tv',
  '💾': 'save',
  '👥': 'team',
  '⚔': 'swords',
  '🎒': 'bag',
  '🐾': 'paw',
  '▶': 'play',
} as const;

export const signs: readonly Sign[] = [
  ...Object.entries(sameAsIcons).map(([sign, name]): Sign => [sign, known(`i_${name}`)]),
  ...outlined({ ...pixels, ...goods, ...creatures, ...places }),
  ...photographs,
  ...outlined({ ...marks, ...objects, ...people, ...wildlife }),
];

function known(key: string): Canvas {
  const icon = icons.find(picture => picture.key === key);
  if (!icon) throw new Error(`no such icon: ${key}`);
  return layer(icon.width, icon.height, icon.draw);
}
