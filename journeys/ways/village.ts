// The way through the snow village: three embers for the lamps, then up the cliff with the red crystal. Between the first
// ember and the others there is time to look in at the school.
import type { Leg } from '../adventurer';

/** As far as the school's front, with the first ember. */
export const toSchool: readonly Leg[] = [
  // Rosa, in the square, tells what is missing.
  { go: [9, 1, 9] },
  { go: [6, 1, 7] },
  { press: 'interact' },
  { listen: true },
  // The ember in the baker's oven.
  { go: [4, 1, -3] },
  { go: [4, 2, -6] },
  { go: [4, 2, -9] },
  { go: [4, 2, -6] },
  { go: [4, 1, -3] },
  { go: [8, 1, 8] },
  { go: [12, 0, 12] },
  { go: [15, 0, 13] },
];

export const throughDoor: readonly Leg[] = [{ go: [15, 0, 11] }];

export const way: readonly Leg[] = [
  { go: [12, 0, 12] },
  { go: [8, 1, 8] },
  // Over the ice and up the tower, whose stairs have a gap.
  { go: [7, 1, -2] },
  { go: [11, 1, -1] },
  { go: [16, 0, -4] },
  { go: [17, 0, -5.5] },
  { go: [20.1, 3, -5.5] },
  { go: [22.9, 4, -5.5], jump: true, near: 0.5 },
  { go: [24.5, 5, -5.5] },
  { go: [24.5, 7, -9.5] },
  { go: [21, 7, -9] },
  { go: [21, 0, -4] },
  { go: [16, 0, -2] },
  { go: [11, 1, -1] },
  { go: [4, 1, 5] },
  // Through the wood, faster than its critters, to the ember at the campfire.
  { go: [-1, 1, 9] },
  { go: [-1, 1, 13] },
  { go: [-5, 1, 15] },
  { go: [-8, 1, 19], near: 1 },
  { go: [-10, 1, 23] },
  { go: [-9, 1, 20], near: 1 },
  { go: [-5, 1, 15], near: 1 },
  { go: [-1, 1, 12] },
  { go: [-1, 1, 9] },
  // The lamps come on, and the crystal wakes.
  { go: [4, 1, 6] },
  { press: 'interact' },
  { listen: true },
  { wait: 1 },
  { go: [4, 1, -1] },
  { go: [-4, 1, -4] },
  { go: [-8.5, 1, -9] },
  { press: 'red', wait: 0.3 },
  { go: [-8.5, 4, -13] },
  { go: [-11, 4, -13] },
  // Past the guard's friend to the guard, who has the key.
  { go: [-15, 4, -17.5], near: 1 },
  { go: [-19.5, 5, -19.5], near: 1 },
  { go: [-22, 6, -22] },
  { hunt: 'gelao' },
  { wait: 1 },
  { go: [-32, 6, -32] },
];
