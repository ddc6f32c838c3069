// Voices: a buzz and a breath through the three tones of a mouth that moves from one letter to the next.
import { seededChance } from '../shading';
import { buzz, filter, noise, type Voice } from './synth';

interface Mouth {
  /** Hertz of a grown man's mouth, and how loud each is. */
  tones: readonly [number, number, number];
  loud: readonly [number, number, number];
  /** How much the throat sings, and how much air hisses. */
  hum: number;
  hiss: number;
}

const letters = {
  a: vowel([760, 1250, 2550], [1, 0.6, 0.2]),
  e: vowel([420, 2000, 2600], [1, 0.5, 0.3]),
  i: vowel([290, 2250, 3000], [1, 0.45, 0.3]),
  o: vowel([440, 850, 2500], [1, 0.6, 0.1]),
  u: vowel([310, 700, 2300], [1, 0.4, 0.08]),
  m: { tones: [250, 1000, 2100], loud: [0.7, 0.05, 0.03], hum: 1, hiss: 0 },
  j: { tones: [300, 2200, 3200], loud: [0.5, 0.6, 0.6], hum: 0.4, hiss: 0.8 },
  s: { tones: [3800, 5000, 6200], loud: [0.3, 0.6, 0.6], hum: 0, hiss: 0.9 },
  /** The tongue taps the palate once. */
  r: { tones: [380, 1400, 2300], loud: [0.25, 0.15, 0.08], hum: 0.6, hiss: 0.05 },
  /** The tongue stops the air, as in t and d, and lets it go. */
  '-': { tones: [400, 1900, 3400], loud: [0.2, 0.3, 0.5], hum: 0, hiss: 0.15 },
} satisfies Record<string, Mouth>;

/** Letters as they are heard, each with its seconds. */
export type Word = readonly (readonly [letter: keyof typeof letters, seconds: number])[];

export interface Speaker {
  /** How high the voice is. */
  hertz: number;
  /** How many times as high it is after each part of the word, from 0 to 1. Without a tune it falls by a fifth. */
  tune?: (part: number) => number;
  /** How much higher the mouth's tones lie than a grown man's: the smaller who speaks, the higher. */
  small: number;
  seed: number;
}

/** Três, dois, um, já. */
export const countdown: readonly Word[] = [
  [
    ['-', 0.03],
    ['r', 0.03],
    ['e', 0.15],
    ['i', 0.07],
    ['s', 0.1],
  ],
  [
    ['-', 0.03],
    ['o', 0.15],
    ['i', 0.1],
    ['s', 0.1],
  ],
  [
    ['u', 0.2],
    ['m', 0.14],
  ],
  [
    ['j', 0.08],
    ['a', 0.36],
  ],
];

/** Seconds that a mouth takes from one letter to the next. */
const moving = 0.05;

export function secondsOf(word: Word): number {
  return word.reduce((sum, [, seconds]) => sum + seconds, 0);
}

export function say(word: Word, { hertz, seed, small, tune = sinking }: Speaker): Voice {
  const end = secondsOf(word);
  const air = noise(seed, Math.max(end, 0.5));
  const bands = [filter('band'), filter('band'), filter('band')];
  const overtones = Math.ceil((4000 * small) / hertz);
  let angle = 0;
  let last = 0;
  return time => {
    const { hiss, hum, loud, tones } = mouthAt(word, time);
    const high = hertz * (tune(time / end) + 0.015 * Math.sin(34 * time));
    angle += 2 * Math.PI * high * (time - last);
    last = time;
    const breath = hum * buzz(0, 0, overtones, angle) + hiss * air(time);
    return bands.reduce((sum, band, i) => sum + (loud[i] ?? 0) * band(breath, (tones[i] ?? 0) * small, 7), 0);
  };
}

function sinking(part: number): number {
  return 1.03 - 0.2 * part;
}

/** Thirty who call the same, or fewer, each in his own voice and none quite in time, and the air that they stir. */
export function crowd(word: Word, seed: number, size = 30, tune = sinking): Voice {
  const chance = seededChance(seed);
  const people = Array.from({ length: size }, (_, i) => {
    const small = 1 + 0.35 * chance();
    return { late: 0.25 * chance(), voice: say(word, { hertz: 120 * small ** 3, small, seed: seed + i, tune }) };
  });
  const end = secondsOf(word) + 0.25;
  const air = noise(seed, end);
  const band = filter('band');
  return time => {
    const swell = Math.min(1, time / 0.2, Math.max(0, (end - time) / 0.3));
    return people.reduce(
      (sum, { late, voice }) => sum + (time < late ? 0 : voice(time - late)),
      swell * band(air(time), 1100, 0.6),
    );
  };
}

function vowel(tones: Mouth['tones'], loud: Mouth['loud']): Mouth {
  return { tones, loud, hum: 1, hiss: 0.03 };
}

/** Closed before the word and after it. */
const closed: Mouth = { tones: [300, 1200, 2400], loud: [0, 0, 0], hum: 0, hiss: 0 };

function mouthAt(word: Word, time: number): Mouth {
  let start = 0;
  let before = closed;
  for (const [letter, seconds] of word) {
    const mouth = letters[letter];
    if (time < start + seconds) return between(before, mouth, (time - start) / moving);
    start += seconds;
    before = mouth;
  }
  return between(before, closed, (time - start) / moving);
}

function between(from: Mouth, to: Mouth, part: number): Mouth {
  if (part >= 1) return to;
  const mix = (a: number, b: number) => a + (b - a) * part;
  const three = (a: Mouth['tones'], b: Mouth['tones']): Mouth['tones'] => [
    mix(a[0], b[0]),
    mix(a[1], b[1]),
    mix(a[2], b[2]),
  ];
  return {
    tones: three(from.tones, to.tones),
    loud: three(from.loud, to.loud),
    hum: mix(from.hum, to.hum),
    hiss: mix(from.hiss, to.hiss),
  };
}
