// The ring at the feet of the helper who waits for an order.
import { Mesh, MeshBasicMaterial, RingGeometry } from 'three';
import { frameClock } from './clock';
import { helperColour, selectedHelper } from './crew/helpers';
import { farmScene } from './stage';

/**
 * Made at the first selection and then kept: without a selected helper it is only hidden, so the
 * scene never holds a second ring.
 */
let helperRing: Mesh<RingGeometry, MeshBasicMaterial> | undefined;

export function tickHelperRing(): void {
  if (!selectedHelper) {
    if (helperRing) helperRing.visible = false;
    return;
  }
  helperRing ??= makeRing();
  const { x, z } = selectedHelper.o.position;
  helperRing.visible = true;
  helperRing.position.set(x, 0.06, z);
  // Swings between 0.92 and 1.08 of its size, about once a second.
  helperRing.scale.setScalar(1 + 0.08 * Math.sin(6 * frameClock.time));
  helperRing.material.color.set(helperColour(selectedHelper));
}

function makeRing(): Mesh<RingGeometry, MeshBasicMaterial> {
  const material = new MeshBasicMaterial({ transparent: true, opacity: 0.9, depthWrite: false, toneMapped: false });
  // RingGeometry stands upright; turning the geometry itself lays it flat and leaves the mesh's
  // own rotation untouched.
  const ring = new Mesh(new RingGeometry(0.45, 0.62, 24).rotateX(-Math.PI / 2), material);
  farmScene.add(ring);
  return ring;
}
