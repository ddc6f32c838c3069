// Pictures for looks that must not fail: the art of a key, or plain white when that did not load.
import { DataTexture, type Texture } from 'three';
import { artTexture, hardPixels, hasArt } from '../base/art';
import { markShared } from '../base/shared';

let white: DataTexture | undefined;

export function artOrWhite(key: string): Texture {
  if (hasArt(key)) return artTexture(key);
  white ??= markShared(hardPixels(new DataTexture(new Uint8Array([255, 255, 255, 255]), 1, 1)));
  return white;
}
