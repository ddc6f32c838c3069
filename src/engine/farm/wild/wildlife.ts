// Wild animals in the land around the farm.
import type { Group } from 'three';
import { coarsePointer } from '../../base/frameLoop';
import { isInView } from '../core/culling';
import { keepOnly } from '../core/dismiss';
import { distance, type Point, yawTo } from '../core/math';
import { farmPlayer } from '../core/player';
import { makeAnimal } from '../world/life/animals';
import { dayState } from '../world/sky/day';
import type { Zone } from '../world/terrain/zone';
import { isOwned, zones } from '../world/terrain/zones';
import { isDryWay, placeIn, showNear, walkOn } from './roaming';
import { isEmptyNow, isWild, wildKinds } from './wildlifeRules';

interface WildAnimal {
  /** The land that it lives in. */
  Z: Zone;
  readonly o: Group;
  readonly kind: string;
  /** It came at night. */
  readonly night: boolean;
  target: Readonly<Point>;
  /** It is on its way to its land. */
  trots: boolean;
  /** Seconds until it goes elsewhere. */
  wait: number;
}

const pause = 4;
const reach = { come: 28, stay: 34, flight: 40 };
const mostAnimals = coarsePointer ? 4 : 8;
const dark = 0.5;
const speeds = { rabbit: 1.4, others: 0.8, trot: 3.4 };
const size = 1.5;

export const zoneWildAnimals: WildAnimal[] = [];
let wildTimer = 2;

export function tickWildlife(dt: number): void {
  const isNight = dayState.night > dark;
  for (const animal of zoneWildAnimals) roam(animal, isNight, dt);
  wildTimer -= dt;
  if (wildTimer > 0) return;
  wildTimer = pause;
  // Nobody sees one vanish.
  keepOnly(zoneWildAnimals, animal => animal.o.visible || (isAtHome(animal, isNight) && isAround(animal)));
  come(isNight);
}

/** On land that is still wild, at its own time. */
function isAtHome({ Z, night }: WildAnimal, isNight: boolean): boolean {
  return isWildNow(Z) && (!!Z.cold || night === isNight);
}

function isWildNow(zone: Zone): boolean {
  return isWild(zone, isOwned(zone));
}

function isAround({ o }: WildAnimal): boolean {
  return distance(o.position, farmPlayer.o.position) <= reach.stay;
}

/** Into the nearest land first: the farmer sees no other. */
function come(isNight: boolean): void {
  const { position } = farmPlayer.o;
  const free = wildLandAround(position, reach.come).filter(
    zone => !isEmptyNow(zone, Date.now()) && !zoneWildAnimals.some(({ Z }) => Z === zone),
  );
  for (const zone of free.slice(0, Math.max(0, mostAnimals - zoneWildAnimals.length))) {
    const target = placeIn(zone);
    const start = hiddenStart(zone, target);
    if (!start) continue;
    const kinds = wildKinds(zone, isNight);
    const kind = kinds[Math.floor(Math.random() * kinds.length)] ?? 'rabbit';
    const o = makeAnimal(kind);
    o.position.set(start.x, 0, start.z);
    o.rotation.y = yawTo(start, target);
    zoneWildAnimals.push({ Z: zone, o, kind, night: isNight, target, trots: true, wait: 0 });
  }
}

/** The nearest first. */
function wildLandAround(point: Readonly<Point>, distanceAway: number): Zone[] {
  return [...zones.values()]
    .filter(zone => distance(zone, point) < distanceAway && isWildNow(zone))
    .sort((a, b) => distance(a, point) - distance(b, point));
}

/** Where nobody sees it appear: there already, or in other land, from which it comes over. */
function hiddenStart(zone: Zone, target: Readonly<Point>): Readonly<Point> | undefined {
  if (!isSeen(target)) return target;
  return wildLandAround(zone, reach.flight)
    .map(other => placeIn(other))
    .find(place => !isSeen(place) && isBehind(place, target) && isDryWay(place, target));
}

/** Seen from the farmer: whoever goes there doesn't cross the farm. */
function isBehind(place: Readonly<Point>, other: Readonly<Point>): boolean {
  const { position } = farmPlayer.o;
  return distance(place, position) > distance(other, position);
}

function isSeen({ x, z }: Readonly<Point>): boolean {
  return isInView(x, 0, z, size);
}

function roam(animal: WildAnimal, isNight: boolean, dt: number): void {
  const { o, kind } = animal;
  const speed = kind === 'rabbit' ? speeds.rabbit : speeds.others;
  const isThere = walkOn(o, animal.target, animal.trots ? speeds.trot : speed, dt);
  if (isThere) animal.trots = false;
  animal.wait -= dt;
  if (!animal.trots) {
    if (!isAtHome(animal, isNight)) trotOff(animal);
    else if (animal.wait < 0) stroll(animal);
  }
  showNear(o, farmPlayer.o.position, reach.stay, size);
}

function stroll(animal: WildAnimal): void {
  animal.wait = 3 + Math.random() * 4;
  animal.target = placeIn(animal.Z, animal.o.position);
}

/** To the nearest wild land that lies farther from the farmer. */
function trotOff(animal: WildAnimal): void {
  const from = animal.o.position;
  animal.trots = true;
  for (const zone of wildLandAround(from, reach.flight)) {
    if (zone === animal.Z || !zone.cold !== !animal.Z.cold || !isBehind(zone, from)) continue;
    const place = placeIn(zone);
    if (!isDryWay(from, place)) continue;
    animal.Z = zone;
    animal.target = place;
    return;
  }
  animal.target = placeIn(animal.Z, from);
}
