// Whoever walks on a bridge over the sea stands on its planks.
import type { Object3D } from 'three';
import { helpers } from '../../core/crew/helpers';
import { farmPlayer } from '../../core/player';
import { seaBridgeHeight, seaBridges } from './seaBridges';

/** Who was lifted onto a bridge. */
const lifted = new WeakSet<Object3D>();

/** Every frame. */
export function liftOntoBridges(): void {
  if (seaBridges.length === 0) return;
  lift(farmPlayer.o);
  for (const { o } of helpers) lift(o);
}

function lift(walker: Object3D): void {
  const height = seaBridgeHeight(walker.position.x, walker.position.z);
  if (height > 0) {
    walker.position.y = height;
    lifted.add(walker);
  } else if (lifted.delete(walker)) {
    walker.position.y = 0;
  }
}
