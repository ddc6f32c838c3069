// Asks the computer for its move in checkers and in the chess adventure. One worker serves both, for the rest of the run.
import { AiDesk } from '../../boardkit/aiDesk';
import type { AiLevel } from '../../boardkit/prefs';
import type { CheckersBoardState } from '../checkers/checkersBoard';
import type { VariantBoardState } from '../variant/variantBoard';
import type { Personality } from '../variant/variantSearch';
import BoardAiWorker from './boardAiWorker?worker&inline';
import { chooseBoardAiMove } from './chooseBoardAiMove';

export interface CheckersQuestion {
  readonly kind: 'checkers';
  readonly board: CheckersBoardState;
  readonly level: AiLevel;
}

export interface VariantQuestion {
  readonly kind: 'journey';
  readonly board: VariantBoardState;
  readonly level: AiLevel;
  readonly pers?: Personality;
}

export type BoardAiQuestion = CheckersQuestion | VariantQuestion;

export interface CheckersAnswer {
  readonly from: number;
  readonly path: readonly number[];
}

export interface VariantAnswer {
  readonly from: number;
  readonly to: number;
  readonly shoot: boolean;
  readonly swap: boolean;
}

/** What is posted to the worker, beside the number of the question. */
export interface BoardAiMessage {
  readonly req: BoardAiQuestion;
}

const desk = new AiDesk<BoardAiMessage, CheckersAnswer | VariantAnswer>(
  () => new BoardAiWorker({ name: 'board' }),
  ({ req }) => chooseBoardAiMove(req),
);

/** The computer's move, or null where it has none. Who asks sees by himself whether he still wants the answer. */
export function askBoardAi(question: CheckersQuestion): Promise<CheckersAnswer | null>;
export function askBoardAi(question: VariantQuestion): Promise<VariantAnswer | null>;
export function askBoardAi(req: BoardAiQuestion): Promise<CheckersAnswer | VariantAnswer | null> {
  return desk.ask({ req });
}
