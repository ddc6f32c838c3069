// Tells whether two files hold the same. Pictures are packed, and the same pixels may be packed in several ways, by another
// machine or an older script; all other files are the same only byte by byte.

import { isDeepStrictEqual } from 'node:util';
import { decodePng } from './png';

export function holdsTheSame(one: Buffer, other: Buffer): boolean {
  if (one.equals(other)) return true;
  const [pixels, otherPixels] = [unpack(one), unpack(other)];
  return pixels !== undefined && isDeepStrictEqual(pixels, otherPixels);
}

function unpack(file: Buffer): object | undefined {
  try {
    return decodePng(file);
  } catch {
    return undefined; // a damaged file is like no other
  }
}
