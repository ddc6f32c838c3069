// The morning's way up the lighthouse, on which the controls are learnt.
import type { Leg } from '../adventurer';

export const way: readonly Leg[] = [
  { go: [5, 1, 1] },
  { wait: 0.5 },
  { go: [8, 2, 1], jump: true },
  { go: [13, 0, 1] },
  { go: [16, 1, 1], jump: true },
  { go: [18, 2, 1], jump: true },
  { go: [21, 3, 1], jump: true },
  { go: [23, 4, 1], jump: true },
  // The stairs up to the lamp.
  { go: [36, 12, 1], hop: true, within: 15 },
  { go: [37.5, 13, 1], jump: true },
  { go: [40, 13, 1] },
  { wait: 3.2 },
];
