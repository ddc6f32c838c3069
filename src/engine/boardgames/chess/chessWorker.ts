// The thread on which the computer thinks in chess.
import { answerQuestions } from '../../boardkit/aiDesk';
import { answerChess } from './chessAnswer';

answerQuestions(answerChess);
