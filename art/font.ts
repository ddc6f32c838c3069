// A tiny font of ours, 3 pixels wide and 5 high, for the labels of the contact sheets.

import type { Canvas, Paint } from './canvas';

/**
 * Draws text from small pictures in strings: five rows from the top down, parted by spaces, where
 * # is a filled dot. Measuring and drawing share a step of 4 dots a letter, 3 for the letter and 1
 * for the gap, so they must change together.
 */
const glyphs: Readonly<Record<string, string>> = {
  a: '.#. #.# ### #.# #.#',
  b: '##. #.# ##. #.# ##.',
  c: '.## #.. #.. #.. .##',
  d: '##. #.# #.# #.# ##.',
  e: '### #.. ##. #.. ###',
  f: '### #.. ##. #.. #..',
  g: '.## #.. #.# #.# .##',
  h: '#.# #.# ### #.# #.#',
  i: '### .#. .#. .#. ###',
  j: '..# ..# ..# #.# .#.',
  k: '#.# #.# ##. #.# #.#',
  l: '#.. #.. #.. #.. ###',
  m: '#.# ### ### #.# #.#',
  n: '##. #.# #.# #.# #.#',
  o: '.#. #.# #.# #.# .#.',
  p: '##. #.# ##. #.. #..',
  q: '.#. #.# #.# ### .##',
  r: '##. #.# ##. #.# #.#',
  s: '.## #.. .#. ..# ##.',
  t: '### .#. .#. .#. .#.',
  u: '#.# #.# #.# #.# ###',
  v: '#.# #.# #.# #.# .#.',
  w: '#.# #.# ### ### #.#',
  x: '#.# #.# .#. #.# #.#',
  y: '#.# #.# .#. .#. .#.',
  z: '### ..# .#. #.. ###',
  0: '### #.# #.# #.# ###',
  1: '.#. ##. .#. .#. ###',
  2: '##. ..# .#. #.. ###',
  3: '### ..# .## ..# ###',
  4: '#.# #.# ### ..# ..#',
  5: '### #.. ##. ..# ##.',
  6: '.## #.. ### #.# ###',
  7: '### ..# .#. .#. .#.',
  8: '### #.# ### #.# ###',
  9: '### #.# ### ..# ##.',
  _: '... ... ... ... ###',
  '-': '... ... ### ... ...',
};

export function textWidth(text: string, scale = 1): number {
  // The last letter needs no gap: three letters at scale 2 take (12 - 1) * 2 = 22 pixels. Empty
  // text gives -1 * scale.
  return (text.length * 4 - 1) * scale;
}

export function drawText(canvas: Canvas, text: string, x: number, y: number, paint: Paint, scale = 1): void {
  [...text.toLowerCase()].forEach((letter, place) => {
    // A letter without a picture, such as a space, draws nothing but still keeps its place.
    const rows = glyphs[letter]?.split(' ') ?? [];
    rows.forEach((row, down) => {
      [...row].forEach((dot, across) => {
        if (dot === '#') canvas.rect(x + (place * 4 + across) * scale, y + down * scale, scale, scale, paint);
      });
    });
  });
}
