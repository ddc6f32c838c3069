// What happens every frame to the water and to what lives beside it.
import { frameClock } from '../../core/clock';
import { strayCows } from '../life/strayCows';
import { dayState } from '../sky/day';
import { coastAt, onOwnedIsland } from './coast';
import { waterUniforms } from './sea';
import { onSeaBridge } from './seaBridges';

export function worldTick(): void {
  clampToShore();
  waterUniforms.uT.value = frameClock.time;
  waterUniforms.uNight.value = dayState.night;
}

/** Keeps the animals of the land out of the sea. */
export function clampToShore(): void {
  for (const { o } of strayCows) {
    const { x, z } = o.position;
    const limit = coastAt(x) - 0.25;
    if (z > limit && !onOwnedIsland(x, z) && !onSeaBridge(x, z)) o.position.z = limit;
  }
}
