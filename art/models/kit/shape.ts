// A shape is a bag of flat coloured faces that can be moved, turned, mirrored and joined. Nothing here changes a
// shape: each operation gives a new one, so a leg can be made once and used four times.

import type { Color } from '../../palette';

export type Vec3 = readonly [x: number, y: number, z: number];

export interface Face {
  readonly corners: readonly Vec3[];
  readonly color: Color;
  /** The joint that moves the face; without one it stands still. */
  readonly joint?: string;
  /** For skins that bend: the joint of each corner. */
  readonly jointAt?: (corner: Vec3) => string;
  /** A named material that the game recolours; without one the face belongs to the model's common material. */
  readonly material?: string;
  /** Free of baked shade: lamps, eyes, flames. */
  readonly glow?: boolean;
}

export interface Bounds {
  low: Vec3;
  high: Vec3;
}

export type Paint = Color | ((center: Vec3, normal: Vec3, face: Face) => Color | undefined);

export class Shape {
  constructor(readonly faces: readonly Face[]) {}

  move(x: number, y: number, z: number): Shape {
    return this.warp(([px, py, pz]) => [px + x, py + y, pz + z]);
  }

  /** Larger or smaller as seen from the origin. One number scales all ways. */
  scale(x: number, y = x, z = x): Shape {
    const scaled = this.warp(([px, py, pz]) => [px * x, py * y, pz * z]);
    return x * y * z < 0 ? scaled.flipped() : scaled;
  }

  /** Turns by degrees round the x axis: positive numbers tilt the top forward, to +z. */
  turnX(degrees: number, around: Vec3 = origin): Shape {
    const [cos, sin] = cosAndSin(degrees);
    const [, cy, cz] = around;
    return this.warp(([x, y, z]) => [x, cy + (y - cy) * cos - (z - cz) * sin, cz + (y - cy) * sin + (z - cz) * cos]);
  }

  /** Turns by degrees round the upright axis: positive numbers turn the front, +z, to +x. */
  turnY(degrees: number, around: Vec3 = origin): Shape {
    const [cos, sin] = cosAndSin(degrees);
    const [cx, , cz] = around;
    return this.warp(([x, y, z]) => [cx + (x - cx) * cos + (z - cz) * sin, y, cz + (z - cz) * cos - (x - cx) * sin]);
  }

  /** Turns by degrees round the z axis: positive numbers tilt the top to −x. */
  turnZ(degrees: number, around: Vec3 = origin): Shape {
    const [cos, sin] = cosAndSin(degrees);
    const [cx, cy] = around;
    return this.warp(([x, y, z]) => [cx + (x - cx) * cos - (y - cy) * sin, cy + (y - cy) * cos + (x - cx) * sin, z]);
  }

  /** The same on the other side: left becomes right. */
  mirror(): Shape {
    return this.scale(-1, 1, 1);
  }

  /** The shape and its mirror picture. */
  both(): Shape {
    return join(this, this.mirror());
  }

  /** Moves every corner as the function says: bends, tapers, twists. */
  warp(bend: (corner: Vec3) => Vec3): Shape {
    return this.map(face => ({ ...face, corners: face.corners.map(bend) }));
  }

  paint(paint: Paint): Shape {
    if (typeof paint === 'string') return this.map(face => ({ ...face, color: paint }));
    return this.map(face => ({ ...face, color: paint(centerOf(face), normalOf(face), face) ?? face.color }));
  }

  /** Binds the faces that have no joint yet to one. */
  on(joint: string): Shape {
    return this.map(face => ({ ...face, joint: face.joint ?? joint }));
  }

  /** Binds each corner to a joint of its own, so that the skin bends without gaps. Do it when all is in its place. */
  bending(jointAt: (corner: Vec3) => string): Shape {
    return this.map(face => ({ ...face, jointAt }));
  }

  /** Gives the faces a named material, which the game may recolour. */
  made(material: string): Shape {
    return this.map(face => ({ ...face, material }));
  }

  /** Keeps the faces free of baked shade. */
  glowing(): Shape {
    return this.map(face => ({ ...face, glow: true }));
  }

  /** Only the faces that pass the test. */
  filter(test: (center: Vec3, normal: Vec3) => boolean): Shape {
    return new Shape(this.faces.filter(face => test(centerOf(face), normalOf(face))));
  }

  bounds(): Bounds {
    return boundsOf(this.faces.flatMap(face => face.corners));
  }

  /** Standing on the ground, its middle over the origin. */
  standing(): Shape {
    const { low, high } = this.bounds();
    return this.move(-(low[0] + high[0]) / 2, -low[1], -(low[2] + high[2]) / 2);
  }

  private flipped(): Shape {
    return this.map(face => ({ ...face, corners: [...face.corners].reverse() }));
  }

  private map(change: (face: Face) => Face): Shape {
    return new Shape(this.faces.map(change));
  }
}

const origin: Vec3 = [0, 0, 0];

export function join(...parts: readonly (Shape | readonly Shape[])[]): Shape {
  return new Shape(parts.flat().flatMap(part => part.faces));
}

/** `count` shapes made by index, joined: planks, spokes, petals. */
export function repeat(count: number, make: (index: number) => Shape): Shape {
  return join(Array.from({ length: count }, (_, index) => make(index)));
}

/** The shape repeated round the upright axis. */
export function ring(count: number, shape: Shape | ((index: number) => Shape)): Shape {
  return repeat(count, i => (typeof shape === 'function' ? shape(i) : shape).turnY((360 * i) / count));
}

export function boundsOf(places: readonly Vec3[]): Bounds {
  const limit = (pick: (a: number, b: number) => number, start: number): Vec3 =>
    places.reduce<Vec3>(
      (found, place) => [pick(found[0], place[0]), pick(found[1], place[1]), pick(found[2], place[2])],
      [start, start, start],
    );
  return { low: limit(Math.min, Number.POSITIVE_INFINITY), high: limit(Math.max, Number.NEGATIVE_INFINITY) };
}

export function add(a: Vec3, b: Vec3): Vec3 {
  return [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
}

export function subtract(a: Vec3, b: Vec3): Vec3 {
  return [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
}

export function multiply(a: Vec3, b: Vec3): Vec3 {
  return [a[0] * b[0], a[1] * b[1], a[2] * b[2]];
}

export function scaled(a: Vec3, by: number): Vec3 {
  return [a[0] * by, a[1] * by, a[2] * by];
}

/** Between two places or colours: 0 is the first, 1 the second. */
export function mix(a: Vec3, b: Vec3, part: number): Vec3 {
  return [a[0] + (b[0] - a[0]) * part, a[1] + (b[1] - a[1]) * part, a[2] + (b[2] - a[2]) * part];
}

export function cross(a: Vec3, b: Vec3): Vec3 {
  return [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
}

export function dot(a: Vec3, b: Vec3): number {
  return a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
}

export function unit(vector: Vec3): Vec3 {
  const length = Math.hypot(...vector) || 1;
  return [vector[0] / length, vector[1] / length, vector[2] / length];
}

export function centerOf({ corners }: Pick<Face, 'corners'>): Vec3 {
  const [x, y, z] = corners.reduce(add, origin);
  return [x / corners.length, y / corners.length, z / corners.length];
}

/** Which way a face looks: its corners run against the clock when seen from outside. */
export function normalOf({ corners }: Pick<Face, 'corners'>): Vec3 {
  const part = (corner: Vec3, i: number): Vec3 => cross(corner, corners[(i + 1) % corners.length] ?? corner);
  return unit(corners.map(part).reduce(add, origin));
}

function cosAndSin(degrees: number): [cos: number, sin: number] {
  const angle = (degrees * Math.PI) / 180;
  return [Math.cos(angle), Math.sin(angle)];
}
