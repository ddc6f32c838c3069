/*
 * Checks `holdsTheSame` on pairs of buffers that all differ in bytes, so its shortcut for equal
 * bytes never settles a case. One small picture is encoded once and compared with a repacked copy
 * of itself, a picture with one other pixel and a copy cut short, while two buffers that are no
 * pictures cover the rest.
 */
import { deflateSync, inflateSync } from 'node:zlib';
import { expect, test } from 'vitest';
import { drawnRows } from './canvas';
import { encodePng } from './png';
import { holdsTheSame } from './sameContent';

const [small, changed] = ['.b', '.a'].map(row => drawnRows(['a.', row], { a: '#ff0000', b: '#00ff0080' }));
if (!small || !changed) throw new Error('no pictures');
const picture = encodePng(small);

/** The same pixels, packed as another machine might. */
function packedAnew(file: Buffer): Buffer {
  // The length of a chunk stands in the four bytes before its type, and `end` is where its
  // checksum begins.
  const at = file.indexOf('IDAT');
  const end = at + 4 + file.readUInt32BE(at - 4);
  const data = deflateSync(inflateSync(file.subarray(at + 4, end)), { level: 0 });
  const length = Buffer.alloc(4);
  length.writeUInt32BE(data.length);
  return Buffer.concat([file.subarray(0, at - 4), length, Buffer.from('IDAT'), data, file.subarray(end)]);
}

// Cutting off 20 bytes takes the 12 of IEND, the 4 of the IDAT checksum and the last 4 of the
// packed data, so unpacking throws and the file counts as different.
test.each([
  ['a picture packed anew', picture, packedAnew(picture), true],
  ['a picture with one pixel changed', picture, encodePng(changed), false],
  ['a picture whose end is missing', picture, picture.subarray(0, -20), false],
  ['sounds, which are packed in one way only', Buffer.from('OggS 1'), Buffer.from('OggS 2'), false],
])('%s', (_name, one, other, isSame) => {
  expect(one.equals(other)).toBe(false);
  expect(holdsTheSame(one, other)).toBe(isSame);
});
