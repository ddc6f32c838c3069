// What happens every frame to the water, and to those who walk beside it and over it.
import type { Object3D } from 'three';
import { frameClock } from '../../core/clock';
import { helpers } from '../../core/crew/helpers';
import type { Point } from '../../core/math';
import { farmPlayer } from '../../core/player';
import { farmState } from '../../core/save/state';
import { visitors } from '../../town/visitorList';
import { drivenMachine, isSailing, riddenHorse } from '../../vehicles/driven';
import { petObjects, strayPets } from '../../wild/petList';
import { strayCows } from '../life/strayCows';
import { dayState } from '../sky/day';
import { coastAt, onOwnedIsland } from './coast';
import { riverDepth } from './rivers';
import { waterUniforms } from './sea';
import { onSeaBridge, seaBridgeHeight } from './seaBridges';

/** Who stands higher or lower than the land. */
const raised = new WeakSet<Object3D>();

export function worldTick(): void {
  clampToShore();
  waterUniforms.uT.value = frameClock.time;
  waterUniforms.uNight.value = dayState.night;
}

/** Keeps the animals of the land out of the sea. */
function clampToShore(): void {
  for (const { o } of strayCows) keepAshore(o.position);
  for (const { o } of strayPets) keepAshore(o.position);
  for (const { o } of visitors) keepAshore(o.position);
  const companionAtSea = isSailing() ? farmState.activePet : -1;
  for (let i = 0; i < petObjects.length; i++) {
    const pet = petObjects[i];
    // The farmer's companion sails with him, and his horse wades as far as he does.
    if (pet && i !== riddenHorse && i !== companionAtSea) keepAshore(pet.position);
  }
}

/** Nobody of the land goes farther than the wet sand. */
export function keepAshore(position: Point): void {
  const { x, z } = position;
  const limit = coastAt(x) - 0.25;
  if (z > limit && !onOwnedIsland(x, z) && !onSeaBridge(x, z)) position.z = limit;
}

/** Whoever walks on a bridge over the sea stands on its planks, and whoever wades through a river on its ground. */
export function standOnGround(): void {
  // A rider sits as high as his horse or his machine is, and boats pass below.
  if (riddenHorse === null && drivenMachine === null && !isSailing()) stand(farmPlayer.o);
  for (const { o } of helpers) stand(o);
  for (const { o } of visitors) stand(o);
}

function stand(walker: Object3D): void {
  const { x, z } = walker.position;
  const height = seaBridgeHeight(x, z) - riverDepth(x, z);
  if (height !== 0) {
    walker.position.y = height;
    raised.add(walker);
  } else if (raised.delete(walker)) {
    walker.position.y = 0;
  }
}
