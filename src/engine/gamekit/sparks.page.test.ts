import { expect, test, vi } from 'vitest';
import { Sparks } from './sparks';

const context = Object.assign(document.createElement('canvas'), { width: 100, height: 100 }).getContext('2d');
if (!context) throw new Error('no canvas');

/** How many pixels are painted. */
function painted(sparks: Sparks): number {
  context?.clearRect(0, 0, 100, 100);
  if (context) sparks.draw(context);
  const { data } = context?.getImageData(0, 0, 100, 100) ?? { data: [] };
  return data.filter((value, i) => i % 4 === 3 && value > 0).length;
}

test.each<[string, (sparks: Sparks) => void]>([
  ['dots', sparks => sparks.burst(50, 50, '#fff', 9, { speed: 20 })],
  ['stars', sparks => sparks.burst(50, 50, '#fff', 9, { speed: 20, shape: 'star' })],
  ['a ring', sparks => sparks.ring(50, 50, '#fff', 30)],
  ['words', sparks => sparks.float(50, 50, '+1', '#fff')],
])('%s are seen for a while, and then are gone', (_, add) => {
  const sparks = new Sparks({ gravity: 100, shake: 10, font: size => `${size}px sans-serif` });
  add(sparks);
  sparks.step(0.1);
  expect(painted(sparks)).toBeGreaterThan(20);
  sparks.step(2);
  expect(painted(sparks)).toBe(0);
});

test('a shake moves the picture until it has died down', () => {
  const sparks = new Sparks({ gravity: 0, shake: 10, font: String });
  const move = vi.spyOn(context, 'translate');
  sparks.shake(1);
  sparks.shift(context);
  sparks.step(0.7);
  sparks.shift(context);
  expect(move).toHaveBeenCalledOnce();
});
