/*
 * Checks how raw film records become scenes and how a moment of a scene turns into pixels, letters
 * and light. The tests share no state: plain objects go through readScenes, and what it returns is
 * asserted directly or handed to the timing functions.
 */
import { expect, test } from 'vitest';
import { readScenes } from './filmScenes';
import { brightness, spriteAt, writtenLetters } from './filmTiming';

test('a picture waits for its delay, and arrives a little before its scene ends', () => {
  const [scene] = readScenes([{ t: 4, sprites: [{ x: 0, y: 0.5, s: 20, delay: 2, to: { x: 1, a: 0 } }] }]);
  const [sprite] = scene?.sprites ?? [];
  if (!sprite) throw new Error('no picture');
  // The move lasts 4 - 2 - 0.3 = 1.7 seconds, so 2.85 is its middle and 3.7 its end.
  const places = [0, 2, 2.85, 3.7, 4].map(t => spriteAt(sprite, t, 4));
  expect(places.map(({ x }) => Math.round(x))).toEqual([0, 0, 160, 320, 320]);
  expect(places.at(-1)).toEqual({ x: 320, y: 90, s: 20, a: 0 });
});

test.each([
  // seconds, how much of a scene of one second is seen
  [0, 0],
  [0.175, 0.5],
  [0.35, 1],
  [0.65, 1],
  [1, 0],
])('after %s s a scene of one second is seen to %s', (t, seen) => {
  expect(brightness(t, 1)).toBeCloseTo(seen);
});

test('68 letters are written in two seconds', () => {
  // 34 letters a second give 67.32 at 1.98 seconds, rounded down to 67.
  expect([writtenLetters(1.98), writtenLetters(2)]).toEqual([67, 68]);
});

test('what a film’s file lacks or has in a wrong shape is as usual', () => {
  expect(readScenes('none')).toEqual([]);
  // The 3 is no record and is dropped, so the first scene comes from the second entry.
  const [scene] = readScenes([3, { t: 'long', sky: '#fff', fx: 'rain', portal: {}, sprites: [{ key: 'a', to: 5 }] }]);
  expect(scene).toMatchObject({ t: 0, ground: '', text: '', portal: { x: 0.5, y: 0.5, r: 26, to: 26 } });
  expect(scene?.sprites).toEqual([
    { x: 0.5, y: 0.5, s: 32, a: 1, frames: ['a'], fps: 8, to: undefined, delay: 0, bob: 0, flip: false },
  ]);
});
