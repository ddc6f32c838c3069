// The farmer's rides, frame by frame: getting in, going with the wheel, and the button that offers it all.
import { frameClock } from '../core/clock';
import { groundVersion, hitsFootprint } from '../core/ground/footprints';
import { actionPad, connectedPad } from '../core/input';
import { distance, turnBetween } from '../core/math';
import { freePointAround } from '../core/movementRules';
import { farmPlayer } from '../core/player';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { element, isPanelOpen, setHtmlIfChanged } from '../front/hud';
import { anySheetOpen } from '../front/sheets';
import { inHouse } from '../house/inside';
import { dismountHorse, isIdle, mountHorse, mountTimer, nearestHorse, tickHorse } from '../wild/horse';
import { seaBridgeHeight } from '../world/terrain/seaBridges';
import { isMooring } from './berth';
import {
  drivenMachine,
  drivenVehicle,
  isBoat,
  isRideOffered,
  isSailing,
  riddenHorse,
  setRideOffered,
  vehicleKindAt,
} from './driven';
import { isParkingPlace, tickGarage } from './garage';
import {
  driveVehicle,
  forgetLastRide,
  justLeftVehicle,
  leaveVehicle,
  parkVehicle,
  stepBesideVehicle,
} from './getInOut';
import { leaveMachine } from './machineRide';
import { callBoatsHome } from './moorings';
import { makeVehicleObject, nearestVehicle, pinSigns } from './parkedVehicles';
import { tickTrail } from './trail';
import { reachedGoal } from './vehicleGoal';
import { vehicleObjects } from './vehicleObjects';

/** Who stands so near to a land vehicle for so many seconds gets in; before `noticed` he has hardly stopped. */
const standing = { reach: 1.6, seconds: 0.8, noticed: 0.05 };
const turnSpeed = 8;
/** How far it leans out of a bend. */
const lean = 0.08;
/** Who presses the button so soon after it has changed from in to out, or back, means what it said before, or presses twice. */
const turnPause = 0.5;

let enterTimer = 0;
let showsWayOut = false;
let turnedAt = Number.NEGATIVE_INFINITY;
/** The pad's button was already held in the last frame. */
let wasPressed = false;
/** The ground on which the parked vehicles were last looked after. */
let parkedVersion = -1;

/** Every vehicle of the farm, where it was parked. */
export function buildVehicles(): void {
  for (let index = 0; index < farmState.vehicles.length; index++) makeVehicleObject(index);
  callBoatsHome();
  stepBesideVehicle();
}

export function tickRides(dt: number): void {
  if (drivenVehicle !== null) followWheel(drivenVehicle, dt);
  else if (riddenHorse === null && drivenMachine === null && !session.visitId) getIn(dt);
  if (drivenMachine === null) tickHorse(dt);
  tickTrail(dt);
  pinSigns();
  clearParkedVehicles();
  tickGarage();
  showButton();
  readPad();
}

/** The vehicle goes where the farmer goes, and turns softly after him. */
function followWheel(index: number, dt: number): void {
  const object = vehicleObjects[index];
  if (!object) return;
  const { stack, o } = farmPlayer;
  const { x, z } = o.position;
  const turn = turnBetween(object.rotation.y, o.rotation.y + Math.PI);
  object.rotation.y += turn * Math.min(1, turnSpeed * dt);
  object.position.x = x;
  object.position.z = z;
  if (!isSailing()) {
    object.position.y = seaBridgeHeight(x, z);
    object.rotation.z += (turn * lean - object.rotation.z) * Math.min(1, turnSpeed * dt);
  }
  // New clothes bring it back to him.
  if (stack.parent !== object) object.add(stack);
  parkVehicle(index);
}

function getIn(dt: number): void {
  const goal = reachedGoal();
  const nearest = nearestVehicle();
  const candidate = nearest === null || isBoat(nearest) ? null : nearest;
  if (candidate === null) forgetLastRide();
  enterTimer = candidate !== null && waitsBeside(candidate) ? enterTimer + dt : 0;
  const entered = goal ?? (enterTimer > standing.seconds ? candidate : null);
  if (entered === null) return;
  enterTimer = 0;
  driveVehicle(entered);
}

function waitsBeside(index: number): boolean {
  const place = vehicleObjects[index]?.position;
  return !!place && !justLeftVehicle && distance(place, farmPlayer.o.position) < standing.reach && isIdle();
}

/** Where something new is built, a parked vehicle makes way. */
function clearParkedVehicles(): void {
  if (parkedVersion === groundVersion) return;
  parkedVersion = groundVersion;
  vehicleObjects.forEach((object, index) => {
    if (!object || index === drivenVehicle || !hitsFootprint(object.position.x, object.position.z)) return;
    const place = freePointAround(object.position, isBoat(index) ? isMooring : isParkingPlace);
    if (!place) return;
    object.position.x = place.x;
    object.position.z = place.z;
    parkVehicle(index);
  });
}

interface Offer {
  readonly text: string;
  take(): void;
}

const getOut: Offer = { text: '⬇ Sair do veículo', take: leaveVehicle };
const dismount: Offer = { text: '⬇ Desmontar', take: dismountHorse };

/** What a press on the button means just now. */
function rideOffer(): Offer | null {
  if (session.visitId || inHouse || drivenMachine !== null) return null;
  if (drivenVehicle !== null) return getOut;
  if (riddenHorse !== null) return dismount;
  const vehicle = nearestVehicle();
  const kind = vehicleKindAt(vehicle);
  if (vehicle !== null && kind) {
    const text = enterTimer > standing.noticed ? 'Entrando…' : `Dirigir ${kind.name}`;
    return { text: `${kind.icon} ${text}`, take: () => driveVehicle(vehicle) };
  }
  const horse = nearestHorse();
  if (horse === undefined) return null;
  return { text: mountTimer > standing.noticed ? '🐴 Montando…' : '🐴 Montar cavalo', take: () => mountHorse(horse) };
}

function showButton(): void {
  const ride = rideOffer();
  const offer = ride && !anySheetOpen() ? ride : null;
  const button = element('bDrive');
  if (isWayOut(offer) !== showsWayOut) {
    showsWayOut = !showsWayOut;
    turnedAt = frameClock.time;
  }
  if (isRideOffered !== (offer !== null)) {
    setRideOffered(offer !== null);
    button.style.display = offer ? 'block' : 'none';
  }
  if (offer) setHtmlIfChanged(button, offer.text);
}

export function useRideButton(): void {
  const offer = rideOffer();
  if (isWayOut(offer) === showsWayOut && frameClock.time - turnedAt > turnPause) offer?.take();
}

function isWayOut(offer: Offer | null): boolean {
  return offer === getOut || offer === dismount;
}

function readPad(): void {
  const isPressed = actionPad(connectedPad(), 'jump');
  if (isPressed && !wasPressed) pressRideKey();
  wasPressed = isPressed;
}

/** Means the same as a press on the button that shows. */
export function pressRideKey(): void {
  if (isPanelOpen()) return;
  if (drivenMachine !== null) leaveMachine();
  else if (isRideOffered) useRideButton();
}
