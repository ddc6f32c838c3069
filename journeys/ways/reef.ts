// Through the moon's reef: down along the lights, round the wreck for as many as open the cave, and past the lures to
// the pearl.
import type { Leg } from '../adventurer';

export const way: readonly Leg[] = [
  // The garden, and over its edge.
  { go: [0, 13, -2] },
  { go: [7, 12, -3] },
  { go: [1, 12, -9] },
  { go: [0, 9, -14] },
  // The lights in the weeds.
  { go: [9, 5, -17] },
  { go: [11, 5, -19] },
  { go: [8, 4, -24] },
  // Through the wreck, from breach to breach.
  { go: [1, 3, -26] },
  { go: [2, 3, -30] },
  { go: [-2.5, 3, -30] },
  { go: [-1, 3, -32] },
  { go: [-1, 3, -35] },
  { go: [-12, 3, -37] },
  // The cave.
  { go: [-18, 3, -37] },
  { go: [-24, 0, -37] },
  { hold: ['forward', 'dash'], seconds: 0.4 },
  // Round the hall for what wakes the pearl, without staying near a lure, and home to it.
  { go: [-31, -3, -37] },
  { go: [-33, -4, -42] },
  { go: [-36, -5, -43] },
  { go: [-41, -4, -39] },
  { go: [-43, -5, -36] },
  { go: [-41, -5, -31] },
  { go: [-35, -4, -31] },
  { go: [-32, -5, -34] },
  { go: [-34, -5, -37] },
  { go: [-38, -6.6, -37] },
];
