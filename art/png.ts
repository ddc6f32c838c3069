// Writes pictures as ordinary PNG files: the same picture always gives the same bytes.

import { crc32, deflateSync, inflateSync } from 'node:zlib';
import { Canvas, type Pixel } from './canvas';

export interface Image {
  width: number;
  height: number;
  /** Red, green, blue and opacity of each pixel, row by row. */
  data: Uint8Array;
}

const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);

/** With at most 256 colours they are numbered in a table, which takes half the room. */
export function encodePng(picture: Canvas | Image): Buffer {
  const { width, height, data } = picture instanceof Canvas ? imageOf(picture) : picture;
  const pixels = new DataView(data.buffer, data.byteOffset, data.length);
  const colors = colorsOf(pixels);
  const pixelBytes = colors ? 1 : 4;
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header.set([8, colors ? 3 : 6], 8); // 8 bits a channel, of colour numbers or of red green blue alpha
  const rows = Buffer.alloc(height * (1 + width * pixelBytes));
  for (let y = 0; y < height; y++) {
    const row = rows.subarray(y * (1 + width * pixelBytes) + 1);
    if (!colors) row.set(data.subarray(y * width * 4, (y + 1) * width * 4));
    else for (let x = 0; x < width; x++) row[x] = colors.get(pixels.getUint32(4 * (y * width + x))) ?? 0;
  }
  return Buffer.concat([
    signature,
    chunk('IHDR', header),
    ...(colors ? colorTable([...colors.keys()]) : []),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/** Each colour with its number, those that show through first; nothing for a picture with too many. */
function colorsOf(pixels: DataView): ReadonlyMap<number, number> | undefined {
  const found = new Set<number>();
  for (let at = 0; at < pixels.byteLength; at += 4) {
    found.add(pixels.getUint32(at));
    if (found.size > 256) return undefined;
  }
  const sorted = [...found].sort((a, b) => (a & 255) - (b & 255) || a - b);
  return new Map(sorted.map((color, number) => [color, number]));
}

function colorTable(colors: readonly number[]): Buffer[] {
  const table = Buffer.from(colors.flatMap(color => [color >>> 24, (color >>> 16) & 255, (color >>> 8) & 255]));
  const opacities = Buffer.from(colors.map(color => color & 255).filter(opacity => opacity < 255));
  return [chunk('PLTE', table), ...(opacities.length > 0 ? [chunk('tRNS', opacities)] : [])];
}

/** Reads what `encodePng` writes, and other files of the same plain kind; nothing for all others. */
export function decodePng(file: Buffer): Image | undefined {
  if (!file.subarray(0, signature.length).equals(signature)) return undefined;
  const chunks = chunksOf(file);
  const [header, table, opacities, packed] = ['IHDR', 'PLTE', 'tRNS', 'IDAT'].map(type => chunks.get(type));
  if (!header || !packed) return undefined;
  const [width, height] = [header.readUInt32BE(0), header.readUInt32BE(4)];
  const [depth, kind, , , interlaced] = header.subarray(8);
  const colors = kind === 3 ? table : undefined;
  if (depth !== 8 || !(kind === 6 || colors) || interlaced) return undefined;
  const rows = inflateSync(packed);
  const rowBytes = 1 + width * (colors ? 1 : 4);
  const data = Buffer.alloc(width * height * 4);
  for (let y = 0; y < height; y++) {
    const row = rows.subarray(y * rowBytes, (y + 1) * rowBytes);
    if (row[0] !== 0) return undefined; // told by its difference to other rows
    if (!colors) data.set(row.subarray(1), y * width * 4);
    else {
      row.subarray(1).forEach((color, x) => {
        data.set([...colors.subarray(color * 3, color * 3 + 3), opacities?.[color] ?? 255], (y * width + x) * 4);
      });
    }
  }
  return { width, height, data };
}

/** What stands in the file's chunks; several of one kind are one. */
function chunksOf(file: Buffer): ReadonlyMap<string, Buffer> {
  const chunks = new Map<string, Buffer>();
  for (let at = signature.length; at < file.length; ) {
    const end = at + 8 + file.readUInt32BE(at);
    const type = file.toString('latin1', at + 4, at + 8);
    chunks.set(type, Buffer.concat([chunks.get(type) ?? Buffer.alloc(0), file.subarray(at + 8, end)]));
    at = end + 4;
  }
  return chunks;
}

export function imageOf(canvas: Canvas): Image {
  const { width, height } = canvas;
  const data = Buffer.alloc(width * height * 4);
  const known = new Map<Pixel, number>();
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const pixel = canvas.get(x, y);
      const color = known.get(pixel) ?? toRgba(pixel);
      known.set(pixel, color);
      data.writeUInt32BE(color, (y * width + x) * 4);
    }
  }
  return { width, height, data };
}

function toRgba(pixel: Pixel): number {
  if (pixel === null) return 0;
  if (!/^#[0-9a-f]{6}([0-9a-f]{2})?$/.test(pixel)) throw new Error(`not a colour: ${pixel}`);
  return Number.parseInt(pixel.slice(1).padEnd(8, 'f'), 16);
}

function chunk(type: string, content: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), content]);
  const result = Buffer.alloc(body.length + 8);
  result.writeUInt32BE(content.length, 0);
  body.copy(result, 4);
  result.writeUInt32BE(crc32(body), body.length + 4);
  return result;
}
