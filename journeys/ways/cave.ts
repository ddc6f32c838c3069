// The way through the echo cave: over the stream, past the bats and the spikes, over the lake by the echo's bridge, and
// past the guardian to the crystal.
import type { Leg } from '../adventurer';

const shoot: Leg = { cast: 'guardiao', near: 8.5, atMost: 3 };
/** Once round the hall: the guardian hits nobody who is far away. */
const fight: readonly Leg[] = [
  shoot,
  { go: [1, 5, 28] },
  { go: [1, 5, 31] },
  shoot,
  { go: [1, 5, 35] },
  { go: [6, 5, 35] },
  shoot,
  { go: [11, 5, 35] },
  { go: [11, 5, 31] },
  shoot,
  { go: [11, 5, 28] },
  { go: [6, 5, 28] },
];

/** As whoever was told nothing begins. */
export const rightAhead: Leg = { hold: ['right'], seconds: 3 };

export const way: readonly Leg[] = [
  // One blow from there makes the bridge, and brings who guards its other end.
  rightAhead,
  { press: 'attack', wait: 1 },
  { go: [13, 11, 3] },
  { cast: 'gosma-solta' },
  { go: [19, 9, 3] },
  // The crystal wakes the bats, and the first two stay where they are.
  { go: [25, 9, 3] },
  { cast: 'dorminhoco', by: 'special', near: 2.2 },
  { cast: 'morcego', by: 'special', near: 2.2 },
  { cast: 'revoada', by: 'special', near: 2.2 },
  { go: [25, 9, 8] },
  // Between the spikes.
  { go: [25, 7, 13] },
  { go: [22, 7, 13] },
  { go: [22, 7, 15] },
  { go: [24, 7, 15] },
  { go: [24, 7, 17] },
  { go: [22, 7, 17] },
  { go: [22, 7, 20] },
  // The first lever's ice leads up to the second one, and stands in the way out.
  { cast: 'mineiro' },
  { go: [24, 7, 22] },
  { go: [24, 7, 24] },
  { press: 'interact', wait: 0.5 },
  { go: [26, 7, 22] },
  { go: [29, 9, 22] },
  { go: [29, 9, 21] },
  { press: 'interact', wait: 0.5 },
  { go: [29, 9, 22] },
  { go: [26, 7, 22] },
  { go: [24, 7, 24] },
  { press: 'interact', wait: 0.5 },
  { go: [22, 7, 22] },
  { go: [17, 5, 22] },
  // The wall's verses: ball, box, mushroom; then box, mushroom, ball, mushroom.
  { go: [14, 5, 21] },
  { go: [16, 5, 18] },
  // Whoever errs begins again.
  { go: [14, 5, 21] },
  { go: [16, 5, 18] },
  { go: [14, 5, 17] },
  { go: [16, 5, 18] },
  { go: [14, 5, 17] },
  { go: [14, 5, 21] },
  { go: [14, 5, 17] },
  { go: [13, 5, 18] },
  { cast: 'olhinho' },
  { go: [13, 5, 18] },
  { go: [8, 5, 18] },
  { go: [7, 5, 19] },
  { press: 'interact', wait: 0.5 },
  { go: [6, 5, 21] },
  { go: [6, 5, 25] },
  { hold: ['back'], seconds: 0.8 },
  { listen: true },
  ...fight,
  ...fight,
  ...fight,
  { cast: 'guardiao' },
  { go: [11, 5, 31] },
  { go: [16, 6, 31] },
  // Miro speaks as soon as the crystal is touched.
  { hold: ['right'], seconds: 0.6 },
  { listen: true },
  { go: [18, 6, 30] },
  { go: [19, 6, 30] },
];
