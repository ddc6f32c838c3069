// Draws a figure once more over itself in another material: an outline, or its shape where walls hide it.
import { Box3, type BufferGeometry, Matrix4, Skeleton, Vector3 } from 'three';

/** A skeleton that moves with another one, but makes each part larger about its own middle. */
export function grownSkeleton({ bones }: Skeleton, geometry: BufferGeometry, growth: number): Skeleton {
  const positions = geometry.getAttribute('position');
  const joints = geometry.getAttribute('skinIndex');
  const extents = bones.map(() => new Box3());
  const point = new Vector3();
  for (let i = 0; i < positions.count; i++) {
    extents[joints.getX(i)]?.expandByPoint(point.fromBufferAttribute(positions, i));
  }
  const grown = extents.map(extent => {
    const offset = extent.getCenter(new Vector3()).multiplyScalar(1 - growth);
    return new Matrix4().makeScale(growth, growth, growth).setPosition(offset);
  });
  return new Skeleton(bones, grown);
}
