// Contact sheets: all pictures of a folder, enlarged, on a neutral checker, each with its key below.

import { Canvas } from './canvas';
import { drawText, textWidth } from './font';
import type { Picture } from './pictures/picture';

const sheetWidth = 1500;
const gap = 14;
const labelScale = 2;
const labelHeight = 5 * labelScale + 6;
const checker = ['#9a9aa2', '#8c8c94'] as const;

interface DrawnPicture {
  picture: Pick<Picture, 'key' | 'tiles'>;
  canvas: Canvas;
}

interface Cell {
  key: string;
  x: number;
  y: number;
  /** The enlarged picture, and for tiles how often it is repeated both ways. */
  canvas: Canvas;
  zoom: number;
  repeat: number;
}

/** With no zoom given, every picture gets the largest whole factor that keeps it handy. */
export function contactSheet(drawn: readonly DrawnPicture[], zoom?: number): Canvas {
  const cells: Cell[] = [];
  let x = gap;
  let y = gap;
  let rowHeight = 0;
  for (const { picture, canvas } of drawn) {
    const largest = picture.tiles ? 5 : 6;
    const factor = zoom ?? Math.max(2, Math.min(largest, Math.floor(300 / Math.max(canvas.width, canvas.height))));
    for (const repeat of picture.tiles ? [1, 4] : [1]) {
      const cellZoom = repeat > 1 ? Math.ceil(factor / 3) : factor;
      const width = Math.max(canvas.width * cellZoom * repeat, textWidth(picture.key, labelScale));
      if (x > gap && x + width + gap > sheetWidth) {
        x = gap;
        y += rowHeight;
        rowHeight = 0;
      }
      cells.push({ key: picture.key, x, y, canvas, zoom: cellZoom, repeat });
      x += width + gap;
      rowHeight = Math.max(rowHeight, canvas.height * cellZoom * repeat + labelHeight + gap);
    }
  }
  const sheet = new Canvas(sheetWidth, y + rowHeight);
  sheet.fill((px, py) => checker[((px >> 3) + (py >> 3)) % 2 === 0 ? 0 : 1]);
  for (const cell of cells) drawCell(sheet, cell);
  return sheet;
}

function drawCell(sheet: Canvas, { key, x, y, canvas, zoom, repeat }: Cell): void {
  const width = canvas.width * zoom * repeat;
  const height = canvas.height * zoom * repeat;
  sheet.rect(x, y, width, height, (px, py) => {
    const pixel = canvas.get(Math.floor((px - x) / zoom) % canvas.width, Math.floor((py - y) / zoom) % canvas.height);
    return pixel ?? undefined;
  });
  drawText(sheet, key, x, y + height + 4, '#241a2e', labelScale);
}
