// The way through the forge: the levers of both bridges under the goo and behind the fire, and past the big ember and its
// fire to the smith.
import type { Leg } from '../adventurer';

function fight(tag: string, atMost = 15): Leg {
  return { cast: tag, near: 1.7, atMost };
}

const sweep: readonly Leg[] = [
  { press: 'attack', wait: 0.4 },
  { press: 'attack', wait: 0.4 },
];
const pull: Leg = { press: 'interact', wait: 1.5 };
const drink: Leg = { press: 'interact', wait: 0.2 };

export const way: readonly Leg[] = [
  { go: [36, 1, 42] },
  fight('vale'),
  { go: [25, 1, 42], within: 12 },
  { go: [23, 1, 38.2], near: 0.2 },
  { take: 'broom' },
  ...sweep,
  { take: 'weapon' },
  { go: [23, 1, 37] },
  pull,
  { go: [25, 1, 36] },
  { go: [25, 3, 26] },
  // Over the fire, as one may without water.
  { go: [25, 3, 24.6], near: 0.2 },
  { go: [25, 3, 21], jump: true },
  fight('salao'),
  { go: [27, 3, 21] },
  { go: [24, 3, 20] },
  { go: [20, 3, 20], jump: true },
  { go: [11, 3, 18], near: 0.2 },
  drink,
  { go: [9, 3, 24.5] },
  fight('fundicao'),
  { go: [2.5, 3, 26] },
  { go: [0.2, 3, 26], near: 0.2 },
  { take: 'broom' },
  ...sweep,
  { take: 'weapon' },
  fight('ninhada'),
  { go: [3, 3, 26], within: 12 },
  { go: [-1, 3, 26] },
  pull,
  { take: 'water' },
  { go: [1, 3, 16], near: 0.2 },
  // Facing the fire.
  { go: [-0.8, 3, 16], near: 0.2 },
  { press: 'attack', wait: 0.3 },
  { go: [-3, 3, 16], near: 0.4 },
  pull,
  { take: 'weapon' },
  { go: [1, 3, 16] },
  { go: [4, 3, 15] },
  { go: [4, 5, 5] },
  fight('poco'),
  { go: [8, 5, 0], near: 0.2 },
  drink,
  { go: [4, 5, -3] },
  { go: [4, 5, -10] },
  fight('brasao', 60),
  fight('fogo', 60),
  { wait: 0.5 },
  { listen: true },
  { go: [4, 5, -20], within: 12 },
  { go: [4, 8, -28] },
  { go: [8, 8, -29.5], near: 0.5 },
  { go: [9, 8, -30] },
];
