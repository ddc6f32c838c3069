// Chance that repeats: scenery placed from a level's seed is the same on every visit.

/** A generator of its own: each call gives the next number between 0 and 1, neither included. */
export function seededRandom(seed: number): () => number {
  let state = seed >>> 0 || 1;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    state >>>= 0;
    return state / 2 ** 32;
  };
}
