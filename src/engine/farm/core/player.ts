// The farmer that the player moves: one record for the whole run, whatever it looks like.
import { Group } from 'three';
import { drivenVehicleKind } from '../vehicles/driven';
import type { FarmCharacter } from '../world/life/characters';
import { setMoving } from '../world/life/figures';
import { buildingCatalog } from './catalog/buildings';
import { levelFactorOf } from './catalog/prices';
import type { Carrier } from './production/carrier';
import { farmState } from './save/state';

export type FarmPlayer = FarmCharacter & Carrier;

const bagSize = 8;

export const farmPlayer: FarmPlayer = {
  o: new Group(),
  figure: new Group(),
  mixer: null,
  run: null,
  idle: null,
  size: 1,
  gait: { stride: 1, speed: 0, x: 0, z: 0 },
  stack: new Group(),
  bag: [],
  moving: false,
  setMoving(on) {
    setMoving(this, on);
  },
  cap: bagCapacity,
};

/** How much the player can carry: more with each barn, and in a vehicle. */
function bagCapacity(): number {
  let places = bagSize + (drivenVehicleKind()?.places ?? 0);
  for (const spot in farmState.built) {
    const { bagPlus } = buildingCatalog[farmState.built[spot] ?? ''] ?? {};
    if (bagPlus) places += bagPlus * levelFactorOf(spot);
  }
  return places;
}
