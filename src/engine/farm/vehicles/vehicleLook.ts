// What vehicles and machines look like. Vehicles look toward −z, as their models are drawn, and machines toward +z.
import { Group } from 'three';
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import type { StackLayer } from '../core/production/carrier';
import { makeAtlasModel } from '../world/models/atlasModels';
import { bakeStatic } from '../world/models/baking';
import { addBox } from '../world/models/boxes';
import { hasPackModel, modelInstance } from '../world/models/packs';
import type { VehicleKind } from './vehicleKinds';

/** Where goods lie on a vehicle or a machine, and how many of them in a layer. */
export interface LoadPlace extends StackLayer {
  readonly y: number;
  readonly z: number;
}

const plainLoad: LoadPlace = { y: 1, z: 0.5, across: 1, along: 1 };

/** By model. */
const loadPlaces: Readonly<Record<string, LoadPlace>> = {
  suv: { y: 0.5, z: 0.65, across: 2, along: 2 },
  tractor: { y: 0.75, z: 0.8, across: 2, along: 1 },
  tractorShovel: { y: 1, z: 0.8, across: 2, along: 2 },
  truckFlat: { y: 0.8, z: 0.6, across: 3, along: 4 },
  boat: { y: 0.32, z: 0.74, across: 2, along: 2 },
};

export function loadPlaceOf(model: string): LoadPlace {
  return loadPlaces[model] ?? plainLoad;
}

/** A harvester carries its goods on the grain, a truck on its bed. */
export function machineLoadPlace({ tf }: NonNullable<BuildingEntry['auto']>): LoadPlace {
  return tf ? { y: 1.3, z: -0.45, across: 2, along: 2 } : { y: 0.55, z: -0.42, across: 2, along: 3 };
}

export function makeVehicleLook({ isBoat, model, fineModel, length }: VehicleKind): Group {
  if (isBoat) return modelInstance('pk', 'boat_small', length);
  if (!fineModel || !hasPackModel('tf', fineModel)) return modelInstance('car', model, length);
  return turned(makeAtlasModel(fineModel, length));
}

export function makeMachineLook({ model, size, tf, tfSize = size, litter }: NonNullable<BuildingEntry['auto']>): Group {
  if (tf && hasPackModel('tf', tf)) return makeAtlasModel(tf, tfSize);
  const look = turned(modelInstance('car', model, size));
  if (litter) addBin(look);
  bakeStatic(look);
  return look;
}

function turned(model: Group): Group {
  model.rotation.y += Math.PI;
  return new Group().add(model);
}

/** Where the litter goes. */
function addBin(truck: Group): void {
  addBox(0.95, 0.65, 1.15, '#3f9a57', 0, 0.85, -0.42, truck);
  addBox(1, 0.08, 1.2, '#2c6e3e', 0, 1.2, -0.42, truck);
}
