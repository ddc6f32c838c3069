// The boat under a visitor who goes out on the water.
import type { Group } from 'three';
import { frameClock } from '../core/clock';
import { farmPlayer } from '../core/player';
import { farmScene } from '../core/stage';
import { vehicleKinds } from '../vehicles/vehicleKinds';
import { makeVehicleLook } from '../vehicles/vehicleLook';
import { showMoving } from '../world/life/figures';
import { hasPackModel } from '../world/models/packs';
import { coastAt, onOwnedIsland } from '../world/terrain/coast';
import { onSeaBridge } from '../world/terrain/seaBridges';
import { zoneColumnAt, zoneRowAt } from '../world/terrain/zoneRules';
import { isFarShoreCell } from '../world/terrain/zones';

/**
 * Given to the boat in place of the length that its catalogue entry has.
 */
const size = 2.3;
/** So far beyond the coast line he would get wet. */
const surf = 0.6;
const bob = { speed: 1.6, height: 0.05 };
const deckHeight = 0.3;

/**
 * Made once, at the first trip to sea, and kept from then on: on land it is only hidden.
 */
let visitorBoat: Group | undefined;

export function tickVisitorBoat(): void {
  const { position, rotation } = farmPlayer.o;
  const isAfloat = isAtSea(position.x, position.z);
  // Has to be read before `visible` is overwritten below, or the step back onto land would go
  // unnoticed.
  const wasAfloat = visitorBoat?.visible ?? false;
  // While the model can't be had this makes nothing, and the next tick at sea tries again.
  if (isAfloat && !visitorBoat) launch();
  if (!visitorBoat) return;
  visitorBoat.visible = isAfloat;
  if (isAfloat) {
    const lift = Math.sin(bob.speed * frameClock.time) * bob.height;
    visitorBoat.position.set(position.x, lift, position.z);
    // Boats look toward −z.
    visitorBoat.rotation.y = rotation.y + Math.PI;
    // He rides the same wave as the boat: between 0.25 and 0.35 above zero.
    position.y = deckHeight + lift;
    showMoving(farmPlayer, false);
  } else if (wasAfloat) {
    // Just in the first tick ashore. After that his height is left alone here.
    position.y = 0;
    showMoving(farmPlayer, farmPlayer.moving);
  }
}

function launch(): void {
  const { barco } = vehicleKinds;
  if (!barco || !hasPackModel('pk', 'boat_small')) return;
  visitorBoat = makeVehicleLook({ ...barco, length: size });
  farmScene.add(visitorBoat);
}

function isAtSea(x: number, z: number): boolean {
  // The coast comes first. With the coast line at 10, the water starts beyond 10.6.
  if (z <= coastAt(x) + surf || onOwnedIsland(x, z) || onSeaBridge(x, z)) return false;
  return !isFarShoreCell(zoneColumnAt(x), zoneRowAt(z));
}
