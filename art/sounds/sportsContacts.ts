// What hands, feet, rackets and sticks do to a ball. Players hit by ear, so each is loudest at once, and short.
import { stick } from './questFights';
import { buzz, filter, glide, hill, noise, type Sound, sine, struck } from './synth';

/** Air, sand or skin: noise about a frequency. */
export function rough(way: 'low' | 'band' | 'high', seed: number): (time: number, hertz: number, q?: number) => number {
  const grains = noise(seed, 1);
  const pass = filter(way);
  return (time, hertz, q) => pass(grains(time), hertz, q);
}

/** Makes the first moment of a contact its loudest. */
export function edge(time: number): number {
  return 1 + 0.6 * 0.5 ** (time / 0.003);
}

/**
 * Something soft is hit: its tone falls at once and is gone. A phone can't play what is deep, but whoever hears the
 * overtones hears the tone below them, too.
 */
export function thump(time: number, from: number, to: number, half: number, overtones = 1): number {
  return time < 0 ? 0 : buzz(0, 0, overtones, 0.9 + glide(time, from, to, half / 2)) * struck(time, half) * edge(time);
}

const volley: Sound[] = [
  {
    // Pof: two forearms.
    name: 'sp_bump',
    kind: 'pass',
    seconds: 0.16,
    voice() {
      const skin = rough('low', 200);
      return time => thump(time, 245, 195, 0.022, 4) + 2.4 * skin(time, 800) * struck(time, 0.01);
    },
  },
  {
    // Ten fingertips, one hand a little later.
    name: 'sp_set',
    kind: 'pass',
    seconds: 0.14,
    voice() {
      const tips = rough('band', 201);
      return time =>
        thump(time, 520, 390, 0.014) +
        0.6 * thump(time - 0.017, 560, 430, 0.012) +
        0.9 * tips(time, 1500, 1) * (struck(time, 0.003) + 0.6 * struck(time - 0.017, 0.003));
    },
  },
  {
    // The flat hand.
    name: 'sp_serve',
    kind: 'fight',
    seconds: 0.2,
    voice() {
      const palm = rough('band', 202);
      return time => thump(time, 420, 250, 0.028) + 2.4 * palm(time, 1200, 0.9) * struck(time, 0.007);
    },
  },
  {
    // A crack with the whole arm behind it.
    name: 'sp_spike',
    kind: 'moment',
    seconds: 0.34,
    voice() {
      const crack = rough('band', 203);
      const air = rough('band', 204);
      return time =>
        edge(time) *
          Math.tanh(
            1.3 * thump(time, 520, 170, 0.028) +
              9 * crack(time, 2100, 0.6) * (struck(time, 0.012) + 0.12 * struck(time - 0.016, 0.02)),
          ) +
        0.7 * air(time, 1900 * 0.5 ** (time / 0.09), 1.2) * struck(time - 0.04, 0.05);
    },
  },
  {
    // Two who are well padded run into each other, or into the ball.
    name: 'sp_block',
    kind: 'fight',
    seconds: 0.26,
    voice() {
      const cloth = rough('low', 205);
      return time =>
        thump(time, 310, 115, 0.035, 4) +
        0.5 * thump(time - 0.035, 220, 105, 0.03) +
        3 * cloth(time, 560) * (struck(time, 0.014) + 0.5 * struck(time - 0.035, 0.018));
    },
  },
];

const rackets: Sound[] = [
  {
    // Tok.
    name: 'sp_paddle',
    kind: 'step',
    seconds: 0.045,
    voice() {
      const rubber = rough('band', 210);
      return time =>
        sine(time, 1000) * struck(time, 0.0065) +
        0.25 * sine(time, 2760) * struck(time, 0.002) +
        0.5 * rubber(time, 900, 1) * struck(time, 0.002);
    },
  },
  {
    // Tik.
    name: 'sp_table',
    kind: 'step',
    seconds: 0.04,
    voice: () => time => sine(time, 2000) * struck(time, 0.0055) + 0.3 * sine(time, 4700) * struck(time, 0.0015),
  },
  {
    // Pock: a round ball in a bed of strings, which sing on.
    name: 'sp_racket',
    kind: 'fight',
    seconds: 0.3,
    voice() {
      const felt = rough('low', 211);
      return time =>
        1.2 * thump(time, 620, 430, 0.016) +
        0.5 * thump(time, 240, 170, 0.02) +
        felt(time, 1600) * struck(time, 0.004) +
        0.16 * buzz(time, 659, 5, 0.5 * sine(time, 27) * 0.5 ** (time / 0.04)) * struck(time - 0.006, 0.05);
    },
  },
  {
    // Tsk: cork and feathers weigh nothing.
    name: 'sp_shuttle',
    kind: 'step',
    seconds: 0.09,
    voice() {
      const strings = rough('high', 212);
      return time =>
        strings(time, 3200) * (struck(time, 0.004) + 0.35 * struck(time - 0.012, 0.01)) +
        0.35 * sine(time, 1480) * struck(time, 0.004);
    },
  },
  {
    // A whip: the stroke, and the air that it leaves behind.
    name: 'sp_smash',
    kind: 'moment',
    seconds: 0.32,
    voice() {
      const lash = rough('band', 213);
      const air = rough('band', 214);
      return time =>
        Math.tanh(2 * thump(time, 1500, 620, 0.016) + 5 * lash(time, 3400, 0.8) * struck(time, 0.007)) +
        0.9 * air(time, 3600 * 0.5 ** (time / 0.07) + 500, 1.6) * hill(time, -0.02, 0.26);
    },
  },
  {
    // A felt ball on the ground, and a little dust.
    name: 'sp_tennis_bounce',
    kind: 'step',
    seconds: 0.13,
    voice() {
      const dust = rough('band', 215);
      return time =>
        Math.tanh(
          2 * thump(time, 400, 300, 0.011) + dust(time, 1900, 0.7) * (3 * struck(time, 0.003) + struck(time, 0.02)),
        );
    },
  },
];

const teams: Sound[] = [
  {
    // Deep, with a click of leather.
    name: 'sp_kick',
    kind: 'thing',
    seconds: 0.32,
    voice() {
      const leather = rough('band', 220);
      return time =>
        Math.tanh(1.8 * thump(time, 330, 74, 0.045, 3)) +
        0.8 * thump(time, 640, 300, 0.016) +
        5 * leather(time, 1500, 0.9) * struck(time, 0.006);
    },
  },
  {
    // The net gives, and all its cords rustle.
    name: 'sp_net',
    kind: 'fight',
    seconds: 0.5,
    voice() {
      const cords = rough('band', 221);
      const rustle = [0.03, 0.065, 0.09, 0.13, 0.16, 0.21, 0.25, 0.31];
      return time =>
        0.6 * thump(time, 420, 230, 0.012) +
        cords(time, 2300 - 1600 * time, 0.8) *
          (3 * struck(time, 0.006) +
            rustle.reduce((sum, start) => sum + struck(time - start, 0.014) * (1.5 - 3 * start), 0));
    },
  },
  {
    // Ash wood on hard rubber.
    name: 'sp_slap',
    kind: 'thing',
    seconds: 0.2,
    voice() {
      const splinters = rough('band', 222);
      return time =>
        Math.tanh(
          1.5 * stick(time, 590, 0.022) +
            1.2 * stick(time, 840, 0.016) +
            6 * splinters(time, 2600, 0.8) * struck(time, 0.007),
        );
    },
  },
  {
    name: 'sp_puck',
    kind: 'step',
    seconds: 0.1,
    voice: () => time => Math.tanh(1.6 * (stick(time, 700, 0.012) + 0.6 * thump(time, 350, 240, 0.014))),
  },
  {
    // A wall of boards rings after what hit it.
    name: 'sp_board',
    kind: 'fight',
    seconds: 0.5,
    voice() {
      const knock = rough('low', 223);
      const planks = [
        [208, 0.8, 0.06],
        [331, 1, 0.065],
        [497, 0.8, 0.05],
        [782, 0.5, 0.035],
      ] as const;
      return time =>
        planks.reduce(
          (sum, [hertz, loud, half]) => sum + loud * sine(time - 0.0015, hertz, Math.PI / 2) * struck(time, half),
          0,
        ) +
        5 * knock(time, 1500) * struck(time, 0.006);
    },
  },
  {
    // Dang: an iron hoop, still trembling.
    name: 'sp_rim',
    kind: 'fight',
    seconds: 0.8,
    voice: () => time => {
      const tremble = 0.8 + 0.2 * sine(time, 13, 1.6);
      return (
        (sine(time, 466, 1) + 0.6 * sine(time, 473, 1)) * struck(time, 0.11) * tremble * edge(time) +
        0.8 * sine(time, 1319) * struck(time, 0.05) +
        0.6 * sine(time, 2526) * struck(time, 0.02) +
        0.5 * thump(time, 300, 180, 0.02)
      );
    },
  },
  {
    // Nothing but net: a breath of silk, and what shimmers in it.
    name: 'sp_swish',
    kind: 'thing',
    seconds: 0.8,
    voice() {
      const silk = rough('band', 224);
      const shimmer = [1568, 1976, 2349, 3136];
      return time =>
        silk(time, 2500 + 2300 * hill(time, -0.08, 0.34), 1.1) *
          (2 * struck(time, 0.006) + 1.1 * hill(time, -0.06, 0.32)) +
        0.8 * thump(time, 1250, 900, 0.006) +
        shimmer.reduce((sum, hertz, i) => sum + 0.16 * sine(time, hertz) * struck(time - 0.06 - 0.05 * i, 0.09), 0);
    },
  },
  {
    // A ball full of air: dum, with a small ping in it.
    name: 'sp_dribble',
    kind: 'thing',
    seconds: 0.2,
    voice() {
      const floor = rough('low', 225);
      return time =>
        thump(time, 230, 122, 0.026, 4) +
        0.5 * sine(time, 545, 1) * struck(time, 0.035) +
        2.4 * floor(time, 2400) * struck(time, 0.005);
    },
  },
  {
    // Off the fingers. Then one waits.
    name: 'sp_shoot',
    kind: 'page',
    seconds: 0.2,
    voice() {
      const sleeve = rough('band', 226);
      return time =>
        0.5 * thump(time, 620, 480, 0.007) +
        sleeve(time, 1100 + 3500 * time, 1.2) * (0.8 * struck(time, 0.006) + 0.35 * hill(time, -0.05, 0.17));
    },
  },
  {
    name: 'sp_throw',
    kind: 'fight',
    seconds: 0.24,
    voice() {
      const arm = rough('band', 227);
      return time =>
        0.8 * thump(time, 380, 230, 0.012) +
        4 * arm(time, 1500 * 0.5 ** (time / 0.08) + 350, 3) * (struck(time, 0.006) + 0.6 * hill(time, -0.06, 0.2));
    },
  },
  {
    // Two hands clap together on leather.
    name: 'sp_catch',
    kind: 'thing',
    seconds: 0.18,
    voice() {
      const palms = rough('band', 228);
      return time =>
        Math.tanh(9 * palms(time, 1150, 1.1) * (struck(time, 0.007) + 0.25 * struck(time - 0.013, 0.012))) +
        0.5 * thump(time, 260, 190, 0.02, 2);
    },
  },
  {
    // Fssst! A hot bottom sits down in a puddle, and a last little cloud goes up.
    name: 'sp_burn',
    kind: 'thing',
    seconds: 0.75,
    voice() {
      const steam = rough('high', 229);
      const bubbles = [0.1, 0.15, 0.21, 0.25, 0.31, 0.35];
      return time => {
        const hiss = (0.7 + 0.3 * sine(time, 24)) * Math.min(1, time / 0.01, Math.max(0, 0.42 - time) / 0.006);
        return (
          0.9 * thump(time, 420, 220, 0.016) +
          steam(time, 2300 + 2600 * time) * (1.6 * struck(time, 0.008) + 0.9 * hiss) +
          bubbles.reduce((sum, start, i) => sum + 0.25 * thump(time - start, 500 + 90 * i, 900 + 150 * i, 0.012), 0) +
          0.8 * thump(time - 0.5, 300, 640, 0.03)
        );
      };
    },
  },
];

const alley: Sound[] = [
  {
    // One pin. Ten of them make the clatter.
    name: 'sp_pins',
    kind: 'step',
    seconds: 0.13,
    voice() {
      const lacquer = rough('band', 230);
      return time =>
        Math.tanh(
          1.6 *
            (stick(time, 880, 0.013) +
              0.5 * sine(time, 1330) * struck(time, 0.01) +
              0.9 * lacquer(time, 3000, 1) * struck(time, 0.002)),
        );
    },
  },
];

/** Sand, grass and ice under an athlete. */
const feet: Sound[] = [
  {
    name: 'sp_jump',
    kind: 'step',
    seconds: 0.2,
    voice() {
      const sand = rough('band', 240);
      return time =>
        Math.sin(0.9 + glide(time, 260, 600, 0.05)) * struck(time, 0.035) +
        2.4 * sand(time, 1000, 0.8) * struck(time, 0.01);
    },
  },
  {
    // The ball falls into the sand, and stays.
    name: 'sp_land',
    kind: 'step',
    seconds: 0.26,
    voice() {
      const sand = rough('low', 241);
      const grains = rough('band', 242);
      return time =>
        0.9 * thump(time, 230, 96, 0.022) +
        2.4 * sand(time, 620) * struck(time, 0.016) +
        1.8 * grains(time, 2600, 0.8) * (struck(time, 0.004) + 0.4 * struck(time - 0.015, 0.035));
    },
  },
  {
    // Flat on the belly, and on for a yard.
    name: 'sp_dive',
    kind: 'step',
    seconds: 0.42,
    voice() {
      const slide = rough('band', 243);
      return time =>
        0.7 * thump(time, 260, 140, 0.018) +
        slide(time, 1400 * 0.5 ** (time / 0.2), 0.9) * (2.6 * struck(time, 0.008) + 1.3 * hill(time, -0.08, 0.4));
    },
  },
];

export const sportsContacts: readonly Sound[] = [...volley, ...rackets, ...teams, ...alley, ...feet];
