// Moves the props that run by themselves.
import type { AnimationMixer, Object3D } from 'three';
import { lengthOf } from '../../core/math';
import { farmPlayer } from '../../core/player';
import { farmScene } from '../../core/stage';
import { alwaysAnimated } from './artModels';

/**
 * Advances the animations of listed props that are shown in the farm's scene within this distance
 * of the player, and drops those without a parent.
 */
const animatedReach = 30;

/** As far as the player sees them. */
export function tickMixers(dt: number): void {
  // Backwards, so that removing an entry shifts only those already visited.
  for (let i = alwaysAnimated.length - 1; i >= 0; i--) {
    const group = alwaysAnimated[i];
    if (!group) continue;
    if (!group.parent) {
      alwaysAnimated.splice(i, 1);
      continue;
    }
    // World position, as a prop may sit inside a moved parent.
    const { elements } = group.matrixWorld;
    const { x, z } = farmPlayer.o.position;
    if (lengthOf(elements[12] - x, elements[14] - z) > animatedReach || !isShown(group)) continue;
    (group.userData.mixer as AnimationMixer | undefined)?.update(dt);
  }
}

function isShown(object: Object3D): boolean {
  let top = object;
  for (; top.parent; top = top.parent) {
    if (!top.visible) return false;
  }
  return top === farmScene;
}
