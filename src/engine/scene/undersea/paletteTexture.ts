// The picture of eight by eight colours that an undersea ground is painted with.
import { DataTexture, SRGBColorSpace, Texture } from 'three';
import { artImage, hardPixels, hasArt } from '../../base/art';

/** A new one, which belongs to the caller. Without the picture all is white, and takes the colour of the light. */
export function paletteTexture(key: string): Texture {
  const texture = hasArt(key)
    ? new Texture(artImage(key))
    : new DataTexture(new Uint8Array([255, 255, 255, 255]), 1, 1);
  texture.colorSpace = SRGBColorSpace;
  // Its first row is the top one.
  texture.flipY = false;
  return hardPixels(texture);
}
