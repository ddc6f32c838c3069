// Through the moon's reef: along the lights, which wake the pearl and lead to it.
import type { Leg } from '../adventurer';

export const way: readonly Leg[] = [
  // The garden, and down its slope.
  { go: [-35.3, 7.1, 33.3] },
  { go: [-26, 8, 31.8] },
  { go: [-16.1, 9.9, 33.6] },
  { go: [-5.8, 9.3, 35.1] },
  // Through the wreck, from breach to breach.
  { go: [0.2, 4.7, 29.9] },
  { go: [-1, 2, 20.7] },
  { go: [4.9, 2.5, 12.6] },
  // Round the pillars.
  { go: [14.6, 4.7, 10] },
  { go: [24.7, 4.5, 12.1] },
  { go: [33.1, 4, 6.4] },
  { go: [36.1, 2.6, -3.3] },
  { go: [33.4, 3.1, -13.2] },
  { go: [27, 4.2, -21.3] },
  // Through the weeds.
  { go: [18.4, 5.4, -27.1] },
  { go: [8.6, 6.5, -30.1] },
  { go: [-1.5, 4.9, -28.1] },
  { go: [-10.8, 8.3, -30.3] },
  { go: [-20.7, 10.3, -29.8] },
  { go: [-29.1, 8.8, -24] },
  // Home to the hollow, and to the pearl.
  { go: [-33.5, 6.5, -15] },
  { go: [-32.9, 5.4, -4.7] },
  { go: [-27.8, 1.4, 3.4] },
  { go: [-19.2, -1.1, 8.5] },
  { go: [-9.3, -0.8, 6.9] },
  { go: [-5.7, -1.4, 3.3] },
  { go: [-1, -3.6, -4], near: 1 },
  // The piece of crystal rises out of it.
  { wait: 4 },
];
