// Chance that is the same everywhere for the same seed: all that an undersea ground is made of follows from it.

/** A stream of numbers from 0 up to 1. */
export type Draw = () => number;

export function mulberry32(seed: number): Draw {
  let state = seed >>> 0 || 1;
  return () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}
