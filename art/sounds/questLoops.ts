// What runs on in the valley of the mice: a blade, a heart, and the evening over the wheat.
import { buzz, filter, glide, hill, noise, room, type Sound, since, sine, struck } from './synth';

/** Seconds of the evening's loop. */
const evening = 20;

/** How high each cricket sings, how often it chirps in the evening, when it pauses, and how near it is. */
const crickets = [
  [3850, 38, 0, 0.05],
  [4200, 29, 2.1, 0.035],
  [3500, 46, 4.2, 0.025],
] as const;

/** When the frogs call, and how many turns of the throat a second each has. */
const frogs = [
  [2.2, 46],
  [2.75, 46],
  [6.9, 58],
  [7.35, 58],
  [7.8, 58],
  [12.4, 46],
  [12.95, 46],
  [16.6, 58],
  [17.05, 58],
] as const;

export const questLoops: readonly Sound[] = [
  {
    // Two turns of a blade: no two are quite alike.
    name: 'rpg_whirl',
    kind: 'tool',
    seconds: 0.7,
    loops: true,
    voice() {
      const air = noise(121, 0.7);
      const band = filter('band');
      return time => {
        const turn = 0.5 + 0.5 * sine(time, 2 / 0.7);
        return band(air(time), 360 + 720 * turn, 2.4) * (0.25 + turn ** 1.5);
      };
    },
  },
  {
    name: 'rpg_heartbeat',
    kind: 'tool',
    seconds: 0.8,
    loops: true,
    voice: () => time =>
      [0.02, 0.24].reduce((sum, start, i) => {
        const late = since(time, start, 0.8);
        const beat = Math.sin(glide(late, i ? 230 : 190, i ? 112 : 92, 0.03)) * struck(late, 0.04);
        return sum + Math.tanh(1.5 * beat) * (i ? 0.7 : 1);
      }, 0),
  },
  {
    name: 'amb_rpg_vale',
    kind: 'air',
    seconds: evening,
    loops: true,
    quality: -1,
    voice() {
      const wheat = noise(122, evening);
      const soft = filter('low');
      const airy = filter('high');
      const throat = filter('band');
      return room(time => {
        const breeze = 0.65 + 0.2 * sine(time, 2 / evening) + 0.15 * sine(time, 5 / evening, 1);
        const wind = airy(soft(wheat(time), 380 + 300 * breeze), 120) * breeze * 0.14;
        const pond = frogs.reduce((sum, [start, turns]) => {
          const late = since(time, start, evening);
          return sum + buzz(time, turns, 24) * hill(late, 0, 0.34);
        }, 0);
        return crickets.reduce(
          (sum, [hertz, chirps, pause, near]) =>
            sum +
            chirp(since(time, 0, evening / chirps), hertz) * near * Math.max(0, 0.4 + sine(time, 2 / evening, pause)),
          wind + 0.16 * throat(pond, 560, 4),
        );
      }, 0.2);
    },
  },
];

function chirp(time: number, hertz: number): number {
  return sine(time, hertz) * (hill(time, 0, 0.024) + hill(time, 0.034, 0.058) + hill(time, 0.068, 0.092));
}
