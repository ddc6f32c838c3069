// The table on which ludo is played: the board, the die on its centre, and every mouse in its place.
import { CircleGeometry, Mesh, MeshBasicMaterial, PlaneGeometry, RingGeometry, Vector3 } from 'three';
import type { BoardSprite } from '../../boardkit/boardSprite';
import type { BoardConfig } from '../../boardkit/config';
import { KeptMatch } from '../../boardkit/keptMatch';
import { dotMark, lyingMark, squareMark } from '../../boardkit/marks';
import { boardPrefs } from '../../boardkit/prefs';
import { usualSheet } from '../../gamekit/sheet';
import type { EngineHooks } from '../../module';
import { ludoBoardTexture } from './ludoBoardTexture';
import { LudoDie } from './ludoDie';
import { type LudoSetup, loadSettings } from './ludoSetup';
import { type LudoMove, type LudoPiece, LudoState } from './ludoState';
import { atHome, boardCells, type Cell, inBase, ludoCell, ludoSeat, ludoSeats, piecesPerSeat } from './ludoTrack';

const middleCell: Cell = { x: (boardCells - 1) / 2, y: (boardCells - 1) / 2 };

/** How far pieces that share a cell stand from its centre. */
const sharedRadius = 0.22;

/** What a narrow window shows from side to side. */
const leastWidth = boardCells + 0.6;

export abstract class LudoTable extends KeptMatch {
  setup: LudoSetup = loadSettings();
  game: LudoState = this.newGame();

  protected readonly dice = new LudoDie();
  protected readonly middle: Vector3;
  /** The pieces of each seat; none for one that doesn't play. */
  protected views: BoardSprite[][] = [];

  constructor(cfg: BoardConfig, host: EngineHooks) {
    super('ludo', cfg, host);
    this.middle = this.at(middleCell);
    const board = new Mesh(
      new PlaneGeometry(boardCells, boardCells).rotateX(-Math.PI / 2),
      new MeshBasicMaterial({ map: ludoBoardTexture() }),
    );
    board.position.copy(this.middle).y += 0.004;
    this.dice.root.position.copy(this.middle);
    this.dice.root.visible = false;
    this.root.add(board, this.dice.root);
    this.look.copy(this.middle);
    this.fit();
    this.syncSprites();
  }

  /** The picture of a seat's pieces. */
  sheetOf(seat: number): string {
    const own = `ludo_${ludoSeat(seat).color}`;
    return this.host.pictures.has(own) ? own : usualSheet;
  }

  newGame(): LudoState {
    const { seats, ...rules } = this.setup;
    const active = seats.map(kind => kind !== 'off');
    return new LudoState(active, rules);
  }

  // Places.

  /** The centre of a cell. */
  protected at({ x, y }: Cell): Vector3 {
    const { boardX, boardY, boardZ } = this.cfg;
    return new Vector3(boardX + x, boardY, boardZ - 14 + y);
  }

  /** Where a piece stands. Those that share a cell of the track or of a home column stand in a small circle. */
  protected posOf({ piece, seat }: LudoPiece): Vector3 {
    const cell = this.cellOf({ piece, seat });
    const place = this.at(cell);
    if (!this.isOnWay({ piece, seat })) return place;
    const sharing = this.pieces().filter(other => {
      const { x, y } = this.cellOf(other);
      return x === cell.x && y === cell.y && this.isOnWay(other);
    });
    if (sharing.length < 2) return place;
    const k = sharing.findIndex(other => other.seat === seat && other.piece === piece);
    const angle = (k / sharing.length) * 2 * Math.PI;
    return place.add(new Vector3(Math.cos(angle), 0, Math.sin(angle)).multiplyScalar(sharedRadius));
  }

  protected targetOf({ piece, seat, to }: LudoMove): Vector3 {
    return this.at(ludoCell(seat, piece, to));
  }

  /** The cells that a piece walks over, with the one where it ends. */
  protected wayOf({ from, piece, seat, to }: LudoMove): Vector3[] {
    return Array.from({ length: to - from }, (_, i) => this.at(ludoCell(seat, piece, from + 1 + i)));
  }

  private cellOf({ piece, seat }: LudoPiece): Cell {
    return ludoCell(seat, piece, this.progressOf({ piece, seat }));
  }

  private isOnWay(piece: LudoPiece): boolean {
    const progress = this.progressOf(piece);
    return progress >= 0 && progress < atHome;
  }

  private progressOf({ piece, seat }: LudoPiece): number {
    return this.game.piecesOf(seat)[piece] ?? inBase;
  }

  // Pieces.

  protected viewOf({ piece, seat }: LudoPiece): BoardSprite | undefined {
    return this.views[seat]?.[piece];
  }

  protected addPiece({ piece, seat }: LudoPiece): BoardSprite {
    const { tint } = ludoSeat(seat);
    const sheet = this.sheetOf(seat);
    const isColored = sheet !== usualSheet;
    const view = this.addSprite(sheet, {
      h: 0.85 * this.cfg.pieceHeight,
      ring: tint,
      ...(!isColored && { tint }),
    });
    Object.assign(view.data, { seat, piece });
    view.root.position.copy(this.posOf({ seat, piece }));
    return view;
  }

  /** Sets up all pieces anew, as the game has them. */
  protected syncSprites(): void {
    this.clearSprites();
    this.views = ludoSeats.map((_, seat) => {
      const count = this.game.active[seat] ? piecesPerSeat : 0;
      return Array.from({ length: count }, (_piece, piece) => this.addPiece({ seat, piece }));
    });
    this.relayout();
  }

  /** Puts every piece that doesn't move into its place. */
  relayout(): void {
    const moving = new Set(this.tweens.map(({ sprite }) => sprite));
    for (const piece of this.pieces()) {
      const view = this.viewOf(piece);
      if (view && !moving.has(view)) view.root.position.copy(this.posOf(piece));
    }
  }

  private pieces(): LudoPiece[] {
    return this.views.flatMap((views, seat) => views.map((_, piece) => ({ seat, piece })));
  }

  // Marks.

  /** Marks the pieces that can go, and where they would. */
  protected markMoves(choices: readonly LudoMove[], options: readonly LudoMove[]): void {
    for (const choice of choices) {
      this.mark(squareMark(ludoSeat(choice.seat).tint, 0.5, 0.9), this.posOf(choice));
      // On cells of the same colour this one shows.
      this.mark(lyingMark(new RingGeometry(0.38, 0.48, 20), '#ffffff', 0.9), this.posOf(choice), 0.01);
    }
    if (!boardPrefs().hints) return;
    for (const option of options) {
      for (const cell of this.wayOf(option).slice(0, -1)) {
        this.mark(lyingMark(new CircleGeometry(0.09, 8), this.cfg.hintColor, 0.85), cell, 0.01);
      }
      // Among so many colours nobody would see the ring alone.
      if (option.hit) this.mark(squareMark('#241a2e', 0.8, 0.94), this.targetOf(option));
      const mark = option.hit ? dotMark('#ff6b4a', 0, true) : dotMark(this.cfg.hintColor, 0.18);
      this.mark(mark, this.targetOf(option), 0.01);
    }
  }

  // The camera.

  /** The camera stands across the board from a seat's base. In a narrow window, the board's edges run along the window's. */
  protected yawOf(seat: number): number {
    const { x, z } = this.at(ludoCell(seat, 0, inBase)).sub(this.middle);
    const across = this.yawToward(-x, -z) + Math.PI;
    return this.isNarrow() ? across - Math.PI / 4 : across;
  }

  /** Shows the whole board, as large as the window allows. */
  protected fit(): void {
    this.viewH = this.isNarrow() ? Math.max(this.cfg.zoom, leastWidth / this.windowShape()) : this.cfg.zoom;
  }

  /** Whether the board fits into the window only with its edges along the window's. */
  private isNarrow(): boolean {
    return this.cfg.zoom * this.windowShape() < Math.SQRT2 * boardCells;
  }

  /** Width to height. */
  private windowShape(): number {
    const { clientHeight, clientWidth } = this.host.dom;
    return clientWidth / Math.max(1, clientHeight);
  }
}
