// Large smooth pictures, as pages of comics and backdrops are, and the panels on them.

import { Canvas, layer, type Point } from '../canvas';
import { outlineColor } from '../palette';
import { type Image, imageOf } from '../png';
import { addInked } from './inked';
import { fineness, Pen } from './pen';

export interface Page {
  key: string;
  /** Where its game finds it, from the project's folder; without one it is only shown. */
  folder?: string;
  width: number;
  height: number;
  /** One unit of the pen is a pixel. What is left clear stays clear. */
  draw(pen: Pen): void;
}

export function drawPage({ width, height, draw }: Page): Image {
  return halved(layer(width * fineness, height * fineness, canvas => draw(new Pen(canvas))));
}

/** What lies beyond a panel's frame, so that its wavy line shows no gap. */
const margin = 4;

/** A framed picture on the page. Its pen begins at the frame's upper left corner; what leaves the frame is cut off. */
export function addPanel(
  page: Pen,
  [x, y, width, height]: readonly [x: number, y: number, width: number, height: number],
  draw: (panel: Pen) => void,
): void {
  const frame = wavyFrame(x, y, width, height);
  addInked(page, part => part.polygon(frame, outlineColor), { line: 4.2 });
  const sheet = new Canvas((width + 2 * margin) * fineness, (height + 2 * margin) * fineness);
  draw(new Pen(sheet).at(margin, margin));
  const { canvas } = page;
  const inside = layer(canvas.width, canvas.height, mask => page.on(mask).polygon(frame, outlineColor));
  canvas.within(
    (column, row) => inside.get(column, row) !== null,
    () => canvas.blit(sheet, (x - margin) * fineness, (y - margin) * fineness),
  );
}

/** The frame as a hand draws it, clockwise from the upper left. */
function wavyFrame(x: number, y: number, width: number, height: number): Point[] {
  const step = 14;
  const aside = (way: number): number =>
    1.5 * Math.sin((way + x) * 0.021 + y) + 0.9 * Math.sin(way * 0.053 + x + 2 * y);
  const side = (length: number, place: (way: number) => Point): Point[] =>
    Array.from({ length: Math.ceil(length / step) }, (_, i) => place(i * step));
  return [
    ...side(width, way => [x + way, y + aside(way)]),
    ...side(height, way => [x + width + aside(way + 99), y + way]),
    ...side(width, way => [x + width - way, y + height + aside(way + 222)]),
    ...side(height, way => [x + aside(way + 333), y + height - way]),
  ];
}

/** Half the size: each pixel is the mean of four, of which clear ones give no colour. */
function halved(canvas: Canvas): Image {
  const fine = imageOf(canvas).data;
  const [width, height] = [canvas.width / fineness, canvas.height / fineness];
  const data = new Uint8Array(width * height * 4);
  const row = canvas.width * 4;
  for (let at = 0; at < data.length; at += 4) {
    const first = Math.floor(at / 4 / width) * fineness * row + ((at / 4) % width) * fineness * 4;
    const four = [first, first + 4, first + row, first + row + 4];
    const opacity = four.reduce((sum, from) => sum + (fine[from + 3] ?? 0), 0);
    if (opacity === 0) continue;
    for (let channel = 0; channel < 3; channel++) {
      const sum = four.reduce((all, from) => all + (fine[from + channel] ?? 0) * (fine[from + 3] ?? 0), 0);
      data[at + channel] = Math.round(sum / opacity);
    }
    data[at + 3] = Math.round(opacity / 4);
  }
  return { width, height, data };
}
