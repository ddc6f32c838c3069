// Rats, locusts and hungry animals: they eat what grows and rob the pantry, and run from whoever touches them.
import { farmhousePos, houseFront } from '../core/ground/places';
import { distance, nearest, type Point } from '../core/math';
import { updateCropLook } from '../core/production/beds';
import { type Bed, type Producer, producers } from '../core/production/producers';
import { farmState } from '../core/save/state';
import { popText } from '../front/pops';
import { scare } from './defenceBuildings';
import { stepToward } from './foeSteps';
import type { Foe, Prey } from './foes';
import { people } from './people';

const speed = { locust: 3.2, other: 2.6 };
const reach = 0.5;
const touchReach = 1.1;
const secondsOfTouch = 0.35;
const secondsBetweenBites = 1;
const secondsBetweenLooks = 0.4;
/** Seconds of growth: younger plants are no meal, and a bite takes so much. */
const sprout = 0.5;
const bite = 5;
/** In each frame it may calm down. */
const calmChance = 0.02;
const stolen = '#ffb0a0';

const pantry = houseFront(farmhousePos);

export function tickCritter(critter: Foe, dt: number): void {
  feelTouch(critter, dt);
  scare(critter, dt);
  critter.untilBlow = Math.max(0, critter.untilBlow - dt);
  const way = dt * (critter.kind === 'gafanhoto' ? speed.locust : speed.other);
  if (critter.scaredOf) {
    flee(critter, critter.scaredOf, way);
    return;
  }
  critter.untilLook -= dt;
  if (critter.untilLook <= 0 || !critter.prey) {
    critter.untilLook = secondsBetweenLooks;
    critter.prey = findMeal(critter);
  }
  if (distance(critter, critter.prey.place) > reach) stepToward(critter, critter.prey.place, way);
  else eat(critter, critter.prey);
}

/** Whoever stays close to it for a moment has shooed it away. */
function feelTouch(critter: Foe, dt: number): void {
  const isTouched = people.some(({ o }) => distance(o.position, critter) < touchReach);
  critter.touched = isTouched ? critter.touched + dt : 0;
  if (critter.touched > secondsOfTouch) critter.hp = 0;
}

function flee(critter: Foe, from: Readonly<Point>, way: number): void {
  stepToward(critter, { x: 2 * critter.x - from.x, z: 2 * critter.z - from.z }, way);
  if (Math.random() < calmChance) critter.scaredOf = null;
}

/** The nearest bed, or the pantry when there is food in it and it is nearer. Without both it only comes to the house. */
function findMeal(critter: Readonly<Point>): Prey {
  const away = (place: Readonly<Point>): number => distance(critter, place);
  const bed = nearest(producers, away, isMeal);
  if (farmState.pantry > 0 && !(bed && away(bed) <= away(pantry))) return { kind: 'pantry', place: pantry };
  return bed?.kind === 'bed' ? { kind: 'bed', bed, place: bed } : { kind: 'house', place: pantry };
}

function isMeal(record: Producer): boolean {
  return record.kind === 'bed' && record.t > sprout && !record.rotten;
}

function eat(critter: Foe, prey: Prey): void {
  if (critter.untilBlow > 0 || prey.kind === 'house') return;
  critter.untilBlow = secondsBetweenBites;
  if (prey.kind === 'pantry') rob(critter);
  else if (prey.kind === 'bed') nibble(critter, prey.bed);
}

function rob(critter: Foe): void {
  critter.prey = null;
  if (farmState.pantry < 1) return;
  farmState.pantry--;
  popText(farmhousePos.x, 2.4, farmhousePos.z, '🍽 roubado!', stolen);
}

function nibble(critter: Foe, bed: Bed): void {
  critter.prey = null;
  if (!producers.includes(bed) || bed.t <= sprout) return;
  bed.t = Math.max(0, bed.t - bite);
  bed.ripeSeconds = 0;
  updateCropLook(bed);
  popText(bed.x, 1.2, bed.z, '🌱 comido', stolen);
}
