// Who is at home: the farmer, who looks at what is new, and the first pet that fits through the door.
import type { Group } from 'three';
import { defaultSkin } from '../core/characterSkins';
import { hasLineOfSight } from '../core/ground/findPath';
import { distance, type Point, pointToward, yawTo } from '../core/math';
import { freePointAround } from '../core/movementRules';
import { farmState } from '../core/save/state';
import { isCompanionable } from '../wild/petKinds';
import { makePetModel } from '../wild/petModels';
import { grownUp } from '../world/life/characterFiles';
import { makeNpcFigure } from '../world/life/characters';
import { type Figure, keepStep, setMoving } from '../world/life/figures';
import { homeItems } from './homeItems';
import { covers } from './homeRules';
import { houseScene } from './room';

interface HouseMate {
  readonly o: Group;
  /** Which pet or which skin it is. */
  readonly kind: string;
  /** Where it is going. */
  target: Readonly<Point>;
  /** Seconds until it goes elsewhere. */
  wait: number;
  readonly shortestWait: number;
}

type HomeFarmer = HouseMate & Figure & { moving: boolean };

/** The furniture is made for people of this height. */
const farmerHeight = 0.98;
const size = farmerHeight / grownUp;
const speed = 0.9;
const there = 0.1;
const strollHalf = 2.5;
const elbowRoom = 0.16;
const tries = 10;
const wayStep = 0.25;
/** He likes to see the whole of what he has put down. */
const viewingDistance = 1.1;

let housePet: HouseMate | null = null;
let homeFarmer: HomeFarmer | null = null;

/** Whoever lives here by now is at home. */
export function callHousehold(): void {
  const pet = farmState.pets.find(isCompanionable) ?? '';
  if (housePet?.kind !== pet) {
    housePet?.o.removeFromParent();
    housePet = pet ? settleIn(makePetModel(pet), pet, { x: 0.5, z: 1 }, 2) : null;
  }
  const skin = farmState.char ?? defaultSkin;
  if (homeFarmer?.kind !== skin) {
    homeFarmer?.o.removeFromParent();
    const figure = makeNpcFigure(skin);
    const { o, ...mate } = settleIn(figure.figure as Group, skin, { x: -2.4, z: 2 }, 6);
    homeFarmer = { ...figure, ...mate, o, moving: false };
    o.rotation.y = 0.6;
  }
  for (const mate of [housePet, homeFarmer]) {
    if (!mate) continue;
    mate.o.visible = true;
    const place = placeAside(mate.o.position);
    if (!place) continue;
    mate.o.position.set(place.x, 0, place.z);
    mate.target = place;
  }
}

/** Nobody moves a limb in an empty house. */
export function sendHouseholdOff(): void {
  for (const mate of [housePet, homeFarmer]) if (mate) mate.o.visible = false;
}

function settleIn(o: Group, kind: string, { x, z }: Readonly<Point>, shortestWait: number): HouseMate {
  houseScene.add(o);
  o.scale.multiplyScalar(size);
  o.position.set(x, 0, z);
  return { o, kind, target: { x, z }, wait: shortestWait, shortestWait };
}

/** The farmer comes to see what was put down there. */
export function showFarmer(place: Readonly<Point>): void {
  if (!homeFarmer) return;
  const { position, rotation } = homeFarmer.o;
  const near = pointToward(place, position, viewingDistance);
  rotation.y = yawTo(position, place);
  homeFarmer.wait = homeFarmer.shortestWait;
  if (isWayFree(position, near)) homeFarmer.target = near;
}

export function tickHousehold(dt: number): void {
  if (housePet) stroll(housePet, dt);
  if (!homeFarmer) return;
  setMoving(homeFarmer, stroll(homeFarmer, dt));
  keepStep(homeFarmer, homeFarmer.o.position, dt);
  homeFarmer.mixer?.update(dt);
}

/** One step on its way; false while it stands. */
function stroll(mate: HouseMate, dt: number): boolean {
  const { o, target } = mate;
  const { position } = o;
  const left = distance(position, target);
  if (left > there) {
    const part = Math.min(1, (speed * dt) / left);
    o.rotation.y = yawTo(position, target);
    position.x += (target.x - position.x) * part;
    position.z += (target.z - position.z) * part;
    return true;
  }
  mate.wait -= dt;
  if (mate.wait >= 0) return false;
  mate.wait = mate.shortestWait + Math.random() * 3;
  mate.target = chooseTarget(position);
  return false;
}

function chooseTarget(from: Readonly<Point>): Readonly<Point> {
  for (let i = 0; i < tries; i++) {
    const to = { x: (Math.random() * 2 - 1) * strollHalf, z: (Math.random() * 2 - 1) * strollHalf };
    if (isWayFree(from, to)) return to;
  }
  return { x: from.x, z: from.z };
}

function isWayFree(from: Readonly<Point>, to: Readonly<Point>): boolean {
  return isFree(to.x, to.z) && hasLineOfSight(from, to, isFree, wayStep);
}

function isFree(x: number, z: number): boolean {
  return !homeItems.some(({ standing: { y, h }, solids }) => {
    const isInTheWay = y < farmerHeight && h > elbowRoom;
    return isInTheWay && solids.some(solid => covers(solid, { x, z }, elbowRoom));
  });
}

/** Whoever stands where furniture was put down steps aside. */
export function makeWay(): void {
  for (const mate of [housePet, homeFarmer]) {
    const place = mate && placeAside(mate.o.position);
    if (!place) continue;
    mate.target = place;
    mate.wait = mate.shortestWait;
  }
}

/** Where somebody goes who stands in furniture; null when he doesn't, or the room is full. */
function placeAside(from: Readonly<Point>): Point | null {
  if (isFree(from.x, from.z)) return null;
  return freePointAround(from, (x, z) => Math.max(Math.abs(x), Math.abs(z)) < strollHalf + 0.5 && isFree(x, z));
}
