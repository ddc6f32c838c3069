// The way through the echo cave: up the steps, between the spikes by the lights, and out by the lever's step.
import type { Leg } from '../adventurer';

export const way: readonly Leg[] = [
  { go: [3, 5, 7] },
  { go: [3, 5, 6] },
  { go: [3, 7, 4] },
  { go: [6, 7, 4] },
  { go: [6, 7, 3] },
  // Down onto the one free cell of the first row.
  { go: [8, 5, 3] },
  { go: [8, 5, 2] },
  { go: [10, 5, 2] },
  { go: [10, 5, 4] },
  { go: [12, 3, 4] },
  { go: [12, 1, 6] },
  { go: [8, 1, 8] },
  { go: [6, 1, 11] },
  { press: 'interact', wait: 0.5 },
  { go: [10, 3, 11] },
  { go: [12, 3, 11] },
];
