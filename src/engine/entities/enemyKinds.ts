// What each kind of enemy is like: its pictures, its measures and its strength.

export type EnemyKind = 'blob' | 'slime' | 'ghost' | 'brute';

export interface EnemySpec {
  /** How many pictures it has. */
  readonly frames: number;
  /** Side of a pixel's box. */
  readonly voxel: number;
  readonly hw: number;
  readonly hh: number;
  readonly hp: number;
  /** What of its pictures stands on its place: the feet or the middle. */
  readonly anchor: 'bottom' | 'center';
  /** The side to which its pictures look. */
  readonly facing: 1 | -1;
  /** How far it goes from home, or notices the player; 0 is no limit. */
  readonly range: number;
}

export const enemyKinds: Readonly<Record<EnemyKind, EnemySpec>> = {
  blob: { frames: 7, voxel: 1 / 52, hw: 0.36, hh: 0.32, hp: 1, anchor: 'bottom', facing: 1, range: 0 },
  slime: { frames: 9, voxel: 1 / 56, hw: 0.4, hh: 0.5, hp: 1, anchor: 'bottom', facing: 1, range: 2.4 },
  ghost: { frames: 4, voxel: 1 / 46, hw: 0.42, hh: 0.3, hp: 1, anchor: 'center', facing: 1, range: 3 },
  brute: { frames: 15, voxel: 1 / 28, hw: 0.75, hh: 1.05, hp: 3, anchor: 'bottom', facing: -1, range: 6 },
};

const kinds: readonly EnemyKind[] = ['blob', 'slime', 'ghost', 'brute'];

/** The kind of this name; a level may name one that there is not. */
export function enemyKind(name: unknown): EnemyKind {
  return kinds.find(kind => kind === name) ?? 'blob';
}
