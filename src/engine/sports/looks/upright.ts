// Pictures that face the camera lean back where it looks down: a head would be in the net, or under the table before it.
import { type Camera, type Quaternion, type Sprite, Vector3 } from 'three';
import type { BoardSprite } from '../../boardkit/boardSprite';

const up = new Vector3();

/**
 * How much nearer to the camera a point of such a picture has to be for each block above its foot, to have the depth of an
 * upright one. The camera being orthographic, that doesn't show otherwise.
 */
export function uprightDepth(camera: Quaternion): number {
  const { y } = up.set(0, 1, 0).applyQuaternion(camera);
  return Math.sqrt(Math.max(0, 1 - y * y)) / Math.max(0.3, y);
}

/** Gives the picture of a figure the depth of an upright one. */
export function standUpright({ mesh }: BoardSprite, height: number, camera: Camera): void {
  const depth = height * uprightDepth(camera.quaternion);
  const places = mesh.geometry.getAttribute('position');
  if (Math.abs(places.getZ(0) - depth) < 0.01) return;
  places.setZ(0, depth);
  places.setZ(1, depth);
  places.needsUpdate = true;
}

const forward = new Vector3();

/** Shows a ball before the player who stands a little nearer to the camera: he is about to hit it. */
export function bringForward(ball: Sprite, camera: Camera): void {
  ball.position.add(forward.set(0, 0, 1).applyQuaternion(camera.quaternion));
}
