// Where steps, jumps and slides lead from each of the 64 squares.

type Step = readonly [file: number, rank: number];

/** The ways out of a square; each names its squares from near to far. */
export type Ways = readonly (readonly number[])[];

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

/** The ways of the pieces, by square. */
export const ways = {
  jump: waysBySquare(jumps, 1),
  diagonalStep: waysBySquare(diagonals, 1),
  diagonalTwo: waysBySquare(diagonals, 2),
  diagonal: waysBySquare(diagonals, 7),
  straightStep: waysBySquare(straights, 1),
  straightTwo: waysBySquare(straights, 2),
  straightThree: waysBySquare(straights, 3),
  straight: waysBySquare(straights, 7),
  step: waysBySquare(around, 1),
  line: waysBySquare(around, 7),
};

function waysBySquare(steps: readonly Step[], range: number): readonly Ways[] {
  return Array.from({ length: 64 }, (_, from) =>
    steps.map(step => way(from, step, range)).filter(({ length }) => length),
  );
}

function way(from: number, [files, ranks]: Step, range: number): number[] {
  const squares: number[] = [];
  let file = (from & 7) + files;
  let rank = (from >> 3) + ranks;
  while (squares.length < range && file >= 0 && file < 8 && rank >= 0 && rank < 8) {
    squares.push(8 * rank + file);
    file += files;
    rank += ranks;
  }
  return squares;
}

/** Whether any piece could ever get from one square to the other in one move. */
export function isWithinReach(from: number, to: number): boolean {
  const files = Math.abs((from & 7) - (to & 7));
  const ranks = Math.abs((from >> 3) - (to >> 3));
  return files === 0 || ranks === 0 || files === ranks || files + ranks === 3;
}
