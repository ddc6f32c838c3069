// Many small shapes in flat colours as one geometry, for the material that all painted things share.
import { BufferAttribute, BufferGeometry, Color } from 'three';
import type { Point } from '../../core/math';
import type { Rect } from './zone';

export interface Place extends Point {
  y: number;
}

export interface BandCorner extends Point {
  /** 0 to 1. */
  strength: number;
}

/** Writes the colour of a place into the first argument. */
export type ColourAt = (colour: Color, x: number, z: number) => void;

/** Colours run into each other, in which bytes would show as steps. */
const finest = 65535;

/** Corners that a new painting has room for. */
const firstRoom = 512;

const shadeCorners = 10;
/** How far out, and how much is left of the colour there. */
const shadeRings = [
  [0.55, 0.55],
  [1, 0],
] as const;

/** Round a blossom: the petals' tips, and the notches between them. */
const petalTips: readonly Point[] = Array.from({ length: 10 }, (_, n) => {
  const reach = n % 2 ? 0.72 : 1;
  return { x: Math.sin((n / 5) * Math.PI) * reach, z: Math.cos((n / 5) * Math.PI) * reach };
});

/** Sides and top of a box whose corners go round its foot and then round its top. */
const boxFaces = [0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7, 4, 5, 6, 4, 6, 7];

export class Painting {
  private corners = 0;
  private positions = new Float32Array(3 * firstRoom);
  private colours = new Uint16Array(4 * firstRoom);
  private readonly index: number[] = [];
  private readonly colour = new Color();
  private paint = '';

  /** A flat shape without dents, facing up. */
  polygon(corners: readonly Readonly<Point>[], paint: string, y = 0): void {
    const first = this.corners;
    this.take(paint);
    for (const { x, z } of corners) this.addCorner(x, y, z);
    const isClockwise = turn(corners) > 0;
    for (let i = 1; i < corners.length - 1; i++) {
      // Seen from above, the front of a triangle goes round against the clock.
      this.index.push(first, first + (isClockwise ? i + 1 : i), first + (isClockwise ? i : i + 1));
    }
  }

  rectangle(west: number, north: number, east: number, south: number, paint: string, y = 0): void {
    const corners = [
      { x: west, z: north },
      { x: east, z: north },
      { x: east, z: south },
      { x: west, z: south },
    ];
    this.polygon(corners, paint, y);
  }

  /** Covers a rectangle with crooked triangles, each in a colour of its own. */
  facets(rect: Readonly<Rect>, columns: number, rows: number, colourAt: ColourAt, y = 0): void {
    const corners = crookedNet(rect, columns, rows);
    this.paint = '';
    for (let row = 0; row < rows; row++) {
      for (let column = 0; column < columns; column++) {
        const n = row * (columns + 1) + column;
        const [a, b, c, d] = [corners[n], corners[n + 1], corners[n + columns + 1], corners[n + columns + 2]];
        if (!a || !b || !c || !d) continue;
        // The diagonals change sides, so that no stripes show.
        if ((row + column) % 2) {
          this.facet(a, c, b, colourAt, y);
          this.facet(b, c, d, colourAt, y);
        } else {
          this.facet(a, c, d, colourAt, y);
          this.facet(a, d, b, colourAt, y);
        }
      }
    }
  }

  private facet(a: Point, b: Point, c: Point, colourAt: ColourAt, y: number): void {
    const first = this.corners;
    colourAt(this.colour, (a.x + b.x + c.x) / 3, (a.z + b.z + c.z) / 3);
    this.addCorner(a.x, y, a.z);
    this.addCorner(b.x, y, b.z);
    this.addCorner(c.x, y, c.z);
    this.index.push(first, first + 1, first + 2);
  }

  /** A breath of colour, strongest in its middle. Only grounds that let others shine through show it so. */
  shade(middle: Readonly<Point>, width: number, depth: number, paint: string, strength: number, y = 0): void {
    const first = this.corners;
    this.take(paint);
    this.addCorner(middle.x, y, middle.z, strength);
    for (const [reach, part] of shadeRings) {
      for (let n = 0; n < shadeCorners; n++) {
        const angle = (n / shadeCorners) * 2 * Math.PI;
        const x = middle.x + Math.sin(angle) * width * reach;
        this.addCorner(x, y, middle.z + Math.cos(angle) * depth * reach, strength * part);
      }
    }
    for (let n = 0; n < shadeCorners; n++) {
      const [a, b] = [first + 1 + n, first + 1 + ((n + 1) % shadeCorners)];
      this.index.push(first, a, b, a, a + shadeCorners, b, b, a + shadeCorners, b + shadeCorners);
    }
  }

  /** A band along a row of places, each cut across by the same strengths of colour. */
  band(cuts: readonly (readonly BandCorner[])[], paint: string, y = 0): void {
    this.take(paint);
    cuts.forEach((cut, n) => {
      const first = this.corners;
      for (const { x, z, strength } of cut) this.addCorner(x, y, z, strength);
      if (n === 0) return;
      for (let a = first; a < first + cut.length - 1; a++) {
        const before = a - cut.length;
        this.index.push(before, before + 1, a, a, before + 1, a + 1);
      }
    });
  }

  /** A square box without a bottom, its foot in the place given. */
  box(width: number, height: number, paint: string, { x, y, z }: Readonly<Place>, yaw = 0): void {
    const first = this.corners;
    this.take(paint);
    const reach = width * Math.SQRT1_2;
    for (const level of [y, y + height]) {
      for (let corner = 0; corner < 4; corner++) {
        const angle = yaw + (corner + 0.5) * (Math.PI / 2);
        this.addCorner(x + Math.sin(angle) * reach, level, z + Math.cos(angle) * reach);
      }
    }
    for (const corner of boxFaces) this.index.push(first + corner);
  }

  /** A blossom with five petals, its heart in the place given. */
  blossom(radius: number, petals: string, heart: string, { x, y, z }: Readonly<Place>, yaw = 0): void {
    const first = this.corners;
    this.take(petals);
    this.addCorner(x, y, z);
    const [sin, cos] = [Math.sin(yaw) * radius, Math.cos(yaw) * radius];
    for (const { x: out, z: aside } of petalTips) {
      this.addCorner(x + out * cos + aside * sin, y - 0.25 * radius, z + aside * cos - out * sin);
    }
    for (let n = 0; n < petalTips.length; n++)
      this.index.push(first, first + 1 + n, first + 1 + ((n + 1) % petalTips.length));
    const room = 0.3 * radius;
    this.rectangle(x - room, z - room, x + room, z + room, heart, y + 0.01);
  }

  /** A blade with four sides, its foot in the place given, leaning toward +x. */
  blade(radius: number, height: number, paint: string, { x, y, z }: Readonly<Place>, lean = 0): void {
    const first = this.corners;
    this.take(paint);
    for (let corner = 0; corner < 4; corner++) {
      const angle = corner * (Math.PI / 2);
      this.addCorner(x + Math.sin(angle) * radius, y, z + Math.cos(angle) * radius);
    }
    this.addCorner(x + Math.sin(lean) * height, y + Math.cos(lean) * height, z);
    for (let corner = 0; corner < 4; corner++) this.index.push(first + corner, first + ((corner + 1) % 4), first + 4);
  }

  geometry(): BufferGeometry {
    const geometry = new BufferGeometry();
    geometry.setAttribute('position', new BufferAttribute(this.positions.slice(0, 3 * this.corners), 3));
    geometry.setAttribute('color', new BufferAttribute(this.colours.slice(0, 4 * this.corners), 4, true));
    geometry.setIndex(this.index);
    return geometry;
  }

  private addCorner(x: number, y: number, z: number, strength = 1): void {
    const corner = this.corners++;
    if (3 * corner === this.positions.length) this.makeRoom();
    this.positions[3 * corner] = x;
    this.positions[3 * corner + 1] = y;
    this.positions[3 * corner + 2] = z;
    const { r, g, b } = this.colour;
    this.colours[4 * corner] = finest * r;
    this.colours[4 * corner + 1] = finest * g;
    this.colours[4 * corner + 2] = finest * b;
    this.colours[4 * corner + 3] = finest * strength;
  }

  private makeRoom(): void {
    const { positions, colours } = this;
    this.positions = new Float32Array(2 * positions.length);
    this.positions.set(positions);
    this.colours = new Uint16Array(2 * colours.length);
    this.colours.set(colours);
  }

  /** Reading a colour's name takes longer than laying down its shape. */
  private take(paint: string): void {
    if (paint === this.paint) return;
    this.paint = paint;
    this.colour.set(paint);
  }
}

/** The corners of a net, row by row; all but those on its border are a little off. */
function crookedNet({ x, z, w, d }: Readonly<Rect>, columns: number, rows: number): Point[] {
  const corners: Point[] = [];
  for (let row = 0; row <= rows; row++) {
    for (let column = 0; column <= columns; column++) {
      const corner = { x: x + (column / columns - 0.5) * w, z: z + (row / rows - 0.5) * d };
      const isInside = row > 0 && row < rows && column > 0 && column < columns;
      if (isInside) {
        const [offX, offZ] = [speckle(corner.x, corner.z) - 0.5, speckle(corner.z, corner.x) - 0.5];
        corner.x += (0.6 * offX * w) / columns;
        corner.z += (0.6 * offZ * d) / rows;
      }
      corners.push(corner);
    }
  }
  return corners;
}

/** A number from 0 to 1 that looks like chance and is always the same for a place. */
export function speckle(x: number, z: number): number {
  const value = Math.sin(12.9898 * x + 78.233 * z) * 43758.5453;
  return value - Math.floor(value);
}

/** Above 0 when the corners go round with the clock, seen from above. */
function turn(corners: readonly Readonly<Point>[]): number {
  let sum = 0;
  let before = corners.at(-1);
  for (const corner of corners) {
    if (before) sum += before.x * corner.z - corner.x * before.z;
    before = corner;
  }
  return sum;
}

/** A roundish shape that is wider than deep. */
export function blot({ x, z }: Readonly<Point>, radius: number, draw: () => number): Point[] {
  const corners = 10;
  return Array.from({ length: corners }, (_, n) => {
    const angle = (n / corners) * 2 * Math.PI;
    const reach = radius * (0.88 + 0.24 * draw());
    return { x: x + Math.cos(angle) * reach * 1.3, z: z + Math.sin(angle) * reach * 0.8 };
  });
}
