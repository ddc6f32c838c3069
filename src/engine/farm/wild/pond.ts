// Who lives at the farm's rivers: ducks, frogs, turtles, and the crocodile.
import { type Group, MathUtils } from 'three';
import { frameClock } from '../core/clock';
import { keepOnly } from '../core/dismiss';
import { distance } from '../core/math';
import { farmPlayer } from '../core/player';
import { makeAnimal } from '../world/life/animals';
import { diveAt, riverCourse, riverLineZ } from '../world/terrain/rivers';
import type { Zone } from '../world/terrain/zone';
import { ownedZones } from '../world/terrain/zones';
import { bitePause, isCrocodileGone, snapGoods, trapCrocodile } from './crocodile';
import { folkOf, heightOfLeap, leapPart, untilNextLeap } from './pondRules';
import { showNear, turnTo } from './roaming';

interface Dweller {
  readonly Z: Zone;
  readonly o: Group;
  /** Aside from the river's middle. */
  readonly side: number;
}

interface Swimmer extends Dweller {
  readonly kind: 'duck' | 'croc';
  /** Where the river begins for it, and how long it is. */
  readonly from: number;
  readonly length: number;
  /** From 0 to 1 along the river. */
  u: number;
  readonly sp: number;
  dir: 1 | -1;
  /** Seconds until a crocodile may bite again. */
  bite: number;
  /** Seconds until somebody looks whether a trap has it. */
  look: number;
}

interface Frog extends Dweller {
  readonly kind: 'frog';
  x: number;
  /** Where its leap began. */
  from: number;
  /** Seconds until the next leap. */
  hop: number;
}

interface Turtle extends Dweller {
  readonly kind: 'turtle';
}

type PondAnimal = Swimmer | Frog | Turtle;

const pause = 3;
const lookPause = 0.5;
const reach = 30;
const sight = 24;
const endDistance = 1;
/** Beside the water, on big and on small rivers. */
const bank = { big: 1.45, small: 0.75 };
/** How deep they lie in the water. */
const sunk = { duck: -0.1, croc: -0.12 };
/** Bridges are low: who swims dives below them. */
const dive = { duck: { length: 0.7, depth: 0.7 }, croc: { length: 1.7, depth: 0.5 } };

export const pondAnimals: PondAnimal[] = [];
let pondTimer = 0;

export function tickPond(dt: number): void {
  pondTimer -= dt;
  if (pondTimer <= 0) {
    pondTimer = pause;
    for (const zone of ownedZones()) if (zone.river) settle(zone);
  }
  keepOnly(pondAnimals, move, dt);
}

/** Rivers near the farmer have their animals, others have none. */
function settle(zone: Zone): void {
  const isNear = distance(zone, farmPlayer.o.position) < reach;
  const hasFolk = pondAnimals.some(({ Z }) => Z === zone);
  if (isNear && !hasFolk) addFolk(zone);
  if (!isNear && hasFolk) keepOnly(pondAnimals, ({ Z }) => Z !== zone);
}

function addFolk(zone: Zone): void {
  const { ducks, frogs, turtle, croc } = folkOf(zone);
  const edge = zone.big ? bank.big : bank.small;
  for (let k = 0; k < ducks; k++) {
    addSwimmer(zone, 'duck', 0.04 + Math.random() * 0.03, zone.big ? k - 0.5 : 0);
  }
  for (let k = 0; k < frogs; k++) {
    const o = makeAnimal('frog');
    const x = randomX(zone);
    pondAnimals.push({
      Z: zone,
      o,
      kind: 'frog',
      side: k % 2 === 1 ? edge : -edge,
      x,
      from: x,
      hop: Math.random() * 3,
    });
  }
  if (turtle) addTurtle(zone, edge + 0.1);
  if (croc && !isCrocodileGone(zone)) addSwimmer(zone, 'croc', 0.02, 0);
}

function addSwimmer(zone: Zone, kind: Swimmer['kind'], sp: number, side: number): void {
  const o = makeAnimal(kind);
  o.rotation.y = Math.PI / 2;
  const way = { ...deepPart(zone), u: Math.random(), sp, dir: 1 } as const;
  pondAnimals.push({ Z: zone, o, kind, side, ...way, bite: 0, look: 0 });
}

function addTurtle(zone: Zone, side: number): void {
  const o = makeAnimal('turtle');
  const x = randomX(zone);
  o.position.set(x, 0, riverLineZ(zone, x) + side);
  o.rotation.y = Math.PI + Math.random() - 0.5;
  pondAnimals.push({ Z: zone, o, kind: 'turtle', side });
}

function randomX(zone: Zone): number {
  const { from, length } = deepPart(zone);
  return from + Math.random() * length;
}

/** Neither source nor end is deep enough. */
function deepPart(zone: Zone): { from: number; length: number } {
  const { from, to } = riverCourse(zone);
  return { from: from + endDistance, length: to - from - 2 * endDistance };
}

/** False when it is gone. */
function move(animal: PondAnimal, dt: number): boolean {
  if (animal.kind === 'frog') leap(animal, dt);
  else if (animal.kind !== 'turtle') {
    swim(animal, dt);
    if (animal.kind === 'croc' && !hunt(animal, dt)) return false;
  }
  showNear(animal.o, farmPlayer.o.position, sight, 1);
  return true;
}

function swim(swimmer: Swimmer, dt: number): void {
  const { o, Z, kind, side, sp, from, length } = swimmer;
  swimmer.u += sp * dt * swimmer.dir;
  if (swimmer.u < 0 || swimmer.u > 1) {
    swimmer.dir = swimmer.u < 0 ? 1 : -1;
    swimmer.u = MathUtils.clamp(swimmer.u, 0, 1);
  }
  const x = from + swimmer.u * length;
  const y = sunk[kind] - dive[kind].depth * diveAt(Z, x, dive[kind].length);
  o.position.set(x, y, riverLineZ(Z, x) + side + 0.1 * Math.sin(frameClock.time + side));
  turnTo(o.rotation, (swimmer.dir * Math.PI) / 2, dt / 2);
}

function leap(frog: Frog, dt: number): void {
  frog.hop -= dt;
  if (frog.hop < 0) {
    const { x, w } = frog.Z;
    frog.hop = untilNextLeap();
    frog.from = frog.x;
    frog.x = Math.min(x + w / 2 - 1, Math.max(x - w / 2 + 1, frog.x + (Math.random() - 0.5) * 1.2));
  }
  const part = leapPart(frog.hop);
  const x = frog.from + (frog.x - frog.from) * part;
  frog.o.position.set(x, heightOfLeap(part), riverLineZ(frog.Z, x) + frog.side);
  if (frog.x !== frog.from) turnTo(frog.o.rotation, frog.x > frog.from ? Math.PI / 2 : -Math.PI / 2, dt);
}

/** False when a trap has taken it away. */
function hunt(crocodile: Swimmer, dt: number): boolean {
  const { position } = crocodile.o;
  crocodile.bite -= dt;
  if (crocodile.bite <= 0 && snapGoods(position)) crocodile.bite = bitePause;
  crocodile.look -= dt;
  if (crocodile.look > 0) return true;
  crocodile.look = lookPause;
  return !trapCrocodile(position, crocodile.Z);
}
