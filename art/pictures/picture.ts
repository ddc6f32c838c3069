// What a drawing of one picture tells about itself.

import type { Canvas } from '../canvas';

export interface Picture {
  /** Folder under assets/pixel, but for the few that have a home of their own. */
  folder: string;
  key: string;
  width: number;
  height: number;
  /** True for tiles: the contact sheet then also shows the picture laid side by side. */
  tiles?: boolean;
  draw(canvas: Canvas): void;
}

export const tileSize = 32;

/** Makes the tiles of a folder. What leaves one on a side comes in on the other, so that they join without a seam. */
export function tilesOf(folder: string): (key: string, draw: (canvas: Canvas) => void) => Picture {
  return (key, draw) => ({
    folder,
    key,
    width: tileSize,
    height: tileSize,
    tiles: true,
    draw(canvas) {
      canvas.wrap = true;
      draw(canvas);
    },
  });
}
