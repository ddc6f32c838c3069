// How a walker gets around what stands in the way: plain rules over a test of the ground.
import type { Point } from './math';

type GroundTest = (x: number, z: number) => boolean;

const ringStep = 0.5;
const ringReach = 9;
const ringPoints = 12;

/** Moves the point as far as the ground lets it, along walls too; false when it hardly gets on: it would run on the spot. */
export function slide(from: Point, dx: number, dz: number, isBlocked: GroundTest): boolean {
  const { x, z } = from;
  if (!isBlocked(x + dx, z)) from.x += dx;
  if (!isBlocked(from.x, z + dz)) from.z += dz;
  return Math.hypot(from.x - x, from.z - z) > Math.hypot(dx, dz) / 10;
}

/** The nearest free point around somebody who is stuck, if there is one within reach. */
export function freePointAround({ x, z }: Readonly<Point>, isFree: GroundTest): Point | null {
  for (let radius = ringStep; radius <= ringReach; radius += ringStep) {
    for (let i = 0; i < ringPoints; i++) {
      const angle = (i / ringPoints) * 2 * Math.PI;
      const point = { x: x + Math.cos(angle) * radius, z: z + Math.sin(angle) * radius };
      if (isFree(point.x, point.z)) return point;
    }
  }
  return null;
}
