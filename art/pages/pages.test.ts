import { expect, test } from 'vitest';
import { palette } from '../palette';
import { addBalloon } from './balloons';
import { Font } from './font';
import { linesOf } from './letters';
import { drawPage } from './page';

const font = new Font('@fontsource/fredoka/files/fredoka-latin-500-normal.woff');

test('edges are soft, and what is left clear stays clear', () => {
  const { data } = drawPage({
    key: 'half',
    width: 3,
    height: 1,
    draw: pen => pen.polygon('1.5,0 3,0 3,1 1.5,1', palette.red.mid),
  });
  const red = [0xe8, 0x4a, 0x42];
  expect([...data]).toEqual([0, 0, 0, 0, ...red, 128, ...red, 255]);
});

test.each([
  ['l', 1],
  ['o', 2],
  ['ã', 3],
  [' ', 0],
])('the letter "%s" has %i lines', (letter, count) => {
  const { contours, advance } = font.glyph(letter);
  expect(contours).toHaveLength(count);
  expect(advance).toBeGreaterThan(0.1);
  for (const [x, y] of contours.flat()) {
    expect(Math.abs(x - advance / 2)).toBeLessThan(advance);
    expect(Math.abs(y + 0.4)).toBeLessThan(0.7);
  }
});

test('a text takes as few lines as it can, and those are even', () => {
  const text = 'um dois um dois um';
  const width = font.widthOf('um dois um dois') * 10 + 1;
  expect(linesOf(text, width, { font, size: 10 })).toEqual(['um dois um', 'dois um']);
});

test('a text that leaves its balloon is refused', () => {
  const draw = (text: string) => () =>
    drawPage({
      key: 'balloon',
      width: 60,
      height: 30,
      draw: pen => addBalloon(pen, { box: [5, 5, 50, 20], text }, { font, size: 12 }),
    });
  expect(draw('Oi!')).not.toThrow();
  expect(draw('Bom dia, cogumelo!')).toThrow('too small');
});
