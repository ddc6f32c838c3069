// A position of the chess adventure: twelve kinds of pieces, rocks in the way, mouse traps, and what each side may do
// besides. There is no castling and no en passant.
import { kindOfLetter, kinds } from './pieces';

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

type Step = readonly [file: number, rank: number];

// The order of the steps decides the order of the moves, and so ties between them.
const jumps: readonly Step[] = [
  [1, 2],
  [2, 1],
  [-1, 2],
  [-2, 1],
  [1, -2],
  [2, -1],
  [-1, -2],
  [-2, -1],
];
const diagonals: readonly Step[] = [
  [1, 1],
  [1, -1],
  [-1, 1],
  [-1, -1],
];
const straights: readonly Step[] = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
];
const around = [...diagonals, ...straights];

/** Half-moves after which a battle is a draw. */
const longestBattle = 160;

interface Slide {
  readonly range: number;
  /** Passes below pieces and rocks. */
  readonly under?: boolean;
  readonly noCapture?: boolean;
  readonly noQuiet?: boolean;
}

interface UndoRecord {
  readonly b: Int8Array;
  readonly traps: Int8Array;
  readonly turn: number;
  readonly plies: number;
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
  private readonly stack: UndoRecord[] = [];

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
      if (piece * side > 0) this.addMoves(moves, square, piece, side, capturesOnly);
    }
    return moves;
  }

  /** Whether the side could take on this square, if something stood there that it may take. */
  attacked(square: number, by: number): boolean {
    return this.pseudo(by, true).some(({ to }) => to === square);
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
    this.stack.push({ b: b.slice(), traps: traps.slice(), turn: this.turn, plies: this.plies });
    move.boom = [];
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
    const last = this.stack.pop();
    if (last) Object.assign(this, last);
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

  /** Empties the square and those round it, but for kings, and tells which held something. */
  private explode(center: number): number[] {
    const squares = [center, ...around.map(([file, rank]) => stepFrom(center, file, rank))];
    const cleared = squares.filter(
      square => square >= 0 && this.at(square) !== 0 && Math.abs(this.at(square)) !== kinds.king,
    );
    for (const square of cleared) this.b[square] = 0;
    return cleared;
  }

  private addMoves(moves: VariantMove[], from: number, piece: number, side: number, capturesOnly: boolean): void {
    const add = (to: number, extra?: Pick<VariantMove, 'promo' | 'shoot' | 'swap'>): void => {
      const captured = extra?.swap ? 0 : this.at(to);
      if (capturesOnly && captured === 0) return;
      // No pawn gets past a shield.
      if (Math.abs(piece) === kinds.pawn && Math.abs(captured) === kinds.shield) return;
      moves.push({ from, to, piece, captured, ...extra });
    };
    const slide = (steps: readonly Step[], { noCapture, noQuiet, range, under }: Slide): void => {
      for (const [file, rank] of steps) {
        for (let n = 1; n <= range; n++) {
          const to = stepFrom(from, file * n, rank * n);
          if (to < 0) break;
          const standing = this.at(to);
          if (this.rocks[to]) {
            if (!under) break;
          } else if (standing === 0) {
            if (!noQuiet) add(to);
          } else {
            if (standing * side < 0 && !noCapture) add(to);
            if (!under) break;
          }
        }
      }
    };
    const leap = (): void => {
      for (const [file, rank] of jumps) {
        const to = stepFrom(from, file, rank);
        if (to >= 0 && !this.rocks[to] && this.at(to) * side <= 0) add(to);
      }
    };

    switch (Math.abs(piece)) {
      case kinds.pawn:
        this.addPawnMoves(from, side, add);
        break;
      case kinds.knight:
        leap();
        break;
      case kinds.bishop:
        slide(diagonals, { range: 8 });
        break;
      case kinds.rook:
        slide(straights, { range: 8 });
        break;
      case kinds.queen:
        slide(around, { range: 8 });
        break;
      case kinds.king: {
        const style = this.opts.kingStyle[this.si(side)];
        slide(around, { range: style === 'cat' ? 8 : 1 });
        if (style === 'frog') leap();
        break;
      }
      case kinds.ninja:
        leap();
        slide(diagonals, { range: 1 });
        break;
      case kinds.archer:
        slide(straights, { range: 1, noCapture: true });
        for (const [file, rank] of straights) {
          const target = stepFrom(from, 2 * file, 2 * rank);
          if (target >= 0 && this.free(stepFrom(from, file, rank)) && this.at(target) * side < 0) {
            add(target, { shoot: true });
          }
        }
        break;
      case kinds.mage:
        slide(diagonals, { range: 2 });
        if (!capturesOnly) {
          for (const [file, rank] of around) {
            const friend = stepFrom(from, file, rank);
            const kind = friend < 0 ? 0 : this.at(friend) * side;
            if (kind > 0 && kind !== kinds.king && kind !== kinds.mage) add(friend, { swap: true });
          }
        }
        break;
      case kinds.shield:
        slide(around, { range: 1 });
        break;
      case kinds.bomber:
        slide(straights, { range: 1 });
        slide(diagonals, { range: 1, noQuiet: true });
        break;
      case kinds.mole:
        slide(straights, { range: 3, under: true });
        break;
    }
  }

  private addPawnMoves(from: number, side: number, add: (to: number, extra?: { promo: boolean }) => void): void {
    const ahead = stepFrom(from, 0, side);
    if (ahead < 0) return;
    const lastRank = side > 0 ? 7 : 0;
    const addAhead = (to: number): void => {
      const rank = to >> 3;
      const promo = rank === lastRank || rank === this.opts.promoRank[this.si(side)];
      add(to, promo ? { promo } : undefined);
    };
    if (this.free(ahead)) {
      addAhead(ahead);
      const startRank = side > 0 ? 1 : 6;
      const second = stepFrom(from, 0, 2 * side);
      if (from >> 3 === startRank && this.free(second)) addAhead(second);
    }
    for (const file of [-1, 1]) {
      const to = stepFrom(from, file, side);
      if (to >= 0 && !this.rocks[to] && this.at(to) * side < 0) addAhead(to);
    }
    if (!this.opts.swiss[this.si(side)]) return;
    for (const file of [-1, 1]) {
      const to = stepFrom(from, file, 0);
      if (to >= 0 && this.free(to)) add(to);
    }
  }
}

/** The square that lies so many files and ranks away; −1 beyond the edge. */
function stepFrom(square: number, files: number, ranks: number): number {
  const file = (square & 7) + files;
  const rank = (square >> 3) + ranks;
  return file >= 0 && file < 8 && rank >= 0 && rank < 8 ? 8 * rank + file : -1;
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
