import { crc32, inflateSync } from 'node:zlib';
import { describe, expect, it } from 'vitest';
import { type Canvas, drawnRows, layer } from './canvas';
import { encodePng } from './png';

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
        c.rect(2, 2, 2, 1, legend.a);
        c.outline();
      },
      ['......', '..oo..', '.oaao.', '..oo..', '......', '......'],
    ],
    [
      'a tile takes up again what leaves it',
      c => {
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

it('writes a PNG whose chunks and pixels read back', () => {
  const file = encodePng(drawnRows(['a.', '.b', 'aa'], legend));
  const chunks = new Map<string, Buffer>();
  for (let at = 8; at < file.length; ) {
    const length = file.readUInt32BE(at);
    const body = file.subarray(at + 4, at + 8 + length);
    expect(file.readUInt32BE(at + 8 + length)).toBe(crc32(body));
    chunks.set(body.toString('latin1', 0, 4), body.subarray(4));
    at += length + 12;
  }
  expect([...chunks.keys()]).toEqual(['IHDR', 'IDAT', 'IEND']);
  expect(chunks.get('IHDR')?.toString('hex')).toBe('00000002000000030806000000');
  expect(inflateSync(chunks.get('IDAT') ?? file).toString('hex')).toBe(
    ['00ff0000ff00000000', '000000000000ff0080', '00ff0000ffff0000ff'].join(''),
  );
});

it('refuses what is no colour', () => {
  expect(() => encodePng(drawnRows(['a'], { a: 'red' }))).toThrow('not a colour: red');
});
