// A chess problem on the way of the journey: the player has three tries.
import { pick } from '../../base/chance';
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import { askBoardAi, type VariantAnswer } from '../ai/boardAi';
import { puzzles } from '../puzzles/puzzleList';
import { judgeMove, replyMove } from '../puzzles/puzzleRules';
import { VariantChessBoard, type VariantMove } from '../variant/variantBoard';
import { headHtml, sayHtml, showResult } from './battleCards';
import type { JourneyBattles } from './journeyBattles';
import { journeyFile } from './journeyData';
import { rewardOffers, runRandom, salts } from './journeyOffers';
import { passStop, saveJourneyRun } from './journeyRun';

export const mostTries = 3;
const usualPrize = 15;

/** Seconds. */
const afterWrongMove = 1.1;
const beforeReply = 0.4;
const beforeCard = 1;

/** Shows the puzzle that the run has at this stop; where the game has none, the stop is done. */
export function startPuzzle(match: JourneyBattles): void {
  const { run } = match;
  if (!run) return;
  // Mates in two are preferred; the whole list serves only when there are none.
  const inTwo = puzzles.filter(({ mate }) => mate === 2);
  const pool = inTwo.length > 0 ? inTwo : puzzles;
  // The draw depends on the run and its stop, and a salt of its own keeps it apart from the draw
  // of the reward.
  match.puzzle = pick(pool, runRandom(run, run.stop + salts.puzzle));
  match.puzzleTries = 0;
  if (match.puzzle) resetPuzzle(match);
  else match.completeStop();
}

/**
 * Puts the pieces back to the start of the problem. The tries are left alone, as this also runs
 * after a wrong move, and what a battle may have left on the match (fog, the dark king, the units)
 * is cleared.
 */
function resetPuzzle(match: JourneyBattles): void {
  const { puzzle, run } = match;
  const stop = run && journeyFile?.stops[run.stop];
  if (!puzzle || !stop) return;
  match.puzzleStep = 0;
  match.fog = false;
  match.darkKing = {};
  match.unitAt = new Map();
  match.openBoard('puzzle', stop, VariantChessBoard.fromText(puzzle.fen));
}

/** Plays the player's move, and goes on as it deserves. */
export function judgePuzzleMove(match: JourneyBattles, move: VariantMove): void {
  const { puzzle } = match;
  if (!puzzle || match.phase !== 'play') return;
  // Judged before the move is animated, while the board still shows the position it is played
  // from.
  const verdict = judgeMove(match.board, move, puzzle, match.puzzleStep);
  if (verdict === 'wrong') match.puzzleTries++;
  // What is decided is stored before anybody sees it.
  const isOver = verdict === 'mate' || match.puzzleTries >= mostTries;
  // With `mostTries` at 3, the third wrong move raises the count from 2 to 3 and ends the puzzle
  // just as a mate does. The result is booked here, and only its card waits for the animation.
  const showCard = isOver ? puzzleDone(match, verdict === 'mate') : undefined;
  // Read after `puzzleDone`, which drops open questions, so that the result's own animation is not
  // taken for an outdated one. If the id has changed when the animation ends, the callback does
  // nothing.
  const { aiId } = match;
  match.animateMove(move, () => {
    if (aiId !== match.aiId) return;
    match.refresh();
    if (showCard) match.soon(beforeCard, showCard);
    else if (verdict === 'wrong') showWrong(match);
    else askReply(match);
  });
}

function showWrong(match: JourneyBattles): void {
  // Gives 2 after the first wrong move and 1 after the second; the third does not come here, as it
  // ends the puzzle.
  const n = mostTries - match.puzzleTries;
  const left = translate(n === 1 ? 'Resta 1 tentativa' : 'Restam {n} tentativas', { n });
  match.banner(translate('Não é esse…'), left, '#ff6b6b');
  match.snd('chess_invalid', 'deny');
  match.soon(afterWrongMove, () => resetPuzzle(match));
}

function askReply(match: JourneyBattles): void {
  // From now on `judgeMove` measures the player's move against the second step.
  match.puzzleStep = 1;
  match.dropQuestion();
  match.aiPending = true;
  match.refresh();
  // Taken after `dropQuestion`, so it belongs to this question; an answer that arrives under
  // another id is ignored.
  const { aiId } = match;
  void askBoardAi({ kind: 'journey', board: match.board.serialize(), level: 'hard' }).then(answer => {
    if (aiId === match.aiId) match.soon(beforeReply, () => reply(match, answer));
  });
}

function reply(match: JourneyBattles, answer: VariantAnswer | null): void {
  const { aiId } = match;
  const move = replyMove(match.board, answer);
  if (!move) return;
  match.animateMove(move, () => {
    if (aiId !== match.aiId) return;
    match.aiPending = false;
    match.beginTurn();
    match.tell(translate('Agora o mate!'), '#ffe27a');
  });
}

/** Books and stores what has come of the puzzle; what it gives back shows the card. */
export function puzzleDone(match: JourneyBattles, solved: boolean): () => void {
  const { host, run, stop } = match;
  if (!run || !stop) return () => {};
  match.phase = 'over';
  match.dropQuestion();
  // Only a missing value falls back to 15; a stop with 0 crumbs gives 0.
  const prize = stop.crumbs ?? usualPrize;
  // A solved puzzle stays at its stop with the reward pending, stored in one go with the crumbs;
  // taking or declining the reward finishes the stop. A failed one passes the stop at once.
  if (solved) {
    run.crumbs += prize;
    run.offer = rewardOffers(run, run.stop + salts.puzzleReward, false);
    saveJourneyRun(run);
    host.achieve('puzzles_solved');
  } else {
    passStop(run);
  }
  const line = solved ? (stop.sayWin ?? 'Muito bem!') : 'Hu-hu… não foi desta vez. Siga em frente, pequeno.';
  return () => {
    match.snd(solved ? 'chess_win' : 'chess_lose', 'checkpoint');
    const html = (): string => `${headHtml(match, stop, 'Enigma')}${sayHtml(line)}
      ${solved ? `<p class="board-record">+${prize} 🍞</p>` : ''}
      <div class="kit-row"><button type="button" class="primary big" data-a="on">
      ${solved ? `🎁 ${htmlText('Recompensa')}` : `➜ ${htmlText('Seguir caminho')}`}</button></div>`;
    showResult(match, html, { on: () => match.enterMap() });
  };
}
