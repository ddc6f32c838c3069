/*
 * Photographs one subject of each kind that `photographOf` takes, by key, as gear and as a shape,
 * and measures the box of drawn pixels for size and place. A second test expects an unknown key to
 * be named in the error.
 */
import { expect, test } from 'vitest';
import type { Canvas } from '../canvas';
import { bow } from '../figures/held';
import { headFor } from '../models/heads';
import { outlineColor } from '../palette';
import { photographOf } from './fromModel';

test.each([
  ['a thing', 'fd_cheese'],
  ['a figure on joints', 'bi_horse'],
  ['what figures hold', bow()],
  ['a shape of its own', headFor('fox')],
])('%s fills its picture, with its outline in it', (_, subject) => {
  const size = 24;
  const picture = photographOf(subject, { size });
  const { left, right, top, bottom } = drawnBox(picture);
  // The last column less the first is one short of the width, so 21 here means that at least 22 of
  // 24 pixels are filled.
  expect(Math.max(right - left, bottom - top)).toBeGreaterThanOrEqual(size - 3);
  // In the middle, but for half a pixel on each side.
  expect(Math.abs(left + right - (size - 1))).toBeLessThanOrEqual(2);
  expect(Math.abs(top + bottom - (size - 1))).toBeLessThanOrEqual(2);
  for (let x = 0; x < size; x++) expect([null, outlineColor]).toContain(picture.get(x, 0));
});

test('a key that no model has is told', () => {
  expect(() => photographOf('fd_stone', { size: 16 })).toThrow('fd_stone');
});

function drawnBox(picture: Canvas): { left: number; right: number; top: number; bottom: number } {
  const drawn = pixelsOf(picture).filter(({ color }) => color !== null);
  const [xs, ys] = [drawn.map(({ x }) => x), drawn.map(({ y }) => y)];
  // With nothing drawn the limits are infinite and the size check above fails.
  return { left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), bottom: Math.max(...ys) };
}

function pixelsOf(picture: Canvas): { x: number; y: number; color: string | null }[] {
  return Array.from({ length: picture.width * picture.height }, (_, i) => {
    const [x, y] = [i % picture.width, Math.floor(i / picture.width)];
    return { x, y, color: picture.get(x, y) };
  });
}
