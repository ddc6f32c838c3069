// Many small shapes in flat colours as one geometry, for the material that all painted things share.
import { BufferAttribute, BufferGeometry, Color } from 'three';
import type { Point } from '../../core/math';

export interface Place extends Point {
  y: number;
}

/** Sides and top of a box whose corners go round its foot and then round its top. */
const boxFaces = [0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7, 4, 5, 6, 4, 6, 7];

export class Painting {
  private readonly positions: number[] = [];
  private readonly colours: number[] = [];
  private readonly index: number[] = [];
  private readonly colour = new Color();
  private paint = '';

  /** A flat shape without dents, facing up. */
  polygon(corners: readonly Readonly<Point>[], paint: string, y = 0): void {
    const first = this.positions.length / 3;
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

  /** A square box without a bottom, its foot in the place given. */
  box(width: number, height: number, paint: string, { x, y, z }: Readonly<Place>, yaw = 0): void {
    const first = this.positions.length / 3;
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

  /** A blade with four sides, its foot in the place given, leaning toward +x. */
  blade(radius: number, height: number, paint: string, { x, y, z }: Readonly<Place>, lean = 0): void {
    const first = this.positions.length / 3;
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
    geometry.setAttribute('position', new BufferAttribute(Float32Array.from(this.positions), 3));
    geometry.setAttribute('color', new BufferAttribute(Uint8Array.from(this.colours), 4, true));
    geometry.setIndex(this.index);
    return geometry;
  }

  private addCorner(x: number, y: number, z: number): void {
    this.positions.push(x, y, z);
    const { r, g, b } = this.colour;
    this.colours.push(255 * r, 255 * g, 255 * b, 255);
  }

  /** Reading a colour's name takes longer than laying down its shape. */
  private take(paint: string): void {
    if (paint === this.paint) return;
    this.paint = paint;
    this.colour.set(paint);
  }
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
