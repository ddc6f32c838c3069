// The thread on which the computer thinks in checkers and in the chess adventure.
import { answerQuestions } from '../../boardkit/aiDesk';
import type { BoardAiMessage } from './boardAi';
import { chooseBoardAiMove } from './chooseBoardAiMove';

answerQuestions(({ req }: BoardAiMessage) => chooseBoardAiMove(req));
