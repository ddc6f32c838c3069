/*
 * Rolls each kind of ball through its round in quarter steps and compares the pictures pixel by
 * pixel, as strings.
 */
import { expect, test } from 'vitest';
import { layer } from '../canvas';
import * as balls from './balls';

const { drawBall, ...kinds } = balls;

test.each(Object.entries(kinds))('%s: four pictures, each its own, lead back to the first', (_, kind) => {
  const size = 24;
  const [first, ...later] = [0, 1, 2, 3, 4].map(i => {
    const picture = layer(size, size, canvas => drawBall(canvas, kind, [12, 12, 11], i / 4));
    return Array.from({ length: size * size }, (_, at) => picture.get(at % size, Math.floor(at / size))).join();
  });
  expect(later.pop() === first).toBe(true);
  // The fifth picture is gone by now, taken by `pop`, so four different ones are left.
  expect(new Set([first, ...later]).size).toBe(4);
});
