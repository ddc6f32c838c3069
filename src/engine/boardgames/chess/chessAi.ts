// Asks the computer for its move in chess. Each match has a desk, and with it a worker, of its own.
import { AiDesk } from '../../boardkit/aiDesk';
import type { AiLevel } from '../../boardkit/prefs';
import { answerChess, type ChessAnswer, type ChessQuestion } from './chessAnswer';
import type { ChessBoard } from './chessBoard';
import ChessWorker from './chessWorker?worker&inline';

export class ChessDesk {
  private readonly desk = new AiDesk<ChessQuestion, ChessAnswer>(() => new ChessWorker({ name: 'chess' }), answerChess);

  /** Starts the worker, so that the first question finds it ready. */
  open(): void {
    this.desk.open();
  }

  /** The move for the side that plays; null where there is none. Who asks sees whether he still wants it. */
  ask(board: ChessBoard, level: AiLevel): Promise<ChessAnswer | null> {
    return this.desk.ask({ board: board.serialize(), level });
  }

  /** Ends the worker. What was asked before is never answered. */
  close(): void {
    this.desk.close();
  }
}
