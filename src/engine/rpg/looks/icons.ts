// All icons in one texture, for what lies on the ground.
import { CanvasTexture, SRGBColorSpace } from 'three';
import { hardPixels, type PictureSet } from '../../base/art';
import { rpgIconUrls } from '../data/pictures';
import type { Cell } from './quads';

const iconPixels = 32;
const columns = 8;

export interface IconAtlas {
  readonly texture: CanvasTexture<OffscreenCanvas>;
  /** Gold's, for an icon that isn't there. */
  readonly cellOf: (icon: string) => Cell;
}

export function iconAtlas(pictures: PictureSet): IconAtlas {
  // Icons whose picture isn't in the set get no place, so `cellOf` falls back for them.
  const keys = Object.keys(rpgIconUrls).filter(key => pictures.has(key));
  // At least one row, so that without any icons the canvas still has a height.
  const rows = Math.max(1, Math.ceil(keys.length / columns));
  const canvas = new OffscreenCanvas(columns * iconPixels, rows * iconPixels);
  const context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  const cells = new Map<string, Cell>();
  keys.forEach((key, i) => {
    const [column, row] = [i % columns, Math.floor(i / columns)];
    context.drawImage(pictures.image(key), column * iconPixels, row * iconPixels, iconPixels, iconPixels);
    // Canvas rows count from the top but v counts upwards. With 20 icons in 3 rows, index 9 is
    // column 1, row 1: u = 0.125 and v = 1 - 2/3.
    cells.set(key, { u: column / columns, v: 1 - (row + 1) / rows, w: 1 / columns, h: 1 / rows });
  });
  const texture = hardPixels(new CanvasTexture(canvas));
  texture.colorSpace = SRGBColorSpace;
  // Used when gold's icon is missing too; its size of 0 keeps the lookup from returning undefined.
  const nothing: Cell = { u: 0, v: 0, w: 0, h: 0 };
  return { texture, cellOf: icon => cells.get(icon) ?? cells.get('it_ouro') ?? nothing };
}
