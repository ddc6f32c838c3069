// Contact sheets of the models: each as the farm's camera sees it, and from nearer the ground; figures also mid-walk.

import { layer } from '../canvas';
import { drawText } from '../font';
import { outlineColor, palette } from '../palette';
import { type Image, imageOf } from '../png';
import type { Model } from './kit/figure';
import { toLight } from './kit/light';
import { posed } from './kit/posed';
import { render } from './kit/render';
import { add, type Face, mix, Shape, scaled, subtract, type Vec3 } from './kit/shape';
import { solidBounds, solidOf, type Triangle } from './kit/solid';

const columns = 6;
const labelHeight = 18;
const sky = toLight('#f3e2b8');

/** From where the farm looks at its things, and from where a child would. */
const sights: readonly Vec3[] = [
  [2, 15, 13],
  [7, 4.5, 10],
];

/** A wall of the building kit looks out of its cell, to −x: from above one would see but its edge. */
const wallSight: Vec3 = [-10, 6, 6];

export function modelSheet(models: readonly Model[], size: number): Image {
  const cellWidth = size * sights.length + 8;
  const cellHeight = size + labelHeight;
  const width = cellWidth * Math.min(columns, models.length);
  const height = cellHeight * Math.ceil(models.length / columns);
  const sheet: Image = { width, height, data: new Uint8Array(width * height * 4).fill(255) };
  models.forEach((model, i) => {
    const [left, top] = [(i % columns) * cellWidth, Math.floor(i / columns) * cellHeight];
    picturesOf(model, size).forEach((image, j) => {
      paste(sheet, image, left + j * size, top);
    });
    paste(sheet, label(model.key, cellWidth), left, top + size);
  });
  return sheet;
}

function picturesOf(model: Model, size: number): Image[] {
  const built = model.build();
  const solid = solidOf(built);
  const walking = built instanceof Shape ? solid : posed(built.joints, solid, built.clips[0]?.pose(0.25) ?? {});
  const isWall = solidBounds(solid).high[0] < 0;
  return sights.map((from, i) => portrait(i === 0 ? solid : walking, isWall && i === 0 ? wallSight : from, size));
}

function portrait(solid: readonly Triangle[], from: Vec3, size: number): Image {
  const { low, high } = solidBounds(solid);
  const target = mix(low, high, 0.5);
  const reach = Math.hypot(...subtract(high, low));
  return render(
    solid,
    {
      width: size,
      height: size,
      eye: add(target, scaled(from, (reach * 2.6) / Math.hypot(...from))),
      target,
      angle: 21,
      sky: () => sky,
      fog: [reach * 5, reach * 9],
    },
    solidOf(meadow([target[0], low[1] - 0.002, target[2]], reach / 2)),
  );
}

/** Of tiles, since what reaches behind the eye is not drawn. */
function meadow([x, y, z]: Vec3, tile: number): Shape {
  const faces = Array.from({ length: 40 * 40 }, (_, i): Face => {
    const [left, back] = [x + ((i % 40) - 20) * tile, z + (Math.floor(i / 40) - 30) * tile];
    return {
      corners: [
        [left, y, back],
        [left, y, back + tile],
        [left + tile, y, back + tile],
        [left + tile, y, back],
      ],
      color: palette.lawn.mid,
      glow: true,
    };
  });
  return new Shape(faces);
}

function paste(sheet: Image, image: Image, left: number, top: number): void {
  for (let y = 0; y < image.height; y++) {
    const row = image.data.subarray(y * image.width * 4, (y + 1) * image.width * 4);
    sheet.data.set(row, ((top + y) * sheet.width + left) * 4);
  }
}

function label(text: string, width: number): Image {
  const canvas = layer(width, labelHeight, paper => {
    paper.fill('#f6ecd6');
    drawText(paper, text, 4, 4, outlineColor, 2);
  });
  return imageOf(canvas);
}
