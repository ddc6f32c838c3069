// The valley of the mice: what is found, worn and drunk, and what a quest says.
import { type Note, played } from './instruments';
import { call } from './playSounds';
import { questFights, stick } from './questFights';
import { questLoops } from './questLoops';
import { blip, filter, glide, hill, noise, room, type Sound, sine, struck } from './synth';
import { say } from './voice';

/**
 * Like stick, but with overtones at 2.32 and 4.25 times the tone, which are fainter and hold on a
 * little longer beside it. For a half of 0.13 they get 0.0715 and 0.0325.
 */
function glass(time: number, hertz: number, half: number): number {
  return (
    sine(time, hertz) * struck(time, half) +
    0.35 * sine(time, hertz * 2.32) * struck(time, half * 0.55) +
    0.12 * sine(time, hertz * 4.25) * struck(time, half * 0.25)
  );
}

/** Something small of brass. */
function brass(time: number, hertz: number, half: number): number {
  // The first overtone lies near a fifth above the tone and keeps 0.7 of its half, so brass
  // jingles where stick only clicks. For the bell's 2349 Hz the overtones are 3547 and 6178.
  return (
    sine(time, hertz) * struck(time, half) +
    0.4 * sine(time, hertz * 1.51) * struck(time, half * 0.7) +
    0.2 * sine(time, hertz * 2.63) * struck(time, half * 0.4)
  );
}

const things: Sound[] = [
  {
    // Plim: the cat is near, and every mouse may know.
    name: 'rpg_bell',
    kind: 'step',
    seconds: 0.3,
    voice: () => time => brass(time, 2349, 0.035) + 0.35 * brass(time - 0.055, 2349, 0.03),
  },
  {
    name: 'rpg_coin',
    kind: 'thing',
    seconds: 0.32,
    voice: () => time => brass(time, 1568, 0.02) + brass(time - 0.045, 1976, 0.045),
  },
  {
    // Off the ground and into the bag.
    name: 'rpg_pickup',
    kind: 'thing',
    seconds: 0.24,
    voice() {
      const bag = noise(110, 0.24);
      const soft = filter('low');
      // The glide rises towards 784, and 0.05 seconds later the stick answers at just that pitch,
      // so the two are heard as one step up. The bag rustles last, at 0.06.
      return time =>
        Math.sin(glide(time, 330, 784, 0.03)) * struck(time, 0.034) +
        0.5 * stick(time - 0.05, 784, 0.03) +
        0.8 * soft(bag(time), 1300) * struck(time - 0.06, 0.016);
    },
  },
  {
    // It bounces once.
    name: 'rpg_drop',
    kind: 'step',
    seconds: 0.24,
    voice() {
      const grass = noise(111, 0.24);
      const soft = filter('low');
      return time =>
        [0, 0.11].reduce(
          (sum, start, i) => {
            // Before the bounce time - start is negative. The glide is held at 0 until then, but
            // struck gets the true difference and decides when the thud begins. The grass is the
            // starting value of the sum, so it rustles only for the first landing.
            const thud = Math.sin(glide(Math.max(0, time - start), 260, 130, 0.015)) * struck(time - start, 0.02);
            return sum + (thud + 0.4 * stick(time - start, 560, 0.012)) * (i ? 0.4 : 1);
          },
          soft(grass(time), 900) * struck(time, 0.018),
        );
    },
  },
  {
    // Blue finds ring once; for gold ones a second rings a fourth higher, at pitch 1.335.
    name: 'rpg_rare',
    kind: 'thing',
    seconds: 0.9,
    voice: () => room(time => glass(time, call[3], 0.13), 0.06),
  },
  {
    // The lighthouse's whole call, on five glasses at once.
    name: 'rpg_legendary',
    kind: 'moment',
    seconds: 1.9,
    voice: () =>
      room(
        time =>
          call.reduce(
            (sum, hertz, i) =>
              sum + glass(time - 0.035 * i, hertz, 0.3) + 0.3 * glass(time - 0.035 * i, 2 * hertz, 0.2),
            0,
          ),
        0.14,
      ),
  },
  {
    // A cork, and three gulps.
    name: 'rpg_potion',
    kind: 'thing',
    seconds: 0.52,
    voice() {
      const cork = noise(112, 0.1);
      const band = filter('band');
      return time =>
        Math.sin(glide(time, 420, 980, 0.012)) * struck(time, 0.014) +
        band(cork(time), 1500, 1.2) * struck(time, 0.005) +
        [0.12, 0.22, 0.33].reduce((sum, start, i) => sum + blip(time - start, 240 + 60 * i, 0.028), 0);
    },
  },
  {
    // A strap is drawn through, and the clasp shuts.
    name: 'rpg_equip',
    kind: 'step',
    seconds: 0.26,
    voice() {
      const leather = noise(113, 0.26);
      const band = filter('band');
      return time => {
        // One envelope for both clicks of the clasp, at 0.115 and 0.145 seconds. The stick and the
        // brass below start at the same two times and have to move with them.
        const clasp = struck(time - 0.115, 0.006) + 0.6 * struck(time - 0.145, 0.008);
        return (
          band(leather(time), 900 + 7000 * time, 1.4) * (0.8 * hill(time, -0.04, 0.12) + 1.5 * clasp) +
          0.5 * brass(time - 0.145, 1245, 0.018) +
          0.7 * stick(time - 0.115, 392, 0.016)
        );
      };
    },
  },
];

const pages: Sound[] = [
  {
    name: 'rpg_page',
    kind: 'page',
    seconds: 0.26,
    voice() {
      const paper = noise(114, 0.26);
      const crackle = noise(115, 0.26);
      const band = filter('band');
      const thick = filter('low');
      const slow = filter('low');
      return time => {
        // A second noise, slowed down to 90 Hz, crumples the paper: its size without the sign sets
        // the loudness from moment to moment. So slow a filter lets little through, hence the 12,
        // and the 0.4 keeps the rustle from stopping between two creases.
        const creases = 0.4 + 12 * Math.abs(slow(crackle(time), 90));
        const rustle = thick(band(paper(time), 1500 + 1500 * hill(time, 0, 0.26), 0.9), 3600);
        // At last it lies flat.
        return rustle * (hill(time, -0.03, 0.2) * creases + 0.6 * struck(time - 0.185, 0.012));
      };
    },
  },
  {
    // A bead is pushed over.
    name: 'rpg_point',
    kind: 'step',
    seconds: 0.3,
    voice: () => time => stick(time, call[1], 0.02) + stick(time - 0.065, call[3], 0.045),
  },
  {
    // A head is shaken: two corks.
    name: 'rpg_deny',
    kind: 'step',
    seconds: 0.26,
    voice() {
      const cork = noise(116, 0.26);
      const soft = filter('low');
      return time =>
        [247, 208].reduce(
          (sum, hertz, i) => {
            const late = time - 0.11 * i;
            // Only the stroke is delayed for the second cork, while its tone runs on the sound's
            // own clock. The noise below strikes at 0 and 0.11 as well, so a new distance has to
            // be set in both places.
            return sum + sine(time, hertz) * struck(late, 0.026) + 0.3 * sine(time, hertz * 2.1) * struck(late, 0.012);
          },
          soft(cork(time), 700) * (struck(time, 0.01) + struck(time - 0.11, 0.01)),
        );
    },
  },
  {
    // Words that nobody can make out.
    name: 'rpg_talk',
    kind: 'step',
    seconds: 0.44,
    voice() {
      const whiskers = filter('low');
      // The syllables last 0.38 of the 0.44 seconds, and the low filter at 2000 Hz muffles them,
      // so it stays a murmur.
      const mouse = say(
        [
          ['m', 0.04],
          ['u', 0.07],
          ['m', 0.05],
          ['a', 0.08],
          ['m', 0.04],
          ['e', 0.1],
        ],
        { hertz: 320, small: 1.35, seed: 117, tune: part => 1 + 0.16 * hill(part, 0.1, 0.7) - 0.12 * part },
      );
      return time => whiskers(mouse(time + 0.015), 2000);
    },
  },
];

const moments: Sound[] = [
  {
    // A quest is the first half of the lighthouse's call …
    name: 'rpg_quest',
    kind: 'thing',
    seconds: 0.95,
    voice() {
      // The notes start at 0, 0.12 and 0.24, and the last is held longest, so that the call hangs
      // open. The return type Note is needed, or map would give plain number arrays instead of
      // what played takes.
      const notes = call.slice(0, 3).map((hertz, i): Note => [0.12 * i, hertz, i === 2 ? 0.35 : 0.1]);
      const box = played('box', notes);
      const horn = played('horn', notes);
      return room(time => box(time) + 0.35 * horn(time), 0.12);
    },
  },
  {
    // … and its end the whole.
    name: 'rpg_quest_done',
    kind: 'moment',
    seconds: 1.7,
    voice() {
      const notes = call.map((hertz, i): Note => [0.12 * i, hertz, i === 4 ? 0.6 : 0.1]);
      // The closing chord is written at 0.48 because that is 4 * 0.12, the start of the fifth
      // note. Another tempo in the line above means another time here and in the horn.
      const box = played('box', [...notes, [0.48, 1568, 1]]);
      const horn = played('horn', [...notes, [0.48, 392, 0.6], [0.48, 587, 0.6]]);
      return room(time => box(time) + 0.4 * horn(time), 0.14);
    },
  },
  {
    name: 'rpg_levelup',
    kind: 'moment',
    seconds: 1.1,
    voice() {
      const run = [392, 494, 587, 784, 988].map((hertz, i): Note => [0.055 * i, hertz, 0.05]);
      // Five notes of 0.055 seconds end at 0.275, just where this chord comes in. The horn takes
      // only its lower three tones and leaves the 1568 to the box.
      const top = [784, 988, 1175, 1568].map((hertz): Note => [0.275, hertz, 0.3]);
      const box = played('box', [...run, ...top]);
      const horn = played('horn', [...run, ...top.slice(0, 3)]);
      return room(time => box(time) + 0.35 * horn(time), 0.1);
    },
  },
  {
    // Down with a flop; the toothpick rolls away.
    name: 'rpg_hero_die',
    kind: 'moment',
    seconds: 1.35,
    voice() {
      const grass = noise(118, 0.3);
      const soft = filter('low');
      // Start, first pitch, last pitch and length. Each sigh begins where the one before it ends:
      // 0.16 + 0.2 = 0.36, and 0.36 + 0.2 = 0.56. Only the third slides down, from 392 to 311.
      const sigh = [
        [0.16, 587, 587, 0.2],
        [0.36, 494, 494, 0.2],
        [0.56, 392, 311, 0.62],
      ] as const;
      return room(
        time =>
          Math.sin(glide(time, 170, 70, 0.025)) * struck(time, 0.05) +
          soft(grass(time), 900) * struck(time, 0.03) +
          0.6 *
            sigh.reduce((sum, [start, from, to, long]) => {
              const late = Math.max(0, time - start);
              // The trembling grows with the age of the note, from nothing to a quarter of a
              // radian after half a second, so the voice gives way only towards its end. Before
              // the start late stays at 0, and the angle stands still.
              const angle = glide(late, from, to, 0.3) + 0.5 * late * sine(time, 6);
              return sum + (Math.sin(angle) + 0.25 * Math.sin(3 * angle)) * hill(late, -0.02, long);
            }, 0) +
          [0.1, 0.19, 0.25, 0.29].reduce(
            (sum, start, i) => sum + stick(time - start, 1100 + 90 * i, 0.012) * (0.4 - 0.08 * i),
            0,
          ),
        0.1,
      );
    },
  },
  {
    // The book falls open, and the way begins.
    name: 'rpg_start',
    kind: 'moment',
    seconds: 1.3,
    voice() {
      const cover = noise(119, 0.3);
      const soft = filter('low');
      const horn = played('horn', [
        [0.1, 294, 0.16],
        [0.28, 392, 0.5],
        [0.28, 494, 0.5],
        [0.28, 587, 0.5],
      ]);
      // The box shares the horn's first two beats, then adds call[3] alone at 0.4, over the chord
      // that the horn is still holding.
      const box = played('box', [
        [0.1, call[0], 0.2],
        [0.28, call[1], 0.2],
        [0.4, call[3], 0.2],
      ]);
      return room(
        time =>
          0.4 * horn(time) +
          0.7 * box(time) +
          Math.sin(glide(time, 150, 80, 0.03)) * struck(time, 0.05) +
          soft(cover(time), 1200) * struck(time, 0.025),
        0.12,
      );
    },
  },
  {
    // A milestone of glass.
    name: 'rpg_waypoint',
    kind: 'thing',
    seconds: 1.2,
    voice: () =>
      room(
        time => glass(time, call[1], 0.09) + glass(time - 0.13, call[3], 0.16) + 0.5 * blip(time - 0.06, 392, 0.05),
        0.14,
      ),
  },
  {
    // Round and round, and through.
    name: 'rpg_portal',
    kind: 'thing',
    seconds: 1.1,
    voice() {
      const wind = noise(120, 1.1);
      const band = filter('band');
      return room(time => {
        // Loudness turns between 0.2 and 1, at first 5 times a second and then ever faster towards
        // 15. This is the spinning.
        const turn = 0.6 + 0.4 * Math.sin(glide(time, 5, 15, 0.4));
        // Each tone climbs one octave, from half its pitch to the whole. The shift of 2 * i
        // radians keeps the three from starting in step and piling up in one peak.
        const tones = [call[0], call[1], call[2]].reduce(
          (sum, hertz, i) => sum + Math.sin(glide(time, hertz / 2, hertz, 0.35) + 2 * i),
          0,
        );
        // The hill ends at 1 second, before the file does at 1.1. The glass at 0.55 stands outside
        // it and outside the turning, so it rings clear and steady through the whirl.
        return (
          (0.45 * tones + 1.6 * band(wind(time), 350 + 1900 * (time / 1.1) ** 1.5, 2.2)) * turn * hill(time, -0.25, 1) +
          0.6 * glass(time - 0.55, call[3], 0.09)
        );
      }, 0.16);
    },
  },
];

export const questSounds: readonly Sound[] = [...questFights, ...things, ...pages, ...moments, ...questLoops];
