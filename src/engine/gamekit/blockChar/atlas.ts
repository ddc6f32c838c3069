// The painted faces of all figures of one sheet id, side by side in one small picture.
import { DataTexture, MathUtils, NearestFilter, SRGBColorSpace } from 'three';
import { markShared } from '../../base/shared';
import { type Box, type Face, faces, faceTexels } from './boxes';
import type { BlockCharPalette } from './palettes';
import { jitterColor } from './texels';

export const blockCharAtlasSize = 256;

/** Round each face its outermost texels come once more: at its edge, a smoothed picture also asks for what lies beyond. */
const margin = 1;

/** In texels, from the upper left. */
export type AtlasRect = readonly [x: number, y: number, width: number, height: number];

export interface BlockCharAtlas {
  readonly texture: DataTexture;
  /** Four bytes a texel, row by row from the top. */
  readonly texels: Uint8Array<ArrayBuffer>;
  /** By box name and face. */
  readonly rects: Map<string, AtlasRect>;
  /** Where the next face goes, and how high its row is so far. */
  x: number;
  y: number;
  rowH: number;
}

const blockCharAtlases = new Map<string, BlockCharAtlas>();

/** The atlas of a sheet id, made when it is first asked for; it lives for the run. */
export function blockCharAtlas(sheet: string): BlockCharAtlas {
  const known = blockCharAtlases.get(sheet);
  if (known) return known;
  const texels = new Uint8Array(4 * blockCharAtlasSize ** 2);
  const texture = markShared(new DataTexture(texels, blockCharAtlasSize, blockCharAtlasSize));
  texture.magFilter = texture.minFilter = NearestFilter;
  texture.colorSpace = SRGBColorSpace;
  const atlas = { texture, texels, rects: new Map(), x: 0, y: 0, rowH: 0 };
  blockCharAtlases.set(sheet, atlas);
  return atlas;
}

/** Where a face of a box stands in the atlas. It is painted when it is first asked for. */
export function atlasRect(atlas: BlockCharAtlas, box: Box, face: Face, palette: BlockCharPalette): AtlasRect {
  const key = `${box.name}${box.side ?? ''}:${face}`;
  const known = atlas.rects.get(key);
  if (known) return known;
  const rect = placeRect(atlas, ...faceTexels(box.size, face));
  atlas.rects.set(key, rect);
  paintRect(atlas, rect, box, face, palette);
  return rect;
}

function placeRect(atlas: BlockCharAtlas, width: number, height: number): AtlasRect {
  const [fullWidth, fullHeight] = [width + 2 * margin, height + 2 * margin];
  if (atlas.x + fullWidth > blockCharAtlasSize) {
    atlas.x = 0;
    atlas.y += atlas.rowH;
    atlas.rowH = 0;
  }
  const rect: AtlasRect = [atlas.x + margin, atlas.y + margin, width, height];
  atlas.x += fullWidth;
  atlas.rowH = Math.max(atlas.rowH, fullHeight);
  return rect;
}

function paintRect(atlas: BlockCharAtlas, rect: AtlasRect, box: Box, face: Face, palette: BlockCharPalette): void {
  const [left, top, width, height] = rect;
  const base = face === faces.bottom ? palette.shade : palette.fur;
  const seed = [...box.name].reduce((sum, letter) => sum + letter.charCodeAt(0), 31 * face);
  const texels = new DataView(atlas.texels.buffer);
  for (let row = -margin; row < height + margin; row++) {
    for (let column = -margin; column < width + margin; column++) {
      const x = MathUtils.clamp(column, 0, width - 1);
      const y = MathUtils.clamp(row, 0, height - 1);
      const color = jitterColor(box.paint(face, x, y, width, height) ?? base, x, y, seed);
      const texel = 4 * ((top + row) * blockCharAtlasSize + left + column);
      texels.setUint32(texel, Number.parseInt(`${color.slice(1)}ff`, 16));
    }
  }
  atlas.texture.needsUpdate = true;
}
