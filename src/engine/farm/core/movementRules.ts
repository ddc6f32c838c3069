// How a walker gets around what stands in the way: plain rules over a test of the ground.
import type { Point } from './math';

type GroundTest = (x: number, z: number) => boolean;

const ringStep = 0.5;
const ringReach = 9;
const ringPoints = 12;

/** Moves the point as far as the ground lets it, along walls too; false when it is shut in on that side. */
export function slide(from: Point, dx: number, dz: number, isBlocked: GroundTest): boolean {
  const x = from.x + dx;
  const z = from.z + dz;
  if (!isBlocked(x, from.z)) from.x = x;
  if (!isBlocked(from.x, z)) from.z = z;
  return !(isBlocked(x, z) && isBlocked(x, from.z) && isBlocked(from.x, z));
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
