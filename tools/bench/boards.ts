// How fast chess is counted and played by the computer, beside the packages that people use for chess in a page.
import { Chess } from 'chess.js';
import { Chess as OpsChess } from 'chessops/chess';
import { perft } from 'chessops/debug';
import type { Browser } from 'playwright-core';
import { ChessBoard } from '../../src/engine/boardgames/chess/chessBoard';
import {
  chooseAhead,
  chooseChessMove,
  hard,
  orderChessMoves,
  thinkAhead,
} from '../../src/engine/boardgames/chess/chessSearch';
import { median, percentile } from './figures';
import { serveFarol } from './pages';
import { chessFrames } from './playChess';

/** From the first position, in so many moves, there are so many ways to play. */
const linesDepth = 4;
/**
 * Belongs to `linesDepth`: whoever changes the depth must change this count too, or `countAll`
 * throws in its first round.
 */
const lines = 197_281;
const rounds = 12;
const matches = 20;

type Counter = [who: string, how: string, count: () => number];

/**
 * All rounds count from this one board, so `countLines` has to leave it as it found it.
 */
const start = ChessBoard.initial();
const ruleGame = new Chess();
const opsGame = OpsChess.default();

const counters: Counter[] = [
  ['ChessBoard', 'legal, make and unmake', () => countLines(start, linesDepth)],
  ['chess.js', 'its own perft', () => ruleGame.perft(linesDepth)],
  ['chessops', 'its own perft', () => perft(opsGame, linesDepth)],
];

/** Moves from the first position to one in the middle of a game, in which much is under attack. */
const middleGame = ['e4', 'e5', 'Nf3', 'Nc6', 'Bc4', 'Bc5', 'Nc3', 'Nf6', 'd3', 'd6', 'Bg5', 'h6', 'Bh4', 'Bg4'];

export async function benchBoards(browser: Browser): Promise<void> {
  countAll();
  think();
  playEasy();
  const game = await serveFarol();
  const frames = await chessFrames(browser, game.address);
  game.stop();
  console.log('\nWhat the page’s frames cost in scripts while the computer thinks: nothing is painted\n');
  row('frames', `${frames.length}`);
  row('median (ms)', median(frames).toFixed(1));
  row('99th percentile', percentile(frames, 99).toFixed(1));
  row('longest', Math.max(...frames).toFixed(1), '8');
}

/** In turns, so that whatever else the machine does meets all of them. */
function countAll(): void {
  // Infinity lets the first measured time win whatever it is; after that only a shorter one
  // replaces it.
  const fastest = new Map(counters.map(([who]) => [who, Infinity]));
  for (let round = 0; round < rounds; round++) {
    for (const [who, , count] of counters) {
      const began = performance.now();
      const found = count();
      const time = performance.now() - began;
      // A speed means something only for a right answer, so a counter that finds another number
      // ends the bench.
      if (found !== lines) throw new Error(`${who} counts ${found} lines of play, not ${lines}.`);
      fastest.set(who, Math.min(fastest.get(who) ?? time, time));
    }
  }
  console.log(
    `\nThe ${lines} ways to play ${linesDepth} moves, counted in the fastest way that each has, best of ${rounds}\n`,
  );
  for (const [who, how] of counters) {
    // Lines by milliseconds are thousands a second, and a further 1000 makes them millions:
    // 197,281 lines in 10 ms give 19.7.
    const perSecond = lines / (fastest.get(who) ?? Infinity) / 1000;
    row(`${who} (${how})`, `${perSecond.toFixed(1)}`, 'million a second');
  }
}

function countLines(board: ChessBoard, depth: number): number {
  const moves = board.legal();
  // The last moves are counted without being made. At depth 2 the first position makes its 20
  // moves and adds the 20 replies to each, which gives 400.
  if (depth === 1) return moves.length;
  let count = 0;
  for (const move of moves) {
    board.make(move, false);
    count += countLines(board, depth - 1);
    // The whole recursion shares one board, so each move is taken back before the next is made.
    // Otherwise the next one would be played from a position it was not listed for.
    board.unmake();
  }
  return count;
}

function think(): void {
  const board = ChessBoard.initial();
  // The copy keeps the first position. The moves below change `board` itself, which joins the list
  // only when they are all made.
  const positions = [board.clone()];
  for (const name of middleGame) {
    // The names are looked up among the legal moves of the moment, so `middleGame` must stay a
    // playable sequence in English notation.
    const move = board.legal().find(move => board.san(move, 'en') === name);
    if (!move) throw new Error(`${name} can't be played.`);
    board.make(move);
  }
  positions.push(board);
  console.log(
    `\nThe computer on its highest level, which thinks for ${hard.budget / 1000} s and looks ${hard.deepest} moves ahead at most\n`,
  );
  positions.forEach((position, place) => {
    const began = performance.now();
    // The time measured around this line also holds the listing and ordering of the moves, not the
    // search alone.
    const { depth, nodes } = thinkAhead(position, orderChessMoves(position.legal()), hard);
    const seconds = (performance.now() - began) / 1000;
    const where = place === 0 ? 'first move' : 'middle of a game';
    row(`${where}: moves ahead`, `${depth}`, `${hard.deepest}`);
    row('  seconds', seconds.toFixed(2));
    // For example, 3,000,000 nodes in 2 seconds show as 1.50.
    row('  million moves tried a second', (nodes / seconds / 1e6).toFixed(2));
  });
}

/** The highest level against the lowest, on either side in turns. It thinks only for a part of its time. */
function playEasy(): void {
  // A copy, so that `hard` keeps its full budget for whoever else reads it.
  const hurried = { ...hard, budget: hard.budget / 10 };
  let won = 0;
  const openings = new Set<string>();
  for (let match = 0; match < matches; match++) {
    // Even matches give the strong player side 1, odd ones side -1: with 20 matches, ten each.
    const strong = match % 2 === 0 ? 1 : -1;
    const board = ChessBoard.initial();
    let status = board.status();
    while (!status.over) {
      const moves = orderChessMoves(board.legal());
      const move = board.turn === strong ? chooseAhead(board, moves, hurried) : chooseChessMove(board, 'easy');
      if (!move) throw new Error('A match that goes on has a move.');
      // The move is named before it is made, since its notation depends on the position it is
      // played from. Only matches with the strong player on side 1 count here, so at most ten
      // different openings can come up.
      if (board.history.length === 0 && strong > 0) openings.add(board.san(move));
      board.make(move);
      status = board.status();
    }
    // A draw counts as little as a loss: the side that won has to be the strong one.
    if (status.winner === strong) won++;
  }
  console.log(`\nThe highest level against the lowest, in a tenth of its time\n`);
  row('matches won', `${won}`, `${matches}`);
  row('ways to open them', `${openings.size}`);
}

function row(what: string, value: string, goal = ''): void {
  console.log(what.padEnd(44) + value.padStart(8) + goal.padStart(8));
}
