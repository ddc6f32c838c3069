// Which matches count: one that somebody gives up at its very beginning was not played.

/** Source texts of the ends that players make by themselves. */
const givenUp: readonly string[] = ['o adversário desistiu', 'acordo entre os jogadores'];

/** Each side has moved twice. */
const leastMoves = 4;

/** Whether the match counts for records, statistics and achievements. The reason of its end is a source text. */
export function wasPlayed(moves: number, reason: string): boolean {
  return moves >= leastMoves || !givenUp.includes(reason);
}
