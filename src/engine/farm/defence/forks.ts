// The forks with which the helpers fight: one shape in all their hands.
import { Group, type InstancedMesh, Matrix4, type Object3D } from 'three';
import { meltPainted } from '../world/models/baking';
import { addBox, paintedMaterial } from '../world/models/boxes';
import { movingInstances, showInstances } from '../world/models/instances';

const most = 40;
const thrust = 0.5;

const matrix = new Matrix4();
const inHand = new Matrix4();
let forks: InstancedMesh | undefined;
let count = 0;

/** For this frame: the fork of somebody. `part`: how far it is thrust out. */
export function showFork(fighter: Object3D, part: number): void {
  if (!fighter.visible || count === most) return;
  forks ??= makeForks();
  matrix.compose(fighter.position, fighter.quaternion, fighter.scale);
  inHand.makeRotationX(0.25 * (1 - part)).setPosition(0.3, 0.75, 0.2 + thrust * part);
  forks.setMatrixAt(count++, matrix.multiply(inHand));
}

export function drawForks(): void {
  if (!forks) return;
  showInstances(forks, count);
  count = 0;
}

/** It points ahead, its handle in the hand. */
function makeForks(): InstancedMesh {
  const fork = new Group();
  addBox(0.06, 0.06, 1.1, '#9a6a3a', 0, 0, 0.1, fork);
  addBox(0.3, 0.05, 0.06, '#7a7a86', 0, 0, 0.66, fork);
  for (const x of [-0.13, 0, 0.13]) addBox(0.05, 0.05, 0.34, '#9a9aa8', x, 0, 0.84, fork);
  const shape = meltPainted(fork);
  if (!shape) throw new Error('A fork is painted.');
  return movingInstances(shape.geometry, paintedMaterial().clone(), most);
}
