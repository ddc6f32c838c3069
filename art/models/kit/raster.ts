// Finds out which triangle is seen at each point of a grid: for pictures and for the shadows in them.

import type { Vec3 } from './shape';

/** Where a corner lies on the grid, and how near it is: the larger number hides the smaller. */
export type Corners = readonly [Vec3, Vec3, Vec3];

export class Raster {
  readonly nearness: Float32Array;
  /** Which triangle it is, or −1. */
  readonly owners: Int32Array;

  constructor(
    readonly width: number,
    readonly height: number,
  ) {
    this.nearness = new Float32Array(width * height).fill(Number.NEGATIVE_INFINITY);
    this.owners = new Int32Array(width * height).fill(-1);
  }

  draw([a, b, c]: Corners, owner: number): void {
    const { width, height, nearness, owners } = this;
    const area = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
    if (Math.abs(area) < 1e-9) return;
    const left = Math.max(0, Math.floor(Math.min(a[0], b[0], c[0])));
    const right = Math.min(width - 1, Math.ceil(Math.max(a[0], b[0], c[0])));
    const top = Math.max(0, Math.floor(Math.min(a[1], b[1], c[1])));
    const bottom = Math.min(height - 1, Math.ceil(Math.max(a[1], b[1], c[1])));
    const [stepA, stepB] = [(b[1] - c[1]) / area, (c[1] - a[1]) / area];
    for (let y = top; y <= bottom; y++) {
      const [px, py] = [left + 0.5, y + 0.5];
      const startA = ((b[0] - px) * (c[1] - py) - (b[1] - py) * (c[0] - px)) / area;
      const startB = ((c[0] - px) * (a[1] - py) - (c[1] - py) * (a[0] - px)) / area;
      for (let x = left; x <= right; x++) {
        const wa = startA + stepA * (x - left);
        const wb = startB + stepB * (x - left);
        if (wa < 0 || wb < 0 || wa + wb > 1) continue;
        const near = wa * a[2] + wb * b[2] + (1 - wa - wb) * c[2];
        const index = y * width + x;
        if (near <= (nearness[index] as number)) continue;
        nearness[index] = near;
        owners[index] = owner;
      }
    }
  }
}

type Place = readonly [x: number, y: number, ...rest: number[]];

/** How much of a point on the grid belongs to each corner of a triangle. */
export function weightsAt([a, b, c]: readonly [Place, Place, Place], x: number, y: number): Vec3 {
  const area = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  const wa = ((b[0] - x) * (c[1] - y) - (b[1] - y) * (c[0] - x)) / area;
  const wb = ((c[0] - x) * (a[1] - y) - (c[1] - y) * (a[0] - x)) / area;
  return [wa, wb, 1 - wa - wb];
}

/** What lies between three places or colours, each of which has its weight. */
export function blend(a: Vec3, b: Vec3, c: Vec3, [wa, wb, wc]: Vec3): Vec3 {
  return [a[0] * wa + b[0] * wb + c[0] * wc, a[1] * wa + b[1] * wb + c[1] * wc, a[2] * wa + b[2] * wb + c[2] * wc];
}
