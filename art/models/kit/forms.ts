// The forms that everything is built of. Sizes are full widths, heights and depths. What stands (boxes, turned and
// folded forms) has its foot on y = 0 and its middle over the origin; balls have their middle at the origin.

import { type Path, points } from '../../canvas';
import type { Color } from '../../palette';
import { centerOf, cross, dot, type Face, normalOf, Shape, subtract, unit, type Vec3 } from './shape';

export interface BoxOptions {
  /** How much is cut off the edges. */
  round?: number;
  /** The size of the top as part of the foot's, across and in depth. */
  top?: number | readonly [across: number, depth: number];
}

/** A box; with `round`, its edges are cut off, which makes it a toy. */
export function box(
  width: number,
  height: number,
  depth: number,
  color: Color,
  { round = 0, top = 1 }: BoxOptions = {},
): Shape {
  const half: Vec3 = [width / 2, height / 2, depth / 2];
  const cut = Math.min(round, ...half);
  const signs = [-1, 1] as const;
  const corners = signs.flatMap(x => signs.flatMap(y => signs.map((z): Vec3 => [x, y, z])));
  /** The point of a corner that lies on the face across one axis. */
  const point = (corner: Vec3, axis: number): Vec3 => {
    const at = (i: 0 | 1 | 2): number => corner[i] * (half[i] - (i === axis ? 0 : cut));
    return [at(0), at(1), at(2)];
  };
  const faces: Vec3[][] = [];
  for (const axis of [0, 1, 2] as const) {
    for (const side of signs) {
      const around = corners.filter(corner => corner[axis] === side);
      const [a, b, c, d] = around.map(corner => point(corner, axis));
      if (a && b && c && d) faces.push([a, b, d, c]);
    }
    if (cut === 0) continue;
    const [first, second] = ([0, 1, 2] as const).filter(other => other !== axis);
    if (first === undefined || second === undefined) continue;
    for (const s of signs) {
      for (const t of signs) {
        const [from, to] = corners.filter(corner => corner[first] === s && corner[second] === t);
        if (from && to) faces.push([point(from, first), point(to, first), point(to, second), point(from, second)]);
      }
    }
  }
  if (cut > 0) for (const corner of corners) faces.push([0, 1, 2].map(axis => point(corner, axis)));
  const [across, deep] = typeof top === 'number' ? [top, top] : top;
  return convex(faces, color)
    .move(0, height / 2, 0)
    .warp(([x, y, z]) => {
      const part = height === 0 ? 0 : y / height;
      return [x * (1 + (across - 1) * part), y, z * (1 + (deep - 1) * part)];
    });
}

/** A faceted ball round the origin: 80 faces, or 20 when `rough`, or 8 for a gem. */
export function ball(width: number, height: number, depth: number, color: Color, kind: BallKind = 'smooth'): Shape {
  return ballOf(kind, color).scale(width / 2, height / 2, depth / 2);
}

export type BallKind = 'smooth' | 'rough' | 'gem';

function ballOf(kind: BallKind, color: Color): Shape {
  if (kind === 'gem') {
    const sides: Vec3[] = [
      [1, 0, 0],
      [0, 0, -1],
      [-1, 0, 0],
      [0, 0, 1],
    ];
    return convex(
      sides.flatMap((side, i) => {
        const next = sides[(i + 1) % 4] ?? side;
        return [
          [side, next, [0, 1, 0]],
          [side, next, [0, -1, 0]],
        ];
      }),
      color,
    );
  }
  const golden = (1 + Math.sqrt(5)) / 2;
  const knots = [
    [-1, golden, 0],
    [1, golden, 0],
    [-1, -golden, 0],
    [1, -golden, 0],
    [0, -1, golden],
    [0, 1, golden],
    [0, -1, -golden],
    [0, 1, -golden],
    [golden, 0, -1],
    [golden, 0, 1],
    [-golden, 0, -1],
    [-golden, 0, 1],
  ].map(([x = 0, y = 0, z = 0]) => unit([x, y, z]));
  // Neighbours of the twenty-sided ball are nearer than any others.
  const near = (a: Vec3, b: Vec3): boolean => a !== b && Math.hypot(...subtract(a, b)) < 1.1;
  const triangles: Vec3[][] = [];
  knots.forEach((a, i) => {
    knots.slice(i + 1).forEach((b, j) => {
      if (!near(a, b)) return;
      for (const c of knots.slice(i + j + 2)) if (near(a, c) && near(b, c)) triangles.push([a, b, c]);
    });
  });
  if (kind === 'rough') return convex(triangles, color);
  const middle = (a: Vec3, b: Vec3): Vec3 => unit([a[0] + b[0], a[1] + b[1], a[2] + b[2]]);
  return convex(
    triangles.flatMap(triangle => {
      const [a, b, c] = triangle as [Vec3, Vec3, Vec3];
      const [ab, bc, ca] = [middle(a, b), middle(b, c), middle(c, a)];
      return [
        [a, ab, ca],
        [ab, b, bc],
        [ca, bc, c],
        [ab, bc, ca],
      ];
    }),
    color,
  );
}

/** One ring of a bent form: where its middle is, how wide it is across, and how high (as wide when left out). */
export type Ring = readonly [x: number, y: number, z: number, width: number, height?: number];

export interface TubeOptions {
  /** How many sides a ring has. */
  sides?: number;
  /** 0 is round, 1 nearly square. */
  square?: number;
  /** All rings lie level, wherever the path goes. */
  upright?: boolean;
}

/**
 * The most useful form: rings along a path, joined. Bodies, necks, heads, legs, tails, horns, trunks, branches.
 * Several colours are taken in turn from ring to ring, so socks and stripes have sharp edges.
 */
export function tube(
  rings: readonly Ring[],
  color: Color | readonly Color[],
  { sides = 8, square = 0, upright = false }: TubeOptions = {},
): Shape {
  const colors = typeof color === 'string' ? [color] : color;
  const middles = rings.map(([x, y, z]): Vec3 => [x, y, z]);
  let way: Vec3 = [0, (rings.at(-1)?.[1] ?? 0) < (rings[0]?.[1] ?? 0) ? -1 : 1, 0];
  let across: Vec3 | undefined;
  const loops = rings.map(([x, y, z, width, height = width], i): Vec3[] => {
    const passing = subtract(middles[i + 1] ?? [x, y, z], middles[i - 1] ?? [x, y, z]);
    if (!upright && Math.hypot(...passing) > 1e-6) way = unit(passing);
    across = sideways(way, across);
    const up = cross(way, across);
    return Array.from({ length: sides }, (_, side): Vec3 => {
      const angle = ((side + 0.5) / sides) * 2 * Math.PI;
      const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
      // Between the circle and the square round it.
      const out = 1 + square * (Math.min(1 / Math.abs(cos), 1 / Math.abs(sin)) - 1) * 0.8;
      const [a, b] = [(cos * out * width) / 2, (sin * out * height) / 2];
      const [ax = 0, ay = 0, az = 0] = across ?? [];
      return [x + ax * a + up[0] * b, y + ay * a + up[1] * b, z + az * a + up[2] * b];
    });
  });
  const faces: Face[] = [];
  const face = (corners: readonly Vec3[], band: number): void => {
    faces.push({ corners, color: colors[band % colors.length] ?? '#ffffff' });
  };
  loops.slice(1).forEach((loop, band) => {
    const before = loops[band] ?? loop;
    loop.forEach((corner, side) => {
      const next = (side + 1) % sides;
      face([before[side] ?? corner, before[next] ?? corner, loop[next] ?? corner, corner], band);
    });
  });
  face([...(loops[0] ?? [])].reverse(), 0);
  face(loops.at(-1) ?? [], Math.max(0, loops.length - 2));
  return cleaned(faces);
}

/** Across the way and level if possible; else as little turned from the last ring as can be. */
function sideways(way: Vec3, last: Vec3 | undefined): Vec3 {
  if (last) {
    const along = dot(last, way);
    const rest = subtract(last, [way[0] * along, way[1] * along, way[2] * along]);
    if (Math.hypot(...rest) > 1e-3) return unit(rest);
  }
  const level = cross([0, 1, 0], way);
  return Math.hypot(...level) > 1e-3 ? unit(level) : [1, 0, 0];
}

/** Turned on a lathe: a path of `radius,height` pairs from foot to top. Several colours are taken band by band. */
export function turned(path: Path, color: Color | readonly Color[], sides = 10): Shape {
  const rings = points(path).map(([radius, height]): Ring => [0, height, 0, radius * 2]);
  return tube(rings, color, { sides, upright: true });
}

export function cylinder(width: number, height: number, color: Color, sides = 10): Shape {
  return turned(
    [
      [width / 2, 0],
      [width / 2, height],
    ],
    color,
    sides,
  );
}

export function cone(width: number, height: number, color: Color, sides = 8): Shape {
  return turned(
    [
      [width / 2, 0],
      [0, height],
    ],
    color,
    sides,
  );
}

/** A flat outline (x, y) with thickness, lying across z = 0. The outline runs against the clock. */
export function cutOut(path: Path, depth: number, color: Color, edge: Color = color): Shape {
  const outline = points(path);
  const at = (z: number): Vec3[] => outline.map(([x, y]) => [x, y, z]);
  const [front, back] = [at(depth / 2), at(-depth / 2)];
  const turns = outline.reduce((sum, [x, y], i) => {
    const [nextX, nextY] = outline[(i + 1) % outline.length] ?? [x, y];
    return sum + x * nextY - y * nextX;
  }, 0);
  const faces: Face[] = [
    { corners: front, color },
    { corners: [...back].reverse(), color },
    ...outline.map((_, i): Face => {
      const next = (i + 1) % outline.length;
      return { corners: [back[i], back[next], front[next], front[i]].filter(c => c !== undefined), color: edge };
    }),
  ];
  return turns > 0
    ? new Shape(faces)
    : new Shape(faces.map(face => ({ ...face, corners: [...face.corners].reverse() })));
}

/** A gable roof or wedge: ridge along x, triangle across z. */
export function gable(length: number, height: number, width: number, color: Color): Shape {
  return cutOut(
    [
      [-width / 2, 0],
      [width / 2, 0],
      [0, height],
    ],
    length,
    color,
  ).turnY(90);
}

export interface LeafOptions {
  /** How far the edges stand above the rib, as part of the width; below zero they hang. */
  fold?: number;
  /** How far the tip hangs, as part of the length. */
  droop?: number;
  /** The colour of the lower side. */
  under?: Color;
}

/** A leaf or petal that grows from the origin along +z; thin, but closed. */
export function leaf(
  length: number,
  width: number,
  color: Color,
  { fold = 0.2, droop = 0, under = color }: LeafOptions = {},
): Shape {
  const widest = length * 0.45;
  const sag = (z: number): number => -droop * length * (z / length) ** 2;
  const stem: Vec3 = [0, 0, 0];
  const tip: Vec3 = [0, sag(length), length];
  const edge: Vec3 = [width / 2, sag(widest) + fold * width, widest];
  const otherEdge: Vec3 = [-width / 2, edge[1], widest];
  const side = (rib: Vec3, up: boolean): Face[] =>
    [
      [stem, otherEdge, rib],
      [stem, rib, edge],
      [otherEdge, tip, rib],
      [rib, tip, edge],
    ].map(corners => ({ corners: up ? corners : corners.reverse(), color: up ? color : under }));
  return new Shape([...side([0, sag(widest), widest], true), ...side([0, sag(widest) - width * 0.08, widest], false)]);
}

/** A solid without dents from its faces, whichever way round they are written. */
function convex(faces: readonly (readonly Vec3[])[], color: Color): Shape {
  return new Shape(
    faces.map(corners => {
      const face = { corners, color };
      return dot(normalOf(face), centerOf(face)) < 0 ? { corners: [...corners].reverse(), color } : face;
    }),
  );
}

/** Drops corners that fall together and faces that thereby vanish. */
function cleaned(faces: readonly Face[]): Shape {
  const apart = (a: Vec3, b: Vec3 | undefined): boolean => !b || Math.hypot(...subtract(a, b)) > 1e-6;
  return new Shape(
    faces
      .map(face => ({ ...face, corners: face.corners.filter((c, i, all) => apart(c, all[(i + 1) % all.length])) }))
      .filter(face => face.corners.length > 2),
  );
}
