// The squares of a chess board, its pieces, and the steps by which they go.

export const pawn = 1;
export const knight = 2;
export const bishop = 3;
export const rook = 4;
export const queen = 5;
export const king = 6;

type Step = readonly [files: number, ranks: number];

export const knightOffsets: readonly number[] = [17, 15, 10, 6, -6, -10, -15, -17];

export const diagonalSteps: readonly Step[] = [
  [1, 1],
  [1, -1],
  [-1, 1],
  [-1, -1],
];

export const straightSteps: readonly Step[] = [
  [1, 0],
  [-1, 0],
  [0, 1],
  [0, -1],
];

export const kingSteps: readonly Step[] = [...diagonalSteps, ...straightSteps];

export function squareOf(file: number, rank: number): number {
  return rank * 8 + file;
}

export function fileOf(square: number): number {
  return square & 7;
}

export function rankOf(square: number): number {
  return square >> 3;
}

export function squareName(square: number): string {
  return `${'abcdefgh'[fileOf(square)]}${rankOf(square) + 1}`;
}

const squares = Array.from({ length: 64 }, (_, square) => square);

/** Where a knight can go from each square. */
export const knightTargets: readonly (readonly number[])[] = squares.map(from =>
  knightOffsets
    .map(offset => from + offset)
    .filter(to => to >= 0 && to < 64 && Math.abs(fileOf(to) - fileOf(from)) <= 2),
);

/** What each of the `kingSteps` adds to a square. */
export const stepOffsets = Int8Array.from(kingSteps, ([files, ranks]) => squareOf(files, ranks));

/** How many of them there are up to the edge: eight numbers for each square. */
export const stepCounts = Uint8Array.from(
  squares.flatMap(from =>
    kingSteps.map(([files, ranks]) => Math.min(room(fileOf(from), files), room(rankOf(from), ranks))),
  ),
);

/** In which direction a square lies from another: one more than the place in `kingSteps`, or 0 for none. */
export const directions = new Uint8Array(64 * 64);
for (const from of squares) {
  stepOffsets.forEach((offset, step) => {
    const count = stepCounts[from * 8 + step] ?? 0;
    for (let steps = 1; steps <= count; steps++) directions[from * 64 + from + steps * offset] = step + 1;
  });
}

function room(place: number, step: number): number {
  return step > 0 ? 7 - place : step < 0 ? place : 7;
}
