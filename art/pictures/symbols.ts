// The symbols that only games show. What the farm writes, too, belongs to its signs: games ask for those next. A sign stands
// in both lists where games want it in the colour of their text, or as a part of a joined one.

import type { Sign } from '../signFont';
import { outlined, plain } from './signDrawings/flat';
import { controls } from './symbolDrawings/controls';
import { marks } from './symbolDrawings/marks';
import { things } from './symbolDrawings/things';
import { tools } from './symbolDrawings/tools';

export const symbols: readonly Sign[] = [...plain({ ...marks, ...controls }), ...outlined({ ...things, ...tools })];
