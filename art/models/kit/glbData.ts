// The numbers of a GLB file, and the lists that say where each row of them lies.

export type NumberKind = 'byte' | 'short' | 'word' | 'float';

const kinds = {
  byte: { code: 5121, bytes: 1, write: (data: Buffer, value: number, at: number) => data.writeUInt8(value, at) },
  short: { code: 5122, bytes: 2, write: (data: Buffer, value: number, at: number) => data.writeInt16LE(value, at) },
  word: { code: 5123, bytes: 2, write: (data: Buffer, value: number, at: number) => data.writeUInt16LE(value, at) },
  float: { code: 5126, bytes: 4, write: (data: Buffer, value: number, at: number) => data.writeFloatLE(value, at) },
};
const typeNames: Readonly<Record<number, string>> = { 1: 'SCALAR', 2: 'VEC2', 3: 'VEC3', 4: 'VEC4', 16: 'MAT4' };
const vertexTarget = 34962;
const indexTarget = 34963;

type Rows = readonly (readonly number[])[];

interface RowOptions {
  /** Whole numbers stand for parts of 1. */
  normalized?: boolean;
  /** The file tells the least and the greatest numbers. */
  withLimits?: boolean;
}

/** Rows of one use lie one behind the other in one view: each further view would lengthen the file's description. */
interface View {
  index: number;
  blocks: Buffer[];
  length: number;
  facts: { byteStride?: number; target?: number };
}

export class GlbData {
  readonly accessors: object[] = [];
  private readonly views = new Map<string, View>();
  private readonly known = new Map<string, number>();

  /** Numbers of each corner; a corner's numbers are padded to four bytes. */
  vertices(kind: NumberKind, rows: Rows, options: RowOptions = {}): number {
    const byteStride = Math.ceil(((rows[0]?.length ?? 0) * kinds[kind].bytes) / 4) * 4;
    return this.add(`corners ${byteStride}`, { byteStride, target: vertexTarget }, kind, rows, options);
  }

  indexes(numbers: readonly number[]): number {
    const kind = numbers.every(index => index < 255) ? 'byte' : 'word';
    const rows = numbers.map(index => [index]);
    return this.add('indexes', { target: indexTarget }, kind, rows, {});
  }

  /** Equal rows are kept once: legs that swing together. */
  floats(use: 'skin' | 'clips', rows: Rows, options: RowOptions = {}): number {
    const key = JSON.stringify([use, rows, options]);
    const index = this.known.get(key) ?? this.add(use, {}, 'float', rows, options);
    this.known.set(key, index);
    return index;
  }

  /** All numbers, and where each view of them lies. */
  finish(): { bufferViews: object[]; numbers: Buffer } {
    let length = 0;
    const bufferViews = [...this.views.values()].map(view => {
      const place = { buffer: 0, ...(length > 0 && { byteOffset: length }), byteLength: view.length };
      length += view.length;
      return { ...place, ...view.facts };
    });
    return { bufferViews, numbers: Buffer.concat([...this.views.values()].flatMap(view => view.blocks)) };
  }

  private add(
    use: string,
    facts: View['facts'],
    kind: NumberKind,
    rows: Rows,
    { normalized = false, withLimits = false }: RowOptions,
  ): number {
    const view = this.views.get(use) ?? { index: this.views.size, blocks: [], length: 0, facts };
    this.views.set(use, view);
    const first = rows[0] ?? [];
    const limit = (pick: (a: number, b: number) => number): number[] =>
      first.map((start, i) => Math.fround(rows.reduce((found, row) => pick(found, row[i] ?? start), start)));
    this.accessors.push({
      bufferView: view.index,
      ...(view.length > 0 && { byteOffset: view.length }),
      componentType: kinds[kind].code,
      ...(normalized && { normalized }),
      count: rows.length,
      type: typeNames[first.length],
      ...(withLimits && { min: limit(Math.min), max: limit(Math.max) }),
    });
    const block = packed(kind, rows, facts.byteStride ?? first.length * kinds[kind].bytes);
    view.blocks.push(block);
    view.length += block.length;
    return this.accessors.length - 1;
  }
}

/** The rows one behind the other, filled up to four bytes. */
function packed(kind: NumberKind, rows: Rows, stride: number): Buffer {
  const data = Buffer.alloc(Math.ceil((rows.length * stride) / 4) * 4);
  rows.forEach((row, i) => {
    row.forEach((value, j) => {
      kinds[kind].write(data, value, i * stride + j * kinds[kind].bytes);
    });
  });
  return data;
}
