// How everybody who has played here stands.
import type { ChessMatchRecord } from './matchLog';

export interface Standing {
  readonly name: string;
  wins: number;
  losses: number;
  draws: number;
  /** Seconds of the shortest win. */
  best: number | undefined;
}

/** Most wins first, then fewest losses. Names are told apart as they are written. */
export function playerStandings(log: readonly ChessMatchRecord[]): Standing[] {
  const standings = new Map<string, Standing>();
  const of = (name: string): Standing => {
    const standing = standings.get(name) ?? { name, wins: 0, losses: 0, draws: 0, best: undefined };
    standings.set(name, standing);
    return standing;
  };
  for (const { dark, light, time, winner } of log) {
    if (winner === 0) {
      of(light).draws++;
      of(dark).draws++;
      continue;
    }
    const [first, second] = winner > 0 ? [of(light), of(dark)] : [of(dark), of(light)];
    first.wins++;
    first.best = Math.min(first.best ?? time, time);
    second.losses++;
  }
  return [...standings.values()].sort((a, b) => b.wins - a.wins || a.losses - b.losses);
}
