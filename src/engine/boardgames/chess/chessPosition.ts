// The pieces on a chess board and where they can go. For one move the computer looks at millions of positions, so here
// a move is a number, and nothing is created.
import {
  bishop,
  directions,
  king,
  knight,
  knightTargets,
  pawn,
  queen,
  rook,
  stepCounts,
  stepOffsets,
} from './chessSquares';

// A move holds its squares in six bits each, and in three more what it does besides: the kind of piece that a pawn
// becomes, or one of these.
export const inPassing = pawn;
export const withRook = king;

/** No position has more moves. */
export const mostMoves = 256;

const promotions = [queen, knight, rook, bishop] as const;

export function packMove(from: number, to: number, extra: number): number {
  return from | (to << 6) | (extra << 12);
}

export class ChessPosition {
  /** The piece on each square: 1 pawn to 6 king, negative for the dark side, 0 for none. */
  readonly b = new Int8Array(64);
  /** 1 light, −1 dark. */
  turn = 1;
  /** Who may still castle: 1 and 2 light to the king's and the queen's side, 4 and 8 dark. */
  castling = 15;
  /** The square that a pawn has just skipped, or −1. */
  ep = -1;
  /** Moves since the last one of a pawn, or that took something. */
  half = 0;
  readonly kings: [light: number, dark: number] = [4, 60];

  /** For each move played, what can't be worked back from it. */
  private readonly past: number[] = [];

  // What stands round the king of the side that plays, as `lookRound` has found it.
  private checks = 0;
  private checker = -1;
  private pins = 0;
  private readonly pinned = new Int8Array(8);

  kingOf(side: number): number {
    return side > 0 ? this.kings[0] : this.kings[1];
  }

  attacked(square: number, by: number): boolean {
    const { b } = this;
    const pawns = square - 8 * by;
    if (pawns >= 0 && pawns < 64) {
      if ((square & 7) > 0 && b[pawns - 1] === by) return true;
      if ((square & 7) < 7 && b[pawns + 1] === by) return true;
    }
    for (const from of knightTargets[square] as readonly number[]) if (b[from] === by * knight) return true;
    for (let step = 0; step < 8; step++) {
      const count = stepCounts[square * 8 + step] as number;
      const offset = stepOffsets[step] as number;
      const slider = by * (step < 4 ? bishop : rook);
      for (let steps = 1, at = square + offset; steps <= count; steps++, at += offset) {
        const piece = b[at] as number;
        if (piece === 0) continue;
        if (piece === slider || piece === by * queen || (steps === 1 && piece === by * king)) return true;
        break;
      }
    }
    return false;
  }

  /** Writes the moves into the list, from `start` on, and gives their end. */
  generate(moves: Int32Array, start: number, capturesOnly: boolean, legalOnly: boolean): number {
    const { b, turn } = this;
    let end = start;
    if (legalOnly) this.lookRound();
    for (let from = 0; from < 64; from++) {
      const kind = (b[from] as number) * turn;
      if (kind <= 0) continue;
      const first = end;
      if (kind === pawn) end = this.addPawn(moves, end, from, capturesOnly);
      else if (kind === knight) end = this.addKnight(moves, end, from, capturesOnly);
      else if (kind === king) {
        end = this.addKing(moves, end, from, capturesOnly, legalOnly);
        continue;
      } else end = this.addSlider(moves, end, from, kind, capturesOnly);
      if (legalOnly) {
        const isPinned = this.isPinned(from);
        if (isPinned || this.checks > 0 || (kind === pawn && this.ep >= 0)) {
          end = this.keepLegal(moves, first, end, isPinned);
        }
      }
    }
    return end;
  }

  play(move: number): void {
    const { b, turn, ep } = this;
    const from = move & 63;
    const to = (move >> 6) & 63;
    const extra = (move >> 12) & 7;
    const piece = b[from] as number;
    const captured = b[to] as number;
    this.past.push((captured + 6) | (this.castling << 4) | ((ep + 1) << 8) | (this.half << 15));

    b[to] = piece;
    b[from] = 0;
    this.half++;
    this.ep = -1;
    if (piece === turn) {
      this.half = 0;
      if (extra === inPassing) b[to - 8 * turn] = 0;
      else if (extra > 0) b[to] = turn * extra;
      else if (to - from === 16 || from - to === 16) this.ep = (from + to) >> 1;
    } else if (piece === turn * king) {
      this.kings[turn > 0 ? 0 : 1] = to;
      this.castling &= turn > 0 ? ~3 : ~12;
      if (extra === withRook) {
        b[to > from ? from + 3 : from - 4] = 0;
        b[(from + to) >> 1] = turn * rook;
      }
    }
    if (captured !== 0) this.half = 0;
    if (this.castling !== 0) this.castling &= (keptRights[from] as number) & (keptRights[to] as number);
    this.turn = -turn;
  }

  /** Takes back the last move that was played. */
  unplay(move: number): void {
    const { b } = this;
    const past = this.past.pop();
    if (past === undefined) return;
    const turn = -this.turn;
    const from = move & 63;
    const to = (move >> 6) & 63;
    const extra = (move >> 12) & 7;
    const piece = b[to] as number;
    b[from] = piece;
    b[to] = (past & 15) - 6;
    if (piece === turn * king) {
      this.kings[turn > 0 ? 0 : 1] = from;
      if (extra === withRook) {
        b[(from + to) >> 1] = 0;
        b[to > from ? from + 3 : from - 4] = turn * rook;
      }
    } else if (extra > 0) {
      b[from] = turn;
      if (extra === inPassing) b[to - 8 * turn] = -turn;
    }
    this.turn = turn;
    this.castling = (past >> 4) & 15;
    this.ep = ((past >> 8) & 127) - 1;
    this.half = past >> 15;
  }

  private addPawn(moves: Int32Array, start: number, from: number, capturesOnly: boolean): number {
    const { b, turn } = this;
    const ahead = from + 8 * turn;
    const isLast = ahead < 8 || ahead > 55;
    let end = start;
    if (b[ahead] === 0) {
      if (isLast) end = addPromotions(moves, end, from, ahead);
      else if (!capturesOnly) {
        moves[end++] = packMove(from, ahead, 0);
        const isHome = turn > 0 ? from < 16 : from > 47;
        if (isHome && b[ahead + 8 * turn] === 0) moves[end++] = packMove(from, ahead + 8 * turn, 0);
      }
    }
    for (let side = -1; side <= 1; side += 2) {
      if ((from & 7) === (side < 0 ? 0 : 7)) continue;
      const to = ahead + side;
      if ((b[to] as number) * turn < 0) {
        if (isLast) end = addPromotions(moves, end, from, to);
        else moves[end++] = packMove(from, to, 0);
      } else if (to === this.ep) moves[end++] = packMove(from, to, inPassing);
    }
    return end;
  }

  private addKnight(moves: Int32Array, start: number, from: number, capturesOnly: boolean): number {
    const { b, turn } = this;
    let end = start;
    for (const to of knightTargets[from] as readonly number[]) {
      const taken = (b[to] as number) * turn;
      if (taken < 0 || (taken === 0 && !capturesOnly)) moves[end++] = packMove(from, to, 0);
    }
    return end;
  }

  private addSlider(moves: Int32Array, start: number, from: number, kind: number, capturesOnly: boolean): number {
    const { b, turn } = this;
    let end = start;
    const last = kind === bishop ? 4 : 8;
    for (let step = kind === rook ? 4 : 0; step < last; step++) {
      const offset = stepOffsets[step] as number;
      let to = from;
      for (let left = stepCounts[from * 8 + step] as number; left > 0; left--) {
        to += offset;
        const taken = (b[to] as number) * turn;
        if (taken > 0) break;
        if (taken < 0) {
          moves[end++] = packMove(from, to, 0);
          break;
        }
        if (!capturesOnly) moves[end++] = packMove(from, to, 0);
      }
    }
    return end;
  }

  private addKing(moves: Int32Array, start: number, from: number, capturesOnly: boolean, legalOnly: boolean): number {
    const { b, turn } = this;
    let end = start;
    // The king doesn't hide from a slider behind himself.
    b[from] = 0;
    for (let step = 0; step < 8; step++) {
      if (stepCounts[from * 8 + step] === 0) continue;
      const to = from + (stepOffsets[step] as number);
      const taken = (b[to] as number) * turn;
      if (taken > 0 || (taken === 0 && capturesOnly)) continue;
      if (!legalOnly || !this.attacked(to, -turn)) moves[end++] = packMove(from, to, 0);
    }
    b[from] = turn * king;
    return capturesOnly || this.castling === 0 ? end : this.addCastling(moves, end, from);
  }

  private addCastling(moves: Int32Array, start: number, home: number): number {
    const { b, turn } = this;
    const rights = turn > 0 ? this.castling & 3 : this.castling >> 2;
    if (rights === 0 || home !== (turn > 0 ? 4 : 60) || this.attacked(home, -turn)) return start;
    let end = start;
    if (
      (rights & 1) !== 0 &&
      b[home + 3] === turn * rook &&
      b[home + 1] === 0 &&
      b[home + 2] === 0 &&
      !this.attacked(home + 1, -turn) &&
      !this.attacked(home + 2, -turn)
    ) {
      moves[end++] = packMove(home, home + 2, withRook);
    }
    if (
      (rights & 2) !== 0 &&
      b[home - 4] === turn * rook &&
      b[home - 1] === 0 &&
      b[home - 2] === 0 &&
      b[home - 3] === 0 &&
      !this.attacked(home - 1, -turn) &&
      !this.attacked(home - 2, -turn)
    ) {
      moves[end++] = packMove(home, home - 2, withRook);
    }
    return end;
  }

  /** Finds who gives check to the side that plays, and which of its pieces can't leave their line to the king. */
  private lookRound(): void {
    const { b, turn } = this;
    const home = this.kingOf(turn);
    this.checks = 0;
    this.pins = 0;
    const pawns = home + 8 * turn;
    if (pawns >= 0 && pawns < 64) {
      if ((home & 7) > 0 && b[pawns - 1] === -turn) this.addCheck(pawns - 1);
      if ((home & 7) < 7 && b[pawns + 1] === -turn) this.addCheck(pawns + 1);
    }
    for (const from of knightTargets[home] as readonly number[]) if (b[from] === -turn * knight) this.addCheck(from);
    for (let step = 0; step < 8; step++) {
      const offset = stepOffsets[step] as number;
      const slider = -turn * (step < 4 ? bishop : rook);
      let shield = -1;
      let at = home;
      for (let left = stepCounts[home * 8 + step] as number; left > 0; left--) {
        at += offset;
        const piece = b[at] as number;
        if (piece === 0) continue;
        if (piece * turn > 0) {
          if (shield >= 0) break;
          shield = at;
        } else {
          if (piece === slider || piece === -turn * queen) {
            if (shield < 0) this.addCheck(at);
            else this.pinned[this.pins++] = shield;
          }
          break;
        }
      }
    }
  }

  private addCheck(from: number): void {
    this.checks++;
    this.checker = from;
  }

  private isPinned(square: number): boolean {
    for (let pin = 0; pin < this.pins; pin++) if (this.pinned[pin] === square) return true;
    return false;
  }

  /** Moves what is legal of one piece's moves to the front, and gives its end. */
  private keepLegal(moves: Int32Array, start: number, end: number, isPinned: boolean): number {
    const home = this.kingOf(this.turn);
    let kept = start;
    for (let place = start; place < end; place++) {
      const move = moves[place] as number;
      const to = (move >> 6) & 63;
      const isLegal =
        move >> 12 === inPassing
          ? this.isSafeAfter(move)
          : (!isPinned || directions[home * 64 + to] === directions[home * 64 + (move & 63)]) &&
            (this.checks === 0 || (this.checks === 1 && this.answersCheck(home, to)));
      if (isLegal) moves[kept++] = move;
    }
    return kept;
  }

  /** Whether a piece on this square takes the one that gives check, or stands in its way. */
  private answersCheck(home: number, to: number): boolean {
    const { checker } = this;
    if (to === checker) return true;
    const direction = directions[home * 64 + checker];
    return direction !== 0 && directions[home * 64 + to] === direction && directions[to * 64 + checker] === direction;
  }

  private isSafeAfter(move: number): boolean {
    const { turn } = this;
    this.play(move);
    const isSafe = !this.attacked(this.kingOf(turn), -turn);
    this.unplay(move);
    return isSafe;
  }
}

function addPromotions(moves: Int32Array, start: number, from: number, to: number): number {
  let end = start;
  for (const kind of promotions) moves[end++] = packMove(from, to, kind);
  return end;
}

/** Which rights to castle stay when a piece leaves this square, or is taken there. */
const keptRights = new Uint8Array(64).fill(15);
keptRights[0] = 15 & ~2;
keptRights[7] = 15 & ~1;
keptRights[56] = 15 & ~8;
keptRights[63] = 15 & ~4;
