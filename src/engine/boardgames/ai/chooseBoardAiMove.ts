// What the computer answers: the same in its worker as on the page's own thread.
import { CheckersBoard } from '../checkers/checkersBoard';
import { chooseCheckersMove } from '../checkers/checkersSearch';
import { VariantChessBoard } from '../variant/variantBoard';
import { chooseVariantMove } from '../variant/variantSearch';
import type { BoardAiQuestion, CheckersAnswer, VariantAnswer } from './boardAi';

export function chooseBoardAiMove(question: BoardAiQuestion): CheckersAnswer | VariantAnswer | null {
  if (question.kind === 'checkers') {
    const move = chooseCheckersMove(CheckersBoard.from(question.board), question.level);
    return move && { from: move.from, path: move.path };
  }
  const { board, level, pers } = question;
  const move = chooseVariantMove(VariantChessBoard.from(board), level, pers);
  return move && { from: move.from, to: move.to, shoot: move.shoot === true, swap: move.swap === true };
}
