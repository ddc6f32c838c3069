// The ways through the snow village, from one door to the next, in the order of the story.
import type { Leg } from '../adventurer';

/** To the north, as the blocks lie, for who looks at them from above a corner. */
const north: Leg = { hold: ['right', 'forward'], seconds: 0.12 };

/** Nena gives the stick, and the beaver sells a broom for the coins of the morning. */
export const firstTools: readonly Leg[] = [
  { go: [6, 1, 7.4] },
  { press: 'interact' },
  { listen: true },
  { go: [6, 1, 1.2] },
  { press: 'interact' },
  { listen: true },
  { buy: 'vassoura' },
];

/** The goo lies before the door. */
export const sweep: readonly Leg[] = [{ take: 'broom' }, { go: [2, 1, 4] }, { cast: 'dirt', near: 1.3 }];

export const toHill: readonly Leg[] = [{ go: [-3, 1, 3] }, { go: [-3, 1, 1] }];

/** The friend who waits at the door, and a water pack. */
export const waterPack: readonly Leg[] = [
  { press: 'interact' },
  { listen: true },
  { go: [4, 1, 4] },
  { go: [6, 1, 1.2] },
  { press: 'interact' },
  { listen: true },
  { buy: 'mochila' },
];

export const toSchool: readonly Leg[] = [{ go: [8, 1, 8] }, { go: [12, 0, 12] }, { go: [15, 0, 13] }];
export const throughDoor: readonly Leg[] = [{ go: [15, 0, 11] }];
export const fromSchool: readonly Leg[] = [{ go: [12, 0, 12] }, { go: [8, 1, 8] }, { go: [6, 1, 1.2] }];

/** The fires before the door, on the lake. */
export const douse: readonly Leg[] = [
  { take: 'water' },
  { go: [8, 1, -1] },
  { go: [11, 1, -1] },
  { go: [14.5, 0, -1.2] },
  north,
  { press: 'attack', wait: 0.3 },
  { go: [16, 0, -1.2] },
  north,
  { press: 'attack', wait: 0.3 },
];

export const toReef: readonly Leg[] = [{ go: [15, 0, -7] }];

/** Up the lake's tower, whose stairs have a gap, and to the well on the far shore. */
export const firstEmber: readonly Leg[] = [
  { go: [17, 0, -5.5] },
  { go: [20.1, 3, -5.5] },
  { go: [22.9, 4, -5.5], jump: true, near: 0.5 },
  { go: [24.5, 5, -5.5] },
  { go: [24.5, 7, -9.5] },
  { go: [21, 7, -9] },
  { go: [21, 0, -4] },
  { go: [26, 0, -3] },
  { go: [27.2, 1, -2] },
  { press: 'interact' },
];

export const otherEmbers: readonly Leg[] = [
  { go: [21, 0, -2] },
  { go: [16, 0, -2] },
  { go: [11, 1, -1] },
  // In the baker's oven.
  { go: [4, 1, -3] },
  { go: [4, 2, -6] },
  { go: [4, 2, -9] },
  { go: [4, 2, -6] },
  { go: [4, 1, -3] },
  { go: [4, 1, 5] },
  // Through the wood, faster than its critters, to the campfire.
  { go: [-1, 1, 10] },
  { go: [-1, 1, 13] },
  { go: [-5, 1, 15] },
  { go: [-8, 1, 19], near: 1 },
  { go: [-10, 1, 23] },
  { go: [-9, 1, 20], near: 1 },
  { go: [-5, 1, 15], near: 1 },
  { go: [-1, 1, 12] },
  { go: [-1, 1, 9] },
];

/** Rosa lights the lamps, and the crystal wakes. */
export const lamps: readonly Leg[] = [
  { go: [1, 1, 6.2] },
  { press: 'interact' },
  { listen: true },
  { wait: 1 },
  { go: [4, 1, 2] },
];

/** Up the red stones to the Gelão, who has the key. */
export const cliff: readonly Leg[] = [
  { go: [-4, 1, -4] },
  { go: [-8.5, 1, -9] },
  { press: 'red', wait: 0.3 },
  { go: [-8.5, 4, -13] },
  { go: [-11, 4, -13] },
  { go: [-15, 4, -17.5], near: 1 },
  { go: [-19.5, 5, -19.5], near: 1 },
  { go: [-22, 6, -22] },
  { take: 'weapon' },
  // It comes to the middle, unless a rock holds it up on that side.
  { go: [-27, 6, -25], near: 1 },
  { cast: 'gelao', near: 1.6, atMost: 15 },
  { go: [-27, 6, -31], near: 1 },
  { cast: 'gelao', near: 1.6 },
];

export const toCave: readonly Leg[] = [{ go: [-32, 6, -32] }];

/** From the well on the lake's shore over the yellow stones to the lighthouse. */
export const toTower: readonly Leg[] = [
  { go: [28, 1, -5] },
  { go: [28, 1, -9] },
  { press: 'yellow', wait: 0.3 },
  { go: [35, 1, -9] },
  { go: [38, 1, -8] },
  { go: [42, 1, -6] },
];

/** Past all houses of the games, from the fountain round the ring of squares and back. */
export const pastAllHouses: readonly Leg[] = [
  // Praça da Cachola
  { go: [12, 0, 12] },
  { go: [15, 0, 13] },
  { go: [22, 0, 13.5] },
  { go: [14, 0, 17] },
  { go: [12, 0, 17] },
  { go: [12, 0, 24] },
  // Praça das Canelas
  { go: [12, 0, 28] },
  { go: [12, -3, 36] },
  { go: [12, -3, 48] },
  { go: [12, -3, 56] },
  { go: [17, -3, 45] },
  { go: [24, -3, 45] },
  // Cais do Até-Logo
  { go: [29, -3, 45] },
  { go: [36, -6, 45] },
  { go: [44, -6, 51] },
  { go: [48, -6, 45] },
  // Praça dos Dedos
  { go: [44, -6, 42] },
  { go: [44, -6, 34] },
  { go: [44, -3, 27] },
  { go: [44, -3, 24] },
  { go: [44, -3, 17] },
  { go: [47, -3, 13] },
  { go: [54, -3, 13] },
  { go: [37, -3, 13] },
  { go: [28, 0, 13] },
  { go: [12, 0, 12] },
  { go: [8, 1, 8] },
];
