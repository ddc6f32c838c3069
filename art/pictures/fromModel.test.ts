import { expect, test } from 'vitest';
import { type Canvas, layer } from '../canvas';
import { bow } from '../figures/held';
import { headFor } from '../models/heads';
import { outlineColor } from '../palette';
import { basketball, football, tennisBall } from './balls';
import { photographOf, strip } from './fromModel';

test.each([
  ['a thing', 'fd_cheese'],
  ['a figure on joints', 'bi_horse'],
  ['what figures hold', bow()],
  ['a shape of its own', headFor('fox')],
])('%s fills its picture, with its outline in it', (_, subject) => {
  const size = 24;
  const picture = photographOf(subject, { size });
  const { left, right, top, bottom } = drawnBox(picture);
  expect(Math.max(right - left, bottom - top)).toBeGreaterThanOrEqual(size - 3);
  // In the middle, but for half a pixel on each side.
  expect(Math.abs(left + right - (size - 1))).toBeLessThanOrEqual(2);
  expect(Math.abs(top + bottom - (size - 1))).toBeLessThanOrEqual(2);
  for (let x = 0; x < size; x++) expect([null, outlineColor]).toContain(picture.get(x, 0));
});

test('a key that no model has is told', () => {
  expect(() => photographOf('fd_stone', { size: 16 })).toThrow('fd_stone');
});

test.each([
  ['football', football(), 90],
  ['basketball', basketball(), 90],
  ['tennis ball', tennisBall(), 180],
])('a %s rolls frame by frame until it looks as at first', (_, ball, round) => {
  const size = 24;
  // One frame more than a round has.
  const frames = strip(ball, 5, { size, round: (round * 5) / 4 });
  expect([frames.width, frames.height]).toEqual([5 * size, size]);
  const [first = [], ...later] = [0, 1, 2, 3, 4].map(i =>
    pixelsOf(layer(size, size, frame => frame.blit(frames, -i * size, 0))).map(({ color }) => color),
  );
  const changes = later.map(frame => frame.filter((color, i) => color !== first[i]).length);
  const [again = size ** 2] = changes.splice(3);
  // The balls' faces are too large to meet exactly.
  expect(again).toBeLessThan(Math.min(...changes) / 2);
});

function drawnBox(picture: Canvas): { left: number; right: number; top: number; bottom: number } {
  const drawn = pixelsOf(picture).filter(({ color }) => color !== null);
  const [xs, ys] = [drawn.map(({ x }) => x), drawn.map(({ y }) => y)];
  return { left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), bottom: Math.max(...ys) };
}

function pixelsOf(picture: Canvas): { x: number; y: number; color: string | null }[] {
  return Array.from({ length: picture.width * picture.height }, (_, i) => {
    const [x, y] = [i % picture.width, Math.floor(i / picture.width)];
    return { x, y, color: picture.get(x, y) };
  });
}
