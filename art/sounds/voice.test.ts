/*
 * Plays voices sample by sample and measures how loud they are about chosen frequencies, so that
 * letters, pitch and silence can be checked as numbers. Each test compares two stretches of time
 * or two voices, and a fresh voice is made for every measurement because a voice carries its phase
 * and filters along.
 */
import { expect, test } from 'vitest';
import { filter, sampleRate, type Voice } from './synth';
import { countdown, crowd, say, secondsOf, type Word } from './voice';

const child = { hertz: 300, small: 1.35, seed: 1 };

/** How strong a voice is about a frequency, from one second to another. */
function strength(voice: Voice, hertz: number, from: number, to: number): number {
  const band = filter('band');
  let sum = 0;
  // Starts at zero even when `from` is later: voice and filter build on their earlier samples, so
  // only the summing waits.
  for (let i = 0; i < to * sampleRate; i++) {
    const heard = band(voice(i / sampleRate), hertz, 4);
    if (i >= from * sampleRate) sum += heard * heard;
  }
  return Math.sqrt(sum / ((to - from) * sampleRate));
}

test('the mouth opens from o to i in “dois”, and ends in a hiss', () => {
  const [, dois = []] = countdown;
  // The child's mouth is 1.35 times as high: o has a tone near 850 * 1.35 = 1148 hertz, i near
  // 2250 * 1.35 = 3038.
  const bright = (from: number, to: number): number =>
    strength(say(dois, child), 3000, from, to) / strength(say(dois, child), 1150, from, to);
  expect(bright(0.2, 0.27)).toBeGreaterThan(3 * bright(0.08, 0.16));
  const hiss = (from: number, to: number): number => strength(say(dois, child), 6800, from, to);
  expect(hiss(0.32, 0.37)).toBeGreaterThan(10 * hiss(0.1, 0.2));
  expect(strength(say(dois, child), 1150, secondsOf(dois) + 0.06, secondsOf(dois) + 0.1)).toBeLessThan(0.001);
});

test('a crowd calls without a gap where one voice has ended', () => {
  const call: Word = [['e', 0.4]];
  // The word ends at 0.4 and a mouth closes within 0.05, while callers start up to 0.25 late.
  const after = (voice: Voice): number => strength(voice, 420, 0.5, 0.55);
  expect(after(crowd(call, 1))).toBeGreaterThan(0.1);
  expect(after(say(call, child))).toBeLessThan(0.001);
});

test('a voice sings the tune that it is given', () => {
  const leap = { ...child, hertz: 400, tune: (part: number) => (part < 0.5 ? 1 : 1.5) };
  const higher = (from: number, to: number): number =>
    strength(say([['o', 0.6]], leap), 600, from, to) / strength(say([['o', 0.6]], leap), 400, from, to);
  expect(higher(0.35, 0.6)).toBeGreaterThan(3 * higher(0.05, 0.25));
});
