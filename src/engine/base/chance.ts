// Chance. Whatever draws takes its source as an argument, so that rules can be tested, and repeat where a seed is given.

/** Gives numbers from 0 up to, but not including, 1. */
export type RandomSource = () => number;

const whole = 2 ** 32;

/** A source of its own by xorshift: the same seed gives the same numbers everywhere. */
export function seededRandom(seed: number): RandomSource {
  let state = seed >>> 0 || 1;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    state >>>= 0;
    return state / whole;
  };
}

/** Another one, whose first numbers are well mixed, too, when seeds lie close together. */
export function mulberry32(seed: number): RandomSource {
  let state = seed >>> 0 || 1;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / whole;
  };
}

/** From `lo` on, and below `hi`. */
export function randomRange(lo: number, hi: number, random: RandomSource = Math.random): number {
  return lo + random() * (hi - lo);
}

/** A whole number from `lo` to `hi`, both included. */
export function randomInt(lo: number, hi: number, random: RandomSource = Math.random): number {
  return Math.floor(randomRange(lo, hi + 1, random));
}

/** One of the list by one draw; nothing, and no draw, where it is empty. */
export function pick<T>(list: readonly T[], random: RandomSource = Math.random): T | undefined {
  return list.length > 0 ? list[Math.floor(random() * list.length)] : undefined;
}

/** The list must not be empty. */
export function weightedPick<T>(
  list: readonly (readonly [value: T, weight: number])[],
  random: RandomSource = Math.random,
): T {
  let left = random() * list.reduce((sum, [, weight]) => sum + weight, 0);
  for (const [value, weight] of list) {
    left -= weight;
    if (left <= 0) return value;
  }
  const last = list.at(-1);
  if (!last) throw new RangeError('nothing to pick from');
  return last[0];
}

/** The same things in an order of chance, in a new list. */
export function shuffle<T>(list: readonly T[], random: RandomSource = Math.random): T[] {
  const shuffled = [...list];
  for (let i = shuffled.length - 1; i > 0; i--) {
    const j = randomInt(0, i, random);
    [shuffled[i], shuffled[j]] = [shuffled[j] as T, shuffled[i] as T];
  }
  return shuffled;
}
