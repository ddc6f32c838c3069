// Chess problems: the player looks for a mate in one or in two, and the computer replies for dark.
import { recordBoardStat } from '../../base/boardStats';
import { translate } from '../../base/language';
import type { BoardConfig } from '../../boardkit/config';
import { squareMark } from '../../boardkit/marks';
import type { EngineHooks } from '../../module';
import { askBoardAi } from '../ai/boardAi';
import { yawBehind } from '../squareFigures';
import { VariantChessBoard, type VariantMove } from '../variant/variantBoard';
import { JourneyBoardMatch } from '../variant/variantMatch';
import { openListCard, openResultCard } from './puzzleCards';
import { renderHud } from './puzzleHud';
import { bookDaily, bookSolved, dailyPuzzle, dailyRecord, type Puzzle } from './puzzleList';
import { judgeMove, replyMove, rightMove } from './puzzleRules';

/** Seconds for which the player sees what his move has done. */
const afterWrongMove = 1.1;
const beforeReply = 0.4;
const beforeResult = 1.3;

const hintColor = '#ffd23f';

export class PuzzleMatch extends JourneyBoardMatch {
  /** The puzzle that is played. */
  cur: Puzzle | undefined;
  /** 0 before the first move, 1 after dark's reply. */
  step = 0;
  /** Failed attempts at this puzzle. */
  tries = 0;
  isDaily = false;
  /** The list shows the mates in so many moves. */
  tab: Puzzle['mate'] = 1;
  /** The square of the piece to move, once the player has asked for it; else −1. */
  hint = -1;
  /** Dark is replying. */
  thinking = false;

  /** Whatever was begun under an older number comes too late. */
  private attempt = 0;
  /** When the player chose the puzzle: after midnight, today's is another one. */
  private chosenAt = 0;

  constructor(cfg: BoardConfig, host: EngineHooks) {
    super(cfg, host);
    // What lies behind the list.
    const shown = dailyPuzzle(Date.now());
    if (shown) this.board = VariantChessBoard.fromText(shown.fen);
    this.syncSprites();
  }

  // What the engine calls.

  override begin(): void {
    super.begin();
    this.showList();
  }

  override idle(): void {
    this.attempt++;
    super.idle();
  }

  protected override redraw(): void {
    renderHud(this);
    if (this.phase === 'play' && !this.busy) this.refreshMarks();
  }

  // The way from card to card.

  showList(): void {
    this.attempt++;
    this.thinking = false;
    this.phase = 'setup';
    this.hud.classList.add('hidden');
    this.look.copy(this.boardCenter());
    openListCard(this);
  }

  /** Starts the puzzle after a break for an ad. */
  choose(puzzle: Puzzle | undefined, daily: boolean): void {
    if (puzzle) this.afterAd(() => this.start(puzzle, daily));
  }

  start(puzzle: Puzzle, daily: boolean): void {
    this.closeOverlay();
    this.cur = puzzle;
    this.isDaily = daily;
    this.chosenAt = Date.now();
    this.tries = 0;
    this.reset();
    this.snd('chess_start', 'portal');
  }

  /** Sets the puzzle up as it was. */
  reset(): void {
    if (!this.cur) return;
    this.attempt++;
    this.board = VariantChessBoard.fromText(this.cur.fen);
    this.step = 0;
    this.hint = this.selected = -1;
    this.lastMove = undefined;
    this.thinking = false;
    this.syncSprites();
    this.phase = 'play';
    this.aim(yawBehind(this, 1));
    this.hud.classList.remove('hidden');
    this.nextMove();
  }

  /** Shows the piece that has to move. */
  showHint(): void {
    if (!this.cur || this.phase !== 'play' || this.busy || !this.humanTurn()) return;
    const move = rightMove(this.board, this.cur, this.step);
    if (!move) return;
    this.hint = this.selected = move.from;
    this.refreshMarks();
  }

  // The player's move, and what comes of it.

  protected override humanTurn(): boolean {
    return this.phase === 'play' && this.board.turn > 0 && !this.thinking;
  }

  protected override extraMarks(): void {
    if (this.phase === 'play' && this.hint >= 0) this.mark(squareMark(hintColor, 0.6), this.pos(this.hint), 0.02);
  }

  protected override chooseMove(move: VariantMove): void {
    if (!this.cur) return;
    const verdict = judgeMove(this.board, move, this.cur, this.step);
    this.hint = -1;
    this.animateMove(move, () => {
      this.refreshMarks();
      if (verdict === 'mate') this.solvedIt();
      else if (verdict === 'wrong') this.failed();
      else this.askReply();
    });
  }

  private failed(): void {
    this.tries++;
    this.banner(translate('Não é esse…'), translate('Tente de novo'), '#ff6b6b');
    this.snd('chess_invalid', 'deny');
    this.later(afterWrongMove, () => this.reset());
  }

  private askReply(): void {
    this.step = 1;
    this.thinking = true;
    renderHud(this);
    const { attempt } = this;
    void askBoardAi({ kind: 'journey', board: this.board.serialize(), level: 'hard' }).then(answer => {
      if (attempt === this.attempt) this.later(beforeReply, () => this.reply(replyMove(this.board, answer)));
    });
  }

  private reply(move: VariantMove | undefined): void {
    if (!move) return;
    this.animateMove(move, () => {
      this.thinking = false;
      this.tell(translate('Agora o mate!'), '#ffe27a');
      this.nextMove();
    });
  }

  /** Light is to move. */
  private nextMove(): void {
    this.legal = this.board.legal();
    this.refreshMarks();
    renderHud(this);
  }

  private solvedIt(): void {
    const { cur, tries } = this;
    if (!cur) return;
    this.phase = 'over';
    this.legal = [];
    this.snd('chess_mate', 'portal');
    this.happy();
    this.later(0.4, () => this.snd('chess_win', 'checkpoint'));
    for (const sprite of this.sprites) {
      if ((this.board.b[sprite.data.square ?? -1] ?? 0) > 0) sprite.play('fight');
    }
    renderHud(this);
    if (bookSolved(cur.id)) {
      recordBoardStat('puzzles', 'win');
      this.host.achieve('puzzles_solved');
      if (cur.mate === 2) this.host.achieve('puzzles_mate2');
    }
    if (tries === 0) this.host.achieve('puzzles_first_try');
    if (this.isDaily) this.solvedDaily();
    this.later(beforeResult, () => openResultCard(this, cur));
  }

  private solvedDaily(): void {
    const before = dailyRecord().last;
    const { last, streak } = bookDaily(this.chosenAt);
    if (last !== before) this.host.achieve('puzzles_daily');
    this.host.achieve('puzzles_streak', streak, 'max');
  }

  /** Runs the step after so many seconds, if the same attempt is still under way. */
  private later(seconds: number, step: () => void): void {
    const { attempt } = this;
    this.after(seconds, () => {
      if (attempt === this.attempt) step();
    });
  }
}
