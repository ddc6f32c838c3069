// One shape in many places, drawn at once by a shader that knows where they are.
import {
  type BufferAttribute,
  type BufferGeometry,
  DynamicDrawUsage,
  InstancedBufferGeometry,
  InstancedMesh,
  type Material,
} from 'three';
import { farmScene } from '../../core/stage';

/** The caller adds what differs from place to place. */
export function instancesOf(shape: BufferGeometry): InstancedBufferGeometry {
  const instances = new InstancedBufferGeometry();
  instances.setIndex(shape.index);
  instances.setAttribute('position', shape.getAttribute('position'));
  return instances;
}

/** For what is always somewhere else, and may be anywhere on the farm. None is seen yet. */
export function movingInstances<Look extends Material>(
  shape: BufferGeometry,
  look: Look,
  most: number,
): InstancedMesh<BufferGeometry, Look> {
  const mesh = new InstancedMesh(shape, look, most);
  mesh.instanceMatrix.setUsage(DynamicDrawUsage);
  mesh.frustumCulled = false;
  mesh.visible = false;
  farmScene.add(mesh);
  return mesh;
}

/** Draws the first so many, as they have just been placed. */
export function showInstances(mesh: InstancedMesh, count: number): void {
  mesh.count = count;
  mesh.visible = count > 0;
  if (count > 0) sendInstances(mesh);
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
