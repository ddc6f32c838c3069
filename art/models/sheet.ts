// Contact sheets of the models: each as the farm's camera sees it, and from nearer the ground; figures also mid-walk.

import { Canvas } from '../canvas';
import { drawText } from '../font';
import { palette } from '../palette';
import type { Model } from './kit/figure';
import { posed } from './kit/posed';
import { type Image, render } from './kit/render';
import { type Face, Shape, subtract, type Vec3 } from './kit/shape';
import { solidOf, type Triangle } from './kit/solid';

const columns = 6;
const labelHeight = 18;

/** From where the farm looks at its things, and from where a child would. */
const sights: readonly Vec3[] = [
  [2, 15, 13],
  [7, 4.5, 10],
];

export function modelSheet(models: readonly Model[], size: number): Image {
  const cells = models.map(model => ({ key: model.key, images: picturesOf(model, size) }));
  const cellWidth = size * sights.length + 8;
  const rows = Math.ceil(cells.length / columns);
  const width = cellWidth * Math.min(columns, cells.length);
  const sheet: Image = {
    width,
    height: rows * (size + labelHeight),
    data: new Uint8Array(width * rows * (size + labelHeight) * 4).fill(255),
  };
  cells.forEach(({ key, images }, i) => {
    const [left, top] = [(i % columns) * cellWidth, Math.floor(i / columns) * (size + labelHeight)];
    images.forEach((image, j) => {
      paste(sheet, image, left + j * size, top);
    });
    paste(sheet, label(key, cellWidth), left, top + size);
  });
  return sheet;
}

function picturesOf(model: Model, size: number): Image[] {
  const built = model.build();
  const solid = solidOf(built);
  const walking = built instanceof Shape ? solid : posed(built.joints, solid, built.clips[0]?.pose(0.25) ?? {});
  return sights.map((from, i) => portrait(i === 0 ? solid : walking, from, size));
}

function portrait(solid: readonly Triangle[], from: Vec3, size: number): Image {
  const places = solid.flatMap(({ corners }) => corners.map(({ at }) => at));
  const edge = (axis: 0 | 1 | 2, pick: (a: number, b: number) => number): number =>
    places.reduce((found, place) => pick(found, place[axis]), places[0]?.[axis] ?? 0);
  const low: Vec3 = [edge(0, Math.min), edge(1, Math.min), edge(2, Math.min)];
  const high: Vec3 = [edge(0, Math.max), edge(1, Math.max), edge(2, Math.max)];
  const target: Vec3 = [(low[0] + high[0]) / 2, (low[1] + high[1]) / 2, (low[2] + high[2]) / 2];
  const reach = Math.hypot(...subtract(high, low));
  const length = Math.hypot(...from);
  const away = (reach * 2.9) / length;
  const tile = reach / 2;
  const meadow = Array.from({ length: 40 * 40 }, (_, i): Face => {
    const [x, y, z] = [
      target[0] + ((i % 40) - 20) * tile,
      low[1] - 0.002,
      target[2] + (Math.floor(i / 40) - 30) * tile,
    ];
    return {
      corners: [
        [x, y, z],
        [x, y, z + tile],
        [x + tile, y, z + tile],
        [x + tile, y, z],
      ],
      color: palette.lawn.mid,
      glow: true,
    };
  });
  return render(
    solid,
    {
      width: size,
      height: size,
      eye: [target[0] + from[0] * away, target[1] + from[1] * away, target[2] + from[2] * away],
      target,
      angle: 21,
      sky: '#f3e2b8',
      fog: [reach * 5, reach * 9],
    },
    solidOf(new Shape(meadow)),
  );
}

function paste(sheet: Image, image: Image, left: number, top: number): void {
  for (let y = 0; y < image.height; y++) {
    const row = image.data.subarray(y * image.width * 4, (y + 1) * image.width * 4);
    sheet.data.set(row, ((top + y) * sheet.width + left) * 4);
  }
}

function label(text: string, width: number): Image {
  const canvas = new Canvas(width, labelHeight);
  canvas.fill('#f6ecd6');
  drawText(canvas, text, 4, 4, '#241a2e', 2);
  return { width, height: labelHeight, data: canvasBytes(canvas) };
}

function canvasBytes(canvas: Canvas): Uint8Array {
  const data = new Uint8Array(canvas.width * canvas.height * 4);
  for (let y = 0; y < canvas.height; y++) {
    for (let x = 0; x < canvas.width; x++) {
      const value = Number.parseInt((canvas.get(x, y) ?? '#000000').slice(1), 16);
      data.set([value >> 16, (value >> 8) & 255, value & 255, 255], (y * canvas.width + x) * 4);
    }
  }
  return data;
}
