/*
 * Draws on six by six canvases and compares them with drawings made of characters, then writes
 * canvases as PNG and reads the bytes back by hand. A drawing passes through layer and rowsOf, so
 * a failed case shows as rows of text. The PNG check takes the file apart chunk by chunk, unpacks
 * the pixels and compares them with what imageOf gives for the same canvas.
 */
import { crc32, inflateSync } from 'node:zlib';
import { describe, expect, it } from 'vitest';
import { type Canvas, drawnRows, layer } from './canvas';
import { encodePng, imageOf } from './png';

/**
 * Colours are matched as text, so o must be spelt like the outline colour of the palette, or
 * rowsOf would show outlines as dots.
 */
const legend = { a: '#ff0000', b: '#00ff0080', o: '#241a2e' };

/** The canvas as rows of characters, to be compared with a drawing. */
function rowsOf(canvas: Canvas): string[] {
  const letter = (x: number, y: number): string =>
    Object.entries(legend).find(([, color]) => color === canvas.get(x, y))?.[0] ?? '.';
  return Array.from({ length: canvas.height }, (_, y) =>
    Array.from({ length: canvas.width }, (_, x) => letter(x, y)).join(''),
  );
}

describe('canvas', () => {
  it.each<[string, (canvas: Canvas) => void, string[]]>([
    [
      'a circle is the same on all sides',
      c => c.ellipse(3, 3, 2, 2, legend.a),
      ['......', '..aa..', '.aaaa.', '.aaaa.', '..aa..', '......'],
    ],
    [
      'corners fill whole pixels',
      c => c.polygon('1,1 5,1 5,3 1,3', legend.a),
      ['......', '.aaaa.', '.aaaa.', '......', '......', '......'],
    ],
    [
      'the outline lies outside the shape',
      c => {
        // At width 1 only direct neighbours get the line: a diagonal one is about 1.41 away and
        // stays clear.
        c.rect(2, 2, 2, 1, legend.a);
        c.outline();
      },
      ['......', '..oo..', '.oaao.', '..oo..', '......', '......'],
    ],
    [
      'a thick outline has round corners',
      c => {
        // At width 2 the diagonal neighbour (1, 1) is reached, but (0, 1) is about 2.24 away,
        // which rounds the corner.
        c.rect(2, 2, 2, 1, legend.a);
        c.outline(2);
      },
      ['..oo..', '.oooo.', 'ooaaoo', '.oooo.', '..oo..', '......'],
    ],
    [
      'a rectangle between pixels keeps its size',
      c => c.rect(1.5, 2.5, 3, 2, legend.a),
      ['......', '......', '.aaa..', '.aaa..', '......', '......'],
    ],
    [
      'a copy of what was drawn last comes whole',
      c => {
        // The square touches the layer's right and lower border, so a box of drawn pixels that
        // ended one short would cut the copy. Flipped, columns 4 and 5 land on 1 and 0.
        const small = layer(6, 6, part => part.rect(4, 4, 2, 2, legend.a));
        c.blit(small, -2, -1);
        c.blit(small, 0, 0, { flipX: true });
      },
      ['......', '......', '......', '..aa..', 'aaaa..', 'aa....'],
    ],
    [
      'a tile takes up again what leaves it',
      c => {
        // This must come before the drawing, since shapes are cut off at the border while it is
        // false. Column 6 then lands on 0.
        c.wrap = true;
        c.rect(5, 5, 2, 2, legend.a);
      },
      ['a....a', '......', '......', '......', '......', 'a....a'],
    ],
    [
      'blit turns clockwise',
      c => c.blit(drawnRows(['ab', 'a.'], legend), 1, 1, { turns: 1 }),
      ['......', '.aa...', '..b...', '......', '......', '......'],
    ],
    [
      'over leaves clear pixels alone',
      c => {
        c.rect(1, 1, 2, 1, legend.a);
        c.over('any', () => c.fill(legend.b));
      },
      ['......', '.bb...', '......', '......', '......', '......'],
    ],
  ])('%s', (_name, draw, rows) => {
    expect(rowsOf(layer(6, 6, draw))).toEqual(rows);
  });
});

// A PNG palette holds at most 256 colours; the second canvas has 20 * 20 = 400 different ones.
it.each([
  ['few colours, which get a table', drawnRows(['a.', '.b', 'aa'], legend)],
  ['more than a table holds', layer(20, 20, c => c.fill((x, y) => `#${(1000 * x + y).toString(16).padStart(6, '0')}`))],
])('writes a PNG that reads back: %s', (_name, canvas) => {
  const file = encodePng(canvas);
  const chunks = new Map<string, Buffer>();
  // The first 8 bytes are the PNG signature.
  for (let at = 8; at < file.length; ) {
    const length = file.readUInt32BE(at);
    const body = file.subarray(at + 4, at + 8 + length);
    expect(file.readUInt32BE(at + 8 + length)).toBe(crc32(body));
    chunks.set(body.toString('latin1', 0, 4), body.subarray(4));
    // The length counts the data alone; length, name and checksum add 4 bytes each.
    at += length + 12;
  }
  const { width, height } = canvas;
  const [header = file, colors, opacities, data = file] = ['IHDR', 'PLTE', 'tRNS', 'IDAT'].map(id => chunks.get(id));
  expect([header.readUInt32BE(0), header.readUInt32BE(4), ...header.subarray(8)]).toEqual([
    width,
    height,
    8,
    colors ? 3 : 6,
    0,
    0,
    0,
  ]);
  const rows = inflateSync(data);
  const rowBytes = rows.length / height;
  const pixels = Array.from({ length: width * height }, (_, i) => {
    // A filter byte precedes each row, hence the + 1. With two columns and a colour table a row
    // takes 3 bytes, so pixel 3 has x = 1 and row = 4. The bytes are taken as they stand, which is
    // right only for filter 0.
    const [x, row] = [i % width, Math.floor(i / width) * rowBytes + 1];
    const number = rows[row + x] ?? 0;
    if (!colors) return [...rows.subarray(row + 4 * x, row + 4 * x + 4)];
    // tRNS may be shorter than the table; colours beyond its end are opaque.
    return [...colors.subarray(3 * number, 3 * number + 3), opacities?.[number] ?? 255];
  });
  expect(pixels.flat()).toEqual([...imageOf(canvas).data]);
});

// A canvas keeps any text as a colour, so the error comes only when the file is written.
it('refuses what is no colour', () => {
  expect(() => encodePng(drawnRows(['a'], { a: 'red' }))).toThrow('not a colour: red');
});
