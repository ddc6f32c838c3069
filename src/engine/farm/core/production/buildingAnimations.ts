// Buildings that move: they pop up when new, and their trains go round.
import type { Object3D } from 'three';
import { movingParts } from '../../world/models/baking';
import { buildingObjects } from '../building/buildingObjects';

const growSpeed = 2.5;
const trainSpeed = -0.7;

/** The building pops up from the ground, a little too large at first. Its mark keeps it from being hidden meanwhile. */
export function growIn(root: Object3D): void {
  root.scale.setScalar(0.01);
  root.userData.grow = 0;
}

export function tickBuildingAnimations(dt: number): void {
  for (const root of buildingObjects.values()) {
    if (root.userData.grow !== undefined) growOn(root, Math.min(1, root.userData.grow + growSpeed * dt));
    if (!root.visible) continue;
    movingParts(root).train?.rotateY(trainSpeed * dt);
  }
}

function growOn(root: Object3D, part: number): void {
  if (part < 1) {
    root.userData.grow = part;
    root.scale.setScalar(Math.sin((part * Math.PI) / 2) * (1 + 0.15 * Math.sin(part * Math.PI)));
    return;
  }
  delete root.userData.grow;
  root.scale.setScalar(1);
}
