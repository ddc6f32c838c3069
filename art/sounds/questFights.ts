// The fights of a mouse among cats: household goods for weapons, kitchen magic, and nobody who dies.
import { blip, buzz, filter, glide, hill, noise, room, type Sound, sine, struck } from './synth';
import { say } from './voice';

/** A thin stick or bone: a bar that is held nowhere. */
export function stick(time: number, hertz: number, half: number): number {
  // A struck bar's overtones lie at 2.76 and 5.4 times its tone, not at whole multiples, so it
  // sounds like wood or bone and not like a string. The higher ones die sooner: stick(time, 1400,
  // 0.005) adds 3864 Hz with a half of 0.0025 and 7560 Hz with 0.00125. Nothing here tests for a
  // negative time, so callers that pass time - start leave it to struck to keep the wait silent.
  return (
    sine(time, hertz) * struck(time, half) +
    0.45 * sine(time, hertz * 2.76) * struck(time, half * 0.5) +
    0.15 * sine(time, hertz * 5.4) * struck(time, half * 0.25)
  );
}

/**
 * Each voice() makes its noise, filters and room once, then hands back the function that is asked
 * for one sample after another. Filters and rooms remember what went through them, so they must
 * stay outside that inner function, and times must be asked for in rising order.
 */
const blows: Sound[] = [
  {
    // Heard thousands of times: a low thud, a short click above it, and gone.
    name: 'rpg_hit',
    kind: 'fight',
    seconds: 0.12,
    voice() {
      const fur = noise(80, 0.12);
      const soft = filter('low');
      const click = filter('band');
      return time => {
        // glide gives an angle that has already added up its falling pitch, so it goes straight
        // into Math.sin and is not multiplied by time again.
        const thud = Math.sin(glide(time, 260, 96, 0.014)) * struck(time, 0.021);
        const body = Math.sin(glide(time, 520, 240, 0.012)) * struck(time, 0.012);
        // One grain feeds both filters, so the dull thump and the click come from the same noise.
        // Each needs a filter of its own, since a filter's memory belongs to one stream.
        const grain = fur(time);
        return (
          Math.tanh(1.5 * thud) +
          0.5 * body +
          soft(grain, 800) * struck(time, 0.011) +
          2.2 * click(grain, 2100, 1.3) * struck(time, 0.003) +
          0.5 * stick(time, 1400, 0.005)
        );
      };
    },
  },
  {
    // A toothpick cuts nothing but air.
    name: 'rpg_swing',
    kind: 'step',
    seconds: 0.17,
    voice() {
      const air = noise(81, 0.17);
      const band = filter('band');
      // Both hills begin before time 0, so the air is already moving at the first sample. The
      // outer one ends at 0.165, just inside the 0.17 seconds.
      return time => band(air(time), 480 + 900 * hill(time, -0.06, 0.15), 2.4) * hill(time, -0.025, 0.165);
    },
  },
  {
    // A cushion takes most of it.
    name: 'rpg_hurt',
    kind: 'fight',
    seconds: 0.2,
    voice() {
      const down = noise(82, 0.2);
      const soft = filter('low');
      return time =>
        Math.sin(glide(time, 215, 118, 0.03)) * struck(time, 0.034) +
        0.5 * Math.sin(glide(time, 540, 300, 0.03)) * struck(time, 0.026) +
        1.4 * soft(down(time), 560) * struck(time, 0.024);
    },
  },
  {
    // A string of sewing thread lets go.
    name: 'rpg_arrow',
    kind: 'fight',
    seconds: 0.26,
    voice() {
      const feathers = noise(83, 0.26);
      const band = filter('band');
      return time => {
        // The thread is pulled tight at first.
        const angle = glide(time, 360, 311, 0.012);
        let twang = 0;
        // Multiplying the shared angle by n keeps all seven partials in tune while the pitch
        // slides. Higher ones are softer and shorter: n = 1 has loudness 1 and a half of 0.047
        // seconds, n = 4 loudness 0.5 and 0.016, n = 7 loudness 0.38 and 0.009.
        for (let n = 1; n <= 7; n++) twang += (Math.sin(n * angle) / Math.sqrt(n)) * struck(time, 0.07 / (n + 0.5));
        return (
          twang +
          0.3 * stick(time, 620, 0.008) +
          0.6 * band(feathers(time), 1500 + 5000 * time, 1.3) * hill(time, 0, 0.2)
        );
      };
    },
  },
  {
    name: 'rpg_spit',
    kind: 'fight',
    seconds: 0.24,
    voice() {
      const lips = noise(84, 0.24);
      const band = filter('band');
      // The spit follows the lips by 0.02 seconds. Math.max holds the glide at its beginning until
      // then, while struck gets the plain difference, so that it can tell that the stroke is still
      // to come.
      return time =>
        2 * band(lips(time), 900, 1.4) * struck(time, 0.009) +
        Math.sin(glide(Math.max(0, time - 0.02), 340, 760, 0.05)) * struck(time - 0.02, 0.03) +
        0.5 * blip(time - 0.1, 520, 0.02);
    },
  },
  {
    // A mallet for steaks: steel on a long handle.
    name: 'rpg_hammer',
    kind: 'fight',
    seconds: 0.55,
    // The three steel tones stand at about 1 : 2.32 : 4.35, too crooked for a musical note, and
    // the stick at 330 is the handle. There is no noise or filter to set up, but room still has to
    // be called once per voice, because its echo is carried from sample to sample.
    voice: () =>
      room(
        time =>
          Math.sin(glide(time, 240, 98, 0.02)) * struck(time, 0.04) +
          0.5 * sine(time, 523) * struck(time, 0.075) +
          0.4 * sine(time, 1211) * struck(time, 0.05) +
          0.2 * sine(time, 2274) * struck(time, 0.03) +
          0.4 * stick(time, 330, 0.02),
        0.06,
      ),
  },
];

const spells: Sound[] = [
  {
    // A spark jumps off.
    name: 'rpg_bolt',
    kind: 'fight',
    seconds: 0.26,
    voice() {
      const crackle = noise(85, 0.26);
      const thin = filter('band');
      const jumps = [0, 0.017, 0.029, 0.048, 0.06, 0.083, 0.11, 0.147];
      return time => {
        // Sparks add up where they overlap, each weaker than the one before: the first counts 1,
        // the eighth 1 - 0.09 * 7 = 0.37. A longer list of jumps needs a smaller step, as the
        // weight would fall below zero from the thirteenth on.
        const sparks = jumps.reduce((sum, start, i) => sum + struck(time - start, 0.004) * (1 - 0.09 * i), 0);
        return (
          2.4 * thin(crackle(time), 2500 + 3000 * time, 1.6) * sparks +
          0.8 * Math.sin(glide(time, 620, 1320, 0.05)) * struck(time, 0.035)
        );
      };
    },
  },
  {
    // A match is struck, and its flame flies off.
    name: 'rpg_fire',
    kind: 'fight',
    seconds: 0.42,
    voice() {
      const flame = noise(86, 0.42);
      const breath = filter('band');
      const head = filter('band');
      return time => {
        // The flutter moves between 0.5 and 1, so the flame flickers without ever going out, and
        // it slows down as the glide sinks from 42 towards 24 turns a second.
        const flutter = 0.75 + 0.25 * Math.sin(glide(time, 42, 24, 0.15));
        return (
          2.2 * breath(flame(time), 330 + 900 * hill(time, -0.06, 0.3), 1) * hill(time, -0.03, 0.42) * flutter +
          0.9 * head(flame(time), 2500, 1) * struck(time, 0.014) +
          0.5 * Math.sin(glide(time, 190, 90, 0.05)) * struck(time, 0.06)
        );
      };
    },
  },
  {
    // Frost runs over a window.
    name: 'rpg_ice',
    kind: 'fight',
    seconds: 0.6,
    voice() {
      const cold = noise(87, 0.6);
      const band = filter('band');
      // Pairs each pitch with its start, once and not for every sample. The power of 1.3 lets the
      // flakes thin out: the first two are 0.026 seconds apart, the last two 0.055, and the
      // seventh starts at 0.26. The 7 is the length of the list and has to change with it.
      const flakes = [1175, 1568, 1397, 2093, 1760, 2637, 2349].map(
        (hertz, i) => [0.32 * (i / 7) ** 1.3, hertz] as const,
      );
      return room(
        time =>
          flakes.reduce((sum, [start, hertz], i) => sum + stick(time - start, hertz, 0.04) * (1 - 0.09 * i), 0) +
          0.4 * band(cold(time), 1100 + 2600 * time, 1.6) * hill(time, -0.05, 0.45),
        0.08,
      );
    },
  },
  {
    // Something large is on its way down.
    name: 'rpg_meteor',
    kind: 'fight',
    seconds: 0.8,
    voice() {
      const tail = noise(88, 0.8);
      const band = filter('band');
      return time => {
        // Loudness grows with the square of time, from 0.25 at the start over 0.44 at 0.35 seconds
        // to 1 at 0.7, and then stays there. So most of the approach is heard late.
        const near = 0.25 + 0.75 * Math.min(1, time / 0.7) ** 2;
        return (
          (0.6 * Math.sin(glide(time, 1250, 260, 0.25) + 0.5 * sine(time, 13)) +
            3 * band(tail(time), 800 - 600 * (time / 0.8), 0.9)) *
          near *
          Math.min(1, time / 0.003, (0.8 - time) / 0.06)
        );
      };
    },
  },
  {
    name: 'rpg_boom',
    kind: 'fight',
    seconds: 0.6,
    voice() {
      const smoke = noise(89, 0.6);
      const dull = filter('low');
      // The smoke's filter closes quickly: 3080 Hz at the start, 1780 after 0.04 seconds, 1130
      // after 0.08, and never below 480. Math.tanh flattens the peaks of the boom, which makes it
      // sound fuller without getting louder than 1.
      return time =>
        Math.tanh(1.8 * Math.sin(glide(time, 260, 72, 0.04)) * struck(time, 0.08)) +
        2.6 * dull(smoke(time), 480 + 2600 * 0.5 ** (time / 0.04)) * struck(time, 0.075);
    },
  },
  {
    // Something green comes to the boil.
    name: 'rpg_poison',
    kind: 'fight',
    seconds: 0.6,
    voice() {
      const steam = noise(90, 0.6);
      const band = filter('band');
      // Start, pitch and half of each bubble. The higher a bubble, the sooner it is gone, so each
      // has about seven to nine turns in its half: 210 * 0.035 = 7.4 and 520 * 0.017 = 8.8.
      const bubbles = [
        [0, 210, 0.035],
        [0.08, 330, 0.024],
        [0.15, 250, 0.03],
        [0.24, 420, 0.02],
        [0.29, 290, 0.026],
        [0.38, 520, 0.017],
        [0.43, 360, 0.022],
      ] as const;
      return time =>
        bubbles.reduce((sum, [start, hertz, half]) => sum + blip(time - start, hertz, half), 0) +
        0.5 * band(steam(time), 700, 1) * hill(time, -0.05, 0.58);
    },
  },
  {
    // All strength runs out through the paws.
    name: 'rpg_curse',
    kind: 'fight',
    seconds: 0.6,
    voice() {
      const whisper = noise(91, 0.6);
      const band = filter('band');
      return time => {
        const sway = 0.9 * sine(time, 8);
        // The sway is added to one voice and taken from the other, so they waver against each
        // other. Both fall to about 0.354 of their pitch, which leaves the interval between them
        // the same at the end as at the start.
        const fall = Math.sin(glide(time, 698, 247, 0.2) + sway) + 0.8 * Math.sin(glide(time, 587, 208, 0.2) - sway);
        // The whisper's band sinks from 1500 Hz to 360 at 0.6 seconds. It would reach zero at
        // 0.79, so a longer curse needs a gentler slope.
        return (fall + 1.2 * band(whisper(time), 1500 - 1900 * time, 3)) * hill(time, -0.12, 0.6);
      };
    },
  },
  {
    // Who was called comes up through the floor.
    name: 'rpg_summon',
    kind: 'fight',
    seconds: 0.7,
    voice() {
      const dust = noise(92, 0.7);
      const band = filter('band');
      return room(time => {
        const angle = glide(time, 130, 420, 0.3) + 0.8 * sine(time, 11);
        // All three partials share one angle, so the wobble of 11 turns a second bends them
        // together. At 1.5 and 3 times the angle lie a fifth and the octave of that fifth: 195 and
        // 390 Hz above 130.
        const rise = Math.sin(angle) + 0.5 * Math.sin(1.5 * angle) + 0.25 * Math.sin(3 * angle);
        return (
          rise * hill(time, -0.1, 0.62) +
          1.1 * band(dust(time), 300 + 1700 * time, 2) * hill(time, -0.04, 0.6) +
          0.7 * stick(time, 220, 0.03)
        );
      }, 0.1);
    },
  },
  {
    // “Quei-jo!”, on the last two notes of the lighthouse.
    name: 'rpg_shout',
    kind: 'fight',
    seconds: 0.72,
    voice() {
      const tongue = noise(93, 0.1);
      const band = filter('band');
      const shrill = filter('high');
      // The sounds add up to 0.61 of the 0.72 seconds, and the rest is left to the room. The tune
      // steps down to 587 * 0.84 = 493 for the second syllable.
      const mouse = say(
        [
          ['-', 0.02],
          ['e', 0.13],
          ['i', 0.09],
          ['j', 0.07],
          ['o', 0.3],
        ],
        { hertz: 587, small: 1.55, seed: 93, tune: part => (part < 0.45 ? 1 : 0.84) },
      );
      return room(time => {
        const throat = mouse(time);
        // Who shouts is shrill.
        return Math.tanh(1.6 * (throat + shrill(throat, 2200))) + band(tongue(time), 2900, 2) * struck(time, 0.006);
      }, 0.07);
    },
  },
];

/** Cats fall asleep, frogs as well, and all others into a heap. */
const beaten: Sound[] = [
  {
    name: 'rpg_meow',
    kind: 'fight',
    seconds: 0.62,
    voice() {
      const yawn = noise(94, 0.62);
      const open = filter('band');
      const cat = say(
        [
          ['m', 0.04],
          ['i', 0.08],
          ['a', 0.24],
          ['o', 0.14],
          ['u', 0.07],
        ],
        { hertz: 470, small: 1.5, seed: 94, tune: part => 0.9 + 0.35 * hill(part, -0.2, 0.6) - 0.35 * part * part },
      );
      // The mouth is open already when the sound begins.
      return time => cat(time + 0.015) + 0.5 * open(yawn(time), 1500 - 1000 * time, 1.5) * hill(time, -0.08, 0.62);
    },
  },
  {
    name: 'rpg_croak',
    kind: 'fight',
    seconds: 0.46,
    voice() {
      const throat = filter('band');
      const cheeks = filter('band');
      return time => {
        // The two halves of the croak share their filters, which are retuned at 0.15 seconds, just
        // where the first puff ends and the second begins. Moving one of these times means moving
        // them all, or the jump is heard in the middle of a puff.
        const second = time > 0.15;
        // With time and pitch at 0, buzz takes its whole angle from the last argument. That is how
        // a rich tone can slide, here from 74 towards 44 turns of the throat a second and straight
        // on through both puffs.
        const breath = buzz(0, 0, 40, glide(time, 74, 44, 0.2));
        const puff = second ? hill(time, 0.15, 0.46) : hill(time, -0.05, 0.15);
        return (throat(breath, second ? 620 : 430, 4) + 0.6 * cheeks(breath, second ? 1350 : 980, 5)) * puff;
      };
    },
  },
  {
    name: 'rpg_bone',
    kind: 'fight',
    seconds: 0.5,
    voice: () => time =>
      [
        [0, 740, 1],
        [0.05, 1180, 0.7],
        [0.085, 930, 0.8],
        [0.14, 1390, 0.55],
        [0.17, 820, 0.6],
        [0.215, 1240, 0.4],
        [0.25, 990, 0.35],
        [0.34, 1480, 0.22],
        [0.38, 1310, 0.16],
      ].reduce((sum, [start = 0, hertz = 0, loud = 0]) => sum + loud * stick(time - start, hertz, 0.013), 0),
  },
  {
    // An “uf!”, then straw and broomsticks.
    name: 'rpg_mob_die',
    kind: 'fight',
    seconds: 0.46,
    voice() {
      const straw = noise(95, 0.46);
      const soft = filter('low');
      const mouth = filter('band');
      return time => {
        const breath = buzz(0, 0, 12, glide(time, 390, 210, 0.06));
        // The voice is over by 0.15 seconds, as the body lands at 0.12 with the first rustle of
        // straw. The broomsticks at 0.17 and 0.25 fall around the second rustle at 0.2.
        return (
          1.2 * mouth(breath, 760, 2.5) * hill(time, -0.03, 0.15) +
          soft(straw(time), 1700) * (struck(time - 0.12, 0.04) + 0.5 * struck(time - 0.2, 0.04)) +
          0.8 * Math.sin(glide(Math.max(0, time - 0.12), 150, 74, 0.02)) * struck(time - 0.12, 0.035) +
          0.3 * stick(time - 0.17, 520, 0.016) +
          0.2 * stick(time - 0.25, 640, 0.014)
        );
      };
    },
  },
  {
    // One who is much too large takes a deep breath.
    name: 'rpg_boss',
    kind: 'thing',
    seconds: 0.75,
    voice() {
      const voice = say(
        [
          ['u', 0.14],
          ['o', 0.2],
          ['a', 0.3],
        ],
        { hertz: 118, small: 0.9, seed: 96, tune: part => 0.8 + 0.35 * hill(part, 0, 1.1) },
      );
      // The growl trembles 27 times a second between half and full loudness. Asking the voice for
      // time + 0.015 skips its first moment, so the boss is heard at once.
      return room(
        time =>
          voice(time + 0.015) * (0.75 + 0.25 * sine(time, 27)) +
          0.3 * Math.sin(glide(time, 170, 80, 0.05)) * struck(time, 0.07),
        0.1,
      );
    },
  },
];

export const questFights: readonly Sound[] = [...blows, ...spells, ...beaten];
