/*
 * Draws glyphs of the symbol font on a canvas and compares the sets of colours that come out. A
 * plain sign must take the fill colour, while a picture must keep its own colours whatever the
 * fill.
 */
import { expect, test } from 'vitest';
import file from '../../../assets/ui/symbols.woff2?url&inline';

test('symbols of what buttons do have the colour of the text, and those of things their own', async () => {
  document.fonts.add(await new FontFace('TestSymbols', `url(${file})`).load());
  const context = document.createElement('canvas').getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('no canvas');
  context.font = '64px TestSymbols';
  context.textBaseline = 'top';
  const colorsOf = (text: string, color: string): Set<number> => {
    context.clearRect(0, 0, 100, 100);
    context.fillStyle = color;
    context.fillText(text, 0, 0);
    const pixels = new Uint32Array(context.getImageData(0, 0, 100, 100).data.buffer);
    // Only fully opaque pixels count, as smoothed edges would add more values. The alpha is the
    // top byte because little-endian machines read RGBA backwards, so red is `0xff0000ff`.
    return new Set(pixels.filter(pixel => pixel >>> 24 === 255));
  };
  expect(colorsOf('✓', '#f00')).toEqual(new Set([0xff0000ff]));
  const crown = colorsOf('👑', '#f00');
  expect(crown.size).toBeGreaterThan(4);
  expect(colorsOf('👑', '#00f')).toEqual(crown);
  // Many texts ask for the coloured form of a sign by a letter that has no shape.
  expect(context.measureText('⏱\ufe0f').width).toBe(context.measureText('⏱').width);
});
