// Getting into a vehicle and out of it.
import { hitsFootprint } from '../core/ground/footprints';
import { isBlocked } from '../core/ground/groundTests';
import { setWalkTarget } from '../core/input';
import { distance, type Point } from '../core/math';
import { freePointAround, type Rings } from '../core/movementRules';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { showToast } from '../front/messages';
import { callHorsesAshore, dismountHorse } from '../wild/horse';
import { restack } from '../world/models/goodsModels';
import { coastAt, onOwnedIsland } from '../world/terrain/coast';
import { deepWater, landingAt } from './berth';
import { askOnFoot, drivenMachine, drivenVehicle, drivenVehicleKind, setDrivenVehicle, vehicleKindAt } from './driven';
import { letTap, stopTaps } from './parkedVehicles';
import { loadPlaceOf } from './vehicleLook';
import { vehicleObjects } from './vehicleObjects';

/** On his own back, times his size. */
const back = { y: 0.85, z: -0.38 };
/** He gets out beside the door, on the right if he can. */
const besideDoor: Rings = { first: 1.4, step: 0.5, count: 8, points: 8 };
/** Nearer to the middle of a vehicle one stands in it. */
const inside = 1;
/** From a boat he steps no farther than that onto the sand. */
const ashore: Rings = { first: 0.4, step: 0.4, count: 8, points: 12, turn: -Math.PI / 2 };

/** He has got out and still stands there: he isn't put in again until he has been away from every vehicle. */
export let justLeftVehicle = true;

export function forgetLastRide(): void {
  justLeftVehicle = false;
}

export function driveVehicle(index: number): void {
  const object = vehicleObjects[index];
  const kind = vehicleKindAt(index);
  if (!object || !kind || drivenVehicle !== null || drivenMachine !== null || session.visitId) return;
  dismountHorse();
  setDrivenVehicle(index);
  stopTaps(index);
  const { o, stack } = farmPlayer;
  o.position.set(object.position.x, 0, object.position.z);
  o.rotation.y = object.rotation.y - Math.PI;
  o.visible = !!kind.isBoat;
  if (!kind.isBoat) leaveWall(o.position);
  setWalkTarget(null);
  playSound('vroom');
  const place = loadPlaceOf(kind.model);
  farmPlayer.layer = place;
  restack(farmPlayer);
  stack.position.set(0, place.y, place.z);
  stack.rotation.set(0, 0, 0);
  object.add(stack);
  showToast(`${kind.icon} Dirigindo ${kind.name}`);
}

/** Something was built over the parked vehicle. */
function leaveWall(position: Point): void {
  if (!isBlocked(position.x, position.z)) return;
  Object.assign(position, freePointAround(position, isFree) ?? {});
}

/** Who closed the page at the wheel doesn't come back with his head through the roof. */
export function stepBesideVehicle(): void {
  const { position } = farmPlayer.o;
  if (!vehicleObjects.some(object => object && distance(object.position, position) < inside)) return;
  Object.assign(position, freePointAround(position, isFree, besideDoor) ?? {});
}

function isFree(x: number, z: number): boolean {
  return !isBlocked(x, z) && !hitsFootprint(x, z);
}

/** He gets out where he is; from a boat only where he can step ashore. */
export function leaveVehicle(): void {
  const kind = drivenVehicleKind();
  const index = drivenVehicle;
  if (!kind || index === null) return;
  const { x, z } = farmPlayer.o.position;
  const place = askOnFoot(() => (kind.isBoat ? sandBeside({ x, z }) : freePointAround({ x, z }, isFree, besideDoor)));
  if (!place && kind.isBoat) {
    showToast('⛵ Encoste na areia para descer do barco');
    return;
  }
  getOut(index, place ?? { x, z });
  if (kind.isBoat) callHorsesAshore();
}

function sandBeside(boat: Readonly<Point>): Point | null {
  const place = landingAt(boat);
  if (!place) return null;
  const isSand = (x: number, z: number): boolean => isFree(x, z) && (z < coastAt(x) + deepWater || onOwnedIsland(x, z));
  return isSand(place.x, place.z) ? place : freePointAround(place, isSand, ashore);
}

/** Whatever he sits in, he is out of it, and it stays where it is. */
export function forceOutOfVehicle(): void {
  if (drivenVehicle !== null) getOut(drivenVehicle, farmPlayer.o.position);
}

function getOut(index: number, { x, z }: Readonly<Point>): void {
  setDrivenVehicle(null);
  justLeftVehicle = true;
  // It no longer leans out of a bend.
  const vehicle = vehicleObjects[index];
  if (vehicle) vehicle.rotation.z = 0;
  parkVehicle(index);
  letTap(index);
  const { o, stack, size } = farmPlayer;
  stack.position.set(0, back.y, back.z).multiplyScalar(size);
  stack.rotation.set(0, 0, 0);
  delete farmPlayer.layer;
  restack(farmPlayer);
  o.add(stack);
  o.visible = true;
  o.position.set(x, 0, z);
  setWalkTarget(null);
  // Whatever pose he sat in, he stands now.
  farmPlayer.setMoving(true);
  farmPlayer.setMoving(false);
  saveFarm();
}

/** Writes down where it stands. */
export function parkVehicle(index: number): void {
  const vehicle = farmState.vehicles[index];
  const object = vehicleObjects[index];
  if (!vehicle || !object) return;
  vehicle.x = object.position.x;
  vehicle.z = object.position.z;
  vehicle.ry = object.rotation.y;
}
