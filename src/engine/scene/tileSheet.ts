// The pictures of all blocks side by side in one texture, so that blocks of any looks are drawn together.
import { DataTexture, SRGBColorSpace, Vector2 } from 'three';
import { artPixels, hardPixels, hasArt } from '../base/art';
import { markShared } from '../base/shared';
import type { Picture } from './pixelRectangles';

/** A picture's place on the sheet, in pixels. */
interface Tile {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  /** Parts of it let what is behind shine through. */
  readonly clear: boolean;
}

const sheetWidth = 1024;
/** Each picture's edge is repeated around it, so that no neighbour shows at a block's edge. */
const margin = 1;
const largestTile = sheetWidth - 2 * margin;

/** Read by the materials that draw from the sheet. */
export const tileSheetSize = { value: new Vector2(sheetWidth, 128) };

let pixels = new Uint8Array(4 * sheetWidth * tileSheetSize.value.y);
export const tileSheet: DataTexture = markShared(
  hardPixels(new DataTexture(pixels, sheetWidth, tileSheetSize.value.y)),
);
tileSheet.colorSpace = SRGBColorSpace;

const tiles = new Map<string, Tile>();
/** Where the next picture goes: to the right in the lowest row, or into a row of its own. */
const next = { x: 0, y: 0, rowHeight: 0 };

let white: Tile | undefined;

/** The picture's place; the place of plain white when there is no such picture. */
export function tileOf(key: string): Tile {
  const known = tiles.get(key);
  if (known) return known;
  if (!hasArt(key)) {
    white ??= addTile({ data: [255, 255, 255, 255], width: 1, height: 1 });
    return white;
  }
  const tile = addTile(artPixels(key));
  tiles.set(key, tile);
  return tile;
}

function addTile({ data, width: fullWidth, height: fullHeight }: Picture): Tile {
  const width = Math.min(fullWidth, largestTile);
  const height = Math.min(fullHeight, largestTile);
  const { x, y } = reserve(width + 2 * margin, height + 2 * margin);
  let clear = false;
  for (let row = -margin; row < height + margin; row++) {
    // Textures are read from the bottom, pictures from the top.
    const fromRow = Math.floor(((height - 1 - within(row, height)) * fullHeight) / height);
    for (let column = -margin; column < width + margin; column++) {
      const from = 4 * (fromRow * fullWidth + Math.floor((within(column, width) * fullWidth) / width));
      const to = 4 * ((y + margin + row) * sheetWidth + x + margin + column);
      for (let channel = 0; channel < 4; channel++) pixels[to + channel] = data[from + channel] ?? 0;
      const alpha = data[from + 3] ?? 0;
      clear ||= alpha > 0 && alpha < 255;
    }
  }
  tileSheet.needsUpdate = true;
  return { x: x + margin, y: y + margin, width, height, clear };
}

function within(place: number, size: number): number {
  return Math.min(Math.max(place, 0), size - 1);
}

function reserve(width: number, height: number): { x: number; y: number } {
  if (next.x + width > sheetWidth) {
    next.x = 0;
    next.y += next.rowHeight;
    next.rowHeight = 0;
  }
  const place = { x: next.x, y: next.y };
  next.x += width;
  next.rowHeight = Math.max(next.rowHeight, height);
  while (next.y + next.rowHeight > tileSheetSize.value.y) growSheet();
  return place;
}

function growSheet(): void {
  const height = 2 * tileSheetSize.value.y;
  const larger = new Uint8Array(4 * sheetWidth * height);
  larger.set(pixels);
  pixels = larger;
  tileSheetSize.value.y = height;
  // A texture's size is fixed once it is on the GPU.
  tileSheet.dispose();
  tileSheet.image = { data: larger, width: sheetWidth, height };
}
