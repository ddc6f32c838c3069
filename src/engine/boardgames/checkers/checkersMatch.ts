// A match of checkers, of two players or of one against the computer.
import type { Vector3 } from 'three';
import { translate } from '../../base/language';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { BoardConfig } from '../../boardkit/config';
import type { KeptRecord } from '../../boardkit/keptMatch';
import { levelNames, teamOf } from '../../boardkit/parts';
import { boardPrefs, playerDisplayName } from '../../boardkit/prefs';
import { takeRestart } from '../../gamekit/restart';
import type { EngineHooks } from '../../module';
import { askBoardAi } from '../ai/boardAi';
import { countMatch } from '../countMatch';
import { DuelMatch } from '../duelMatch';
import { faceFoe, figureOn } from '../squareFigures';
import { boardCenter, squarePlace } from '../squares';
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

/**
 * Runs a match as a loop. nextTurn lists the legal moves and waits for the player or asks the
 * computer, play books the chosen move on the board and sets the figure moving, arrive follows
 * when it has landed, and goOn either begins the next turn or ends the match. The board is thus
 * ahead of the figures while busy is set. The player's choice is held in selected and way, which
 * narrow the legal moves until one is left or a last landing is picked.
 */
export class CheckersMatch extends DuelMatch<CheckersMove> {
  board = CheckersBoard.initial();
  set = loadCheckersSetup();
  /** Every move played, in writing. */
  moveList: string[] = [];
  /** The landings that the player has chosen of a capture with several ways. */
  private way: readonly number[] = [];
  /** What the HUD shows of the time. */
  timeShown = '';

  constructor(cfg: BoardConfig, host: EngineHooks) {
    super('checkers', cfg, host);
    // Field values are set once super has returned, so this is the first place where the board
    // exists for the figures to follow.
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
    this.dropSteps();
    this.deselect();
    this.clearMarks();
    this.look.copy(boardCenter(this.cfg));
  }

  protected override tick(dt: number): void {
    // The clock stands still while a card or a question is open, and runs on while the computer
    // thinks.
    if (this.phase !== 'play' || this.overlay) return;
    this.matchTime += dt;
    renderTime(this);
  }

  // The match.

  override setUp(humanSide: number): void {
    super.setUp(humanSide);
    // The rule on captures is fixed in the board when it is made, so a changed set must be in
    // place before this runs.
    this.board = CheckersBoard.initial({ forced: this.set.forced });
    this.moveList = [];
  }

  protected override showPosition(): void {
    this.deselect();
    this.syncSprites();
  }

  // The match as it is kept.

  protected override record(): object {
    return checkersRecord(this);
  }

  protected override restore(kept: KeptRecord): boolean {
    return restoreCheckers(this, kept);
  }

  override showNew(): void {
    this.set = loadCheckersSetup();
    super.showNew();
  }

  // Turns.

  override nextTurn(): void {
    if (this.phase !== 'play') return;
    const { board, set } = this;
    this.tellNothing();
    // The warning, the keys and the marks below all read this list, so it has to be filled before
    // them.
    this.legal = board.legal();
    if (set.mode === '2p' && boardPrefs().turnCamera) this.faceSide(board.turn);
    if (this.isHuman(board.turn)) {
      this.warnOfCapture();
      this.leadNear(this.lastMove ? squarePlace(this.cfg, this.lastMove.path.at(-1) ?? 0) : this.look);
    } else {
      this.askAi();
    }
    this.refreshMarks();
    renderHud(this);
  }

  play(move: CheckersMove): void {
    const sprite = figureOn(this, move.from);
    const victims = move.caps.map(square => figureOn(this, square));
    // Read before the move is booked, since booking passes the turn to the other side.
    const isPlayers = this.isHuman(this.board.turn);
    this.book(move);
    this.keep(isPlayers);
    if (isPlayers && move.promote) this.host.achieve('checkers_kings');
    if (isPlayers) this.host.achieve('checkers_multi', move.caps.length, 'max');
    this.deselect();
    this.tellNothing();
    // Set before the HUD is drawn, which reads it to name the player and to switch off undo.
    this.busy = true;
    this.aiPending = false;
    this.clearMarks();
    renderHud(this);
    // The start square and then each landing: a capture from 18 over 36 to 54 gives three places,
    // a plain move two.
    const points = [move.from, ...move.path].map(square => squarePlace(this.cfg, square));
    const [, to] = points;
    const done = (): void => this.arrive(move, sprite);
    // Without a figure to move the match still has to go on, so the arrival follows at once.
    if (!sprite || !to) {
      done();
    } else if (victims.length > 0) {
      const squeak = move.piece > 0 ? 'chess_squeak_low' : 'chess_squeak';
      // Wherever the player has carried it: all its jumps are seen.
      sprite.root.position.copy(squarePlace(this.cfg, move.from));
      showCapture(this, { sprite, points, victims, squeak }, done);
    } else {
      this.snd('chess_go', 'dash', { vol: 0.7 });
      // The player may have carried it there already.
      this.tween(sprite, sprite.root.position, to, false, done);
    }
  }

  protected override book(move: CheckersMove): void {
    // Written from the position before the move; takeBack removes the same pair again, so the list
    // and the board's history stay equally long.
    this.moveList.push(this.board.notation(move));
    this.board.make(move);
  }

  protected override takeBack(): void {
    this.board.unmake();
    this.moveList.pop();
  }

  get lastMove(): CheckersMove | undefined {
    return this.board.history.at(-1)?.move;
  }

  /** Ends the match once, whatever else would end it later. The reason is a source text. */
  finish(winner: number, reason: string): void {
    // The phase lets the first call through and turns away later ones, such as a late yes to the
    // question of resigning. The open question and the computer's pending answer are dropped as
    // well, so neither reaches the finished match.
    if (this.phase !== 'play' || !this.close()) return;
    this.phase = 'over';
    this.closeConfirm();
    this.dropQuestion();
    this.deselect();
    this.tellNothing();
    this.clearMarks();
    renderHud(this);
    // A match that was given up before it counts as played leaves no trace in the statistics.
    if (this.wasPlayed()) this.count(winner);
    for (const sprite of this.sprites) {
      if (winner !== 0 && !sprite.dying) sprite.play(sprite.data.side === winner ? 'fight' : 'idle');
    }
    const sound = winner === 0 ? 'chess_draw' : this.isHuman(winner) ? 'chess_win' : 'chess_lose';
    this.after(0.5, () => this.snd(sound, 'checkpoint'));
    this.after(1.3, () => openResultCard(this, winner, reason));
  }

  nameOf(side: number): string {
    const { level, mode, nameDark, nameLight } = this.set;
    if (mode === '2p') return (side > 0 ? nameLight : nameDark) || teamOf(side);
    return side === this.humanSide ? playerDisplayName() : `${translate('Máquina')} (${translate(levelNames[level])})`;
  }

  private askAi(): void {
    const { board, set } = this;
    this.playAnswer(askBoardAi({ kind: 'checkers', board: board.serialize(), level: set.level }), leastThinking);
  }

  protected override isMeant({ from, path }: CheckersMove, by: Partial<CheckersMove>): boolean {
    // The whole path is compared, because two captures may share start and end: '29,43,25,11' and
    // '25,43,29,11' both lead from 11 back to 11.
    return from === by.from && String(path) === String(by.path);
  }

  /** The move has been seen; the board knows it already. */
  private arrive(move: CheckersMove, sprite: BoardSprite | undefined): void {
    // Cleared first, because goOn below may start the next turn, and that draws the HUD and may
    // ask the computer.
    this.busy = false;
    // The side comes from the piece, as board.turn already belongs to the opponent.
    const side = Math.sign(move.piece);
    if (sprite) {
      // Until here the figure was still listed on its start square. Later lookups by square need
      // the new one.
      sprite.data.square = move.path.at(-1) ?? move.from;
      faceFoe(this, sprite, side);
    }
    if (sprite && move.promote) {
      sprite.setSheet(this.sheetOf(2 * side));
      this.burstAt(sprite.root.position, 0.8, praiseColor, 30);
      this.snd('chess_promote', 'crystal');
    }
    this.snd('chess_place', 'land', { pitch: 0.9 + 0.2 * Math.random() });
    // The player may have resigned while the figure was moving; then there is no praise, and goOn
    // does nothing either.
    if (this.phase === 'play') this.praise(move, this.isHuman(side));
    this.goOn();
  }

  private praise({ caps, promote }: CheckersMove, byPlayer: boolean): void {
    // A promotion is announced for either side, a large capture just for a human one. If both
    // happen in one move, the count becomes the second line of the banner.
    const many = byPlayer && caps.length >= manyCaptured ? translate('{n} de uma vez!', { n: caps.length }) : '';
    if (promote) this.banner(translate('Dama!'), many);
    else if (many) this.banner(many, '', praiseColor);
  }

  override goOn(): void {
    if (this.phase !== 'play') return;
    const status = this.board.status();
    if (!status.over) this.nextTurn();
    else if (status.reason === 'quiet') this.finish(0, '20 lances só com damas, sem captura');
    else this.finish(status.winner, 'o adversário ficou sem lances');
  }

  private count(winner: number): void {
    const { level, mode } = this.set;
    const hasWon = mode === 'ai' && winner === this.humanSide;
    // Two players at one device count as a match played, without win or loss, since neither side
    // stands for the owner of the statistics.
    countMatch(this, 'checkers', mode === '2p' ? 'played' : hasWon ? 'win' : winner === 0 ? 'draw' : 'loss');
    if (hasWon) this.host.achieve(`checkers_win_${level}`);
  }

  // The figures.

  sheetOf(piece: number): string {
    // The sign gives the colour and isKing the kind: 1 is 'peao_claro', -2 is 'dama_escuro'.
    return `${isKing(piece) ? 'dama' : 'peao'}_${piece > 0 ? 'claro' : 'escuro'}`;
  }

  syncSprites(): void {
    const { ringDark, ringLight } = this.cfg;
    this.clearSprites();
    for (const [square, piece] of this.board.b.entries()) {
      if (piece === 0) continue;
      const sprite = this.addSprite(this.sheetOf(piece), { ring: piece > 0 ? ringLight : ringDark });
      Object.assign(sprite.data, { square, side: Math.sign(piece) });
      sprite.root.position.copy(squarePlace(this.cfg, square));
      faceFoe(this, sprite, piece);
    }
  }

  // What the player does on the board.

  protected override onPick(floor: Vector3 | undefined, sprite: BoardSprite | undefined): void {
    const square = this.pickedSquare(floor, sprite);
    // A last landing goes before a landing on the way, and both before a new selection. With
    // nothing selected moves() is empty, so the pick falls through to the selection.
    const move = this.moves().find(({ path }) => path.at(-1) === square);
    if (move) {
      this.play(move);
      return;
    }
    if (this.goThrough(square)) return;
    this.deselect();
    // Piece and turn have the same sign for an own piece: -2 times -1 is 2. An empty square or one
    // off the board gives 0 and selects nothing.
    if ((this.board.b[square] ?? 0) * this.board.turn > 0) this.select(square);
    this.refreshMarks();
  }

  protected override figureAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): BoardSprite | undefined {
    const square = this.pickedSquare(floor, sprite);
    // A piece waiting on its way stands on a landing, while its data still names the start square.
    // A pick at that landing has to give the waiting piece.
    if (square >= 0 && square === this.way.at(-1)) return figureOn(this, this.selected);
    return super.figureAt(floor, sprite);
  }

  protected override takeUp({ data }: BoardSprite): void {
    // One that stands on its way goes on from there.
    if (this.way.length > 0 && data.square === this.selected) return;
    this.deselect();
    this.select(data.square ?? -1);
    this.refreshMarks();
  }

  /** Keys go on at the piece that can move nearest to this place. */
  private leadNear(place: Vector3): void {
    const [nearest] = this.keyPlaces().toSorted((a, b) => a.distanceTo(place) - b.distanceTo(place));
    if (nearest) this.leadKeys(nearest);
  }

  private select(square: number): void {
    if (this.canMove(square)) {
      this.selected = square;
      // The set merges moves that end on the same square, so two ways to one target still count as
      // a single place for the keys to go to.
      const [target, ...others] = new Set(this.moves().map(({ path }) => path.at(-1)));
      if (target !== undefined && others.length === 0) this.leadKeys(squarePlace(this.cfg, target));
      this.snd('chess_select', 'ui_select', { pitch: 0.9 + 0.25 * Math.random() });
    } else {
      this.refuse(figureOn(this, square));
      this.warnOfCapture();
    }
  }

  /** No piece is selected; one that stood on its way stands where it came from. */
  private deselect(): void {
    // The figure goes back before way and selected are cleared, since both are needed to know that
    // it was moved and where it belongs.
    if (this.way.length > 0) figureOn(this, this.selected)?.root.position.copy(squarePlace(this.cfg, this.selected));
    this.way = [];
    this.selected = -1;
  }

  /**
   * A landing on the way of a capture means that capture. Where several lead over it, the piece waits there until the player
   * has chosen how it goes on.
   */
  private goThrough(square: number): boolean {
    const done = this.way.length;
    // The search starts behind the landings already chosen, because a way may cross the same
    // square twice.
    const path = this.moves().find(move => move.path.includes(square, done))?.path;
    if (!path) return false;
    this.way = path.slice(0, path.indexOf(square, done) + 1);
    // Now narrowed by the longer way. With paths 36, 50 and 36, 54 a pick of 36 leaves two moves
    // and the piece waits; with one of them it is played to its end.
    const [move, ...others] = this.moves();
    if (move && others.length === 0) {
      this.play(move);
      return true;
    }
    figureOn(this, this.selected)?.root.position.copy(squarePlace(this.cfg, square));
    this.snd('chess_place', 'land');
    this.refreshMarks();
    return true;
  }

  /** The moves of the selected piece, as far as the player has chosen its way. */
  private moves(): readonly CheckersMove[] {
    const { selected, way } = this;
    // The chosen way must be the beginning of the path: after 36, the path 36, 54 stays and one
    // that starts elsewhere drops out.
    return this.legal.filter(({ from, path }) => from === selected && way.every((square, i) => path[i] === square));
  }

  protected override targets(): readonly number[] {
    return this.moves().flatMap(({ path }) => path.slice(this.way.length));
  }

  private mustCapture(): boolean {
    // The first move stands for the list, which relies on the board listing captures alone when
    // the rule is on and one is possible.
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
    // The last move stays marked while the computer is to play; the marks for choosing are for a
    // human turn.
    if (this.phase !== 'play' || !this.isHuman(this.board.turn)) return;
    if (this.selected < 0) markMovable(this, this.legal, this.mustCapture());
    else markMoves(this, this.selected, this.moves());
  }

  showSetup(): void {
    this.phase = 'setup';
    this.hud.classList.add('hidden');
    this.look.copy(boardCenter(this.cfg));
    openSetupCard(this);
  }

  protected override redraw(): void {
    renderHud(this);
    // While a figure is moving the marks stay away, as play has cleared them and the next turn
    // draws them again.
    if (this.phase === 'play' && !this.busy) this.refreshMarks();
  }
}
