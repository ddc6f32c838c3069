// Forms that living things are mostly made of: limbs and spines, and fins for wings, ears and feet.

import { type Path, points } from '../../canvas';
import type { Color } from '../../palette';
import type { Joint } from './figure';
import { type Ring, type TubeOptions, tube } from './forms';
import { type Face, join, Shape, type Vec3 } from './shape';

/**
 * A tube written as rings of `x,y,z,width,height` with blanks between them; a ring is as wide as high when the height is
 * left out.
 */
export function limb(path: string, color: Color | readonly Color[], options?: TubeOptions): Shape {
  const rings = path.split(' ').map((text): Ring => {
    const [x = 0, y = 0, z = 0, width = 0, height = width] = text.split(',').map(Number);
    return [x, y, z, width, height];
  });
  return tube(rings, color, options);
}

/** A limb in the middle plane: its rings are written without the x. */
export function spine(path: string, color: Color | readonly Color[], options?: TubeOptions): Shape {
  return limb(path.replace(/\S+/g, '0,$&'), color, options);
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

/** The joints of a part and its mirror picture, as `leftWing` and `rightWing`; its own place is at +x. */
export function pair(name: string, [x, y, z]: Vec3): Record<string, Joint> {
  const parent = 'body';
  return { [`left${name}`]: { at: [x, y, z], parent }, [`right${name}`]: { at: [-x, y, z], parent } };
}

/** A part and its mirror picture, each on its own joint of a `pair`. */
export function bothOn(name: string, shape: Shape): Shape {
  return join(shape.on(`left${name}`), shape.mirror().on(`right${name}`));
}
