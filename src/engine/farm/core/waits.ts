// How long things take by the clock on the wall, also while nobody plays. In milliseconds.

export const waits = {
  /** A helper's way to the farm. */
  hire: 25_000,
  /** Until a felled tree stands again. */
  tree: 120_000,
  /** Between two new rocks. */
  rock: 300_000,
  /** Before the first invitation to a horde, between two, and the longest that a player may put them off. */
  firstInvite: 150_000,
  nextInvite: 600_000,
  invite: 3_600_000,
  /** Until those who were beaten dare to come back. */
  nextHorde: 300_000,
  /** A river is rid of its crocodile. */
  crocodile: 900_000,
  /** The longest between two chests. */
  chest: 840_000,
} as const;
