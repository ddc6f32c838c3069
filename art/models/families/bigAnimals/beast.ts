// Puts a large animal together from a few numbers and the parts that only its kind has.

import { type Path, points } from '../../../canvas';
import type { Color } from '../../../palette';
import type { Figure, Joint } from '../../kit/figure';
import { type Ring, tube } from '../../kit/forms';
import {
  type FourLegged,
  fourLegged,
  type Head,
  headOf,
  type Legs,
  type Torso,
  tailOf,
  torso,
} from '../../kit/fourLegged';
import { centerOf, type Face, join, normalOf, Shape, type Vec3 } from '../../kit/shape';

export interface Beast extends Pick<FourLegged, 'weight'> {
  coat: Color;
  torso: Omit<Torso, 'color'>;
  legs: Omit<Legs, 'colors'> & Partial<Pick<Legs, 'colors'>>;
  head: Omit<Head, 'color' | 'neck'> & Required<Pick<Head, 'neck'>>;
  /** Height, depth and width of its points, from the body to the tip. */
  tail: readonly (readonly [y: number, z: number, width: number])[];
  tuft?: Color;
  /** It may be given the bare torso, to lie on. */
  onBody?: Shape | ((torso: Shape) => Shape);
  onHead?: Shape;
  /** Stripes, masks and patches, wherever they lie. */
  paint?: Parameters<Shape['paint']>[0];
}

export function beast({ coat, legs, head, tail, tuft, onBody, onHead, paint, weight, ...form }: Beast): Figure {
  const [tailY = 0, tailZ = 0] = tail[0] ?? [];
  const trunk = torso({ color: coat, plainChest: true, ...form.torso });
  const figure = fourLegged({
    ...(weight !== undefined && { weight }),
    legs: { colors: [coat, coat, coat], sides: 5, ...legs },
    body: join(trunk, (typeof onBody === 'function' ? onBody(trunk) : onBody) ?? []),
    head: join(headOf({ color: coat, plainBack: true, ...head }), onHead ?? []),
    neckAt: [0, ...head.neck.from],
    tail: tailOf(tail, coat, tuft, 4),
    tailAt: [0, tailY, tailZ],
  });
  return centred(paint ? { ...figure, shape: figure.shape.paint(paint) } : figure);
}

/** The middle of its length over the origin, whatever trunk or tail reach out. */
export function centred({ shape, joints, clips }: Figure): Figure {
  const { low, high } = shape.bounds();
  const middle = (low[2] + high[2]) / 2;
  const moved = Object.entries(joints).map(
    ([
      name,
      {
        at: [x, y, z],
        ...joint
      },
    ]): [string, Joint] => [name, { ...joint, at: [x, y, z - middle] }],
  );
  return { shape: shape.move(0, 0, -middle), joints: Object.fromEntries(moved), clips };
}

/** A horn, tusk or antler: points from its root to its sharp end. */
export function horn(points: readonly Ring[], color: Color | readonly Color[], sides = 4): Shape {
  return tube(points, color, { sides });
}

/** A mane or comb of hair: narrow and tall, along the points of its middle. */
export function comb(
  points: readonly (readonly [y: number, z: number, height: number])[],
  width: number,
  color: Color,
): Shape {
  return tube(
    points.map(([y, z, height]): Ring => [0, y, z, width, height]),
    color,
    { sides: 4 },
  );
}

/** A flat mark that looks to +x, to be laid on a surface; its outline runs against the clock. */
export function mark(outline: Path, color: Color): Shape {
  return new Shape([{ corners: points(outline).map(([right, up]): Vec3 => [0.006, up, -right]), color }]);
}

/** A stripe or fold that lies over a body's back and ends in points on its flanks. */
export function stripe(body: Shape, z: number, width: number, color: Color): Shape {
  const [front, back, middle] = [z + width / 2, z - width / 2, z].map(at => backAt(body, at));
  if (!front || !back || !middle) return join();
  const faces = front.slice(1).map((corner, i): Vec3[] => {
    const [first, last] = [i === 0, i === front.length - 2];
    const [a, b] = [front[i] ?? corner, back[i] ?? corner];
    if (first) return [middle[0] ?? a, corner, back[1] ?? b];
    if (last) return [a, middle.at(-1) ?? corner, b];
    return [a, corner, back[i + 1] ?? b, b];
  });
  return new Shape(
    faces.map((corners): Face => {
      const face = { corners, color };
      const { at, normal } = { at: centerOf(face), normal: normalOf(face) };
      return normal[1] + normal[0] * Math.sign(at[0]) > 0 ? face : { corners: [...corners].reverse(), color };
    }),
  );
}

/** Where a plane across z meets the upper part of a body, from one flank to the other, a little above the surface. */
function backAt(body: Shape, z: number): Vec3[] {
  const found = new Map<string, Vec3>();
  for (const { corners } of body.faces) {
    corners.forEach((a, i) => {
      const b = corners[(i + 1) % corners.length] ?? a;
      if (a[2] < z === b[2] < z) return;
      const part = (z - a[2]) / (b[2] - a[2]);
      const [x, y] = [a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part];
      found.set(`${x.toFixed(4)} ${y.toFixed(4)}`, [x, y, z]);
    });
  }
  const places = [...found.values()];
  const heights = places.map(([, y]) => y);
  const middle = (Math.min(...heights) + Math.max(...heights)) / 2;
  const fromTop = ([x, y]: Vec3): number => Math.atan2(x, y - middle);
  return places
    .filter(place => Math.abs(fromTop(place)) < 2.2)
    .sort((a, b) => fromTop(a) - fromTop(b))
    .map(([x, y]) => [x * 1.02, middle + (y - middle) * 1.02, z]);
}
