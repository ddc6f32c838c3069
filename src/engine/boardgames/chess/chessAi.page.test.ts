/*
 * Checks that a desk answers through its worker, falls back to the page with one warning where
 * there is no Worker, and stays silent once closed.
 */
import { expect, it, vi } from 'vitest';
import { ChessDesk } from './chessAi';
import { squareName } from './chessSquares';
import { boardOf } from './testPositions';

it('answers from its worker, and without one from the page, but never after it is closed', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const board = boardOf('6k1/P4ppp/8/8/8/8/5PPP/6K1 w - -');
  const desk = new ChessDesk();
  const first = await desk.ask(board, 'medium');
  // The pawn mates on the last rank as a rook (4) or a queen (5), so either is right.
  expect([first && squareName(first.to), first?.promo]).toEqual(['a8', expect.toBeOneOf([4, 5])]);
  expect(warn).not.toHaveBeenCalled();

  const late = vi.fn();
  desk.ask(board, 'medium').then(late);
  desk.close();

  vi.stubGlobal('Worker', undefined);
  const withoutWorker = new ChessDesk();
  const move = await withoutWorker.ask(board, 'medium');
  expect(move && squareName(move.to)).toBe('a8');
  expect(warn).toHaveBeenCalledOnce();
  // Looked at only after another whole answer, which gave a late one time to arrive.
  expect(late).not.toHaveBeenCalled();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});
