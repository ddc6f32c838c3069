// What drives, floats and rolls. All is drawn looking to +z and turned here: vehicles and boats look to −z, what is
// coloured by the common picture to −x. Only the train runs to +z: unturned, it stands right on a round track at +x.

import { atlasPlace } from '../atlas';
import type { Model } from '../kit/figure';
import type { Shape } from '../kit/shape';
import { largeBoat, smallBoat, wreck } from './vehicles/boats';
import { pickUp, suv, truckFlat, waterTruck } from './vehicles/cars';
import { greenTractor, harvester, loader, redTractor } from './vehicles/fieldMachines';
import { greenhouse } from './vehicles/greenhouse';
import { locomotive, wagon } from './vehicles/train';

const facingBack: readonly (readonly [key: string, make: () => Shape])[] = [
  ['suv', suv],
  ['tractor', greenTractor],
  ['tractorShovel', loader],
  ['truckFlat', truckFlat],
  ['boat_small', smallBoat],
  ['pk_boat_large', largeBoat],
  ['pk_ship_wreck', wreck],
];

const facingLeft: readonly (readonly [key: string, make: () => Shape])[] = [
  ['tf_cistern_01a', waterTruck],
  ['tf_combine_01a', harvester],
  ['tf_greenhouse_entrance_01a', greenhouse],
  ['tf_tractor_01a', redTractor],
  ['tf_utility_pick_up_01a', pickUp],
];

export const models: readonly Model[] = [
  ...facingBack.map(([key, make]) => ({ key, build: () => make().turnY(180).standing() })),
  ...facingLeft.map(([key, make]) => ({ key, build: () => make().turnY(-90).standing(), atlas: atlasPlace })),
  { key: 'hk_trainLocomotive', build: () => locomotive().standing() },
  { key: 'hk_trainWagon', build: () => wagon().standing() },
];
