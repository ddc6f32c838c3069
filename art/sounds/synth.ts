// The building blocks of the drawn sounds: waves, noise, envelopes, filters and a bit of room.
import { seededChance } from '../shading';
import type { SoundKind } from './kinds';

export const sampleRate = 32_000;

/** Gives the sample at a time in seconds. Asked in order, so it may hold filters. */
export type Voice = (time: number) => number;

export interface Sound {
  name: string;
  seconds: number;
  /** Runs on without a seam: its waves must fit the length in whole turns. */
  loops?: boolean;
  /** Says how loud it is. */
  kind: SoundKind;
  /** The encoder's, from -1 to 10. */
  quality?: number;
  /** Makes a fresh voice. */
  voice(): Voice;
}

/** A sine wave; `turn` shifts it, in radians. */
export function sine(time: number, hertz: number, turn = 0): number {
  return Math.sin(2 * Math.PI * hertz * time + turn);
}

/** The angle of a wave whose frequency glides from one to another, half of the way every `half` seconds. */
export function glide(time: number, from: number, to: number, half: number): number {
  const speed = Math.LN2 / half;
  return 2 * Math.PI * (to * time - ((to - from) * (1 - Math.exp(-speed * time))) / speed);
}

/** Seconds since the last beat of a rhythm. */
export function since(time: number, first: number, every: number): number {
  return (time - first + every) % every;
}

/** A buzz of the first overtones, the softer the fewer. */
export function buzz(time: number, hertz: number, overtones: number, turn = 0): number {
  let sum = 0;
  for (let n = 1; n <= overtones; n++) sum += Math.sin(n * (2 * Math.PI * hertz * time + turn)) / n;
  return sum;
}

/** A struck sound: up at once, then fading by half every `half` seconds. Silent before its time. */
export function struck(time: number, half: number): number {
  return time < 0 ? 0 : Math.min(1, time / 0.0015) * 0.5 ** (time / half);
}

/** A hill from 0 over 1 to 0 between the two times. */
export function hill(time: number, from: number, to: number): number {
  return time <= from || time >= to ? 0 : Math.sin((Math.PI * (time - from)) / (to - from)) ** 2;
}

/** A bubble's blip: a tone that rises as it fades. */
export function blip(time: number, hertz: number, half: number): number {
  return time < 0 ? 0 : struck(time, half) * sine(time + (time * time) / (half * 6), hertz);
}

/** White noise that repeats after some seconds. */
export function noise(seed: number, seconds: number): Voice {
  const chance = seededChance(seed);
  const draws = Float32Array.from({ length: Math.round(seconds * sampleRate) }, () => chance() * 2 - 1);
  return time => draws[Math.round(time * sampleRate) % draws.length] ?? 0;
}

export type Filter = (input: number, hertz: number, sharpness?: number) => number;

/** A filter whose frequency may move with every sample. */
export function filter(kind: 'low' | 'band' | 'high'): Filter {
  let first = 0;
  let second = 0;
  let tuned = 0;
  let bend = 0;
  return (input, hertz, sharpness = 0.7) => {
    if (hertz !== tuned) {
      tuned = hertz;
      bend = Math.tan((Math.PI * Math.min(hertz, sampleRate * 0.45)) / sampleRate);
    }
    const damping = 1 / sharpness;
    const high = (input - (damping + bend) * first - second) / (1 + bend * (bend + damping));
    const band = bend * high + first;
    const low = bend * band + second;
    first = bend * high + band;
    second = bend * band + low;
    if (kind === 'low') return low;
    return kind === 'high' ? high : band * damping;
  };
}

/** A small warm room about a voice. */
export function room(dry: Voice, wet: number): Voice {
  const echoes = [0.0297, 0.0371, 0.0411, 0.0437].map(seconds => ({
    line: new Float32Array(Math.round(seconds * sampleRate)),
    soften: filter('low'),
  }));
  let index = 0;
  return time => {
    const direct = dry(time);
    let sum = 0;
    for (const { line, soften } of echoes) {
      const slot = index % line.length;
      const heard = line[slot] ?? 0;
      line[slot] = direct + soften(heard, 3200) * 0.62;
      sum += heard;
    }
    index++;
    return direct + sum * wet;
  };
}
