// A match of chess, between two people or against the computer: its turns, its clocks, and its end.

import type { Vector3 } from 'three';
import { currentLanguage } from '../../base/language';
import type { BoardSprite } from '../../boardkit/boardSprite';
import { type BoardFeel, isNarrowWindow } from '../../boardkit/boardStage';
import type { BoardConfig } from '../../boardkit/config';
import type { KeptRecord } from '../../boardkit/keptMatch';
import { isTeam } from '../../boardkit/parts';
import { boardPrefs } from '../../boardkit/prefs';
import { takeRestart } from '../../gamekit/restart';
import type { EngineHooks } from '../../module';
import { DuelMatch } from '../duelMatch';
import { landingSquare } from '../pressedSquare';
import { figureOn } from '../squareFigures';
import { boardCenter, squarePlace } from '../squares';
import { ChessDesk } from './chessAi';
import { ChessBoard, type ChessMove, type ChessResult } from './chessBoard';
import { clockOf, runClock } from './clocks';
import { syncViews } from './figures';
import { renderClocks, renderHud } from './hud';
import { chessRecord, restoreChess } from './keptChess';
import { refreshMarks } from './marks';
import { appendChessMatch, type ChessMatchRecord } from './matchLog';
import { showMove } from './moveShow';
import { askPromotion } from './promotionCard';
import { showResult } from './resultCard';
import { type ChessSettings, loadSettings } from './settings';
import { showSetup } from './setupCard';
import { type ChessText, chessText } from './texts';

const feel: BoardFeel = {
  zoom: [5, 22],
  pickBand: [0.3, 0.7],
  jumpHeight: 0.9,
  jumpTime: 0.45,
  walkTime: 0.25,
  strikeTime: 0.95,
};

/** The player can have a larger board, seen from higher above. */
const bigBoard = { zoom: 10.6, elevation: 62 };

/** Seconds: a move that comes at once looks like a fault. */
const leastThought = 0.45;

/**
 * Typed over all results of the board, so a new one won't compile without its text. Resigning and
 * agreeing to a draw hand their text to finish directly.
 */
const reasons: Readonly<Record<ChessResult, ChessText>> = {
  mate: 'byMate',
  stalemate: 'byStalemate',
  fifty: 'byFifty',
  repetition: 'byRepetition',
  material: 'byMaterial',
};

/**
 * A move goes through play, which books and keeps it, then is shown, and goOn decides what
 * follows: finish, or nextTurn with new legal moves and, if need be, a question to the computer.
 * While figures move, busy is set; phase tells whether a match is running, and what comes late
 * checks it before acting.
 */
export class ChessMatch extends DuelMatch<ChessMove> {
  /**
   * Replaced by a new board for each match, so it must be read from here and not held on to.
   */
  board = ChessBoard.initial();
  set: ChessSettings;
  /** The moves in notation. */
  readonly sanList: string[] = [];
  /** Seconds left for the light and for the dark side. */
  clocks: [light: number, dark: number] = [0, 0];
  /** Who was told that his time runs out. */
  warned: [light: boolean, dark: boolean] = [false, false];
  /** What the HUD shows of the clocks. */
  clockText = '';

  /** The board is the large one that the player has chosen. */
  isBig = false;

  /**
   * Opened with the match object and closed with it, so one desk serves all its rematches.
   */
  private readonly desk = new ChessDesk();
  /** The player's choices for all board games, as the match knows them. */
  private prefs = boardPrefs();

  constructor(cfg: BoardConfig, host: EngineHooks) {
    super('chess', cfg, host, feel);
    this.set = loadSettings(cfg);
    this.look.copy(boardCenter(cfg));
    syncViews(this);
    this.desk.open();
  }

  // What the engine calls.

  override begin(): void {
    super.begin();
    // A restart queued from outside goes straight into a match, without the card.
    if (takeRestart('chess')) this.startMatch();
    else this.showFirst();
  }

  override dispose(): void {
    super.dispose();
    this.desk.close();
  }

  // The match.

  override startMatch(): void {
    // The level, which a running match holds back, is taken over here, before anything of the new
    // match is set up.
    this.followPrefs(true);
    super.startMatch();
  }

  override setUp(humanSide: number): void {
    super.setUp(humanSide);
    this.board = ChessBoard.initial();
    this.sanList.length = 0;
    // The setting is in minutes: 3 gives 180 seconds for each side. With 0 both stay at 0, which
    // means a match without clocks and not one whose time is up.
    this.clocks.fill(60 * this.set.clock);
  }

  protected override showMatch(): void {
    this.warned = [false, false];
    this.applyView();
    super.showMatch();
    // The level of this match is no choice that the player has made in the settings.
    this.prefs = { ...this.prefs, level: boardPrefs().level };
  }

  protected override showPosition(): void {
    // Must come before the marks are drawn, since the old selection may not fit the new position;
    // -1 stands for none.
    this.selected = -1;
    syncViews(this);
    refreshMarks(this);
  }

  showSetup(): void {
    showSetup(this);
  }

  // The match as it is kept.

  protected override record(): object {
    return chessRecord(this);
  }

  protected override restore(kept: KeptRecord): boolean {
    return restoreChess(this, kept);
  }

  protected override isDecided(): boolean {
    // The test for a set clock is needed because both clocks also stand at 0 in a match without
    // time.
    return super.isDecided() || (this.set.clock > 0 && this.clocks.includes(0));
  }

  override showNew(): void {
    // A match that was taken up again may have brought its own settings, so the player's stored
    // choices are read anew.
    this.set = loadSettings(this.cfg);
    super.showNew();
  }

  private applyView(): void {
    const { elevation, zoom } = this.cfg;
    this.isBig = wantsBigBoard();
    // The large board only ever brings the view closer and higher: a zoom of 14 becomes 10.6 while
    // 9 stays, and an elevation of 50 becomes 62 while 70 stays.
    this.showHeight(this.isBig ? Math.min(zoom, bigBoard.zoom) : zoom);
    this.lookDown(this.isBig ? Math.max(elevation, bigBoard.elevation) : elevation);
  }

  protected override fitWindow(): void {
    super.fitWindow();
    // Goes on only when the window has crossed the limit for the large board; otherwise each
    // resize would set the view again.
    if (this.isBig === wantsBigBoard()) return;
    this.applyView();
    renderHud(this);
  }

  nameOf(side: number): string {
    const { level, mode, nameDark, nameLight, yourName } = this.set;
    if (mode === '2p') return (side > 0 ? nameLight : nameDark) || chessText(side > 0 ? 'lightTeam' : 'darkTeam');
    return this.isHuman(side) ? yourName || chessText('colPlayer') : `${chessText('machine')} (${chessText(level)})`;
  }

  /** Plays a legal move, whoever has chosen it. */
  play(move: ChessMove): void {
    const { board, clocks, set } = this;
    // Read before the move is booked, because that passes the turn to the other side.
    const isPlayers = this.isHuman(board.turn);
    // The machine's answer comes at once, and nobody would have read of the check.
    if (isPlayers) this.tellNothing();
    // Also has to come before the booking, or the increment would go to the opponent. With 5
    // seconds, a mover who has 42 left gets 47.
    if (set.clock > 0) clocks[clockOf(board.turn)] += set.inc;
    this.book(move);
    // Kept before it is shown, so a reload halfway through the figures' way doesn't lose the move.
    this.keep(isPlayers);
    this.selected = -1;
    this.busy = true;
    this.aiPending = false;
    refreshMarks(this);
    renderHud(this);
    // The turn goes on only when the figures have arrived. If the match has ended in the meantime,
    // goOn does nothing.
    showMove(this, move, () => {
      this.busy = false;
      this.goOn();
    });
  }

  protected override book(move: ChessMove): void {
    // The notation describes the move from the position before it, so it must be made first.
    this.sanList.push(this.board.san(move, currentLanguage() === 'pt' ? 'pt' : 'en'));
    this.board.make(move);
  }

  protected override takeBack(): void {
    // The board's history and the notation have to shrink together, as book lets both grow
    // together.
    this.board.takeBack();
    this.sanList.pop();
  }

  get lastMove(): ChessMove | undefined {
    return this.board.history.at(-1);
  }

  /** What the moves have taken. */
  get captured(): readonly number[] {
    // Worked out from the history each time, so an undo has nothing to put right here.
    return this.board.history.flatMap(({ captured }) => (captured ? [captured] : []));
  }

  resign(): void {
    if (this.overlay || this.phase !== 'play') return;
    // Against the computer it is the player who gives up, even while the computer is to move.
    // Between two people it is whoever has the turn.
    const loser = this.set.mode === 'ai' ? this.humanSide : this.board.turn;
    const giveUp = (): void => this.finish(-loser, 'byResign');
    if (boardPrefs().confirmResign) this.ask(chessText('resignConfirm'), giveUp);
    else giveUp();
  }

  /** Asks whoever doesn't play at the moment. */
  offerDraw(): void {
    if (this.overlay || this.phase !== 'play') return;
    const nome = this.nameOf(-this.board.turn);
    this.ask(chessText(isTeam(nome) ? 'teamDrawConfirm' : 'drawConfirm', { nome }), () =>
      this.finish(0, 'byAgreement'),
    );
  }

  private ask(question: string, onYes: () => void): void {
    this.confirm(question, onYes, chessText('yes'), chessText('no'));
  }

  protected override tick(dt: number): void {
    if (this.phase !== 'play') return;
    if (!this.overlay) {
      // An open card stops both the match time and the clocks, whereas a move being shown stops
      // only the clocks.
      this.matchTime += dt;
      if (this.set.clock > 0 && !this.busy) runClock(this, dt);
    }
    renderClocks(this);
  }

  protected override nextTurn(): void {
    const { board, set } = this;
    // Held for the whole turn: selection marks, presses and drops all look their moves up in this
    // list.
    this.legal = board.legal();
    if (set.mode === '2p' && set.turnCamera) this.faceSide(board.turn);
    if (!this.isHuman(board.turn)) this.askAi();
    renderHud(this);
  }

  override goOn(): void {
    if (this.phase !== 'play') return;
    // Clears the last check before the position is judged, so a new notice comes only from the new
    // position.
    this.tellNothing();
    const status = this.board.status();
    if (status.over) {
      if (status.result === 'mate') this.tellMate();
      this.finish(status.winner, reasons[status.result]);
      return;
    }
    if (status.check) {
      this.tell(chessText('check'), '#ff6b6b');
      this.snd('chess_check', 'deny');
    }
    this.nextTurn();
  }

  /** A match ends once, whatever comes later. */
  finish(winner: number, reason: ChessText): void {
    if (this.phase !== 'play' || !this.close()) return;
    const { board, humanSide } = this;
    // Set before the cards are closed and the view is redrawn, so that these already meet a match
    // that is over and a second call turns back.
    this.phase = 'over';
    this.closeOverlay();
    this.tellNothing();
    this.dropQuestion();
    this.selected = -1;
    refreshMarks(this);
    renderHud(this);

    const record = this.recordOf(winner, reason);
    const counts = this.wasPlayed();
    // A place of 0 means none: the match was too short to count, or has no move at all.
    const place = counts && this.sanList.length > 0 ? appendChessMatch(record) : 0;
    const { mode, moves, time } = record;
    if (counts) this.host.onMatchEnd({ mode, winner, humanSide, moves, time });

    if (winner !== 0) {
      // The king of the winning side celebrates and the other falls; a draw leaves both standing.
      figureOn(this, board.kings[clockOf(winner)])?.play('fight');
      figureOn(this, board.kings[clockOf(-winner)])?.play('death');
      this.happy();
    }
    const sound = winner === 0 ? 'chess_draw' : this.isHuman(winner) ? 'chess_win' : 'chess_lose';
    this.whileOver(0.5, () => this.snd(sound, 'checkpoint'));
    // Nobody is congratulated on the computer's record.
    this.whileOver(1.4, () => showResult(this, winner, reason, this.isHuman(winner) ? place : 0));
  }

  /** The match as it is remembered, in the player's language. */
  recordOf(winner: number, reason: ChessText): ChessMatchRecord {
    // Names and reason are stored as finished text, so they stay in the language of the moment. A
    // hard match gets the mode "ai-hard", and five half-moves count as three moves.
    const { clock, level, mode } = this.set;
    return {
      date: Date.now(),
      mode: mode === 'ai' ? `ai-${level}` : '2p',
      light: this.nameOf(1),
      dark: this.nameOf(-1),
      winner,
      reason: chessText(reason),
      time: Math.round(this.matchTime),
      moves: Math.ceil(this.sanList.length / 2),
      clock,
    };
  }

  /**
   * The player may have left or begun anew before the time is up, so the phase is checked again
   * when it is.
   */
  private whileOver(seconds: number, run: () => void): void {
    this.after(seconds, () => {
      if (this.phase === 'over') run();
    });
  }

  private askAi(): void {
    this.playAnswer(this.desk.ask(this.board, this.set.level), leastThought);
  }

  protected override isMeant({ from, promo, to }: ChessMove, by: Partial<ChessMove>): boolean {
    // A missing promotion equals 0, so an answer without one matches an ordinary move but not one
    // that makes a new piece.
    return from === by.from && to === by.to && (promo ?? 0) === (by.promo ?? 0);
  }

  // The player's hand on the board.

  protected override onPick(floor: Vector3 | undefined, sprite: BoardSprite | undefined): void {
    const square = this.pickedSquare(floor, sprite);
    // Several moves to the same square differ in the piece that a pawn becomes, so the player is
    // asked. Only a square that is no target is taken as a new selection.
    const [move, ...others] = this.movesTo(square);
    if (move && others.length > 0) askPromotion(this, [move, ...others]);
    else if (move) this.play(move);
    else if (square >= 0) this.select(square);
  }

  protected override takeUp({ data }: BoardSprite): void {
    this.select(data.square ?? -1);
  }

  protected override landingAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    // A castling rook's square passes as a target too, but the king is then set down on his own:
    // dragged from e1 to h1 he lands on g1. Undefined means that the figure can't go there.
    const square = landingSquare(this.cfg, floor, sprite, target => this.isTarget(this.meantBy(target)));
    return square < 0 ? undefined : squarePlace(this.cfg, this.meantBy(square));
  }

  /** Many castle by putting the king on his rook. */
  private meantBy(square: number): number {
    // Holds only while the king is selected; otherwise the square stays what it is.
    const move = this.legal.find(({ castle, from }) => from === this.selected && castle?.from === square);
    return move?.to ?? square;
  }

  protected override targets(): readonly number[] {
    return this.legal.filter(({ from }) => from === this.selected).map(({ to }) => to);
  }

  private movesTo(square: number): ChessMove[] {
    return this.legal.filter(({ from, to }) => from === this.selected && to === square);
  }

  private select(square: number): void {
    if (this.canMove(square)) {
      this.selected = square;
      this.snd('chess_select', 'ui_select', { pitch: 0.9 + 0.25 * Math.random() });
    } else {
      this.selected = -1;
      // A figure that can't move shakes, while an empty square merely ends the selection.
      if (this.board.b[square]) this.refuse(figureOn(this, square));
    }
    refreshMarks(this);
  }

  protected override redraw(): void {
    this.followPrefs();
    refreshMarks(this);
    renderHud(this);
  }

  /** What the card before a match asks, the settings page may have changed, too; the level only for a new match. */
  followPrefs(isNew = false): void {
    // Only what has changed since the last look is taken over, so a name typed on the card
    // survives as long as the one in the preferences stays the same.
    const { prefs: before, set } = this;
    const now = boardPrefs();
    // During a match the old level is carried on. If easy becomes hard meanwhile, nothing differs
    // until the next start, when hard is compared with easy and taken over.
    const level = isNew ? now.level : before.level;
    this.prefs = { ...now, level };
    if (now.name !== before.name) set.yourName = now.name;
    if (now.turnCamera !== before.turnCamera) set.turnCamera = now.turnCamera;
    if (level !== before.level) set.level = level;
    if (now.bigBoard !== before.bigBoard) this.applyView();
  }
}

function wantsBigBoard(): boolean {
  return boardPrefs().bigBoard && !isNarrowWindow();
}
