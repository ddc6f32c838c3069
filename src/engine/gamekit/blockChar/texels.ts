// The fine grain of a figure's colours: each texel is a little lighter or darker than its neighbours, always the same.
import { Color } from 'three';

/** How strongly the grain shows, as a part of the brightness. */
const grain = 0.07;

const mixed = new Color();

/** A number from 0 up to 1 that looks random, for three whole numbers. */
export function texelHash(a: number, b: number, c: number): number {
  const sum = (a * 374761393 + b * 668265263 + c * 2147483647) | 0;
  const hash = Math.imul(sum ^ (sum >>> 13), 1274126177);
  return ((hash ^ (hash >>> 16)) >>> 0) / 2 ** 32;
}

/** The colour as the texel at x, y shows it, '#rrggbb'. */
export function jitterColor(color: string, x: number, y: number, seed: number, amount = grain): string {
  const light = 1 + (texelHash(x, y, seed) - 0.5) * 2 * amount;
  return `#${mixed.set(color).multiplyScalar(light).getHexString()}`;
}
