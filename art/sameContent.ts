// Tells whether two files hold the same. Pictures and fonts are packed, and the same content may be packed in several
// ways, by another machine or an older script; all others are the same only byte by byte.

import { isDeepStrictEqual } from 'node:util';
import { decodePng } from './png';
import { woffTables } from './woff';

export function holdsTheSame(one: Buffer, other: Buffer): boolean {
  if (one.equals(other)) return true;
  const [unpacked, otherUnpacked] = [unpack(one), unpack(other)];
  return unpacked !== undefined && isDeepStrictEqual(unpacked, otherUnpacked);
}

function unpack(file: Buffer): object | undefined {
  try {
    return decodePng(file) ?? woffTables(file);
  } catch {
    return undefined; // a damaged file is like no other
  }
}
