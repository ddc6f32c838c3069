// The game's chess problems as their file has them. A game may have none.

export interface Puzzle {
  readonly id: string;
  /** In how many moves the player, who has the light pieces and begins, gives mate. */
  readonly mate: 1 | 2;
  /** The position's usual text. */
  readonly fen: string;
  /** The first move: from where to where. */
  readonly key: string;
}

interface PuzzleFile {
  readonly puzzles: readonly Puzzle[];
}

const files = import.meta.glob<PuzzleFile>('@game/puzzles.json', { eager: true, import: 'default' });

/** In the order in which they are numbered. */
export const puzzles: readonly Puzzle[] = Object.values(files)[0]?.puzzles ?? [];
