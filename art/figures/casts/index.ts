// All casts.

import { board } from './board';
import type { Cast } from './cast';
import { dominoRoad } from './dominoRoad';
import { examples } from './examples';
import { journey } from './journey';
import { kingdom } from './kingdom';
import { quimbal } from './quimbal';
import { rescue } from './rescue';

export const casts: readonly Cast[] = [examples, board, journey, rescue, kingdom, dominoRoad, quimbal];
