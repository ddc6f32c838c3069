import { expect, test } from 'vitest';
import { signDots } from './doorSign';

test.each([
  // height of the window, of the picture in it, pixels of the picture for each of the sign
  [720, 360, 1],
  [721, 361, 1],
  [601, 301, 1],
  [1201, 401, 1],
  [390, 390, 2],
  [391, 391, 2],
])('in a window %i high with a picture of %i', (window, picture, dots) => {
  expect(signDots(24, picture / window)).toBe(dots);
});

test('it grows with a level that is seen from near', () => {
  expect(signDots(96, 0.5)).toBe(3);
});
