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
