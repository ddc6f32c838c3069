// The farm's vehicles as they stand in its world.
import { Group, type Object3D } from 'three';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { farmState } from '../core/save/state';
import { farmScene } from '../core/stage';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { addLabel, hideLabel, pinLabel } from '../front/labels';
import { drivenVehicle, isSailing, vehicleKindAt } from './driven';
import { rollingThings } from './rolling';
import { goToVehicle } from './vehicleGoal';
import { makeVehicleLook } from './vehicleLook';

const offerReach = 2.2;
const signHeight = 1.7;
const lampsAhead = 1.9;

/** By their places in the farm's list of vehicles. Unknown kinds have none. */
export const vehicleObjects: (Group | undefined)[] = [];
const signs: (HTMLElement | undefined)[] = [];
const light = { x: 0, z: 0 };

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

/** What is seen in the farmer's place while he is inside. */
export function drivenLook(): Object3D | undefined {
  return drivenVehicle === null || isSailing() ? undefined : vehicleObjects[drivenVehicle]?.children[0];
}

/** Where the light falls that goes with the farmer: before his feet, or where his vehicle's lamps point. */
export function carriedLight(): Readonly<Point> {
  const { x, z } = farmPlayer.o.position;
  const yaw = drivenVehicle === null ? undefined : vehicleObjects[drivenVehicle]?.rotation.y;
  // Vehicles look toward −z.
  light.x = yaw === undefined ? x : x - Math.sin(yaw) * lampsAhead;
  light.z = yaw === undefined ? z : z - Math.cos(yaw) * lampsAhead;
  return light;
}

/** The vehicle beside the farmer, if there is one. */
export function nearestVehicle(): number | null {
  let found: number | null = null;
  let least = offerReach;
  for (let index = 0; index < vehicleObjects.length; index++) {
    const object = vehicleObjects[index];
    const away = object ? distance(object.position, farmPlayer.o.position) : least;
    if (away >= least) continue;
    found = index;
    least = away;
  }
  return found;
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
