// One shape in many places, drawn at once by a shader that knows where they are.
import { type BufferAttribute, type BufferGeometry, InstancedBufferGeometry, type InstancedMesh } from 'three';

/** The caller adds what differs from place to place. */
export function instancesOf(shape: BufferGeometry): InstancedBufferGeometry {
  const instances = new InstancedBufferGeometry();
  instances.setIndex(shape.index);
  instances.setAttribute('position', shape.getAttribute('position'));
  return instances;
}

/** Tells the graphics card where the drawn ones now are, and their colours. */
export function sendInstances({ count, instanceMatrix, instanceColor }: InstancedMesh): void {
  sendFirst(instanceMatrix, count);
  if (instanceColor) sendFirst(instanceColor, count);
}

/** Tells the graphics card the values of the first so many; it keeps what it knows of the others. */
export function sendFirst(values: BufferAttribute, count: number): void {
  values.clearUpdateRanges();
  values.addUpdateRange(0, count * values.itemSize);
  values.needsUpdate = true;
}
