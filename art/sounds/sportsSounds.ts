// The sports: what whistle, players and villagers say to a match, and the beach on which it all begins.
import { type Note, played } from './instruments';
import { call } from './playSounds';
import { edge, rough, sportsContacts, thump } from './sportsContacts';
import { buzz, filter, glide, hill, noise, room, type Sound, since, sine, struck, type Voice } from './synth';
import { countdown, crowd, say, secondsOf, type Word } from './voice';

/** Loudest at once: a point is known before it is read. */
const calls: Sound[] = [
  {
    // Up, and bright.
    name: 'sp_point',
    kind: 'thing',
    seconds: 0.6,
    voice: () => time => ring(time, 784, 0.05) * edge(time) + 0.7 * ring(time - 0.09, 1175, 0.09),
  },
  {
    // Down, and dull: a wooden “oh-oh”.
    name: 'sp_out',
    kind: 'thing',
    seconds: 0.5,
    voice() {
      const nose = filter('low');
      return time => {
        const second = time > 0.15;
        const late = second ? time - 0.15 : time;
        const tone = buzz(0, 0, 9, glide(late, second ? 247 : 311, second ? 196 : 294, 0.08));
        return nose(tone, 900, 1.2) * (second ? 0.75 * struck(late, 0.07) : struck(late, 0.05) * edge(late));
      };
    },
  },
];

/** These may take their time. */
const scenes: Sound[] = [
  {
    // Over the boards, nearer and nearer to the pins.
    name: 'sp_bowl_roll',
    kind: 'fight',
    seconds: 1.6,
    voice() {
      const boards = rough('low', 231);
      const grain = rough('band', 232);
      return time => {
        const near = (0.1 + 0.9 * Math.min(1, time / 1.35) ** 1.6) * Math.min(1, (1.6 - time) / 0.22);
        const turn = 0.7 + 0.3 * sine(time, 8.5);
        return (
          0.16 * thump(time, 260, 140, 0.03) +
          (boards(time, 260, 1.2) + 1.6 * grain(time, 560 + 200 * time, 1.2)) * near * turn
        );
      };
    },
  },
  {
    // A pea dances in it.
    name: 'sp_whistle',
    kind: 'thing',
    seconds: 0.62,
    voice() {
      const breath = rough('band', 250);
      return time => {
        const pea = sine(time, 31);
        const blow = Math.min(1, time / 0.015, (0.6 - time) / 0.05) * (time > 0.12 && time < 0.17 ? 0.15 : 1);
        return (
          (sine(time, 2093, 0.9 * pea) + 0.5 * sine(time, 2217, -0.9 * pea) + 0.3 * breath(time, 2200, 3)) *
          (0.75 + 0.25 * pea) *
          Math.max(0, blow)
        );
      };
    },
  },
  {
    // Eleven villagers on two wooden steps: “eeeh!”, and most of them clap.
    name: 'sp_cheer',
    kind: 'thing',
    seconds: 1.35,
    voice() {
      const shout: Word = [
        ['i', 0.1],
        ['e', 0.75],
      ];
      const people = crowd(shout, 251, 11, part => 0.95 + 0.5 * hill(part, -0.25, 1.1));
      const hands = rough('band', 270);
      const claps = Array.from({ length: 26 }, (_, i) => 0.08 + 0.044 * i + 0.013 * Math.sin(9 * i));
      return room(
        time =>
          people(time) * Math.min(1, (1.35 - time) / 0.6) +
          claps.reduce((sum, start, i) => sum + struck(time - start, 0.006) * (0.6 + 0.4 * Math.sin(5 * i)), 0) *
            hands(time, 1400, 1) *
            Math.max(0, Math.min(1, (1.3 - time) / 0.5)) *
            12,
        0.05,
      );
    },
  },
  {
    // The lighthouse turns for the winner, on an accordion.
    name: 'sp_win',
    kind: 'moment',
    seconds: 1.55,
    voice() {
      const rhythm = [0, 0.12, 0.24, 0.36, 0.6];
      const melody = call.map((hertz, i): Note => [rhythm[i] ?? 0, hertz, i === 3 ? 0.17 : 0.07]);
      const home = [784, 988, 1175].map((hertz): Note => [0.76, hertz, 0.5]);
      const reeds = played('reeds', [...melody, [0.36, 494, 0.17], ...home]);
      const box = played('box', [...melody, [0.76, 1568, 0.5]]);
      const bass = played('shortBass', [
        [0, 196, 0.1],
        [0.36, 147, 0.1],
        [0.76, 196, 0.3],
      ]);
      return room(
        time => (0.6 * reeds(time) + 0.7 * box(time) + 0.7 * bass(time)) * Math.min(1, (1.55 - time) / 0.3),
        0.08,
      );
    },
  },
  {
    // Well, well: home in three soft steps, and a hand on the shoulder.
    name: 'sp_lose',
    kind: 'thing',
    seconds: 1.15,
    voice() {
      const flute = played('flute', [
        [0, 494, 0.1],
        [0.17, 440, 0.1],
        [0.34, 392, 0.42],
      ]);
      const guitar = played('guitar', [
        [0.36, 196, 0.5],
        [0.4, 247, 0.5],
        [0.44, 294, 0.5],
      ]);
      return room(time => (flute(time) + 0.5 * guitar(time)) * Math.min(1, (1.15 - time) / 0.3), 0.1);
    },
  },
];

/** A mouse counts: three, two, one, go. Each word is higher than the one before. */
const voices: Sound[] = [
  counted('sp_v3', countdown[0], 330, 3600),
  counted('sp_v2', countdown[1], 370, 2300),
  counted('sp_v1', countdown[2], 392),
  counted('sp_vgo', countdown[3], 494),
];

/** The `tongue` clicks at so many hertz: what tells a T from a D. */
function counted(name: string, word: Word = [], hertz = 0, tongue = 0): Sound {
  return {
    name,
    kind: 'thing',
    seconds: secondsOf(word) + 0.06,
    voice() {
      const mouse = say(word, { hertz, small: 1.45, seed: 280, tune: part => 0.95 + 0.15 * hill(part, -0.4, 1.1) });
      const click = rough('band', 281);
      const shrill = filter('high');
      return time => {
        const throat = mouse(time);
        return throat + 1.5 * shrill(throat, 2000) + (tongue && 2 * click(time, tongue, 2) * struck(time, 0.006));
      };
    },
  };
}

/** Seconds of the beach's loop. */
const tide = 20;

/** When each wave comes, and how large it is. */
const waves = [
  [0.4, 1],
  [6.6, 0.7],
  [12.9, 0.85],
] as const;

/** Gulls far out: when they cry, how high, how often in a row. */
const gulls = [
  [3.4, 980, 3],
  [10.2, 820, 2],
  [16.7, 1050, 4],
] as const;

const beach: Sound = {
  name: 'amb_praia',
  kind: 'air',
  seconds: tide,
  loops: true,
  quality: -1,
  voice() {
    const sea = noise(290, tide);
    const wind = noise(291, tide);
    const surf = filter('low');
    const deep = filter('high');
    const breeze = filter('band');
    const far: Voice = room(
      time => gulls.reduce((sum, [start, hertz, times]) => sum + gull(since(time, start, tide), hertz, times), 0),
      0.4,
    );
    return time => {
      const swell = waves.reduce((sum, [start, size]) => sum + size * wave(since(time, start, tide)), 0.24);
      return (
        deep(surf(sea(time), 350 + 2300 * swell ** 1.5), 90) * Math.sqrt(swell) +
        0.2 * breeze(wind(time), 520 + 130 * sine(time, 3 / tide), 0.8) * (0.7 + 0.3 * sine(time, 2 / tide, 1)) +
        0.05 * far(time)
      );
    };
  },
};

/** Comes in, breaks, and draws back over the sand. */
function wave(time: number): number {
  const rise = Math.min(1, time / 1.7);
  return rise * rise * (3 - 2 * rise) * 0.5 ** (Math.max(0, time - 1.7) / 1.1);
}

/** A cry that goes up and comes down, each a little lower than the last. */
function gull(time: number, hertz: number, times: number): number {
  let sum = 0;
  for (let i = 0; i < times; i++) {
    const late = time - 0.42 * i;
    if (late < 0 || late > 0.34) continue;
    const height = hertz * (1 - 0.06 * i);
    // The tone's height is an arch over the cry.
    const angle = 2 * Math.PI * height * (late + (0.34 * 0.35 * (1 - Math.cos((Math.PI * late) / 0.34))) / Math.PI);
    sum += (Math.sin(angle) + 0.6 * Math.sin(2 * angle) + 0.3 * Math.sin(3 * angle)) * hill(late, 0, 0.34);
  }
  return sum;
}

function ring(time: number, hertz: number, half: number): number {
  return (
    sine(time, hertz) * struck(time, half) +
    0.35 * sine(time, hertz * 2) * struck(time, half * 0.6) +
    0.3 * sine(time, hertz * 3.93) * struck(time, half * 0.15)
  );
}

export const sportsSounds: readonly Sound[] = [...sportsContacts, ...calls, ...scenes, ...voices, beach];
