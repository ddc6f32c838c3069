// A match of checkers, of two players or of one against the computer.
import type { Vector3 } from 'three';
import { recordBoardStat } from '../../base/boardStats';
import { translate } from '../../base/language';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { BoardConfig } from '../../boardkit/config';
import { KeptMatch, type KeptRecord } from '../../boardkit/keptMatch';
import { levelNames, teamOf } from '../../boardkit/parts';
import { boardPrefs, playerDisplayName } from '../../boardkit/prefs';
import type { EngineHooks } from '../../module';
import { askBoardAi } from '../ai/boardAi';
import { wasPlayed } from '../givenUp';
import { landingSquare, pressedSquare } from '../pressedSquare';
import { takeRestart } from '../restart';
import { boardCenter, sideFacing, squarePlace } from '../squares';
import { CheckersBoard, type CheckersMove, isKing } from './checkersBoard';
import { openResultCard, openSetupCard } from './checkersCards';
import { renderHud, renderTime } from './checkersHud';
import { markLastMove, markMovable, markMoves } from './checkersMarks';
import { showCapture } from './checkersMoves';
import { loadCheckersSetup } from './checkersSetup';
import { checkersRecord, restoreCheckers } from './keptCheckers';

/** Seconds that the computer takes at least. */
const leastThinking = 0.5;

/** Captured pieces that deserve a word. */
const manyCaptured = 3;

const warningColor = '#ffb02e';
const praiseColor = '#ffe27a';

export class CheckersMatch extends KeptMatch {
  board = CheckersBoard.initial();
  set = loadCheckersSetup();
  /** 1 light, −1 dark; of two players the first. */
  humanSide = 1;
  /** The square of the selected piece, or −1. */
  selected = -1;
  /** The landings that the player has chosen of a capture with several ways. */
  private way: readonly number[] = [];
  /** What the side to move may do. */
  legal: readonly CheckersMove[] = [];
  /** The computer has been asked for its move. */
  aiPending = false;
  /** Whatever answers to an older number comes too late. */
  aiId = 0;
  /** A move is under way on the board. */
  busy = false;
  /** Every move played, in writing. */
  moveList: string[] = [];
  /** Seconds of play. */
  matchTime = 0;
  lastMove: CheckersMove | undefined;

  /** What the HUD shows of the time. */
  timeShown = '';

  constructor(cfg: BoardConfig, host: EngineHooks) {
    super('checkers', cfg, host);
    this.syncSprites();
    this.look.copy(boardCenter(cfg));
  }

  // What the engine calls.

  override begin(): void {
    super.begin();
    if (takeRestart('checkers')) this.startMatch();
    else this.showFirst();
  }

  override idle(): void {
    super.idle();
    this.leaveMatch();
    this.look.copy(boardCenter(this.cfg));
  }

  protected override tick(dt: number): void {
    if (this.phase !== 'play' || this.overlay) return;
    this.matchTime += dt;
    renderTime(this);
  }

  // The match.

  startMatch(): void {
    const { mode, team } = this.set;
    this.setUp(mode === '2p' ? 1 : team || (Math.random() < 0.5 ? 1 : -1));
    this.showMatch();
    this.snd('chess_start', 'portal');
    this.nextTurn();
  }

  /** A match from its beginning, before anybody sees it. */
  setUp(humanSide: number): void {
    this.board = CheckersBoard.initial({ forced: this.set.forced });
    this.moveList = [];
    this.matchTime = 0;
    this.humanSide = humanSide;
  }

  /** Shows the match as the board has it. */
  private showMatch(): void {
    this.leaveMatch();
    this.closeOverlay();
    this.lastMove = this.board.history.at(-1)?.move;
    this.syncSprites();
    this.phase = 'play';
    this.aim(this.yawFor(this.humanSide));
    this.hud.classList.remove('hidden');
  }

  // The match as it is kept.

  protected override record(): object {
    return checkersRecord(this);
  }

  protected override restore(kept: KeptRecord): boolean {
    if (!restoreCheckers(this, kept)) return false;
    this.showMatch();
    this.redraw();
    return true;
  }

  protected override isDecided(): boolean {
    return this.board.status().over;
  }

  override goOn(): void {
    this.afterMove();
  }

  override showNew(): void {
    this.set = loadCheckersSetup();
    super.showNew();
  }

  // Turns.

  nextTurn(): void {
    if (this.phase !== 'play') return;
    const { board, set } = this;
    this.tellNothing();
    this.legal = board.legal();
    if (set.mode === '2p' && boardPrefs().turnCamera) this.aim(this.yawFor(board.turn));
    if (this.isHuman(board.turn)) {
      this.warnOfCapture();
      this.leadNear(this.lastMove ? this.pos(this.lastMove.path.at(-1) ?? 0) : this.look);
    } else {
      this.askAi();
    }
    this.refreshMarks();
    renderHud(this);
  }

  play(move: CheckersMove): void {
    const sprite = this.spriteAt(move.from);
    const victims = move.caps.map(square => this.spriteAt(square));
    const isPlayers = this.isHuman(this.board.turn);
    this.book(move);
    this.keep(isPlayers);
    if (isPlayers && move.promote) this.host.achieve('checkers_kings');
    if (isPlayers) this.host.achieve('checkers_multi', move.caps.length, 'max');
    this.lastMove = move;
    this.deselect();
    this.tellNothing();
    this.busy = true;
    this.aiPending = false;
    this.clearMarks();
    renderHud(this);
    const points = [move.from, ...move.path].map(square => this.pos(square));
    const [, to] = points;
    const done = (): void => this.arrive(move, sprite);
    if (!sprite || !to) {
      done();
    } else if (victims.length > 0) {
      const squeak = move.piece > 0 ? 'chess_squeak_low' : 'chess_squeak';
      // Wherever the player has carried it: all its jumps are seen.
      sprite.root.position.copy(this.pos(move.from));
      showCapture(this, { sprite, points, victims, squeak }, done);
    } else {
      this.snd('chess_go', 'dash', { vol: 0.7 });
      // The player may have carried it there already.
      this.tween(sprite, sprite.root.position, to, false, done);
    }
  }

  /** The board and the list of moves have the move from now on. */
  book(move: CheckersMove): void {
    this.moveList.push(this.board.notation(move));
    this.board.make(move);
  }

  /** Ends the match once, whatever else would end it later. The reason is a source text. */
  finish(winner: number, reason: string): void {
    if (this.phase !== 'play' || !this.close()) return;
    this.phase = 'over';
    this.closeConfirm();
    this.aiId++;
    this.aiPending = false;
    this.deselect();
    this.tellNothing();
    this.clearMarks();
    renderHud(this);
    if (wasPlayed(this.moveList.length, reason)) this.countMatch(winner);
    for (const sprite of this.sprites) {
      if (winner !== 0 && !sprite.dying) sprite.play(sprite.data.side === winner ? 'fight' : 'idle');
    }
    const sound = winner === 0 ? 'chess_draw' : this.isHuman(winner) ? 'chess_win' : 'chess_lose';
    this.after(0.5, () => this.snd(sound, 'checkpoint'));
    this.after(1.3, () => openResultCard(this, winner, reason));
  }

  /** Against the computer the player takes its answer back, too. */
  undo(): void {
    if (this.busy || this.phase !== 'play') return;
    const { board, moveList, set } = this;
    const plies = set.mode === 'ai' && this.isHuman(board.turn) ? 2 : 1;
    for (let i = 0; i < plies && moveList.length > 0; i++) {
      board.unmake();
      moveList.pop();
    }
    if (moveList.length > 0) this.keep(false);
    else this.close();
    this.aiId++;
    this.aiPending = false;
    this.lastMove = board.history.at(-1)?.move;
    this.deselect();
    this.syncSprites();
    this.nextTurn();
  }

  isHuman(side: number): boolean {
    return this.set.mode === '2p' || side === this.humanSide;
  }

  nameOf(side: number): string {
    const { level, mode, nameDark, nameLight } = this.set;
    if (mode === '2p') return (side > 0 ? nameLight : nameDark) || teamOf(side);
    return side === this.humanSide ? playerDisplayName() : `${translate('Máquina')} (${translate(levelNames[level])})`;
  }

  private askAi(): void {
    this.aiPending = true;
    const id = ++this.aiId;
    const asked = performance.now();
    const { board, set } = this;
    const answer = askBoardAi({ kind: 'checkers', board: board.serialize(), level: set.level });
    void answer.then(reply => {
      const left = leastThinking - (performance.now() - asked) / 1000;
      this.after(left, () => {
        if (id !== this.aiId || this.phase !== 'play') return;
        this.aiPending = false;
        const move = this.legal.find(({ from, path }) => from === reply?.from && String(path) === String(reply.path));
        if (move) this.play(move);
      });
    });
  }

  /** The move has been seen; the board knows it already. */
  private arrive(move: CheckersMove, sprite: BoardSprite | undefined): void {
    this.busy = false;
    const side = Math.sign(move.piece);
    if (sprite) {
      sprite.data.square = move.path.at(-1) ?? move.from;
      this.faceForward(sprite, side);
    }
    if (sprite && move.promote) {
      sprite.setSheet(this.sheetOf(2 * side));
      this.burstAt(sprite.root.position, 0.8, praiseColor, 30);
      this.snd('chess_promote', 'crystal');
    }
    this.snd('chess_place', 'land', { pitch: 0.9 + 0.2 * Math.random() });
    if (this.phase === 'play') this.praise(move, this.isHuman(side));
    this.afterMove();
  }

  private praise({ caps, promote }: CheckersMove, byPlayer: boolean): void {
    const many = byPlayer && caps.length >= manyCaptured ? translate('{n} de uma vez!', { n: caps.length }) : '';
    if (promote) this.banner(translate('Dama!'), many);
    else if (many) this.banner(many, '', praiseColor);
  }

  private afterMove(): void {
    if (this.phase !== 'play') return;
    const status = this.board.status();
    if (!status.over) this.nextTurn();
    else if (status.reason === 'quiet') this.finish(0, '20 lances só com damas, sem captura');
    else this.finish(status.winner, 'o adversário ficou sem lances');
  }

  private countMatch(winner: number): void {
    const { level, mode } = this.set;
    if (mode === '2p') {
      recordBoardStat('checkers', 'played');
      return;
    }
    const won = winner === this.humanSide;
    recordBoardStat('checkers', won ? 'win' : winner === 0 ? 'draw' : 'loss');
    this.host.achieve('checkers_games');
    if (!won) return;
    this.happy();
    this.host.achieve('checkers_wins');
    this.host.achieve(`checkers_win_${level}`);
  }

  /** Nothing that a match has begun goes on. */
  private leaveMatch(): void {
    this.aiId++;
    this.aiPending = false;
    this.busy = false;
    this.deselect();
    this.waits.length = 0;
    this.clearMarks();
  }

  // The figures.

  private pos(square: number): Vector3 {
    return squarePlace(this.cfg, square);
  }

  /** The camera's yaw behind a side's pieces. */
  private yawFor(side: number): number {
    const { x, z } = sideFacing(this.cfg, side);
    return this.yawToward(x, z);
  }

  sheetOf(piece: number): string {
    return `${isKing(piece) ? 'dama' : 'peao'}_${piece > 0 ? 'claro' : 'escuro'}`;
  }

  syncSprites(): void {
    const { ringDark, ringLight } = this.cfg;
    this.clearSprites();
    for (const [square, piece] of this.board.b.entries()) {
      if (piece === 0) continue;
      const sprite = this.addSprite(this.sheetOf(piece), { ring: piece > 0 ? ringLight : ringDark });
      Object.assign(sprite.data, { square, side: Math.sign(piece) });
      sprite.root.position.copy(this.pos(square));
      this.faceForward(sprite, piece);
    }
  }

  private faceForward(sprite: BoardSprite, side: number): void {
    const { x, z } = sideFacing(this.cfg, Math.sign(side));
    sprite.facing.set(x, z);
  }

  private spriteAt(square: number): BoardSprite | undefined {
    return this.sprites.find(({ data, dying }) => data.square === square && !dying);
  }

  // What the player does on the board.

  protected override canClick(): boolean {
    return super.canClick() && !this.busy && !this.aiPending && this.isHuman(this.board.turn);
  }

  protected override onPick(floor: Vector3 | undefined, sprite: BoardSprite | undefined): void {
    const square = this.cellOf(floor, sprite);
    const move = this.targets().find(({ path }) => path.at(-1) === square);
    if (move) {
      this.play(move);
      return;
    }
    if (this.goThrough(square)) return;
    this.deselect();
    if ((this.board.b[square] ?? 0) * this.board.turn > 0) this.select(square);
    this.refreshMarks();
  }

  protected override hoverAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    const square = this.cellOf(floor, sprite);
    return this.pressable().includes(square) ? this.pos(square) : undefined;
  }

  protected override figureAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): BoardSprite | undefined {
    const square = this.cellOf(floor, sprite);
    if (square >= 0 && square === this.way.at(-1)) return this.spriteAt(this.selected);
    const piece = this.board.b[square];
    return piece && this.isHuman(Math.sign(piece)) ? this.spriteAt(square) : undefined;
  }

  protected override takeUp({ data }: BoardSprite): void {
    // One that stands on its way goes on from there.
    if (this.way.length > 0 && data.square === this.selected) return;
    this.deselect();
    this.select(data.square ?? -1);
    this.refreshMarks();
  }

  protected override landingAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    const square = landingSquare(this.cfg, floor, sprite, target => this.isTarget(target));
    return square < 0 ? undefined : this.pos(square);
  }

  protected override keyPlaces(): readonly Vector3[] {
    return this.pressable().map(square => this.pos(square));
  }

  /** Keys go on at the piece that can move nearest to this place. */
  private leadNear(place: Vector3): void {
    const [nearest] = this.keyPlaces().toSorted((a, b) => a.distanceTo(place) - b.distanceTo(place));
    if (nearest) this.leadKeys(nearest);
  }

  private select(square: number): void {
    if (this.canMove(square)) {
      this.selected = square;
      const [target, ...others] = new Set(this.targets().map(({ path }) => path.at(-1)));
      if (target !== undefined && others.length === 0) this.leadKeys(this.pos(target));
      this.snd('chess_select', 'ui_select', { pitch: 0.9 + 0.25 * Math.random() });
    } else {
      this.snd('chess_invalid', 'deny');
      this.warnOfCapture();
    }
  }

  /** No piece is selected; one that stood on its way stands where it came from. */
  private deselect(): void {
    if (this.way.length > 0) this.spriteAt(this.selected)?.root.position.copy(this.pos(this.selected));
    this.way = [];
    this.selected = -1;
  }

  /**
   * A landing on the way of a capture means that capture. Where several lead over it, the piece waits there until the player
   * has chosen how it goes on.
   */
  private goThrough(square: number): boolean {
    const done = this.way.length;
    const path = this.targets().find(move => move.path.includes(square, done))?.path;
    if (!path) return false;
    this.way = path.slice(0, path.indexOf(square, done) + 1);
    const [move, ...others] = this.targets();
    if (move && others.length === 0) {
      this.play(move);
      return true;
    }
    this.spriteAt(this.selected)?.root.position.copy(this.pos(square));
    this.snd('chess_place', 'land');
    this.refreshMarks();
    return true;
  }

  /** The moves of the selected piece, as far as the player has chosen its way. */
  private targets(): readonly CheckersMove[] {
    const { selected, way } = this;
    return this.legal.filter(({ from, path }) => from === selected && way.every((square, i) => path[i] === square));
  }

  /** Where the selected piece can land. */
  private landings(): readonly number[] {
    return this.targets().flatMap(({ path }) => path.slice(this.way.length));
  }

  private pressable(): readonly number[] {
    return [...new Set([...this.legal.map(({ from }) => from), ...this.landings()])];
  }

  /** The square that the player means: −1 for none. */
  private cellOf(floor: Vector3 | undefined, sprite: BoardSprite | undefined): number {
    const isTarget = (square: number): boolean => this.isTarget(square);
    return pressedSquare(this.cfg, floor, sprite, isTarget, square => this.canMove(square));
  }

  private isTarget(square: number): boolean {
    return this.landings().includes(square);
  }

  private canMove(square: number): boolean {
    return this.canClick() && this.legal.some(({ from }) => from === square);
  }

  private mustCapture(): boolean {
    return this.set.forced && (this.legal[0]?.caps.length ?? 0) > 0;
  }

  /** Tells the player that he has to capture, if he has to. */
  private warnOfCapture(): void {
    if (this.mustCapture()) this.tell(translate('Captura obrigatória!'), warningColor);
  }

  // What the player sees.

  private refreshMarks(): void {
    this.clearMarks();
    if (this.lastMove) markLastMove(this, this.lastMove);
    if (this.phase !== 'play' || !this.isHuman(this.board.turn)) return;
    if (this.selected < 0) markMovable(this, this.legal, this.mustCapture());
    else markMoves(this, this.selected, this.targets());
  }

  showSetup(): void {
    this.phase = 'setup';
    this.hud.classList.add('hidden');
    this.look.copy(boardCenter(this.cfg));
    openSetupCard(this);
  }

  protected override redraw(): void {
    renderHud(this);
    if (this.phase === 'play' && !this.busy) this.refreshMarks();
  }
}
