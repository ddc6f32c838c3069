// The sizes at which the games' letters are sharp on a canvas: each of their pixels is a whole number of the screen's.

const family = 'Letters, Symbols, Signs, monospace';

/** The letters have so many pixels to their size. */
const fontPixels = 11;

/** More of the screen's pixels for one of the page only cost time. */
export const sharpest = 3;

export interface SharpFont {
  /** One of the letters' pixels, in the page's. */
  dot: number;
  size: number;
  font: string;
}

export function screenRatio(): number {
  return Math.min(sharpest, devicePixelRatio || 1);
}

/** As near to a size as whole pixels allow. */
export function sharpFont(size: number): SharpFont {
  const ratio = screenRatio();
  const dot = Math.max(1, Math.round((size * ratio) / fontPixels)) / ratio;
  return { dot, size: fontPixels * dot, font: `${fontPixels * dot}px ${family}` };
}
