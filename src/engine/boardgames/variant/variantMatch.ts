// A board of the chess adventure in the level: its pieces, rocks and fog, its marks, and what can be picked.
// How a move looks stands in `variantMoves.ts`.
import { type CanvasTexture, Group, PlaneGeometry, type Vector3 } from 'three';
import { translate } from '../../base/language';
import { markShared, releaseTree } from '../../base/shared';
import { BoardGameMatch } from '../../boardkit/boardMatch';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { BoardFeel } from '../../boardkit/boardStage';
import type { BoardConfig } from '../../boardkit/config';
import { emojiBadgeTexture, lyingMark, squareMark, targetMark } from '../../boardkit/marks';
import { boardPrefs } from '../../boardkit/prefs';
import type { EngineHooks } from '../../module';
import { landingSquare, pressedSquare } from '../pressedSquare';
import { faceFoe, figureOn } from '../squareFigures';
import { boardCenter, squareAt, squarePlace } from '../squares';
import { kinds, pieceKind } from './pieces';
import { VariantChessBoard, type VariantMove } from './variantBoard';
import { showMove } from './variantMoves';
import { fogTiles, rockMesh } from './variantScenery';

/** How the dark king looks where he is a boss. */
export interface KingLook {
  readonly sheet?: string;
  readonly tint?: string;
  readonly scale?: number;
  readonly badge?: string;
}

export abstract class JourneyBoardMatch extends BoardGameMatch {
  board = new VariantChessBoard();
  selected = -1;
  /** Refreshed by the game after each change of the position. */
  legal: VariantMove[] = [];
  lastMove: VariantMove | undefined;
  /** A move is being shown. */
  busy = false;
  darkKing: KingLook = {};
  /** The player only sees what is near his pieces. */
  fog = false;
  readonly rockGroup = new Group();
  readonly fogGroup = new Group();
  /** Show where a piece can go also to players who don't want hints. */
  forceHints = false;

  /** What flies over the board, moved by the seconds of each frame. */
  readonly flying = new Set<(dt: number) => void>();

  /** Squares that the fog leaves free. */
  private seen: ReadonlySet<number> = new Set();
  private pointedAt = -1;
  private trapTex: CanvasTexture | undefined;
  /** Rises whenever the move that is being shown loses its figures. */
  private showing = 0;

  constructor(cfg: BoardConfig, host: EngineHooks, feel?: BoardFeel) {
    super(cfg, host, feel);
    this.root.add(this.rockGroup, this.fogGroup);
    this.look.copy(this.boardCenter());
  }

  // What a game says of its board.

  /** A person is to move. */
  protected abstract humanTurn(): boolean;
  /** The player has chosen a legal move. */
  protected abstract chooseMove(move: VariantMove): void;

  /** Adds the game's own marks to the board's. */
  protected extraMarks(): void {}

  /** Whether a click on the square was for something else than a move. */
  protected onSquare(_square: number): boolean {
    return false;
  }

  /** Whether such a click would do something on the square. */
  protected trickHover(_square: number): boolean {
    return false;
  }

  /** The player points at this square, or has pressed it. */
  protected lookAt(_square: number): void {}

  /** What passes over the board when a piece falls into a trap. */
  trapText(): string {
    return translate('Caiu na ratoeira!');
  }

  /** The emoji above a piece's head, if it has one. */
  badgeOf(_square: number, code: number): string | undefined {
    return code === -kinds.king ? this.darkKing.badge : undefined;
  }

  // Places.

  pos(square: number): Vector3 {
    return squarePlace(this.cfg, square);
  }

  squareAt(place: Vector3): number {
    return squareAt(this.cfg, place);
  }

  boardCenter(): Vector3 {
    return boardCenter(this.cfg);
  }

  // Figures.

  sheetOf(code: number): string {
    if (code === -kinds.king && this.darkKing.sheet) return this.darkKing.sheet;
    const { sheet } = pieceKind(code) ?? { sheet: 'peao' };
    return `${sheet}_${code > 0 ? 'claro' : 'escuro'}`;
  }

  makeSprite(square: number, code: number): BoardSprite {
    const { pieceHeight, ringDark, ringLight } = this.cfg;
    const { scale = 1, tint = '#ffffff' } = code === -kinds.king ? this.darkKing : {};
    const badge = this.badgeOf(square, code);
    const sprite = this.addSprite(this.sheetOf(code), {
      h: pieceHeight * scale,
      tint,
      ring: code > 0 ? ringLight : ringDark,
      ...(badge ? { badge } : {}),
    });
    sprite.data.square = square;
    sprite.root.position.copy(this.pos(square));
    faceFoe(this, sprite, code);
    return sprite;
  }

  /** Stands every figure anew where the board says, with rocks and fog. A move that was being shown ends there. */
  syncSprites(): void {
    this.clearSprites();
    for (const [square, code] of this.board.b.entries()) {
      if (code !== 0) this.makeSprite(square, code);
    }
    this.syncRocks();
    this.applyFog();
  }

  /** A move that was being shown never tells that it is done. */
  override clearSprites(): void {
    super.clearSprites();
    this.showing++;
    this.busy = false;
  }

  syncRocks(): void {
    releaseTree(this.rockGroup);
    for (const [square, rock] of this.board.rocks.entries()) {
      if (rock) this.rockGroup.add(rockMesh(this.pos(square), square));
    }
  }

  // Fog.

  /** What light sees: all round its pieces, and wherever they could go. */
  visibleSet(): Set<number> {
    const seen = new Set(this.board.pseudo(1).map(({ to }) => to));
    for (const [square, code] of this.board.b.entries()) {
      if (code <= 0) continue;
      const [file, rank] = [square & 7, square >> 3];
      for (let near = 0; near < 64; near++) {
        if (Math.abs((near & 7) - file) <= 1 && Math.abs((near >> 3) - rank) <= 1) seen.add(near);
      }
    }
    return seen;
  }

  /** Lays the fog anew, after each change on the board. */
  applyFog(): void {
    releaseTree(this.fogGroup);
    this.seen = this.fog ? this.visibleSet() : new Set();
    if (this.fog) {
      const hidden = [...this.board.b.keys()].filter(square => !this.seen.has(square));
      this.fogGroup.add(fogTiles(hidden.map(square => this.pos(square))));
    }
    for (const sprite of this.sprites) {
      const square = sprite.data.square ?? -1;
      sprite.root.visible = this.sees(square) || (this.board.b[square] ?? 0) > 0;
    }
  }

  sees(square: number): boolean {
    return !this.fog || this.seen.has(square);
  }

  // Marks.

  refreshMarks(): void {
    const { board, cfg, lastMove, selected } = this;
    this.clearMarks();
    if (lastMove) {
      this.mark(squareMark('#ffe27a', 0.3), this.pos(lastMove.from));
      this.mark(squareMark('#ffe27a', 0.42), this.pos(lastMove.to));
    }
    if (!(this.fog && board.turn < 0) && board.inCheck()) {
      this.mark(squareMark('#ff3b3b', 0.55), this.pos(board.king(board.turn)));
    }
    for (const [square, side] of board.traps.entries()) {
      if (side > 0) this.markTrap(square);
    }
    if (selected >= 0) {
      this.mark(squareMark(cfg.hintColor, 0.55), this.pos(selected));
      if (boardPrefs().hints || this.forceHints) this.markTargets();
    }
    this.extraMarks();
  }

  private markTrap(square: number): void {
    this.trapTex ??= markShared(emojiBadgeTexture('🪤', 64));
    const mark = lyingMark(new PlaneGeometry(0.7, 0.7), '#ffffff', 1);
    mark.material.map = this.trapTex;
    this.mark(mark, this.pos(square), 0.01);
  }

  private markTargets(): void {
    for (const { captured, swap, to } of this.movesFrom(this.selected)) {
      const color = swap ? '#5fb4ff' : captured ? '#ff6b4a' : this.cfg.hintColor;
      this.mark(targetMark(color, undefined, swap || captured !== 0), this.pos(to), 0.012);
    }
  }

  // Picking.

  protected override canClick(): boolean {
    return super.canClick() && !this.busy && this.humanTurn();
  }

  protected override hoverAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    const square = this.cellOf(floor, sprite);
    if (square !== this.pointedAt) this.lookAt(square);
    this.pointedAt = square;
    return this.isUseful(square) ? this.pos(square) : undefined;
  }

  protected override keyPlaces(): readonly Vector3[] {
    return [...this.board.b.keys()].filter(square => this.isUseful(square)).map(square => this.pos(square));
  }

  protected override onPick(floor: Vector3 | undefined, sprite: BoardSprite | undefined): void {
    const square = this.cellOf(floor, sprite);
    this.lookAt(square);
    if (square < 0 || this.onSquare(square)) return;
    const move = this.moveTo(square);
    if (move) {
      this.chooseMove(move);
      return;
    }
    this.select(square);
  }

  private select(square: number): void {
    if (this.movesFrom(square).length > 0) {
      this.selected = square;
      this.snd('chess_select', 'ui_select', { pitch: 0.9 + 0.25 * Math.random() });
    } else {
      this.selected = -1;
      if (this.board.b[square] && this.sees(square)) this.refuse(figureOn(this, square));
    }
    this.refreshMarks();
  }

  protected override figureAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): BoardSprite | undefined {
    const square = this.cellOf(floor, sprite);
    const isOwn = (this.board.b[square] ?? 0) > 0;
    return isOwn && !this.trickHover(square) ? figureOn(this, square) : undefined;
  }

  protected override takeUp({ data }: BoardSprite): void {
    this.select(data.square ?? -1);
  }

  protected override landingAt(floor: Vector3 | undefined, sprite: BoardSprite | undefined): Vector3 | undefined {
    const square = landingSquare(this.cfg, floor, sprite, target => this.moveTo(target) !== undefined);
    return square < 0 ? undefined : this.pos(square);
  }

  private cellOf(floor: Vector3 | undefined, sprite: BoardSprite | undefined): number {
    const isTarget = (square: number): boolean => this.trickHover(square) || this.moveTo(square) !== undefined;
    return pressedSquare(
      this.cfg,
      floor,
      sprite,
      isTarget,
      square => this.canClick() && this.movesFrom(square).length > 0,
    );
  }

  private isUseful(square: number): boolean {
    return (
      square >= 0 && (this.trickHover(square) || this.movesFrom(square).length > 0 || this.moveTo(square) !== undefined)
    );
  }

  private movesFrom(square: number): VariantMove[] {
    return this.legal.filter(({ from }) => from === square);
  }

  /** The selected piece's move to the square. */
  private moveTo(square: number): VariantMove | undefined {
    return this.movesFrom(this.selected).find(({ to }) => to === square);
  }

  // Moves.

  /** Makes the move on the board and shows it. `done` runs at its end, unless the figures were stood anew meanwhile. */
  animateMove(move: VariantMove, done: (move: VariantMove) => void): void {
    this.tellNothing();
    const showing = ++this.showing;
    showMove(this, move, () => showing === this.showing, done);
  }

  protected override runTweens(dt: number): void {
    super.runTweens(dt);
    for (const fly of [...this.flying]) fly(dt);
  }

  // What the engine calls.

  override idle(): void {
    super.idle();
    this.look.copy(this.boardCenter());
  }

  override dispose(): void {
    super.dispose();
    this.trapTex?.dispose();
  }
}
