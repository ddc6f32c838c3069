// Small parts that many foods and plants share.

import { type Path, points } from '../../../canvas';
import { type Color, palette } from '../../../palette';
import { leaf, tube, turned } from '../../kit/forms';
import { join, normalOf, ring, Shape, type Vec3 } from '../../kit/shape';

const { leaf: green, wood } = palette;

/** A flat spot of an outline (x, z) that is only seen from above: seeds, slices, labels once it is turned. */
export function spot(path: Path, color: Color): Shape {
  const corners = points(path).map(([x, z]): Vec3 => [x, 0, z]);
  const face = { corners, color };
  return new Shape([normalOf(face)[1] > 0 ? face : { ...face, corners: corners.reverse() }]);
}

export function disc(width: number, color: Color, sides = 8): Shape {
  const corner = (i: number): [number, number] => {
    const angle = ((i + 0.5) / sides) * 2 * Math.PI;
    return [(Math.cos(angle) * width) / 2, (Math.sin(angle) * width) / 2];
  };
  return spot(
    Array.from({ length: sides }, (_, i) => corner(i)),
    color,
  );
}

/** Which of `sides` equal parts round the upright axis a place lies in. */
export function partAround([x, , z]: Vec3, sides: number): number {
  const turns = Math.atan2(z, x) / (2 * Math.PI) + 1;
  return Math.floor(turns * sides + 1e-6) % sides;
}

/** Turned, but one in `every` upright edges is drawn inwards: pumpkins, tomatoes, pleats. */
export function lobed(path: Path, color: Color | readonly Color[], sides: number, every: number, depth: number): Shape {
  return turned(path, color, sides).warp(place => {
    const [x, y, z] = place;
    const size = partAround(place, sides) % every === 0 ? 1 - depth : 1;
    return [x * size, y, z * size];
  });
}

/** A short bent stalk with a leaf, from the origin up. */
export function stalk(height: number, leafLength: number): Shape {
  return join(
    tube(
      [
        [0, 0, 0, height * 0.28],
        [0, height * 0.6, 0, height * 0.26],
        [height * 0.25, height, 0, height * 0.4],
      ],
      wood.dark,
      { sides: 5 },
    ),
    leafLength > 0
      ? leaf(leafLength, leafLength * 0.55, green.mid, { droop: 0.25 })
          .turnX(-20)
          .turnY(80)
          .move(0, height * 0.4, 0)
      : [],
  );
}

/** A star of leaves, as on tomatoes and strawberries. */
export function calyx(count: number, length: number, width: number, color: Color = green.mid): Shape {
  return ring(count, leaf(length, width, color, { fold: 0.1, droop: 0.3 }));
}
