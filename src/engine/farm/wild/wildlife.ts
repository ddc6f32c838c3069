// Wild animals in the land around the farm.
import type { Group } from 'three';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { coarsePointer } from '../core/stage';
import { makeAnimal } from '../world/life/animals';
import { dayState } from '../world/sky/day';
import type { Zone } from '../world/terrain/zone';
import { isOwned, zones } from '../world/terrain/zones';
import { keepOnly, placeIn, showNear, walkOn } from './roaming';
import { isEmptyNow, isWild, wildKinds } from './wildlifeRules';

interface WildAnimal {
  readonly Z: Zone;
  readonly o: Group;
  readonly kind: string;
  /** It came at night. */
  readonly night: boolean;
  target: Point;
  /** Seconds until it goes elsewhere. */
  wait: number;
}

const pause = 4;
const reach = { come: 28, stay: 34 };
const mostAnimals = coarsePointer ? 4 : 8;
const dark = 0.5;
const speeds = { rabbit: 1.4, others: 0.8 };

export const zoneWildAnimals: WildAnimal[] = [];
let wildTimer = 2;

export function tickWildlife(dt: number): void {
  wildTimer -= dt;
  if (wildTimer <= 0) {
    wildTimer = pause;
    const isNight = dayState.night > dark;
    keepOnly(zoneWildAnimals, animal => isAtHome(animal, isNight));
    come(isNight);
  }
  for (const animal of zoneWildAnimals) roam(animal, dt);
}

/** On its own land, at its own time, and near enough to be seen. */
function isAtHome({ o, Z, night }: WildAnimal, isNight: boolean): boolean {
  if (!isWild(Z, isOwned(Z)) || (!Z.cold && night !== isNight)) return false;
  return distance(o.position, farmPlayer.o.position) <= reach.stay;
}

/** Into the nearest land first: the farmer sees no other. */
function come(isNight: boolean): void {
  const { position } = farmPlayer.o;
  const free = [...zones.values()]
    .filter(zone => distance(zone, position) < reach.come && isWild(zone, isOwned(zone)))
    .filter(zone => !isEmptyNow(zone, Date.now()) && !zoneWildAnimals.some(({ Z }) => Z === zone))
    .sort((a, b) => distance(a, position) - distance(b, position));
  for (const zone of free.slice(0, Math.max(0, mostAnimals - zoneWildAnimals.length))) {
    const kinds = wildKinds(zone, isNight);
    const kind = kinds[Math.floor(Math.random() * kinds.length)] ?? 'rabbit';
    const o = makeAnimal(kind);
    const target = placeIn(zone);
    o.position.set(target.x, 0, target.z);
    o.rotation.y = Math.random() * 6;
    zoneWildAnimals.push({ Z: zone, o, kind, night: isNight, target, wait: Math.random() * 3 });
  }
}

function roam(animal: WildAnimal, dt: number): void {
  const { o, Z, kind } = animal;
  animal.wait -= dt;
  if (animal.wait < 0) {
    animal.wait = 3 + Math.random() * 4;
    animal.target = placeIn(Z, o.position);
  }
  walkOn(o, animal.target, kind === 'rabbit' ? speeds.rabbit : speeds.others, dt);
  showNear(o, farmPlayer.o.position, reach.stay, 1.5);
}
