// Which of the problems that were found are worth playing, and in which order.
import { kinds } from '../../src/engine/boardgames/variant/pieces';
import { squareName, VariantChessBoard } from '../../src/engine/boardgames/variant/variantBoard';
import { pickOf } from './playOut';
import { findProblem, type Problem } from './problem';

export interface Candidate {
  readonly fen: string;
  readonly problem: Problem;
  /** Pawns that stand round their kings, as in games of people: three a side at most. */
  readonly shelter: number;
}

/** In pawns, by kind. */
const worth = [0, 1, 3, 3, 5, 9, 0];
/** How many of a kind a side begins with. */
const usualNumber = [0, 8, 2, 2, 2, 1, 1];

/** By how many pawns light may be ahead: where everything is won already, nobody looks for a mate. */
const greatestLead = 4;
const pieceNumbers = { least: 6, most: 20 };

/** A position as people get it when they play. */
export function isNatural(board: VariantChessBoard): boolean {
  const counts = new Map<number, number>();
  for (const code of board.b) if (code !== 0) counts.set(code, (counts.get(code) ?? 0) + 1);
  const all = [...counts.values()].reduce((sum, n) => sum + n, 0);
  return (
    all >= pieceNumbers.least &&
    all <= pieceNumbers.most &&
    leadOf(board) <= greatestLead &&
    [...counts].every(([code, n]) => n <= (usualNumber[Math.abs(code)] ?? 0))
  );
}

function leadOf(board: VariantChessBoard): number {
  return board.b.reduce((sum, code) => sum + Math.sign(code) * (worth[Math.abs(code)] ?? 0), 0);
}

/** Takes away what the problem doesn't need, until it has as few pieces as chance wants. */
export function tidy(board: VariantChessBoard, random: () => number): Candidate | undefined {
  const tidied = board.clone();
  let problem = findProblem(tidied);
  if (!problem) return undefined;
  const wanted = 9 + Math.floor(12 * random());
  const squares = [...tidied.b.keys()].filter(square => tidied.b[square] !== 0 && !isShelter(tidied, square));
  while (squares.length > 0 && tidied.b.filter(Boolean).length > wanted) {
    const square = pickOf(squares, random);
    squares.splice(squares.indexOf(square), 1);
    const code = tidied.b[square] ?? 0;
    if (Math.abs(code) === kinds.king) continue;
    tidied.b[square] = 0;
    const still = isNatural(tidied) ? findProblem(tidied) : undefined;
    const isSame =
      still?.mate === problem.mate && still.key.from === problem.key.from && still.key.to === problem.key.to;
    if (still && isSame && beauty(still) >= beauty(problem) - 0.5) problem = still;
    else tidied.b[square] = code;
  }
  return { fen: positionText(tidied), problem, shelter: shelterOf(tidied, 1) + shelterOf(tidied, -1) };
}

/** Whether a pawn stands there beside its king. */
function isShelter(board: VariantChessBoard, square: number): boolean {
  const code = board.b[square] ?? 0;
  const king = board.king(code);
  const [files, ranks] = [(square & 7) - (king & 7), (square >> 3) - (king >> 3)];
  return Math.abs(code) === kinds.pawn && king >= 0 && Math.abs(files) <= 1 && Math.abs(ranks) <= 1;
}

function shelterOf(board: VariantChessBoard, side: number): number {
  const pawns = [...board.b.keys()].filter(square => board.b[square] === side && isShelter(board, square));
  return Math.min(3, pawns.length);
}

export function positionText({ b }: VariantChessBoard): string {
  const rows = Array.from({ length: 8 }, (_, i) => {
    const row = [...b.slice(8 * (7 - i), 8 * (8 - i))].map(code => {
      const letter = ' pnbrqk'[Math.abs(code)] ?? ' ';
      return code > 0 ? letter.toUpperCase() : letter;
    });
    return row.join('').replace(/ +/g, gap => String(gap.length));
  });
  return `${rows.join('/')} w - - 0 1`;
}

/** What the eye enjoys: a first move that nobody expects, and many different ends. */
function beauty({ checks, key, mate, mates, offers, replies, takes, temptations }: Problem): number {
  const wrongWays = 0.5 * Math.min(5, temptations);
  const plain = (takes ? 3 : 0) + (key.promo ? 1 : 0);
  if (mate === 1) return wrongWays - plain;
  return wrongWays - plain + (checks ? 0 : 5) + (offers ? 4 : 0) + 1.5 * Math.min(4, mates) + (replies > 1 ? 1 : 0);
}

/** The most beautiful ones, but no two that are much alike. */
export function choose(found: readonly Candidate[], number: number): Candidate[] {
  const open = [...found];
  const chosen: Candidate[] = [];
  const seen = new Map<string, number>();
  while (chosen.length < number && open.length > 0) {
    const value = (candidate: Candidate): number => {
      const known = traitsOf(candidate).reduce((sum, trait) => sum + (seen.get(trait) ?? 0), 0);
      return beauty(candidate.problem) + 1.5 * candidate.shelter - 0.6 * known;
    };
    const values = open.map(value);
    const best = values.indexOf(Math.max(...values));
    chosen.push(...open.splice(best, 1));
    for (const trait of traitsOf(chosen.at(-1) as Candidate)) seen.set(trait, (seen.get(trait) ?? 0) + 1);
  }
  return chosen;
}

function traitsOf({ fen, problem: { key } }: Candidate): string[] {
  const darkKing = VariantChessBoard.fromText(fen).king(-1);
  return [`piece ${key.piece}`, `king ${squareName(darkKing)}`, `to ${squareName(key.to)}`];
}

/** How long people look for the solution, more or less. */
export function difficulty({ fen, problem }: Candidate): number {
  const { checks, key, mate, mates, offers, takes, temptations } = problem;
  const board = VariantChessBoard.fromText(fen);
  const choice = 0.05 * board.legal().length + 0.15 * board.b.filter(Boolean).length + 0.5 * temptations;
  const piece = [0, 1, 1.5, 1, 0.5, 0, 2.5][key.piece] ?? 0;
  if (mate === 1) return choice + piece;
  return choice + piece + (checks ? 0 : 4) + (offers ? 2 : 0) - (takes ? 1 : 0) + 0.5 * mates;
}
