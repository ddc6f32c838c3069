// From a vehicle one looks ahead, and from a fast one from farther away. Both change so slowly that the picture stays calm.
import { lengthOf } from '../core/math';
import { farmPlayer } from '../core/player';
import { drivenVehicle, riddenHorse } from './driven';

/** For so many seconds ahead, but never farther than that. */
const ahead = { seconds: 0.4, farthest: 5.5, pace: 2.4 };
const away = { more: 0.16, topSpeed: 14, pace: 0.7 };
/** In one frame nobody drives farther. */
const farthestStep = 2;

/** What the camera adds to the farmer's place, and to its distance. */
export const rideView = { x: 0, z: 0, scale: 1 };
const last = { x: 0, z: 0 };

export function tickRideView(dt: number): void {
  const { x, z } = farmPlayer.o.position;
  const dx = x - last.x;
  const dz = z - last.z;
  last.x = x;
  last.z = z;
  const way = lengthOf(dx, dz);
  const rides = (drivenVehicle !== null || riddenHorse !== null) && way < farthestStep && dt > 0;
  const speed = rides ? way / dt : 0;
  const look = speed > 0 ? Math.min(ahead.farthest, speed * ahead.seconds) / way : 0;
  const part = Math.min(1, ahead.pace * dt);
  rideView.x += (dx * look - rideView.x) * part;
  rideView.z += (dz * look - rideView.z) * part;
  const scale = 1 + away.more * Math.min(1, speed / away.topSpeed);
  rideView.scale += (scale - rideView.scale) * Math.min(1, away.pace * dt);
}
