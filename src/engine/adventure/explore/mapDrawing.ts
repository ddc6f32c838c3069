// What is drawn over the map's picture: the fog and the marks.
import { type FogOfWar, tileSize } from './fogOfWar';
import { blockPixels } from './mapPicture';
import type { MapMarker } from './markers';

interface Point {
  readonly x: number;
  readonly z: number;
}

const tilePixels = tileSize * blockPixels;
const fogColors = ['#100c20', '#0c0a18'] as const;
const dark = '#0c0818';
const gold = '#ffd21f';
const pink = '#ff5a8a';

/** Covers all tiles but those that are known. */
export function drawFog(
  paper: CanvasRenderingContext2D,
  { columns, rows }: FogOfWar,
  known: ReadonlySet<number>,
): void {
  for (let row = 0; row < rows; row++) {
    for (let column = 0; column < columns; column++) {
      if (known.has(row * columns + column)) continue;
      paper.fillStyle = (column + row) % 2 === 0 ? fogColors[0] : fogColors[1];
      paper.fillRect(column * tilePixels, row * tilePixels, tilePixels, tilePixels);
    }
  }
}

export function drawMarker(paper: CanvasRenderingContext2D, map: FogOfWar, marker: MapMarker): void {
  const { done, kind, quest } = marker;
  const [x, y] = pixelOf(map, marker);
  const fill = (color: string, left: number, top: number, width: number, height: number): void => {
    paper.fillStyle = color;
    paper.fillRect(x + left, y + top, width, height);
  };
  const disc = (color: string, radius: number): void => {
    paper.fillStyle = color;
    paper.beginPath();
    paper.arc(x, y, radius, 0, 2 * Math.PI);
    paper.fill();
  };
  switch (kind) {
    case 'boss':
    case 'door':
      fill(dark, -5, -6, 10, 12);
      fill(kind === 'boss' ? '#ff3050' : done ? '#6be3a0' : '#b46bff', -4, -5, 8, 10);
      fill(dark, -2, -2, 4, 7);
      if (done) fill('#ffffff', -1, -9, 2, 2);
      break;
    case 'checkpoint':
    case 'well':
      disc(dark, 5);
      disc(done ? '#3fa9ff' : '#506080', 4);
      if (!done) break;
      fill('#ffffff', 1, -9, 1, 7);
      fill(pink, 2, -9, 4, 3);
      break;
    case 'npc':
    case 'shop': {
      const sign = kind === 'shop' ? '$' : quest ? '!' : '';
      fill(sign ? gold : '#e8e0f8', -2, -2, 4, 4);
      if (!sign) break;
      paper.font = 'bold 9px monospace';
      paper.fillStyle = '#000000';
      paper.fillText(sign, x - 2, y - 4);
      paper.fillStyle = gold;
      paper.fillText(sign, x - 3, y - 5);
    }
  }
}

/** The frame round the place that is chosen. It breathes with the time `t`, in seconds. */
export function drawChoice(paper: CanvasRenderingContext2D, map: FogOfWar, marker: MapMarker, t: number): void {
  const [x, y] = pixelOf(map, marker);
  const half = 8 + 1.5 * Math.sin(6 * t);
  paper.strokeStyle = gold;
  paper.lineWidth = 2;
  paper.strokeRect(x - half, y - half, 2 * half, 2 * half);
}

/** The pixel of the picture at the middle of a block. A whole one, so that nothing is blurred. */
export function pixelOf({ x0, z0 }: FogOfWar, { x, z }: Point): [x: number, y: number] {
  return [Math.floor((x - x0 + 0.5) * blockPixels), Math.floor((z - z0 + 0.5) * blockPixels)];
}
