// Through the moon's reef: down along the lights, through the wreck, into the cave and past the lures to the pearl.
import type { Leg } from '../adventurer';

export const way: readonly Leg[] = [
  { go: [0, 12.5, -8] },
  { go: [0, 11, -12] },
  { go: [0, 5, -20] },
  { go: [0, 3, -26] },
  { go: [-2.5, 3, -30] },
  { go: [-1, 3, -33] },
  { go: [-4, 3, -36.5] },
  { go: [-12, 3, -37] },
  { go: [-18, 3, -37] },
  { go: [-24, 0, -37] },
  { hold: ['forward', 'dash'], seconds: 0.4 },
  { go: [-30, -2, -37] },
  { go: [-36, -6, -37] },
  { go: [-38, -6.8, -37] },
];
