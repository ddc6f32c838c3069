// The sheets of the pieces: how their frames lie, and a piece's picture in the page.
import { CanvasTexture, SRGBColorSpace, type Texture } from 'three';
import { hardPixels, type PictureSet } from '../base/art';

/** A sheet has 29 columns of frames; its rows show the figure from the front, from behind, going right, going left. */
export const sheetColumns = 29;
export const sheetRows = 4;
export const framePixels = 40;

export const spriteClips = {
  // first column, frames, frames a second
  idle: [0, 6, 6],
  run: [6, 8, 14],
  fight: [14, 6, 14],
  death: [20, 9, 12],
} as const;

export type SpriteClip = keyof typeof spriteClips;

/** Whoever has no sheet of his own is a pawn. */
export const usualSheet = 'peao_claro';

/** The sheet as a texture of the caller's own, which shows one frame. */
export function sheetTexture(pictures: PictureSet, key: string): Texture {
  const known = [key, usualSheet].find(name => pictures.has(name));
  // The picture is here, so a clone can be drawn at once.
  const texture = known ? pictures.texture(known).clone() : hardPixels(new CanvasTexture(new OffscreenCanvas(1, 1)));
  texture.colorSpace = SRGBColorSpace;
  texture.repeat.set(1 / sheetColumns, 1 / sheetRows);
  return texture;
}

/** Markup of a sheet's first frame, `size` pixels square, with a glow of the colour if one is given. */
export function pieceIconHtml(pictures: PictureSet, key: string, size = 32, shadow = ''): string {
  const square = `width:${size}px;height:${size}px;`;
  const url = pictures.urls[key];
  if (!url) return `<span class="kit-figure fallback" style="${square}font-size:${size}px">♟</span>`;
  const glow = shadow && `filter:drop-shadow(0 0 0 ${shadow});`;
  const sheet = `background:url('${url}') 0 0 / ${sheetColumns * size}px ${sheetRows * size}px;`;
  return `<span class="kit-figure" style="${square}${sheet}${glow}"></span>`;
}
