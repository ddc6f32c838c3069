// The way up the hill of winds: to the green crystal, the blue one, round the world's corner and to the windmill.
import type { Leg } from '../adventurer';

export const way: readonly Leg[] = [
  // Up the first steps, through the pond, and onto the blob.
  { go: [5, 1, 2] },
  { go: [7, 2, 2], jump: true },
  { go: [10, 4, 2], jump: true },
  { go: [13, 2, 2] },
  { go: [16, 4, 2], jump: true },
  { go: [18, 4, 2] },
  { go: [24, 4, 2], hop: true },
  // The lever's bridge, and the green crystal behind it.
  { go: [25, 4, 2] },
  { press: 'interact', wait: 0.6 },
  { go: [34, 2, 2] },
  { press: 'green', wait: 0.3 },
  { go: [37, 2, 2] },
  { go: [41, 2, 2], jump: true },
  { go: [44, 3, 2], jump: true },
  // The blue crystal, and up from the box that throws.
  { go: [46, 5, 2], jump: true },
  { press: 'blue', wait: 0.3 },
  { go: [51, 12, 2], jump: true },
  // What is too far is beside her once the world has turned.
  { press: 'rotateRight', wait: 0.8 },
  { go: [40, 12, -4] },
  { press: 'rotateLeft', wait: 0.8 },
  { go: [34, 12, -3], hop: true, near: 0.2 },
  { go: [27, 12, -8], jump: true },
  { press: 'green', wait: 0.3 },
  { go: [22, 12, -8], hop: true },
  { press: 'blue', wait: 0.3 },
  { go: [18, 18, -8], jump: true },
  { go: [5, 18, -8] },
  { press: 'rotateRight', wait: 0.8 },
  { go: [1, 18, -5] },
];
