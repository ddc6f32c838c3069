import { expect, test } from 'vitest';
import { keepSignsClear, nameLines, signDots, stepAside } from './doorSign';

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

test.each([
  // pixels right of the middle, part of the height above it, where the sign goes
  ['free', 0, 0.3, 0],
  ['at the left edge', -380, 0.3, 30],
  ['beside the pause button', 350, 0.3, -40],
  ['beside the controls', 300, -0.1, -100],
  ['far out of sight', -700, 0.3, 50],
])('a sign of 100 pixels in a picture of 800, %s', (_, x, y, way) => {
  keepSignsClear(0.2, 0.05);
  expect(stepAside(x, y, 100, 800)).toBeCloseTo(way);
  keepSignsClear(0);
});

test.each([
  ['Vila', ['Vila']],
  ['Clínica da Dra. Pérola', ['Clínica da', 'Dra. Pérola']],
  ['Queijariadosratos', ['Queijariadosratos']],
])('the name "%s" stands on a narrow sign as %j', (name, lines) => {
  expect(nameLines(name, text => 6 * text.length)).toEqual(lines);
});
