// The pulsing gold rings before everything that waits for the farmer: all of them are one thing to draw.
import { type BufferGeometry, type InstancedMesh, type Material, MeshBasicMaterial, RingGeometry } from 'three';
import { movingInstances, showInstances } from '../../world/models/instances';
import { frameClock } from '../clock';
import { farmScene } from '../stage';

type Rings = InstancedMesh<BufferGeometry, Material>;

const height = 0.07;
const firstRoom = 64;
const matrixSize = 16;

let rings: Rings | null = null;

/** Forgets the rings of the last frame. */
export function clearRings(): void {
  if (rings) rings.count = 0;
}

export function showRing(x: number, z: number): void {
  if (!rings || rings.count === rings.instanceMatrix.count) rings = moreRings(rings);
  const size = 1 + 0.1 * Math.sin(5 * frameClock.time);
  const matrix = rings.instanceMatrix.array;
  const at = rings.count * matrixSize;
  matrix.fill(0, at, at + matrixSize);
  matrix[at] = matrix[at + 5] = matrix[at + 10] = size;
  matrix[at + 12] = x;
  matrix[at + 13] = height;
  matrix[at + 14] = z;
  matrix[at + 15] = 1;
  rings.count++;
}

/** Draws the rings that were shown since they were cleared. */
export function drawRings(): void {
  if (rings) showInstances(rings, rings.count);
}

function moreRings(old: Rings | null): Rings {
  const room = old ? 2 * old.instanceMatrix.count : firstRoom;
  const geometry = old?.geometry ?? new RingGeometry(0.42, 0.58, 22).rotateX(-Math.PI / 2);
  const material =
    old?.material ??
    new MeshBasicMaterial({ color: '#ffd84a', transparent: true, opacity: 0.85, depthWrite: false, fog: false });
  const mesh = movingInstances(geometry, material, room);
  mesh.count = old?.count ?? 0;
  if (old) {
    mesh.instanceMatrix.array.set(old.instanceMatrix.array);
    farmScene.remove(old);
    old.dispose();
  }
  return mesh;
}
