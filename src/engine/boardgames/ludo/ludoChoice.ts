// The computer's choice among the moves of a roll: it looks no further than the square where a piece ends.
import type { LudoMove, LudoState } from './ludoState';
import { atHome, homeColumnStart, isSafeSquare, trackSquare } from './ludoTrack';

/** How much chance there is in the choice; at all other levels there is none. */
const noise: Readonly<Record<string, number>> = { easy: 90, medium: 25 };

/** Nothing where there is no move. */
export function chooseLudoMove(
  state: LudoState,
  moves: readonly LudoMove[],
  level: string,
  random: () => number = Math.random,
): LudoMove | null {
  let best: LudoMove | null = null;
  let highest = Number.NEGATIVE_INFINITY;
  for (const move of moves) {
    const score = worthOf(state, move) + random() * (noise[level] ?? 0);
    if (score <= highest) continue;
    best = move;
    highest = score;
  }
  return best;
}

function worthOf(state: LudoState, { from, hit, seat, to }: LudoMove): number {
  const target = trackSquare(seat, to);
  let worth = to / 4;
  if (to === atHome) worth += 120;
  if (hit) worth += 90 + 1.5 * (state.piecesOf(hit.seat)[hit.piece] ?? 0);
  if (from < 0) worth += 65;
  if (from < homeColumnStart && to >= homeColumnStart) worth += 55;
  if (isSafeSquare(target)) worth += 25;
  return worth - 35 * state.danger(seat, target) + 30 * state.danger(seat, trackSquare(seat, from));
}
