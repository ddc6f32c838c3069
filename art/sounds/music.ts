// The tune of a game with levels: a flute over plucked chords, in three parts of eight bars.
import { filter, noise, room, type Sound, sampleRate, sine, struck, type Voice } from './synth';

/** Seconds. */
const eighth = 0.33;
const barEighths = 8;

/** Semitones over C, for each name. */
const noteSteps: Readonly<Record<string, number>> = { C: 0, D: 2, E: 4, 'F#': 6, G: 7, A: 9, B: 11 };

/** The bass, and the notes over it from low to high. */
const chords: Readonly<Record<string, readonly [bass: string, ...tones: string[]]>> = {
  G: ['G2', 'D4', 'G4', 'B4', 'D5'],
  D: ['F#2', 'D4', 'F#4', 'A4', 'D5'],
  Em: ['E2', 'E4', 'G4', 'B4', 'E5'],
  Bm: ['B2', 'D4', 'F#4', 'B4', 'D5'],
  C: ['C3', 'E4', 'G4', 'C5', 'E5'],
  Am: ['A2', 'E4', 'A4', 'C5', 'E5'],
};

/** One bar a row: its chord, then the notes, each with its length in eighths; a dot is a rest. */
const song = `
  G  | B4 2, D5 2, G5 3, E5 1
  D  | D5 3, E5 1, A4 4
  Em | B4 2, D5 2, E5 3, D5 1
  C  | C5 3, B4 1, G4 3, . 1
  G  | B4 2, D5 2, G5 3, A5 1
  D  | F#5 3, E5 1, D5 4
  C  | E5 2, D5 2, C5 2, E5 2
  D  | D5 5, . 3

  Em | G5 3, F#5 1, E5 4
  Bm | F#5 3, E5 1, D5 4
  C  | E5 3, D5 1, C5 2, E5 2
  G  | D5 6, . 2
  Am | C5 2, E5 2, A5 3, G5 1
  C  | G5 3, E5 1, C5 4
  D  | D5 2, E5 2, F#5 3, A5 1
  D  | D5 5, . 3

  Em | . 8
  C  | . 8
  G  | . 8
  D  | . 4, A4 2, D5 2
  Em | E5 4, B4 4
  C  | C5 3, D5 1, E5 4
  G  | D5 6, . 2
  D  | . 8
`;

/** Which of a chord's four tones the plucked strings take, eighth by eighth. */
const plucking = [0, 2, 1, 2, 3, 2, 1, 2];
/** Where the flute rests, the strings lead. */
const leading = [3, 2, 1, 3, 2, 1, 3, 2];

interface Bar {
  readonly chord: string;
  readonly notes: readonly { readonly name: string; readonly start: number; readonly length: number }[];
}

const bars = song
  .split('\n')
  .filter(row => row.includes('|'))
  .map(readBar);

export const music: Sound[] = [
  {
    name: 'music_game',
    seconds: bars.length * barEighths * eighth,
    volume: 0.9,
    quality: 0,
    voice() {
      const samples = playSong();
      return room(time => samples[Math.round(time * sampleRate) % samples.length] ?? 0, 0.12);
    },
  },
];

function readBar(row: string): Bar {
  const [chord = '', tune = ''] = row.split('|').map(part => part.trim());
  let start = 0;
  const notes = tune.split(',').map(part => {
    const [name = '.', length = '1'] = part.trim().split(' ');
    const note = { name, start, length: Number(length) };
    start += note.length;
    return note;
  });
  if (start !== barEighths) throw new Error(`a bar of ${start} eighths: ${row}`);
  return { chord, notes: notes.filter(({ name }) => name !== '.') };
}

function playSong(): Float32Array {
  const samples = new Float32Array(Math.round(bars.length * barEighths * eighth * sampleRate));
  /** What rings on after the end is heard at the start: the tune goes round. */
  const play = (start: number, seconds: number, voice: Voice): void => {
    const from = Math.round(start * eighth * sampleRate);
    const length = Math.round(seconds * sampleRate);
    for (let i = 0; i < length; i++) {
      const at = (from + i) % samples.length;
      samples[at] = (samples[at] ?? 0) + voice(i / sampleRate);
    }
  };

  for (const [number, { chord, notes }] of bars.entries()) {
    const start = number * barEighths;
    const [bass, ...tones] = chords[chord] ?? ['C3'];
    const low = hertz(bass);
    for (const beat of [0, 4]) play(start + beat, 1.4, time => 0.5 * softBass(time, low));
    const leads = notes.length === 0;
    for (const [beat, tone] of (leads ? leading : plucking).entries()) {
      const high = hertz(tones[tone] ?? 'C4');
      const loud = (leads ? 0.3 : 0.2) * (beat % 4 === 0 ? 1.25 : 1);
      play(start + beat, 1.2, time => loud * pluck(time, high));
      if (beat % 2 === 1) play(start + beat, 0.12, shaker(number * barEighths + beat));
    }
    for (const { name, start: from, length } of notes) {
      const seconds = length * eighth;
      const tone = hertz(name);
      play(start + from, seconds + 0.15, time => 0.34 * flute(time, tone, seconds));
    }
  }
  return samples;
}

function hertz(note: string): number {
  const step = noteSteps[note.slice(0, -1)] ?? 0;
  return 440 * 2 ** ((step - 9) / 12 + Number(note.slice(-1)) - 4);
}

/** A thumb piano: the higher tones ring shorter. */
function pluck(time: number, tone: number): number {
  const half = 0.16 * Math.sqrt(440 / tone);
  return (
    sine(time, tone) * struck(time, half) +
    0.28 * sine(time, tone * 2) * struck(time, half * 0.5) +
    0.1 * sine(time, tone * 5.4) * struck(time, 0.018)
  );
}

function softBass(time: number, tone: number): number {
  const fade = Math.min(1, time / 0.012) * 0.5 ** (time / 0.35);
  return (sine(time, tone) + 0.35 * sine(time, tone * 2) + 0.12 * sine(time, tone * 3)) * fade;
}

/** Swells a little, and begins to waver when the tone is held. */
function flute(time: number, tone: number, seconds: number): number {
  const swell = Math.min(1, time / 0.07) * Math.min(1, Math.max(0, (seconds + 0.12 - time) / 0.16));
  const waver = 0.22 * Math.min(1, Math.max(0, (time - 0.25) / 0.3)) * sine(time, 5.2);
  return (
    (sine(time, tone, waver) + 0.22 * sine(time, tone * 2, waver * 2) + 0.07 * sine(time, tone * 3)) * swell ** 1.5
  );
}

function shaker(seed: number): Voice {
  const grains = noise(seed + 100, 0.12);
  const bright = filter('high');
  return time => 0.035 * bright(grains(time), 4200) * struck(time, 0.018);
}
