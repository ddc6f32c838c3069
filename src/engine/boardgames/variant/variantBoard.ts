// A position of the chess adventure: twelve kinds of pieces, rocks in the way, mouse traps, and what each side may do
// besides. There is no castling and no en passant.
import { kindOfLetter, kinds } from './pieces';
import { isWithinReach, type Ways, ways } from './ways';

export type KingStyle = 'normal' | 'cat' | 'frog';

/** For each side: light first, then dark. */
export interface VariantOptions {
  kingStyle: [KingStyle, KingStyle];
  /** Pawns may also step sideways. */
  swiss: [boolean, boolean];
  /** A rank on which pawns become queens besides the last one. */
  promoRank: [number, number];
}

export interface VariantMove {
  readonly from: number;
  readonly to: number;
  /** The piece that moves, and what it takes; 0 for nothing. */
  readonly piece: number;
  readonly captured: number;
  readonly promo?: boolean;
  /** The archer takes without leaving her place. */
  readonly shoot?: boolean;
  /** The mage changes places with a friend. */
  readonly swap?: boolean;
  /** Written when the move is made: the squares that an explosion has emptied, and whether the mover fell into a trap. */
  boom?: number[];
  trapped?: boolean;
}

/** The position as plain data, for the worker. */
export interface VariantBoardState {
  readonly b: readonly number[];
  readonly rocks: readonly number[];
  readonly traps: readonly number[];
  readonly turn: number;
  readonly plies: number;
  readonly opts: VariantOptions;
}

export interface VariantStatus {
  readonly over: boolean;
  readonly result?: 'king' | 'limit' | 'mate' | 'stalemate';
  /** The side that has won; 0 for a draw. */
  readonly winner: number;
  /** The side to move is in check. */
  readonly check: boolean;
}

/** The ways on which each kind goes and takes. What else it can do stands with its moves. */
const slidesByKind: Readonly<Record<number, readonly (readonly Ways[])[]>> = {
  [kinds.knight]: [ways.jump],
  [kinds.bishop]: [ways.diagonal],
  [kinds.rook]: [ways.straight],
  [kinds.queen]: [ways.line],
  [kinds.ninja]: [ways.jump, ways.diagonalStep],
  [kinds.mage]: [ways.diagonalTwo],
  [kinds.shield]: [ways.step],
  [kinds.bomber]: [ways.straightStep],
};
const kingSlides: Readonly<Record<KingStyle, readonly (readonly Ways[])[]>> = {
  normal: [ways.step],
  cat: [ways.line],
  frog: [ways.step, ways.jump],
};

/** Half-moves after which a battle is a draw. */
const longestBattle = 160;

interface UndoRecord {
  readonly b: Int8Array;
  readonly traps: Int8Array;
  turn: number;
  plies: number;
}

const usualOptions: VariantOptions = {
  kingStyle: ['normal', 'normal'],
  swiss: [false, false],
  promoRank: [7, 0],
};

export class VariantChessBoard {
  /** Kind × side by square; squares count from a1 along the ranks. */
  b = new Int8Array(64);
  rocks = new Uint8Array(64);
  /** Of whom the trap is. */
  traps = new Int8Array(64);
  turn = 1;
  /** Half-moves made. */
  plies = 0;
  opts: VariantOptions;
  /** How the board was before each move. A search makes millions of them, so records are used again. */
  private readonly stack: UndoRecord[] = [];
  private movesMade = 0;

  constructor(options: Partial<VariantOptions> = {}) {
    this.opts = structuredClone({ ...usualOptions, ...options });
  }

  static from({ b, opts, plies, rocks, traps, turn }: VariantBoardState): VariantChessBoard {
    const board = new VariantChessBoard(opts);
    board.b = Int8Array.from(b);
    board.rocks = Uint8Array.from(rocks);
    board.traps = Int8Array.from(traps);
    board.turn = turn;
    board.plies = plies;
    return board;
  }

  /** Reads the pieces and the side to move of a position's usual text. */
  static fromText(text: string): VariantChessBoard {
    const board = new VariantChessBoard();
    const [rows = '', side] = text.trim().split(/\s+/);
    for (const [i, row] of rows.split('/').slice(0, 8).entries()) {
      let file = 0;
      for (const character of row) {
        const kind = kindOfLetter(character.toLowerCase());
        if (kind > 0 && kind <= kinds.king && file < 8) {
          board.b[8 * (7 - i) + file] = character === character.toLowerCase() ? -kind : kind;
        }
        file += Number(character) || 1;
      }
    }
    board.turn = side === 'b' ? -1 : 1;
    return board;
  }

  serialize(): VariantBoardState {
    const { b, opts, plies, rocks, traps, turn } = this;
    return { b: [...b], rocks: [...rocks], traps: [...traps], turn, plies, opts };
  }

  clone(): VariantChessBoard {
    return VariantChessBoard.from(this.serialize());
  }

  /** The side's place in the options. */
  si(side: number): 0 | 1 {
    return side > 0 ? 0 : 1;
  }

  /** Where the side's king stands; −1 if it has none. */
  king(side: number): number {
    return this.b.indexOf(kinds.king * side);
  }

  free(square: number): boolean {
    return this.b[square] === 0 && this.rocks[square] === 0;
  }

  /** The side's moves, whether or not they leave its king in danger. */
  pseudo(side = this.turn, capturesOnly = false): VariantMove[] {
    const moves: VariantMove[] = [];
    for (let square = 0; square < 64; square++) {
      const piece = this.at(square);
      if (piece * side > 0) this.addMoves(moves, square, piece, capturesOnly);
    }
    return moves;
  }

  /** Whether the side could take what stands on this square. */
  attacked(square: number, by: number): boolean {
    if (this.at(square) * by >= 0) return false;
    const captures: VariantMove[] = [];
    for (let from = 0; from < 64; from++) {
      const piece = this.at(from);
      if (piece * by <= 0 || !isWithinReach(from, square)) continue;
      captures.length = 0;
      this.addMoves(captures, from, piece, true);
      if (captures.some(({ to }) => to === square)) return true;
    }
    return false;
  }

  inCheck(side = this.turn): boolean {
    const king = this.king(side);
    return king >= 0 && this.attacked(king, -side);
  }

  legal(): VariantMove[] {
    const side = this.turn;
    return this.pseudo().filter(move => {
      this.make(move);
      const isSafe = this.king(side) >= 0 && !this.inCheck(side);
      this.unmake();
      return isSafe;
    });
  }

  make(move: VariantMove): void {
    const { captured, from, piece, promo, shoot, swap, to } = move;
    const { b, traps } = this;
    this.remember();
    move.boom = undefined;
    move.trapped = false;
    if (swap) {
      b[from] = this.at(to);
      b[to] = piece;
    } else if (shoot) {
      b[to] = 0;
    } else {
      const side = Math.sign(piece);
      b[from] = 0;
      b[to] = promo ? kinds.queen * side : piece;
      if (traps[to] === -side && Math.abs(piece) !== kinds.king) {
        b[to] = traps[to] = 0;
        move.trapped = true;
      }
    }
    if (Math.abs(captured) === kinds.bomber) move.boom = this.explode(to);
    this.turn = -this.turn;
    this.plies++;
  }

  unmake(): void {
    const last = this.stack[this.movesMade - 1];
    if (!last) return;
    this.movesMade--;
    this.b.set(last.b);
    this.traps.set(last.traps);
    this.turn = last.turn;
    this.plies = last.plies;
  }

  status(): VariantStatus {
    for (const side of [1, -1]) {
      if (this.king(side) < 0) return { over: true, result: 'king', winner: -side, check: false };
    }
    if (this.plies >= longestBattle) return { over: true, result: 'limit', winner: 0, check: false };
    const check = this.inCheck();
    if (this.legal().length > 0) return { over: false, winner: 0, check };
    if (check) return { over: true, result: 'mate', winner: -this.turn, check };
    return { over: true, result: 'stalemate', winner: 0, check };
  }

  private at(square: number): number {
    return this.b[square] ?? 0;
  }

  private remember(): void {
    this.stack[this.movesMade] ??= { b: new Int8Array(64), traps: new Int8Array(64), turn: 0, plies: 0 };
    const record = this.stack[this.movesMade++];
    if (!record) return;
    record.b.set(this.b);
    record.traps.set(this.traps);
    record.turn = this.turn;
    record.plies = this.plies;
  }

  /** Empties the square and those round it, but for kings, and tells which held something. */
  private explode(center: number): number[] {
    const squares = [center, ...(ways.step[center] ?? []).flat()];
    const cleared = squares.filter(square => this.at(square) !== 0 && Math.abs(this.at(square)) !== kinds.king);
    for (const square of cleared) this.b[square] = 0;
    return cleared;
  }

  private addMoves(moves: VariantMove[], from: number, piece: number, capturesOnly: boolean): void {
    const kind = Math.abs(piece);
    const slides = kind === kinds.king ? kingSlides[this.opts.kingStyle[this.si(piece)]] : slidesByKind[kind];
    for (const by of slides ?? []) this.addSlides(moves, from, piece, by[from] ?? [], capturesOnly);
    if (kind === kinds.pawn) this.addPawnMoves(moves, from, piece, capturesOnly);
    else if (kind === kinds.archer) this.addArcherMoves(moves, from, piece, capturesOnly);
    else if (kind === kinds.mole) this.addMoleMoves(moves, from, piece, capturesOnly);
    else if (kind === kinds.mage && !capturesOnly) this.addSwaps(moves, from, piece);
    // It takes aslant, but never walks so.
    else if (kind === kinds.bomber) this.addSlides(moves, from, piece, ways.diagonalStep[from] ?? [], true);
  }

  /** Along each way up to the first rock, friend or foe; the foe can be taken. */
  private addSlides(moves: VariantMove[], from: number, piece: number, by: Ways, capturesOnly: boolean): void {
    for (const way of by) {
      for (const to of way) {
        const captured = this.at(to);
        if (this.rocks[to] || captured * piece > 0) break;
        if (captured !== 0 || !capturesOnly) moves.push(moveOf(from, to, piece, captured));
        if (captured !== 0) break;
      }
    }
  }

  /** Below everything, friends and rocks too. */
  private addMoleMoves(moves: VariantMove[], from: number, piece: number, capturesOnly: boolean): void {
    for (const way of ways.straightThree[from] ?? []) {
      for (const to of way) {
        const captured = this.at(to);
        if (this.rocks[to] || captured * piece > 0 || (capturesOnly && captured === 0)) continue;
        moves.push(moveOf(from, to, piece, captured));
      }
    }
  }

  private addArcherMoves(moves: VariantMove[], from: number, piece: number, capturesOnly: boolean): void {
    if (!capturesOnly) {
      for (const [to = from] of ways.straightStep[from] ?? []) {
        if (this.free(to)) moves.push(moveOf(from, to, piece, 0));
      }
    }
    for (const [between = from, target = from] of ways.straightTwo[from] ?? []) {
      const captured = this.at(target);
      if (captured * piece < 0 && this.free(between)) moves.push(moveOf(from, target, piece, captured, 'shoot'));
    }
  }

  private addSwaps(moves: VariantMove[], from: number, piece: number): void {
    for (const [to = from] of ways.step[from] ?? []) {
      const friend = this.at(to) * Math.sign(piece);
      if (friend > 0 && friend !== kinds.king && friend !== kinds.mage) moves.push(moveOf(from, to, piece, 0, 'swap'));
    }
  }

  private addPawnMoves(moves: VariantMove[], from: number, side: number, capturesOnly: boolean): void {
    const ahead = from + 8 * side;
    if (ahead < 0 || ahead > 63) return;
    if (!capturesOnly && this.free(ahead)) {
      this.addPawnMove(moves, from, ahead, side);
      const second = ahead + 8 * side;
      if (from >> 3 === (side > 0 ? 1 : 6) && this.free(second)) this.addPawnMove(moves, from, second, side);
    }
    const file = from & 7;
    if (file > 0) this.addPawnCapture(moves, from, ahead - 1, side);
    if (file < 7) this.addPawnCapture(moves, from, ahead + 1, side);
    if (capturesOnly || !this.opts.swiss[this.si(side)]) return;
    if (file > 0 && this.free(from - 1)) moves.push(moveOf(from, from - 1, side, 0));
    if (file < 7 && this.free(from + 1)) moves.push(moveOf(from, from + 1, side, 0));
  }

  /** No pawn gets past a shield. */
  private addPawnCapture(moves: VariantMove[], from: number, to: number, side: number): void {
    const foe = this.at(to) * -side;
    if (foe > 0 && foe !== kinds.shield && !this.rocks[to]) this.addPawnMove(moves, from, to, side);
  }

  private addPawnMove(moves: VariantMove[], from: number, to: number, side: number): void {
    const rank = to >> 3;
    const promo = rank === (side > 0 ? 7 : 0) || rank === this.opts.promoRank[this.si(side)];
    moves.push(moveOf(from, to, side, this.at(to), promo ? 'promo' : undefined));
  }
}

/** Every move has all fields from the start, which makes a search faster. */
function moveOf(
  from: number,
  to: number,
  piece: number,
  captured: number,
  way?: 'promo' | 'shoot' | 'swap',
): VariantMove {
  const [promo, shoot, swap] = [way === 'promo', way === 'shoot', way === 'swap'];
  return { from, to, piece, captured, promo, shoot, swap, boom: undefined, trapped: false };
}

/** As in e2. */
export function squareName(square: number): string {
  return `${'abcdefgh'[square & 7]}${(square >> 3) + 1}`;
}

export function squareOfName(name: string): number {
  return 8 * (Number(name[1]) - 1) + 'abcdefgh'.indexOf(name[0] ?? '');
}

/** As in e2e4. */
export function moveKey({ from, to }: Pick<VariantMove, 'from' | 'to'>): string {
  return squareName(from) + squareName(to);
}
