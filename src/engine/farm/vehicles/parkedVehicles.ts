// Puts the farm's vehicles into its world, each with its small sign, and lets taps lead to them.
import { Group } from 'three';
import { distance, nearest } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { farmScene } from '../core/stage';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { addLabel, hideLabel, pinLabel } from '../front/labels';
import { drivenVehicle, vehicleKindAt } from './driven';
import { rollingThings } from './rolling';
import { goToVehicle } from './vehicleGoal';
import { makeVehicleLook } from './vehicleLook';
import { vehicleObjects } from './vehicleObjects';

const offerReach = 2.2;
const signHeight = 1.7;

/** By the vehicles' places in the farm's list. */
const signs: (HTMLElement | undefined)[] = [];

export function makeVehicleObject(index: number): void {
  const vehicle = farmState.vehicles[index];
  const kind = vehicleKindAt(index);
  if (!vehicle || !kind) return;
  const object = new Group().add(makeVehicleLook(kind));
  object.position.set(vehicle.x, 0, vehicle.z);
  object.rotation.y = vehicle.ry;
  farmScene.add(object);
  rollingThings.add(object);
  vehicleObjects[index] = object;
  const sign = addLabel('veh');
  sign.textContent = kind.icon;
  signs[index] = sign;
  letTap(index);
}

/** A tap on it, or on its sign, sends the farmer there. */
export function letTap(index: number): void {
  const object = vehicleObjects[index];
  if (!object) return;
  const place = object.position;
  setTapTarget(object, { kind: 'thing', place, onTap: runs => goToVehicle(index, place, runs) }, signs[index]);
}

/** Whoever sits in it means the ground when he taps there. */
export function stopTaps(index: number): void {
  const object = vehicleObjects[index];
  if (object) dropTapTarget(object);
}

/** The vehicle beside the farmer, if there is one. */
export function nearestVehicle(): number | null {
  return nearest(vehicleObjects.keys(), awayFromFarmer, undefined, offerReach) ?? null;
}

function awayFromFarmer(index: number): number {
  const place = vehicleObjects[index]?.position;
  return place ? distance(place, farmPlayer.o.position) : Number.POSITIVE_INFINITY;
}

/** Small signs, so that one finds them again behind a house. */
export function pinSigns(): void {
  for (let index = 0; index < signs.length; index++) {
    const sign = signs[index];
    const position = vehicleObjects[index]?.position;
    if (!sign || !position) continue;
    if (index === drivenVehicle) hideLabel(sign);
    else pinLabel(position.x, signHeight, position.z, sign);
  }
}
