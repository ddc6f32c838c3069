// The kinds of things that stand in the way.
import { emptyTable } from '../../../base/records';
import type { Materials } from '../../core/save/state';

/**
 * What one kind costs in work and yields: a log gives 3 wood in 3 seconds, a stump 2 in 5.
 */
export interface ObstacleKind {
  readonly name: string;
  readonly icon: string;
  /** Seconds of work. */
  readonly time: number;
  /** What it breaks into. */
  readonly res: Readonly<Materials>;
}

/**
 * Keyed by an obstacle's `type`. The lookup may be undefined, so callers must allow for an unknown
 * type; `gainMaterials` then adds nothing.
 */
export const obstacleKinds: Readonly<Record<string, ObstacleKind | undefined>> = Object.assign(
  emptyTable<ObstacleKind>(),
  {
    minerio: { name: 'Minério', icon: '🔩', time: 6, res: { ferro: 2, pedra: 1 } },
    rocha: { name: 'Pedra', icon: '🪨', time: 3, res: { pedra: 2 } },
    pedregulho: { name: 'Pedregulho', icon: '🪨', time: 7, res: { pedra: 5 } },
    tronco: { name: 'Tronco', icon: '🪵', time: 3, res: { madeira: 3 } },
    arvore: { name: 'Árvore', icon: '🌳', time: 6, res: { madeira: 5 } },
    toco: { name: 'Toco', icon: '🪵', time: 5, res: { madeira: 2 } },
  },
);
