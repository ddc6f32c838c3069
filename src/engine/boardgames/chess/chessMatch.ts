// A match of chess, between two people or against the computer: its turns, its clocks, and its end.

import type { Vector3 } from 'three';
import { currentLanguage } from '../../base/language';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { BoardFeel } from '../../boardkit/boardStage';
import type { BoardConfig } from '../../boardkit/config';
import { KeptMatch, type KeptRecord } from '../../boardkit/keptMatch';
import { isTeam } from '../../boardkit/parts';
import { boardPrefs } from '../../boardkit/prefs';
import type { EngineHooks } from '../../module';
import { wasPlayed } from '../givenUp';
import { landingSquare, pressedSquare } from '../pressedSquare';
import { takeRestart } from '../restart';
import { boardCenter, sideFacing, squarePlace } from '../squares';
import { ChessDesk } from './chessAi';
import type { ChessAnswer } from './chessAnswer';
import { ChessBoard, type ChessMove, type ChessResult } from './chessBoard';
import { clockOf, runClock } from './clocks';
import { syncViews, viewAt } from './figures';
import { renderClocks, renderHud } from './hud';
import { chessRecord, restoreChess } from './keptChess';
import { refreshMarks } from './marks';
import { appendChessMatch, type ChessMatchRecord } from './matchLog';
import { showMove } from './moveShow';
import { askPromotion } from './promotionCard';
import { showResult } from './resultCard';
import { type ChessSettings, loadSettings } from './settings';
import { showSetup } from './setupCard';
import { type ChessText, chessText, chessTexts } from './texts';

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

/** Milliseconds: a move that comes at once looks like a fault. */
const leastThought = 450;

const reasons: Readonly<Record<ChessResult, ChessText>> = {
  mate: 'byMate',
  stalemate: 'byStalemate',
  fifty: 'byFifty',
  repetition: 'byRepetition',
  material: 'byMaterial',
};

export class ChessMatch extends KeptMatch {
  board = ChessBoard.initial();
  /** Of this match, or of the next one. */
  set: ChessSettings;
  /** The moves of the side that plays. */
  legal: readonly ChessMove[] = [];
  /** The selected piece's square, or −1. */
  selected = -1;
  lastMove: ChessMove | undefined;
  /** A move is being shown. */
  busy = false;
  /** The computer is thinking. */
  aiPending = false;
  /** The moves in notation, and what they took. */
  readonly sanList: string[] = [];
  readonly captured: number[] = [];
  /** Seconds left for the light and for the dark side. */
  clocks: [light: number, dark: number] = [0, 0];
  /** Who was told that his time runs out. */
  warned: [light: boolean, dark: boolean] = [false, false];
  /** Seconds played. */
  matchTime = 0;
  /** The person's side against the computer. */
  humanSide = 1;
  /** What the HUD shows of the clocks. */
  clockText = '';

  private readonly desk = new ChessDesk();
  /** Of the last question to the computer. Whatever makes its answer worthless counts on. */
  private aiId = 0;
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
    if (takeRestart('chess')) this.startMatch();
    else this.showFirst();
  }

  override dispose(): void {
    super.dispose();
    this.desk.close();
  }

  // The match.

  startMatch(): void {
    const { set } = this;
    this.closeOverlay();
    this.followPrefs(true);
    this.setUp(set.mode === 'ai' ? set.team || (Math.random() < 0.5 ? 1 : -1) : 1);
    this.showMatch();
    this.snd('chess_start', 'portal');
    this.nextTurn();
  }

  /** A match from its beginning, before anybody sees it. */
  setUp(humanSide: number): void {
    this.board = ChessBoard.initial();
    this.sanList.length = this.captured.length = 0;
    this.matchTime = 0;
    this.humanSide = humanSide;
    this.clocks.fill(60 * this.set.clock);
  }

  /** Shows the match as the board has it. What the last one still had to do is dropped. */
  private showMatch(): void {
    this.waits.length = 0;
    this.warned = [false, false];
    this.busy = false;
    this.dropQuestion();
    this.applyView();
    this.showPosition();
    this.phase = 'play';
    this.faceSide(this.humanSide);
    this.hud.classList.remove('hidden');
  }

  private showPosition(): void {
    this.lastMove = this.board.history.at(-1);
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
    if (!restoreChess(this, kept)) return false;
    this.showMatch();
    renderHud(this);
    return true;
  }

  protected override isDecided(): boolean {
    return this.board.status().over;
  }

  override goOn(): void {
    this.afterMove();
  }

  override showNew(): void {
    this.set = loadSettings(this.cfg);
    super.showNew();
  }

  private applyView(): void {
    const { elevation, zoom } = this.cfg;
    const isBig = boardPrefs().bigBoard;
    this.showHeight(isBig ? Math.min(zoom, bigBoard.zoom) : zoom);
    this.lookDown(isBig ? Math.max(elevation, bigBoard.elevation) : elevation);
  }

  isHuman(side: number): boolean {
    return this.set.mode === '2p' || side === this.humanSide;
  }

  nameOf(side: number): string {
    const { level, mode, nameDark, nameLight, yourName } = this.set;
    if (mode === '2p') return (side > 0 ? nameLight : nameDark) || chessText(side > 0 ? 'lightTeam' : 'darkTeam');
    return this.isHuman(side) ? yourName || chessText('colPlayer') : `${chessText('machine')} (${chessText(level)})`;
  }

  /** Plays a legal move, whoever has chosen it. */
  play(move: ChessMove): void {
    const { board, clocks, set } = this;
    const isPlayers = this.isHuman(board.turn);
    // The machine's answer comes at once, and nobody would have read of the check.
    if (isPlayers) this.tellNothing();
    if (set.clock > 0) clocks[clockOf(board.turn)] += set.inc;
    this.book(move);
    this.keep(isPlayers);
    this.lastMove = move;
    this.selected = -1;
    this.busy = true;
    this.aiPending = false;
    refreshMarks(this);
    renderHud(this);
    showMove(this, move, () => {
      this.busy = false;
      this.afterMove();
    });
  }

  /** The board and the list of moves have the move from now on. */
  book(move: ChessMove): void {
    this.sanList.push(this.board.san(move, currentLanguage() === 'pt' ? 'pt' : 'en'));
    if (move.captured) this.captured.push(move.captured);
    this.board.make(move);
  }

  /** Takes back the last move; against the computer also its answer. */
  undo(): void {
    const { board, captured, sanList } = this;
    if (this.busy || this.overlay || this.phase !== 'play') return;
    this.dropQuestion();
    const count = this.set.mode === 'ai' && this.isHuman(board.turn) ? 2 : 1;
    for (let i = 0; i < count; i++) {
      const move = board.takeBack();
      if (!move) break;
      sanList.pop();
      if (move.captured) captured.pop();
    }
    if (sanList.length > 0) this.keep(false);
    else this.close();
    this.tellNothing();
    this.showPosition();
    this.nextTurn();
  }

  resign(): void {
    if (this.overlay || this.phase !== 'play') return;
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
      this.matchTime += dt;
      if (this.set.clock > 0 && !this.busy) runClock(this, dt);
    }
    renderClocks(this);
  }

  private nextTurn(): void {
    const { board, set } = this;
    this.legal = board.legal();
    if (set.mode === '2p' && set.turnCamera) this.faceSide(board.turn);
    if (!this.isHuman(board.turn)) this.askAi();
    renderHud(this);
  }

  private afterMove(): void {
    if (this.phase !== 'play') return;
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
    this.phase = 'over';
    this.closeOverlay();
    this.tellNothing();
    this.dropQuestion();
    this.selected = -1;
    refreshMarks(this);
    renderHud(this);

    const record = this.recordOf(winner, reason);
    const counts = wasPlayed(this.sanList.length, chessTexts[reason]);
    const place = counts && this.sanList.length > 0 ? appendChessMatch(record) : 0;
    const { mode, moves, time } = record;
    if (counts) this.host.onMatchEnd({ mode, winner, humanSide, moves, time });

    if (winner !== 0) {
      viewAt(this, board.kings[clockOf(winner)])?.play('fight');
      viewAt(this, board.kings[clockOf(-winner)])?.play('death');
      this.happy();
    }
    const sound = winner === 0 ? 'chess_draw' : this.isHuman(winner) ? 'chess_win' : 'chess_lose';
    this.whileOver(0.5, () => this.snd(sound, 'checkpoint'));
    // Nobody is congratulated on the computer's record.
    this.whileOver(1.4, () => showResult(this, winner, reason, this.isHuman(winner) ? place : 0));
  }

  /** The match as it is remembered, in the player's language. */
  recordOf(winner: number, reason: ChessText): ChessMatchRecord {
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

  private whileOver(seconds: number, run: () => void): void {
    this.after(seconds, () => {
      if (this.phase === 'over') run();
    });
  }

  // The computer.

  private askAi(): void {
    this.aiPending = true;
    const id = ++this.aiId;
    const asked = performance.now();
    this.desk.ask(this.board, this.set.level).then(move => {
      const rest = leastThought - (performance.now() - asked);
      this.after(Math.max(0, rest) / 1000, () => this.onAiMove(id, move));
    });
  }

  private onAiMove(id: number, answer: ChessAnswer | null): void {
    if (id !== this.aiId || this.phase !== 'play') return;
    this.aiPending = false;
    const move = this.legal.find(({ from, promo, to }) => {
      return from === answer?.from && to === answer.to && (promo ?? 0) === (answer.promo ?? 0);
    });
    if (move) this.play(move);
  }

  /** An answer that is still under way counts no more. */
  private dropQuestion(): void {
    this.aiId++;
    this.aiPending = false;
  }

  // The player's hand on the board.

  protected override canClick(): boolean {
    return super.canClick() && !this.busy && !this.aiPending && this.isHuman(this.board.turn);
  }

  protected override onPick(floor: Vector3 | undefined, sprite: BoardSprite | undefined): void {
    const square = this.pickedSquare(floor, sprite);
    const [move, ...others] = this.movesTo(square);
    if (move && others.length > 0) askPromotion(this, [move, ...others]);
    else if (move) this.play(move);
    else if (square >= 0) this.select(square);
  }

  protected override hoverAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    const square = this.pickedSquare(floor, sprite);
    return this.canMove(square) || this.isTarget(square) ? squarePlace(this.cfg, square) : undefined;
  }

  protected override figureAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): BoardSprite | undefined {
    const square = this.pickedSquare(floor, sprite);
    const piece = this.board.b[square];
    return piece && this.isHuman(Math.sign(piece)) ? viewAt(this, square) : undefined;
  }

  protected override takeUp({ data }: BoardSprite): void {
    this.select(data.square ?? -1);
  }

  protected override landingAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    const square = landingSquare(this.cfg, floor, sprite, target => this.isTarget(this.meantBy(target)));
    return square < 0 ? undefined : squarePlace(this.cfg, this.meantBy(square));
  }

  /** Many castle by putting the king on his rook. */
  private meantBy(square: number): number {
    const move = this.legal.find(({ castle, from }) => from === this.selected && castle?.from === square);
    return move?.to ?? square;
  }

  /** The selected piece's targets, and whatever else could be selected. */
  protected override keyPlaces(): readonly Vector3[] {
    const squares = this.legal.flatMap(({ from, to }) => (from === this.selected ? [from, to] : [from]));
    return [...new Set(squares)].map(square => squarePlace(this.cfg, square));
  }

  private pickedSquare(floor: Vector3 | undefined, sprite: BoardSprite | undefined): number {
    const isTarget = (square: number): boolean => this.isTarget(square);
    return pressedSquare(this.cfg, floor, sprite, isTarget, square => this.canMove(square));
  }

  private movesTo(square: number): ChessMove[] {
    return this.legal.filter(({ from, to }) => from === this.selected && to === square);
  }

  private isTarget(square: number): boolean {
    return this.legal.some(({ from, to }) => from === this.selected && to === square);
  }

  private canMove(square: number): boolean {
    return this.canClick() && this.legal.some(({ from }) => from === square);
  }

  private select(square: number): void {
    if (this.canMove(square)) {
      this.selected = square;
      this.snd('chess_select', 'ui_select', { pitch: 0.9 + 0.25 * Math.random() });
    } else {
      this.selected = -1;
      if (this.board.b[square]) this.snd('chess_invalid', 'deny');
    }
    refreshMarks(this);
  }

  /** Turns the camera behind a side. */
  private faceSide(side: number): void {
    const { x, z } = sideFacing(this.cfg, side);
    this.aim(this.yawToward(x, z));
  }

  protected override redraw(): void {
    this.followPrefs();
    refreshMarks(this);
    renderHud(this);
  }

  /** What the card before a match asks, the settings page may have changed, too; the level only for a new match. */
  followPrefs(isNew = false): void {
    const { prefs: before, set } = this;
    const now = boardPrefs();
    const level = isNew ? now.level : before.level;
    this.prefs = { ...now, level };
    if (now.name !== before.name) set.yourName = now.name;
    if (now.turnCamera !== before.turnCamera) set.turnCamera = now.turnCamera;
    if (level !== before.level) set.level = level;
    if (now.bigBoard !== before.bigBoard) this.applyView();
  }
}
