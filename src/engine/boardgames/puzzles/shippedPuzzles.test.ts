/*
 * Gathers the puzzles of all games and searches each position in full with the game's own move
 * rules. A first move solves a puzzle if it mates at once or, for a mate in two, if every reply
 * allows a mate. The test holds the moves found against the stored key.
 */
import { expect, test } from 'vitest';
import { moveKey, VariantChessBoard } from '../variant/variantBoard';
import type { Puzzle } from './puzzleFile';
import { isMate } from './puzzleRules';

const files = import.meta.glob<{ puzzles: readonly Puzzle[] }>('/games/*/puzzles.json', {
  eager: true,
  import: 'default',
});
const puzzles = Object.values(files).flatMap(file => file.puzzles);

/** The first moves that solve the puzzle. */
function solutions({ fen, mate }: Puzzle): string[] {
  const board = VariantChessBoard.fromText(fen);
  const canMate = (): boolean => board.legal().some(move => isMate(board, move));
  const forcesMate = (): boolean => {
    const replies = board.legal();
    // `every` is true for an empty list, so without the length check a stalemate would pass as a
    // forced mate.
    return replies.length > 0 && replies.every(reply => after(reply, canMate));
  };
  const after = (move: Parameters<typeof board.make>[0], look: () => boolean): boolean => {
    board.make(move);
    const found = look();
    board.unmake();
    return found;
  };
  const solving = board.legal().filter(move => isMate(board, move) || (mate === 2 && after(move, forcesMate)));
  return solving.map(moveKey);
}

test('Every puzzle has one solution, and it is the one that is asked for', () => {
  // A second solution lengthens a row and a missing one shortens it, so either fails beside the
  // puzzle's id.
  expect(puzzles.map(puzzle => [puzzle.id, ...solutions(puzzle)])).toEqual(puzzles.map(({ id, key }) => [id, key]));
  expect(new Set(puzzles.map(({ id }) => id)).size).toBe(puzzles.length);
  for (const mate of [1, 2]) expect(puzzles.filter(puzzle => puzzle.mate === mate).length).toBeGreaterThanOrEqual(30);
});
