// The rings at people's feet: one tells the farmer from his helpers, one marks the helper who waits for an order.
import { Mesh, MeshBasicMaterial, RingGeometry } from 'three';
import { frameClock } from './clock';
import { helperColour, helpers, selectedHelper } from './crew/helpers';
import { farmPlayer } from './player';
import { farmScene } from './stage';

type Ring = Mesh<RingGeometry, MeshBasicMaterial>;

let playerRing: Ring | undefined;
let helperRing: Ring | undefined;

export function tickFeetRings(): void {
  // The farmer's ring is first made when there is a helper to tell him from. From then on the same
  // mesh is moved along.
  if (helpers.length > 0) {
    playerRing ??= makeRing(0.4, 0.5, 0.7);
    const { x, y, z } = farmPlayer.o.position;
    playerRing.position.set(x, y + 0.05, z);
  }
  if (!selectedHelper) {
    if (helperRing) helperRing.visible = false;
    return;
  }
  helperRing ??= makeRing(0.45, 0.62, 0.9);
  const { x, z } = selectedHelper.o.position;
  helperRing.visible = true;
  helperRing.position.set(x, 0.06, z);
  // Swells and shrinks between 0.92 and 1.08 of its size.
  helperRing.scale.setScalar(1 + 0.08 * Math.sin(6 * frameClock.time));
  // Set each frame, since the one ring serves whichever helper is selected.
  helperRing.material.color.set(helperColour(selectedHelper));
}

function makeRing(inner: number, outer: number, opacity: number): Ring {
  const material = new MeshBasicMaterial({ transparent: true, opacity, depthWrite: false, toneMapped: false });
  // The geometry itself is laid flat, so the mesh needs no rotation and can be scaled evenly for
  // the pulse.
  const ring = new Mesh(new RingGeometry(inner, outer, 24).rotateX(-Math.PI / 2), material);
  farmScene.add(ring);
  return ring;
}
