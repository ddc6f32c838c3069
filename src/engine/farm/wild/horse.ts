// The farmer's horses: where each was left, getting on, riding and getting off.
import type { Object3D } from 'three';
import { padAt } from '../core/building/pads';
import { findPath } from '../core/ground/findPath';
import { groundVersion, hitsFootprint } from '../core/ground/footprints';
import { isBlocked } from '../core/ground/groundTests';
import { input, setWalkTarget } from '../core/input';
import { distance, type Point } from '../core/math';
import { freePointAround, type Rings } from '../core/movementRules';
import { farmPlayer } from '../core/player';
import { saveFarm } from '../core/save/saveFarm';
import { session } from '../core/save/session';
import { farmState } from '../core/save/state';
import { playSound } from '../core/sound';
import { dropTapTarget, setTapTarget } from '../core/tapTargets';
import { showToast } from '../front/messages';
import { anySheetOpen } from '../front/sheets';
import { inHouse } from '../house/inside';
import { drivenMachine, drivenVehicle, riddenHorse, setRiddenHorse } from '../vehicles/driven';
import { coastAt } from '../world/terrain/coast';
import { seaBridgeHeight } from '../world/terrain/seaBridges';
import { zoneUnder } from '../world/terrain/zones';
import { getOutOfSaddle, saddleHeight, sitInSaddle } from './horseRider';
import { horseKind } from './petKinds';
import { petObjects } from './petList';

/** So near a horse is offered; who stands nearer, or was sent to it, gets on. */
const offerReach = 2;
const standReach = 1.6;
const goalReach = 1.8;
/** Who was sent to a horse and stops farther away than this has changed his mind. */
const goalPatience = 2.5;
const standSeconds = 0.8;
const stepAside = 1.2;
const bodyRoom = 0.5;
/** Who opens the farm so near to a horse sat on it when he left. */
const saddleReach = 0.5;

/** How far a way to a bridge may lead round. */
const detour = 40;
const wetSand = 0.3;
/** Where a horse comes ashore; the first look is inland. */
const besideFarmer: Rings = { first: 1.8, step: 0.5, count: 12, points: 12, turn: -Math.PI / 2 };

/** Seconds for which the farmer has stood beside a horse. */
export let mountTimer = 0;
/** He has got off and still stands there: he isn't put on again until he has been away from every horse. */
let justDismounted = true;
/** The horse that a tap sent him to. */
let horseGoal: number | null = null;
let wayToHorse: Readonly<Point> | null = null;
/** The ground on which the horses were last looked after. */
let clearedVersion = -1;

/** The tamed horse beside the farmer that nobody rides, by its place in the farm's list of pets. */
export function nearestHorse(): number | undefined {
  if (session.visitId) return undefined;
  let found: number | undefined;
  let least = offerReach;
  for (let pet = 0; pet < petObjects.length; pet++) {
    const away = awayFrom(pet);
    if (farmState.pets[pet] !== horseKind || pet === riddenHorse || away >= least) continue;
    found = pet;
    least = away;
  }
  return found;
}

function awayFrom(pet: number): number {
  const horse = petObjects[pet];
  return horse ? distance(horse.position, farmPlayer.o.position) : Number.POSITIVE_INFINITY;
}

/** A tap sends the farmer to it, and he gets on. Who sits on or in something else only goes there. */
export function letTapHorse(pet: number): void {
  const horse = petObjects[pet];
  if (!horse) return;
  const { position } = horse;
  const onTap = (runs: boolean): void => {
    setWalkTarget({ x: position.x + stepAside, z: position.z }, runs);
    horseGoal = riddenHorse === null && drivenVehicle === null && drivenMachine === null ? pet : null;
    wayToHorse = input.walkTarget;
  };
  setTapTarget(horse, { kind: 'thing', place: position, onTap });
}

export function mountHorse(pet: number): void {
  const horse = petObjects[pet];
  if (!horse || farmState.pets[pet] !== horseKind || riddenHorse !== null || session.visitId) return;
  mountTimer = 0;
  horseGoal = null;
  setRiddenHorse(pet);
  // Under him it would only be in the way of his taps.
  dropTapTarget(horse);
  const { position, rotation } = farmPlayer.o;
  position.x = horse.position.x;
  position.z = horse.position.z;
  rotation.y = horse.rotation.y;
  setWalkTarget(null);
  playSound('moo');
  showToast('🐴 Montado! Corre 1,6× mais rápido · toque em Desmontar para descer');
}

/** The horse stays where it is. Nothing happens to who rides none. */
export function dismountHorse(): void {
  if (riddenHorse === null) return;
  leaveHorseAt(riddenHorse, farmPlayer.o);
  letTapHorse(riddenHorse);
  setRiddenHorse(null);
  justDismounted = true;
  getOutOfSaddle(farmPlayer);
  stepDown();
  saveFarm();
}

/** Beside the horse, where there is room. */
function stepDown(): void {
  const { position } = farmPlayer.o;
  const { x, z } = position;
  position.x += [stepAside, -stepAside].find(aside => !isBlocked(x + aside, z)) ?? 0;
  position.y = 0;
}

/** Nobody rides when the farm opens: whoever did when he left it stands beside his horse. */
export function stepOffHorses(): void {
  if (petObjects.some((_, pet) => farmState.pets[pet] === horseKind && awayFrom(pet) < saddleReach)) stepDown();
}

/** Where it stands when the farm opens again. */
function leaveHorseAt(pet: number, { position, rotation }: Object3D): void {
  const place = farmState.horsePos[pet] ?? { x: 0, z: 0, ry: 0 };
  farmState.horsePos[pet] = place;
  place.x = position.x;
  place.z = position.z;
  place.ry = rotation.y;
}

/** After the farmer's own step: the horse goes with its rider, and who stands beside one gets on. */
export function tickHorse(dt: number): void {
  if (clearedVersion !== groundVersion) makeWay();
  if (riddenHorse !== null) {
    ride(riddenHorse);
    return;
  }
  if (drivenVehicle !== null || drivenMachine !== null || session.visitId) {
    horseGoal = null;
    mountTimer = 0;
    return;
  }
  if (horseGoal !== null) followGoal(horseGoal);
  waitBeside(nearestHorse(), dt);
}

/** Where something new is built, a horse that was left there makes way. */
function makeWay(): void {
  clearedVersion = groundVersion;
  petObjects.forEach((horse, pet) => {
    const { position } = horse;
    if (farmState.pets[pet] !== horseKind || pet === riddenHorse || !hitsFootprint(position.x, position.z)) return;
    const place = freePointAround(position, (x, z) => !isBlocked(x, z) && !hitsFootprint(x, z, bodyRoom));
    if (!place) return;
    position.set(place.x, 0, place.z);
    leaveHorseAt(pet, horse);
  });
}

/** The farmer has come ashore: horses that no way leads to from there have swum after his boat. */
export function callHorsesAshore(): void {
  const farmer = farmPlayer.o.position;
  const isAtSea = ({ x, z }: Readonly<Point>): boolean => !!zoneUnder(x, z)?.shoal;
  if (isAtSea(farmer)) return;
  const isFree = (x: number, z: number): boolean => !isBlocked(x, z);
  const isRoomy = (x: number, z: number): boolean =>
    isFree(x, z) && z < coastAt(x) - wetSand && !hitsFootprint(x, z, bodyRoom);
  let called = 0;
  petObjects.forEach((horse, pet) => {
    const { x, z } = horse.position;
    if (farmState.pets[pet] !== horseKind || !isAtSea({ x, z })) return;
    if (findPath(x, z, farmer.x, farmer.z, isFree, { margin: detour })) return;
    const place = freePointAround(farmer, isRoomy, { ...besideFarmer, first: besideFarmer.first * (called + 1) });
    if (!place) return;
    called++;
    horse.position.set(place.x, 0, place.z);
    leaveHorseAt(pet, horse);
  });
  if (called === 0) return;
  // Nobody is put onto a horse that has just come to him.
  justDismounted = true;
  showToast('🐴 Seu cavalo nadou atrás do barco');
  saveFarm();
}

function ride(pet: number): void {
  const horse = petObjects[pet];
  if (!horse) return;
  const { position, rotation } = farmPlayer.o;
  const ground = seaBridgeHeight(position.x, position.z);
  horse.position.set(position.x, ground, position.z);
  horse.rotation.y = rotation.y;
  horse.visible = true;
  // The page may close at any moment.
  leaveHorseAt(pet, horse);
  position.y = ground + saddleHeight(farmPlayer);
  sitInSaddle(farmPlayer);
}

function followGoal(pet: number): void {
  const away = awayFrom(pet);
  const isSentElsewhere = input.walkTarget !== null && input.walkTarget !== wayToHorse;
  if (isSentElsewhere || (!input.walkTarget && away > goalPatience)) horseGoal = null;
  else if (away < goalReach) mountHorse(pet);
}

function waitBeside(pet: number | undefined, dt: number): void {
  if (pet === undefined) justDismounted = false;
  mountTimer = pet !== undefined && !justDismounted && awayFrom(pet) < standReach && isIdle() ? mountTimer + dt : 0;
  if (pet !== undefined && mountTimer > standSeconds) mountHorse(pet);
}

/** Who stands on a pad or reads a sheet has something else in mind. */
export function isIdle(): boolean {
  return !farmPlayer.moving && !inHouse && !anySheetOpen() && !padAt(farmPlayer.o.position);
}
