// The way up the lighthouse: around it by turning the world, with a power for every wall.
import type { Leg } from '../adventurer';

export const way: readonly Leg[] = [
  // Over the fire and the green bridge to the tower's foot, and round to the side with the first steps.
  { go: [-17.2, 1, 5] },
  { go: [-13.5, 1, 5], jump: true },
  { press: 'green' },
  { go: [-4, 1, 8] },
  { press: 'rotateRight', wait: 0.8 },
  { go: [0, 1, 5.6] },
  { go: [0, 3, 3.7], jump: true },
  { go: [0, 5, 5.6], jump: true },
  { press: 'rotateLeft', wait: 0.8 },
  { go: [3.6, 7, 0], jump: true },
  { go: [7.6, 9, 0], jump: true },

  // A blue bounce up to the first balcony.
  { press: 'rotateRight', wait: 0.8 },
  { press: 'blue' },
  { hold: ['right'], seconds: 0.35 },
  { go: [0, 13, -4.6] },

  // The far island of the red crystal is near from another side.
  { press: 'rotateLeft', wait: 0.8 },
  { go: [5, 13, 0] },
  { go: [8, 15, 0], jump: true },
  { go: [4.5, 13, 0] },

  // Up between the red walls on the other side of the tower.
  { press: 'rotateLeft', wait: 0.8 },
  { press: 'rotateLeft', wait: 0.8 },
  { press: 'red' },
  { go: [-8.5, 13, 0] },
  { climb: 22 },
  { go: [-5.6, 22, 5] },

  // A yellow start over the broken floor.
  { press: 'yellow' },
  { go: [-3.5, 23, 3], jump: true },
  { hold: ['left', 'jump'], seconds: 0.6 },
  { go: [8, 22, -3] },

  // The blue gate is a floor as soon as blue is off.
  { press: 'blue' },
  { go: [10, 22, -3] },
  { hold: ['left', 'jump'], seconds: 0.4 },
  { wait: 0.5 },
  { press: 'blue' },
  { go: [8, 29, -8] },
  { go: [5.6, 31, -5], jump: true },

  // Over the fire.
  { press: 'yellow' },
  { go: [3.5, 32, -4], jump: true },
  { hold: ['right', 'jump'], seconds: 0.8 },

  // Two steps of two colours, and the guard.
  { go: [-5, 31, 5] },
  { press: 'green' },
  { go: [-6.5, 33, 6], jump: true },
  { hold: ['right', 'jump'], seconds: 0.25 },
  { press: 'red' },
  { go: [-8.5, 35, 9] },
  { go: [-5.5, 37, 6], jump: true },
  { wait: 1 },
  { go: [-2.2, 37, 0] },
  { go: [0, 37, 0], jump: true },
  { go: [5, 37, -5] },
];
