// Which part of a picture is drawn on: pictures leave room at their edges for the other frames of an animation.
import { artPixels } from '../base/art';

/** Columns and rows of pixels, counted from the upper left; the last ones belong to it. */
export interface DrawnExtent {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

const known = new Map<string, DrawnExtent>();

/** The extent of a picture's opaque part; of an empty picture all of it. */
export function drawnExtent(key: string): DrawnExtent {
  const extent = known.get(key) ?? measure(artPixels(key));
  known.set(key, extent);
  return extent;
}

function measure({ data, width, height }: ImageData): DrawnExtent {
  let [left, right, top, bottom] = [width, -1, height, -1];
  for (let at = 0; at < width * height; at++) {
    if ((data[4 * at + 3] ?? 0) <= 100) continue;
    const column = at % width;
    const row = Math.floor(at / width);
    left = Math.min(left, column);
    right = Math.max(right, column);
    top = Math.min(top, row);
    bottom = row;
  }
  return right < 0 ? { left: 0, right: width - 1, top: 0, bottom: height - 1 } : { left, right, top, bottom };
}
