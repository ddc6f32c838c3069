// One shape in many places, drawn at once by a shader that knows where they are.
import { type BufferGeometry, InstancedBufferGeometry } from 'three';

/** The caller adds what differs from place to place. */
export function instancesOf(shape: BufferGeometry): InstancedBufferGeometry {
  const instances = new InstancedBufferGeometry();
  instances.setIndex(shape.index);
  instances.setAttribute('position', shape.getAttribute('position'));
  return instances;
}
