// Finds the chess problems of a game: `npx tsx tools/findPuzzles.ts games/farol/puzzles.json`. The computer plays against
// itself, and keeps the prettiest positions in which there is one way to mate in one or in two. Another seed and another
// number of games, given after the file, find others.
import { createHash } from 'node:crypto';
import { writeFileSync } from 'node:fs';
import { seededRandom } from '../src/engine/base/chance';
import type { Puzzle } from '../src/engine/boardgames/puzzles/puzzleList';
import { moveKey } from '../src/engine/boardgames/variant/variantBoard';
import { type Candidate, choose, difficulty, isNatural, tidy } from './puzzles/choice';
import { playOut } from './puzzles/playOut';
import { findProblem } from './puzzles/problem';

const numbers = { 1: 40, 2: 60 } as const;

const [file, seed = '1', games = '6000'] = process.argv.slice(2);
if (!file) throw new Error('Which file shall it write?');

const found = new Map<string, Candidate>();
for (let game = 0; game < Number(games); game++) {
  // Each game has its own chance, so that more games only add to what fewer have found.
  const random = seededRandom(Number(seed) * 1_000_003 + game * 7919);
  for (const board of playOut(random)) {
    if (board.turn < 0 || !isNatural(board) || !findProblem(board)) continue;
    const candidate = tidy(board, random);
    // Two positions of one game are much the same: the later one with the same solution replaces the first.
    if (candidate) found.set(`${game} ${candidate.problem.mate} ${moveKey(candidate.problem.key)}`, candidate);
  }
}

const puzzles: Puzzle[] = ([1, 2] as const).flatMap(mate => {
  const candidates = [...found.values()].filter(({ problem }) => problem.mate === mate);
  console.log(`${candidates.length} mates in ${mate}`);
  const chosen = choose(candidates, numbers[mate]).sort((a, b) => difficulty(a) - difficulty(b));
  return chosen.map(({ fen, problem: { key } }) => ({ id: idOf(fen), mate, fen, key: moveKey(key) }));
});
writeFileSync(file, `${JSON.stringify({ puzzles }, null, 2)}\n`);

/** The same for the same position: what players have solved stays solved when others are added. */
function idOf(fen: string): string {
  return createHash('sha256').update(fen).digest('hex').slice(0, 8);
}
