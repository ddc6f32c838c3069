// A position of checkers, by the Brazilian rules: who can capture must, and as many as possible; kings fly; men capture
// backwards, too. Squares count from 0 along the ranks, and only those of one colour are used.

export interface CheckersRules {
  /** Whoever can capture must. */
  readonly forced: boolean;
}

/** The position as plain data, for the worker. */
export interface CheckersBoardState {
  readonly b: readonly number[];
  readonly turn: number;
  readonly quiet: number;
  readonly rules: CheckersRules;
}

export interface CheckersMove {
  readonly from: number;
  /** Where the piece lands, in order; a plain move has one square. */
  readonly path: readonly number[];
  /** The squares of the captured pieces, in order. */
  readonly caps: readonly number[];
  readonly piece: number;
  /** The man becomes a king. */
  readonly promote: boolean;
}

export type CheckersStatus =
  | { readonly over: false }
  /** `quiet`: a draw, since only kings have moved for long. `nomoves`: the side to move can't. */
  | { readonly over: true; readonly winner: number; readonly reason: 'quiet' | 'nomoves' };

/** A piece's code is its side times its rank. */
const man = 1;
const king = 2;

/** Moves of kings in a row without a capture, of both sides, that make a draw. */
export const quietLimit = 40;

const directions = [
  // file, rank
  [1, 1],
  [-1, 1],
  [1, -1],
  [-1, -1],
] as const;

/** From each square, the squares that lie in each of the directions, up to the edge. */
const rays = Array.from({ length: 64 }, (_, square) => directions.map(([file, rank]) => rayFrom(square, file, rank)));

function rayFrom(square: number, fileStep: number, rankStep: number): readonly number[] {
  const ray: number[] = [];
  let [file, rank] = [(square & 7) + fileStep, (square >> 3) + rankStep];
  for (; file >= 0 && file < 8 && rank >= 0 && rank < 8; file += fileStep, rank += rankStep) ray.push(8 * rank + file);
  return ray;
}

export function isKing(piece: number): boolean {
  return Math.abs(piece) === king;
}

/** Whether the piece becomes a king by ending its move here. */
function promotes(piece: number, square: number): boolean {
  return !isKing(piece) && square >> 3 === (piece > 0 ? 7 : 0);
}

interface MadeMove {
  readonly move: CheckersMove;
  /** From before it. */
  readonly b: Int8Array;
  readonly quiet: number;
}

export class CheckersBoard {
  /** The piece on each square: 1 a man, 2 a king, negative for dark ones, 0 for none. */
  b: Int8Array = new Int8Array(64);
  /** The side to move: 1 light, −1 dark. */
  turn = 1;
  /** How many moves in a row were a king's without a capture. */
  quiet = 0;
  rules: CheckersRules = { forced: true };
  readonly history: MadeMove[] = [];

  static initial(rules: Partial<CheckersRules> = {}): CheckersBoard {
    const board = new CheckersBoard();
    board.rules = { ...board.rules, ...rules };
    for (let square = 0; square < 64; square++) {
      const rank = square >> 3;
      if (((square & 7) + rank) % 2 === 0 && (rank < 3 || rank > 4)) board.b[square] = rank < 3 ? man : -man;
    }
    return board;
  }

  static from({ b, quiet, rules, turn }: CheckersBoardState): CheckersBoard {
    const board = new CheckersBoard();
    return Object.assign(board, { b: Int8Array.from(b), turn, quiet, rules: { ...rules } });
  }

  clone(): CheckersBoard {
    return CheckersBoard.from(this.serialize());
  }

  serialize(): CheckersBoardState {
    const { b, quiet, rules, turn } = this;
    return { b: [...b], turn, quiet, rules: { ...rules } };
  }

  /** All captures of the piece, each as far as it goes. */
  captures(square: number, piece: number): CheckersMove[] {
    const moves: CheckersMove[] = [];
    if (!(rays[square] ?? []).some(ray => this.victimOn(ray, piece) >= 0)) return moves;
    const path: number[] = [];
    // They stay where they are until the move ends: nobody jumps them twice, nor past them.
    const caps: number[] = [];
    const search = (at: number): void => {
      let ends = true;
      for (const ray of rays[at] ?? []) {
        const place = this.victimOn(ray, piece);
        const victim = ray[place];
        if (victim === undefined || caps.includes(victim)) continue;
        ends = false;
        caps.push(victim);
        for (const landing of ray.slice(place + 1)) {
          if (this.b[landing] !== 0) break;
          path.push(landing);
          search(landing);
          path.pop();
          if (!isKing(piece)) break;
        }
        caps.pop();
      }
      if (!ends || caps.length === 0) return;
      moves.push({ from: square, path: [...path], caps: [...caps], piece, promote: promotes(piece, at) });
    };
    // Its way may lead over the square that it has left.
    this.b[square] = 0;
    search(square);
    this.b[square] = piece;
    return moves;
  }

  /** The piece's moves without a capture. */
  simple(square: number, piece: number): CheckersMove[] {
    const moves: CheckersMove[] = [];
    for (const ray of rays[square] ?? []) {
      for (const target of ray) {
        const isBack = (target - square) * piece < 0;
        if (this.b[target] !== 0 || (isBack && !isKing(piece))) break;
        moves.push({ from: square, path: [target], caps: [], piece, promote: promotes(piece, target) });
        if (!isKing(piece)) break;
      }
    }
    return moves;
  }

  /** What the side to move may do. Captures come first. */
  legal(): CheckersMove[] {
    const captures = this.all('captures');
    if (!this.rules.forced) return [...captures, ...this.all('simple')];
    if (captures.length === 0) return this.all('simple');
    const most = Math.max(...captures.map(({ caps }) => caps.length));
    return captures.filter(({ caps }) => caps.length === most);
  }

  make(move: CheckersMove): void {
    const { caps, from, path, piece, promote } = move;
    const { b, quiet } = this;
    this.history.push({ move, b, quiet });
    this.b = b.slice();
    for (const square of [from, ...caps]) this.b[square] = 0;
    this.b[path.at(-1) ?? from] = promote ? king * piece : piece;
    this.quiet = isKing(piece) && caps.length === 0 ? quiet + 1 : 0;
    this.turn = -this.turn;
  }

  /** Takes the last move back. */
  unmake(): CheckersMove | undefined {
    const last = this.history.pop();
    if (!last) return undefined;
    this.b = last.b;
    this.quiet = last.quiet;
    this.turn = -this.turn;
    return last.move;
  }

  /** How many pieces the side has. */
  count(side: number): number {
    return this.b.reduce((sum, piece) => sum + Number(piece * side > 0), 0);
  }

  status(): CheckersStatus {
    if (this.quiet >= quietLimit) return { over: true, winner: 0, reason: 'quiet' };
    return this.legal().length > 0 ? { over: false } : { over: true, winner: -this.turn, reason: 'nomoves' };
  }

  /** The move by the numbers of the used squares, from 1 to 32. */
  notation({ caps, from, path }: CheckersMove): string {
    return [from, ...path].map(square => (square >> 1) + 1).join(caps.length > 0 ? 'x' : '-');
  }

  private all(kind: 'captures' | 'simple'): CheckersMove[] {
    const moves: CheckersMove[] = [];
    for (let square = 0; square < 64; square++) {
      const piece = this.b[square] ?? 0;
      if (piece * this.turn > 0) moves.push(...this[kind](square, piece));
    }
    return moves;
  }

  /** The place on the ray of the piece that this one can jump, if there is one; else −1. */
  private victimOn(ray: readonly number[], piece: number): number {
    const { b } = this;
    let place = 0;
    if (isKing(piece)) while (place < ray.length && b[ray[place] ?? 0] === 0) place++;
    const landing = ray[place + 1];
    if (landing === undefined || b[landing] !== 0) return -1;
    return (b[ray[place] ?? 0] ?? 0) * piece < 0 ? place : -1;
  }
}
