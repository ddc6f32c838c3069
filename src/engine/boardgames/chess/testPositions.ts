// Positions for tests, as chess players write them down.
import { ChessBoard } from './chessBoard';
import { squareOf } from './chessSquares';

/** Pieces by ranks from the eighth on, who plays, who may castle, the square just skipped, moves without progress. */
export function boardOf(position: string): ChessBoard {
  const [ranks = '', turn = 'w', rights = '-', skipped = '-', half = '0'] = position.split(' ');
  const b = new Array<number>(64).fill(0);
  ranks.split('/').forEach((row, place) => {
    const squares = row.replace(/\d/g, count => '.'.repeat(Number(count)));
    [...squares].forEach((letter, file) => {
      const kind = '.pnbrqk'.indexOf(letter.toLowerCase());
      b[squareOf(file, 7 - place)] = letter < 'a' ? kind : -kind || 0;
    });
  });
  const castling = [...'KQkq'].reduce((sum, right, place) => sum + (rights.includes(right) ? 1 << place : 0), 0);
  const ep = skipped === '-' ? -1 : squareOf('abcdefgh'.indexOf(skipped.charAt(0)), Number(skipped.charAt(1)) - 1);
  const board = ChessBoard.from({ b, turn: turn === 'w' ? 1 : -1, castling, ep, half: Number(half), keys: [] });
  board.keys.push(board.key());
  return board;
}
