// What a position of chess is worth, by its pieces and where they stand.
import type { ChessPosition } from './chessPosition';
import { king, queen, rook } from './chessSquares';
import { endgameKingTable, pieceSquareTables, pieceValues } from './chessTables';

export interface Weight {
  /** For the light side, with the kings as they stand well before the endgame. */
  worth: number;
  /** Of all rooks and queens. */
  force: number;
}

/** One queen and one rook in all. */
const endgameForce = 1400;

/** A piece's worth on each square for the light side: 64 numbers for each piece from −6 to 6. */
const worths = new Int32Array(13 * 64);

/** What a king's place is worth more in the endgame than before. */
const endgameKings = new Int32Array(13 * 64);

for (let kind = 1; kind <= king; kind++) {
  for (let square = 0; square < 64; square++) {
    // Tables begin at the far rank. The dark side sees the board mirrored from top to bottom only.
    const lightPlace = square ^ 56;
    const place = pieceSquareTables[kind]?.[lightPlace] ?? 0;
    const worth = (pieceValues[kind] ?? 0) + place;
    worths[worthPlace(kind, square)] = worth;
    worths[worthPlace(-kind, lightPlace)] = -worth;
    if (kind !== king) continue;
    const change = (endgameKingTable[lightPlace] ?? 0) - place;
    endgameKings[worthPlace(king, square)] = change;
    endgameKings[worthPlace(-king, lightPlace)] = -change;
  }
}

function worthPlace(piece: number, square: number): number {
  return (piece + 6) * 64 + square;
}

export function worthOf(piece: number, square: number): number {
  return worths[worthPlace(piece, square)] as number;
}

export function forceOf(piece: number): number {
  const kind = Math.abs(piece);
  return kind === rook || kind === queen ? (pieceValues[kind] as number) : 0;
}

/** The sums over all pieces; a search keeps them up to date from move to move. */
export function weighPieces({ b }: ChessPosition): Weight {
  let worth = 0;
  let force = 0;
  b.forEach((piece, square) => {
    worth += worthOf(piece, square);
    force += forceOf(piece);
  });
  return { worth, force };
}

/** What the position is worth to the side that plays. */
export function balance({ turn, kings }: ChessPosition, { worth, force }: Weight): number {
  if (force > endgameForce) return worth * turn;
  const light = endgameKings[worthPlace(king, kings[0])] as number;
  const dark = endgameKings[worthPlace(-king, kings[1])] as number;
  return (worth + light + dark) * turn;
}

export function evaluateChess(board: ChessPosition): number {
  return balance(board, weighPieces(board));
}
