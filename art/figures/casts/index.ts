// All casts.

import { athletes } from './athletes';
import { board } from './board';
import type { Cast } from './cast';
import { dominoRoad } from './dominoRoad';
import { examples } from './examples';
import { journey } from './journey';
import { kingdom } from './kingdom';
import { quimbal } from './quimbal';

/**
 * Gathers the casts into one list, examples first; a new cast must be imported and added here to
 * be in it.
 */
export const casts: readonly Cast[] = [examples, board, journey, athletes, kingdom, dominoRoad, quimbal];
