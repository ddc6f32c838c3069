// The farm's vehicles as they stand in its world, and what is seen of the one that the farmer drives.
import type { Group, Object3D } from 'three';
import type { Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { drivenVehicle, isSailing } from './driven';

const lampsAhead = 1.9;

/** By their places in the farm's list of vehicles. Unknown kinds have none. */
export const vehicleObjects: (Group | undefined)[] = [];
const light = { x: 0, z: 0 };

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
