// A position of chess with its game so far: its moves as records, when the game is over, and how moves are written down.
import { ChessPosition, inPassing, mostMoves, packMove, withRook } from './chessPosition';
import { bishop, fileOf, king, knight, pawn, queen, rankOf, rook, squareName } from './chessSquares';

export { bishop, fileOf, king, knight, pawn, queen, rankOf, rook, squareName, squareOf } from './chessSquares';

export interface ChessMove {
  readonly from: number;
  readonly to: number;
  readonly piece: number;
  /** 0 when nothing is taken. */
  readonly captured: number;
  /** The kind of piece that the pawn becomes. */
  readonly promo?: number;
  /** Where the pawn stands that is taken in passing. */
  readonly ep?: number;
  /** The rook's way. */
  readonly castle?: { readonly from: number; readonly to: number };
}

/** The position as plain data, for the worker. */
export interface ChessBoardState {
  readonly b: readonly number[];
  readonly turn: number;
  readonly castling: number;
  readonly ep: number;
  readonly half: number;
  readonly keys: readonly string[];
}

export type ChessResult = 'mate' | 'stalemate' | 'fifty' | 'repetition' | 'material';

export type ChessStatus =
  | { readonly over: true; readonly result: ChessResult; readonly winner: number }
  | { readonly over: false; readonly check: boolean };

export type SanLanguage = 'pt' | 'en';

/** By kind of piece. The pawn has none in Portuguese. */
export const sanLettersPt: readonly string[] = ['', '', 'C', 'B', 'T', 'D', 'R'];
export const sanLettersEn: readonly string[] = ['', 'P', 'N', 'B', 'R', 'Q', 'K'];

const backRank = [rook, knight, bishop, queen, king, bishop, knight, rook];

/** Moves on their way from the position into records. */
const found = new Int32Array(mostMoves);

export class ChessBoard extends ChessPosition {
  /** The moves played, the first one first. */
  readonly history: ChessMove[] = [];
  /** One for every position of the game, this one last. */
  keys: string[] = [];

  static initial(): ChessBoard {
    const b = [
      ...backRank,
      ...backRank.map(() => pawn),
      ...new Array<number>(32).fill(0),
      ...backRank.map(() => -pawn),
      ...backRank.map(piece => -piece),
    ];
    const board = ChessBoard.from({ b, turn: 1, castling: 15, ep: -1, half: 0, keys: [] });
    board.keys.push(board.key());
    return board;
  }

  static from({ b, turn, castling, ep, half, keys }: ChessBoardState): ChessBoard {
    const board = new ChessBoard();
    board.b.set(b);
    board.turn = turn;
    board.castling = castling;
    board.ep = ep;
    board.half = half;
    board.kings[0] = b.indexOf(king);
    board.kings[1] = b.indexOf(-king);
    board.keys = [...keys];
    return board;
  }

  /** The same position with its keys, but without moves to take back. */
  clone(): ChessBoard {
    return ChessBoard.from(this.serialize());
  }

  /** Positions are the same when their keys are. */
  key(): string {
    return `${this.b.join(',')}|${this.turn}|${this.castling}|${this.ep}`;
  }

  serialize(): ChessBoardState {
    const { b, turn, castling, ep, half, keys } = this;
    return { b: [...b], turn, castling, ep, half, keys: [...keys] };
  }

  inCheck(side = this.turn): boolean {
    return this.attacked(this.kingOf(side), -side);
  }

  /** Moves by the way that pieces go, though they may leave their own king attacked. */
  pseudo(capturesOnly = false): ChessMove[] {
    return this.records(this.generate(found, 0, capturesOnly, false));
  }

  legal(): ChessMove[] {
    return this.records(this.generate(found, 0, false, true));
  }

  /** Plays a move that `legal` or `pseudo` has given. Trial moves leave the keys alone. */
  make(move: ChessMove, record = true): void {
    this.play(packed(move));
    this.history.push(move);
    if (record) this.keys.push(this.key());
  }

  /** Undoes the last move, but leaves its key where there is one. */
  unmake(): void {
    const move = this.history.pop();
    if (move) this.unplay(packed(move));
  }

  /** The player's undo: takes back the last recorded move, and gives it. */
  takeBack(): ChessMove | undefined {
    const move = this.history.at(-1);
    if (!move) return undefined;
    this.unmake();
    this.keys.pop();
    return move;
  }

  /** Whether nobody can mate any more: bare kings, or one knight or bishop beside them. */
  insufficient(): boolean {
    const others = this.b.filter(piece => piece !== 0 && Math.abs(piece) !== king);
    return others.length === 0 || (others.length === 1 && [knight, bishop].includes(Math.abs(others[0] ?? 0)));
  }

  /** How often the position has been there, this time included. */
  repetitions(): number {
    const last = this.keys.at(-1);
    return this.keys.filter(key => key === last).length;
  }

  status(): ChessStatus {
    const check = this.inCheck();
    if (this.legal().length === 0) {
      return check
        ? { over: true, result: 'mate', winner: -this.turn }
        : { over: true, result: 'stalemate', winner: 0 };
    }
    if (this.half >= 100) return { over: true, result: 'fifty', winner: 0 };
    if (this.repetitions() >= 3) return { over: true, result: 'repetition', winner: 0 };
    if (this.insufficient()) return { over: true, result: 'material', winner: 0 };
    return { over: false, check };
  }

  /** The move as players write it down, asked before it is played. */
  san(move: ChessMove, language: SanLanguage = 'pt'): string {
    return this.sanWithoutCheck(move, language === 'pt' ? sanLettersPt : sanLettersEn) + this.sanCheck(move);
  }

  private sanWithoutCheck(move: ChessMove, letters: readonly string[]): string {
    const { from, to, piece, captured, promo, castle } = move;
    if (castle) return to > from ? 'O-O' : 'O-O-O';
    const kind = Math.abs(piece);
    const takes = captured ? 'x' : '';
    if (kind !== pawn) return `${letters[kind]}${this.sanOrigin(move)}${takes}${squareName(to)}`;
    const origin = captured ? squareName(from).slice(0, 1) : '';
    return `${origin}${takes}${squareName(to)}${promo ? `=${letters[promo]}` : ''}`;
  }

  /** As much of the origin as tells the piece from others of its kind that can go there, too. */
  private sanOrigin({ from, to, piece }: ChessMove): string {
    const rivals = this.legal().filter(other => other.piece === piece && other.to === to && other.from !== from);
    if (rivals.length === 0) return '';
    const name = squareName(from);
    if (rivals.every(other => fileOf(other.from) !== fileOf(from))) return name.slice(0, 1);
    if (rivals.every(other => rankOf(other.from) !== rankOf(from))) return name.slice(1);
    return name;
  }

  private sanCheck(move: ChessMove): string {
    this.make(move, false);
    const suffix = !this.inCheck() ? '' : this.legal().length === 0 ? '#' : '+';
    this.unmake();
    return suffix;
  }

  private records(count: number): ChessMove[] {
    const moves: ChessMove[] = [];
    for (let place = 0; place < count; place++) moves.push(this.record(found[place] ?? 0));
    return moves;
  }

  private record(move: number): ChessMove {
    const from = move & 63;
    const to = (move >> 6) & 63;
    const extra = move >> 12;
    const piece = this.b[from] ?? 0;
    const captured = this.b[to] ?? 0;
    if (extra === 0) return { from, to, piece, captured };
    if (extra === inPassing) return { from, to, piece, captured: -piece, ep: to - 8 * piece };
    if (extra !== withRook) return { from, to, piece, captured, promo: extra };
    const castle = to > from ? { from: from + 3, to: from + 1 } : { from: from - 4, to: from - 1 };
    return { from, to, piece, captured, castle };
  }
}

function packed({ from, to, promo, ep, castle }: ChessMove): number {
  return packMove(from, to, promo ?? (ep !== undefined ? inPassing : castle ? withRook : 0));
}
