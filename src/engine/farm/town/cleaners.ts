// The cleaning crew: one for each cleaning service, who sweeps up what lies on the farm.
import { buildingObjects } from '../core/building/buildingObjects';
import { frameClock } from '../core/clock';
import { isInView } from '../core/culling';
import { keepOnly } from '../core/dismiss';
import { houseFront } from '../core/ground/places';
import { walkTo } from '../core/ground/walking';
import type { Point } from '../core/math';
import { farmState, type LitterItem } from '../core/save/state';
import { makeNpc, tickCharacter } from '../world/life/characters';
import { type Cleaner, cleaners } from './cleanerList';
import { nextLitter, pickLitter } from './litter';

const serviceKey = 'limpeza';
const secondsBetweenCalls = 1;
const sweepSeconds = 0.8;
/** From then on it counts as swept, wherever he is stuck. */
const longestWay = 25;
const speeds = { toLitter: 3.2, home: 2.2 };
const hatColour = '#3f9a57';

let untilCall = 0;

export function tickCleaners(dt: number): void {
  untilCall -= dt;
  if (untilCall <= 0) {
    untilCall = secondsBetweenCalls;
    refreshCleaners();
  }
  for (const cleaner of cleaners) {
    work(cleaner, dt);
    const { x, z } = cleaner.o.position;
    cleaner.o.visible = isInView(x, 1, z, 1.5);
    tickCharacter(cleaner, dt);
  }
}

/** Whoever belongs to a service that is gone goes, and each new service brings one. */
function refreshCleaners(): void {
  const { built, building } = farmState;
  const stands = (id: string): boolean => built[id] === serviceKey && !building[id] && buildingObjects.has(id);
  keepOnly(cleaners, ({ service }) => stands(service));
  for (const id in built) {
    const place = stands(id) && buildingObjects.get(id)?.position;
    if (place && !cleaners.some(({ service }) => service === id)) cleaners.push(makeCleaner(id, houseFront(place)));
  }
}

function makeCleaner(service: string, home: Readonly<Point>): Cleaner {
  const character = makeNpc('bi_sweeper', hatColour);
  character.o.position.set(home.x, 0, home.z);
  return Object.assign(character, { service, home, target: null, sinceStart: 0, swept: 0, untilLook: 0 });
}

/** With nothing to do he goes home, and while his service is broken. */
function work(cleaner: Cleaner, dt: number): void {
  const isOff = farmState.damaged[cleaner.service];
  const target = isOff ? null : nextLitter(cleaner, cleaner.o.position, longestWay, dt);
  if (target) sweep(cleaner, target, dt);
  else {
    cleaner.swept = 0;
    if (walkTo(cleaner, cleaner.home.x, cleaner.home.z, speeds.home, dt)) cleaner.setMoving(false);
  }
  // The broom in his hand goes to and fro.
  cleaner.figure.rotation.y = cleaner.swept > 0 ? 0.35 * Math.sin(12 * frameClock.time) : 0;
}

function sweep(cleaner: Cleaner, target: LitterItem, dt: number): void {
  const [x, z] = target;
  const isLate = cleaner.sinceStart > longestWay;
  if (!walkTo(cleaner, x, z, speeds.toLitter, dt) && !isLate) {
    cleaner.swept = 0;
    return;
  }
  cleaner.setMoving(false);
  cleaner.swept += dt;
  if (cleaner.swept <= sweepSeconds && !isLate) return;
  pickLitter(target);
  cleaner.swept = 0;
}
