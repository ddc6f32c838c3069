// Forms that animals are mostly made of: spines for bodies, necks and beaks, fins for wings, ears and feet; and eyes
// that show on a dark head.

import { type Path, points } from '../../canvas';
import { type Color, outlineColor } from '../../palette';
import { type Ring, type TubeOptions, tube } from './forms';
import { eyes } from './fourLegged';
import { type Face, Shape, type Vec3 } from './shape';

/**
 * A tube in the middle plane, written as rings of `y,z,width,height` with blanks between them; a ring is as wide as
 * high when the height is left out.
 */
export function spine(path: string, color: Color | readonly Color[], options?: TubeOptions): Shape {
  const rings = path.split(' ').map((text): Ring => {
    const [y = 0, z = 0, width = 0, height = width] = text.split(',').map(Number);
    return [0, y, z, width, height];
  });
  return tube(rings, color, options);
}

/**
 * A flat outline (x, y), against the clock, with sharp edges: it is thickest at `middle`, from where every corner must
 * be in sight.
 */
export function fin(
  path: Path,
  [middleX, middleY]: readonly [x: number, y: number],
  thickness: number,
  color: Color,
  back: Color = color,
): Shape {
  const outline = points(path).map(([x, y]): Vec3 => [x, y, 0]);
  const faces = outline.flatMap((corner, i): Face[] => {
    const next = outline[(i + 1) % outline.length] ?? corner;
    return [
      { corners: [corner, next, [middleX, middleY, thickness / 2]], color },
      { corners: [next, corner, [middleX, middleY, -thickness / 2]], color: back },
    ];
  });
  return new Shape(faces);
}

/** Dark eyes with a ring of another colour round them, otherwise like `eyes`. */
export function ringedEyes(x: number, y: number, z: number, size: number, ring: Color, turn = 15): Shape {
  const angle = (turn * Math.PI) / 180;
  return eyes(x, y, z, size, outlineColor, turn).paint(([side], [nx, , nz], { color }) => {
    const ahead = nx * Math.sign(side) * Math.cos(angle) + nz * Math.sin(angle);
    return color === outlineColor && ahead < 0.9 ? ring : undefined;
  });
}
