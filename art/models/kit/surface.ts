// Finds a place on a shape and lays a small thing there: an eye, a window.

import { add, centerOf, cross, dot, normalOf, type Shape, scaled, subtract, unit, type Vec3 } from './shape';

/** Where a ray from inside a shape comes out. */
function surfaceAt(shape: Shape, from: Vec3, way: Vec3): { at: Vec3; normal: Vec3 } {
  const along = unit(way);
  for (const face of shape.faces) {
    const normal = normalOf(face);
    const facing = dot(normal, along);
    const far = dot(normal, subtract(centerOf(face), from)) / facing;
    if (facing < 0.02 || far < 0) continue;
    const at = add(from, scaled(along, far));
    const isInside = face.corners.every((corner, i) => {
      const next = face.corners[(i + 1) % face.corners.length] ?? corner;
      return dot(cross(subtract(next, corner), subtract(at, corner)), normal) >= -1e-9;
    });
    if (isInside) return { at, normal };
  }
  throw new Error(`the ray from ${from.join()} to ${way.join()} misses the shape`);
}

/** Lays a thing that looks to +x on a shape, so that it looks away from the surface. */
export function laidOn(shape: Shape, from: Vec3, way: Vec3, thing: Shape): Shape {
  const { at, normal } = surfaceAt(shape, from, way);
  const degrees = (radians: number): number => (radians * 180) / Math.PI;
  return thing
    .turnZ(degrees(Math.asin(normal[1])))
    .turnY(-degrees(Math.atan2(normal[2], normal[0])))
    .move(...at);
}
