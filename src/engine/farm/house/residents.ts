// Who is at home: the farmer, who looks at what is new, and the first pet that fits through the door.
import type { Group } from 'three';
import { defaultSkin } from '../core/characterSkins';
import { distance, type Point } from '../core/math';
import { farmState } from '../core/save/state';
import { isCompanionable } from '../wild/petKinds';
import { makePetModel } from '../wild/petModels';
import { grownUp } from '../world/life/characterFiles';
import { makeNpcFigure } from '../world/life/characters';
import { type Figure, keepStep, setMoving } from '../world/life/figures';
import { homeItems } from './homeItems';
import { covers } from './homeRules';
import { houseScene } from './room';

/**
 * The pet and the farmer share this record: stroll() walks o to its target first, and only then
 * lets wait run down.
 */
interface Resident {
  readonly o: Group;
  /** Which pet or which skin it is. */
  readonly kind: string;
  /** Where it is going. */
  target: Readonly<Point>;
  /** Seconds until it goes elsewhere. */
  wait: number;
  /**
   * A pause lasts from this long to three seconds more: 2 to 5 for the pet, 6 to 9 for the farmer.
   */
  readonly shortestWait: number;
}

type HomeFarmer = Resident & Figure & { moving: boolean };

/** The furniture is made for people of this height. */
const farmerHeight = 0.98;
const size = farmerHeight / grownUp;
const speed = 0.9;
const there = 0.1;
const strollHalf = 2.5;
/**
 * Both the margin kept round a solid and the height that can still be stepped over.
 */
const elbowRoom = 0.16;
const tries = 10;
const wayStep = 0.25;
/** He likes to see the whole of what he has put down. */
const viewingDistance = 1.1;

let housePet: Resident | null = null;
let homeFarmer: HomeFarmer | null = null;

/** Whoever lives here by now is at home. */
export function callResidents(): void {
  const pet = farmState.pets.find(isCompanionable) ?? '';
  if (housePet?.kind !== pet) {
    housePet?.o.removeFromParent();
    housePet = pet ? settleIn(makePetModel(pet), pet, { x: 0.5, z: 1 }, 2) : null;
  }
  const skin = farmState.char ?? defaultSkin;
  if (homeFarmer?.kind !== skin) {
    homeFarmer?.o.removeFromParent();
    const figure = makeNpcFigure(skin);
    const { o, ...resident } = settleIn(figure.figure as Group, skin, { x: -2.4, z: 2 }, 6);
    homeFarmer = { ...figure, ...resident, o, moving: false };
    o.rotation.y = 0.6;
  }
  for (const resident of [housePet, homeFarmer]) {
    if (!resident) continue;
    resident.o.visible = true;
    const { position } = resident.o;
    // False where the place is free, undefined where no other can be found; both leave the
    // resident standing.
    const free = isTaken(position) && freePlaceNear(position);
    if (!free) continue;
    position.set(free.x, 0, free.z);
    // The target moves along, or stroll() would lead the resident back towards the old one.
    resident.target = free;
  }
}

/** Nobody moves a limb in an empty house. */
export function sendResidentsOff(): void {
  // They stay in the scene with their places and targets, and callResidents() shows them again.
  for (const resident of [housePet, homeFarmer]) if (resident) resident.o.visible = false;
}

function settleIn(o: Group, kind: string, { x, z }: Readonly<Point>, shortestWait: number): Resident {
  houseScene.add(o);
  o.scale.multiplyScalar(size);
  o.position.set(x, 0, z);
  return { o, kind, target: { x, z }, wait: shortestWait, shortestWait };
}

/** The farmer comes to see what was put down there. */
export function showFarmer(place: Readonly<Point>): void {
  if (!homeFarmer) return;
  const { position, rotation } = homeFarmer.o;
  // The 1 keeps the division below from being 0 / 0 when he stands on the very spot.
  const away = distance(place, position) || 1;
  // From 3.3 away the part is 2.2 / 3.3, so he stops 1.1 short; nearer than 1.1 it is 0, and he
  // just turns.
  const part = Math.max(0, away - viewingDistance) / away;
  const near = { x: position.x + (place.x - position.x) * part, z: position.z + (place.z - position.z) * part };
  rotation.y = Math.atan2(place.x - position.x, place.z - position.z);
  homeFarmer.wait = homeFarmer.shortestWait;
  if (isWayFree(position, near)) homeFarmer.target = near;
}

export function tickResidents(dt: number): void {
  if (housePet) stroll(housePet, dt);
  if (!homeFarmer) return;
  // stroll() goes first: its answer says whether he moves, and keepStep() gets the position after
  // the step.
  setMoving(homeFarmer, stroll(homeFarmer, dt));
  keepStep(homeFarmer, homeFarmer.o.position, dt);
  homeFarmer.mixer?.update(dt);
}

/** One step on its way; false while it stands. */
function stroll(resident: Resident, dt: number): boolean {
  const { o, target } = resident;
  const { position } = o;
  const left = distance(position, target);
  if (left > there) {
    // Held to 1 so that a long frame can't overshoot: with 0.2 left and a dt of 0.5 it would be
    // 2.25.
    const part = Math.min(1, (speed * dt) / left);
    o.rotation.y = Math.atan2(target.x - position.x, target.z - position.z);
    position.x += (target.x - position.x) * part;
    position.z += (target.z - position.z) * part;
    return true;
  }
  resident.wait -= dt;
  if (resident.wait >= 0) return false;
  resident.wait = resident.shortestWait + Math.random() * 3;
  resident.target = chooseTarget(position);
  return false;
}

/**
 * Tries ten random places at most; if none can be reached, its own place becomes the target and
 * another pause follows.
 */
function chooseTarget(from: Readonly<Point>): Readonly<Point> {
  for (let i = 0; i < tries; i++) {
    const to = { x: (Math.random() * 2 - 1) * strollHalf, z: (Math.random() * 2 - 1) * strollHalf };
    if (isWayFree(from, to)) return to;
  }
  return { x: from.x, z: from.z };
}

function isWayFree(from: Readonly<Point>, to: Readonly<Point>): boolean {
  // Samples lie at most 0.25 apart: a way of length 1 is tested at 0.25, 0.5, 0.75 and 1. The
  // start is left out, so standing inside furniture doesn't by itself block the way.
  const steps = Math.ceil(distance(from, to) / wayStep);
  for (let i = 1; i <= steps; i++) {
    const part = i / steps;
    if (isTaken({ x: from.x + (to.x - from.x) * part, z: from.z + (to.z - from.z) * part })) return false;
  }
  return true;
}

function isTaken(place: Readonly<Point>): boolean {
  return homeItems.some(({ standing: { y, h }, solids }) => {
    // What is 0.16 high or less is walked over, and what begins at 0.98 or above is passed under,
    // by the pet too.
    const isInTheWay = y < farmerHeight && h > elbowRoom;
    return isInTheWay && solids.some(solid => covers(solid, place, elbowRoom));
  });
}

/** Whoever stands where furniture was put down steps aside. */
export function makeWay(): void {
  // Here they walk to the free place, whereas callResidents() sets them down on it at once.
  for (const resident of [housePet, homeFarmer]) {
    if (!resident || !isTaken(resident.o.position)) continue;
    const free = freePlaceNear(resident.o.position);
    if (!free) continue;
    resident.target = free;
    resident.wait = resident.shortestWait;
  }
}

/**
 * Searches rings round the place, the first 0.4 away and each next one 0.3 farther, in twelve
 * directions 30 degrees apart. The first free place inside the room wins, so nearer rings go
 * first.
 */
function freePlaceNear({ x, z }: Readonly<Point>): Point | undefined {
  for (let away = 0.4; away < 6; away += 0.3) {
    for (let turn = 0; turn < 12; turn++) {
      const angle = (turn * Math.PI) / 6;
      const place = { x: x + Math.sin(angle) * away, z: z + Math.cos(angle) * away };
      const isInRoom = Math.max(Math.abs(place.x), Math.abs(place.z)) < strollHalf + 0.5;
      if (isInRoom && !isTaken(place)) return place;
    }
  }
  return undefined;
}
