// Pictures in another hue, made once for the run.
import { Color, type HSL, LinearSRGBColorSpace, SRGBColorSpace, Texture } from 'three';
import { artPixels, artTexture, hardPixels } from '../base/art';
import { markShared } from '../base/shared';

/** Greys, black and white have no hue to change below this saturation. */
const leastSaturation = 0.12;

const foeRecolorCache = new Map<string, Texture>();

/** The picture with all its colours in one hue (0 to 1), and lighter or darker. Without a hue it is the plain one. */
export function recolorArt(key: string, hue: number | undefined, lightness = 1): Texture {
  if (hue === undefined) return artTexture(key);
  const cacheKey = [key, hue, lightness].join('|');
  const known = foeRecolorCache.get(cacheKey);
  if (known) return known;
  const texture = markShared(hardPixels(new Texture(recolored(artPixels(key), hue, lightness))));
  texture.colorSpace = SRGBColorSpace;
  foeRecolorCache.set(cacheKey, texture);
  return texture;
}

function recolored({ data, width, height }: ImageData, hue: number, lightness: number): ImageData {
  const picture = new ImageData(width, height);
  // A picture has thousands of pixels and a few dozen colours.
  const changed = new Map<number, number>();
  for (let at = 0; at < data.length; at += 4) {
    const alpha = data[at + 3] ?? 0;
    if (alpha === 0) continue;
    const old = ((data[at] ?? 0) << 16) | ((data[at + 1] ?? 0) << 8) | (data[at + 2] ?? 0);
    const color = changed.get(old) ?? inHue(old, hue, lightness);
    changed.set(old, color);
    picture.data.set([color >> 16, (color >> 8) & 255, color & 255, alpha], at);
  }
  return picture;
}

const color = new Color();
const tone: HSL = { h: 0, s: 0, l: 0 };

/** Works on the stored values as they are: naming the linear space for them keeps them from being converted. */
function inHue(old: number, hue: number, lightness: number): number {
  const { h, s, l } = color.setHex(old, LinearSRGBColorSpace).getHSL(tone);
  if (s < leastSaturation) color.setHSL(h, s, l * lightness);
  else color.setHSL(hue, Math.min(1, 1.1 * s), l * lightness);
  return color.getHex(LinearSRGBColorSpace);
}
