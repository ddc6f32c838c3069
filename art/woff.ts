// Reads what is in a font file.

import { inflateSync } from 'node:zlib';

/** The unpacked tables of a WOFF file by their names; nothing for any other file. */
export function woffTables(file: Buffer): ReadonlyMap<string, Buffer> | undefined {
  if (file.toString('latin1', 0, 4) !== 'wOFF') return undefined;
  const entries = Array.from({ length: file.readUInt16BE(12) }, (_, i) => file.subarray(44 + 20 * i, 64 + 20 * i));
  return new Map(
    entries.map(entry => {
      const [at, packedLength, length] = [entry.readUInt32BE(4), entry.readUInt32BE(8), entry.readUInt32BE(12)];
      const table = file.subarray(at, at + packedLength);
      return [entry.toString('latin1', 0, 4), packedLength < length ? inflateSync(table) : table];
    }),
  );
}
