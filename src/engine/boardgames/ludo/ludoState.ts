// A game of ludo: where the pieces are, whose turn it is, and what a roll allows.
import { atHome, inBase, isSafeSquare, ludoSeats, ludoTrack, piecesPerSeat, trackSquare } from './ludoTrack';

export interface LudoRules {
  /** Only a 6 leads out of the base; else a 1 does, too. */
  readonly needSix: boolean;
  /** Three sixes in a row lose the turn. */
  readonly threeSixes: boolean;
  /** A capture, or a piece that comes home, gives another roll. */
  readonly bonus: boolean;
}

export const usualRules: LudoRules = { needSix: true, threeSixes: true, bonus: true };

export interface LudoPiece {
  readonly seat: number;
  readonly piece: number;
}

export interface LudoMove extends LudoPiece {
  /** How far the piece has come before and after. */
  readonly from: number;
  readonly to: number;
  /** The piece that is captured, if one is. */
  readonly hit?: LudoPiece;
}

const longestRoll = 6;

export class LudoState {
  /** How far each seat's pieces have come. */
  readonly pos: number[][] = ludoSeats.map(() => Array.from({ length: piecesPerSeat }, () => inBase));
  /** The seats that take part. */
  readonly active: readonly boolean[];
  readonly rules: LudoRules;
  turn: number;
  /** Sixes that the seat to move has rolled in a row. */
  sixes = 0;

  constructor(active: readonly boolean[] = [true, true, true, true], rules: LudoRules = usualRules) {
    this.active = active;
    this.rules = rules;
    this.turn = this.firstSeat();
  }

  firstSeat(): number {
    return Math.max(0, this.active.indexOf(true));
  }

  /** The seat whose turn comes after this one's; the same if it plays alone. */
  nextSeat(seat = this.turn): number {
    const order = ludoSeats.map((_, i) => (seat + 1 + i) % ludoSeats.length);
    return order.find(next => this.active[next]) ?? seat;
  }

  /** How many of the seat's pieces are home. */
  home(seat: number): number {
    return this.piecesOf(seat).filter(progress => progress >= atHome).length;
  }

  done(seat: number): boolean {
    return this.home(seat) === piecesPerSeat;
  }

  /** How far the seat's pieces have come together. */
  progress(seat: number): number {
    return this.piecesOf(seat).reduce((sum, progress) => sum + Math.max(0, progress + 1), 0);
  }

  moves(seat: number, die: number): LudoMove[] {
    const moves: LudoMove[] = [];
    let comesOut = false;
    for (const [piece, from] of this.piecesOf(seat).entries()) {
      const leaves = from < 0;
      // One piece in the base is as good as another.
      if (leaves && (comesOut || !this.opensBase(die))) continue;
      const to = leaves ? 0 : from + die;
      if (from >= atHome || to > atHome) continue;
      comesOut ||= leaves;
      const hit = this.hitBy(seat, trackSquare(seat, to));
      moves.push({ seat, piece, from, to, ...(hit && { hit }) });
    }
    return moves;
  }

  apply({ hit, piece, seat, to }: LudoMove): void {
    this.piecesOf(seat)[piece] = to;
    if (hit) this.piecesOf(hit.seat)[hit.piece] = inBase;
  }

  /** Counts the sixes that come in a row, and tells whether this roll loses the turn. */
  countRoll(die: number): boolean {
    this.sixes = die === 6 ? this.sixes + 1 : 0;
    return this.rules.threeSixes && this.sixes === 3;
  }

  /** Whether the seat rolls again after this roll, and after what it has done with it. */
  rollsAgain(die: number, move?: LudoMove): boolean {
    return die === 6 || (this.rules.bonus && (move?.hit !== undefined || move?.to === atHome));
  }

  /** Gives the turn to the next seat. */
  pass(): void {
    this.sixes = 0;
    this.turn = this.nextSeat();
  }

  /** How many opposing pieces are one roll behind this square of the track. */
  danger(seat: number, square: number): number {
    if (square < 0 || isSafeSquare(square)) return 0;
    return this.opponents(seat).flatMap(other => {
      return this.piecesOf(other).filter(progress => {
        const at = trackSquare(other, progress);
        const behind = (square - at + ludoTrack.length) % ludoTrack.length;
        return at >= 0 && behind >= 1 && behind <= longestRoll;
      });
    }).length;
  }

  piecesOf(seat: number): number[] {
    return this.pos[seat] ?? [];
  }

  private opensBase(die: number): boolean {
    return die === 6 || (die === 1 && !this.rules.needSix);
  }

  private opponents(seat: number): number[] {
    return ludoSeats.map((_, other) => other).filter(other => other !== seat && this.active[other]);
  }

  /** Whom a piece of this seat captures on this square: one piece, of the last opponent who stands there. */
  private hitBy(seat: number, square: number): LudoPiece | undefined {
    if (square < 0 || isSafeSquare(square)) return undefined;
    const standing = this.opponents(seat).map(other => {
      return {
        seat: other,
        piece: this.piecesOf(other).findIndex(progress => trackSquare(other, progress) === square),
      };
    });
    return standing.findLast(({ piece }) => piece >= 0);
  }
}
