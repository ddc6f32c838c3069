// What happens every frame to the water, and to those who walk beside it and over it.
import type { Object3D } from 'three';
import { frameClock } from '../../core/clock';
import { helpers } from '../../core/crew/helpers';
import { farmPlayer } from '../../core/player';
import { strayCows } from '../life/strayCows';
import { dayState } from '../sky/day';
import { coastAt, onOwnedIsland } from './coast';
import { waterUniforms } from './sea';
import { onSeaBridge, seaBridgeHeight, seaBridges } from './seaBridges';

/** Who was lifted onto a bridge. */
const lifted = new WeakSet<Object3D>();

export function worldTick(): void {
  clampToShore();
  waterUniforms.uT.value = frameClock.time;
  waterUniforms.uNight.value = dayState.night;
}

/** Keeps the animals of the land out of the sea. */
function clampToShore(): void {
  for (const { o } of strayCows) {
    const { x, z } = o.position;
    const limit = coastAt(x) - 0.25;
    if (z > limit && !onOwnedIsland(x, z) && !onSeaBridge(x, z)) o.position.z = limit;
  }
}

/** Whoever walks on a bridge over the sea stands on its planks. */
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
