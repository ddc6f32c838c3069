// Life in the sea and on the beach.
import { isInView } from '../core/culling';
import { keepOnly } from '../core/dismiss';
import { particleBurst } from '../core/effects';
import { hitsFootprint } from '../core/ground/footprints';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { playSoundNear } from '../core/sound';
import { isSailing } from '../vehicles/driven';
import { baseShore, coastAt } from '../world/terrain/coast';
import { isOpenWater, isShippingLane, wildSeaZ } from './openWater';
import { turnTo } from './roaming';
import { comeToSea } from './seaArrivals';
import type { Crab, Leap, SailBoat, SeaCreature, Stroller, Swimmer } from './seaCreature';
import { diveAt, leapAt } from './seaLifeRules';

/** Farther from the shore nobody sees the sea. */
const reach = 40;
const farthest = 26;
const speeds = { boat: 2.1, pelican: 4, stroller: 0.9, crab: 1 };
const lives = { pelican: 11, boat: 26, crab: 14 };
const foam = '#e4f8ff';

const seaCreatures: SeaCreature[] = [];
let isHidden = false;

/**
 * While the farmer is more than 40 from the shore in z, the sea stands still: nothing arrives, no
 * age grows, and the groups are hidden just once, at the first such tick. When he returns, `live`
 * sets each `visible` afresh.
 */
export function tickSeaLife(dt: number): void {
  if (Math.abs(farmPlayer.o.position.z - baseShore()) > reach) {
    if (!isHidden) for (const { o } of seaCreatures) o.visible = false;
    isHidden = true;
    return;
  }
  isHidden = false;
  comeToSea(seaCreatures, dt);
  keepOnly(seaCreatures, live, dt);
}

/** False when it is gone. */
function live(being: SeaCreature, dt: number): boolean {
  being.t += dt;
  // Moves first, so `sail` and `stroll` still read the `visible` of the last tick when they decide
  // whether to stay.
  const stays = move(being, dt);
  const { x, y, z } = being.o.position;
  being.o.visible = isInView(x, y, z, 2);
  return stays;
}

function move(being: SeaCreature, dt: number): boolean {
  switch (being.kind) {
    case 'swim':
      return swim(being, dt);
    case 'sail':
      return sail(being, dt);
    case 'walk':
      return stroll(being, dt);
    case 'leap':
      return leap(being);
    case 'fly':
      being.o.position.x += speeds.pelican * being.dir * dt;
      return being.t < lives.pelican;
    case 'crab':
      return scuttle(being, dt);
  }
}

/** Up and down along the coast, near the farmer. */
function swim(swimmer: Swimmer, dt: number): boolean {
  const { o, t, sp } = swimmer;
  const { position } = o;
  const away = position.x - farmPlayer.o.position.x;
  if (Math.abs(away) > farthest) {
    // Turns only while it swims away. At 30 to the right with `dir` 1 it comes about; with -1 it
    // is already on its way back, and another turn would send it off again.
    if (away > 0 === swimmer.dir > 0) changeLane(swimmer);
  } else keepWithin(isOpenWater, swimmer, 2);
  position.x += swimmer.dir * sp * dt;
  position.y = -0.12 + 0.16 * Math.sin(1.5 * t) - depthBelowBoat(position);
  turnTo(o.rotation, (swimmer.dir * Math.PI) / 2, dt / 3);
  return true;
}

function changeLane(swimmer: Swimmer): void {
  turnBack(swimmer);
  const { position } = swimmer.o;
  const z = wildSeaZ(position.x) + Math.random() * 9;
  // The jump to another z happens more than 26 from the farmer. Where the new place isn't open
  // water it keeps its old z, but the turn stands.
  if (isOpenWater(position.x, z)) position.z = z;
}

/** Comes about before land, and before the farm's own water. */
function keepWithin(isOpen: typeof isOpenWater, being: SeaCreature, room: number): void {
  const { x, z } = being.o.position;
  const ahead = room * being.dir;
  // Both sides are asked: with no way open behind either, it keeps its course instead of turning
  // about on every tick.
  if (!isOpen(x + ahead, z) && isOpen(x - ahead, z)) turnBack(being);
}

/** Whatever swims passes under the farmer's boat. */
function depthBelowBoat(place: Readonly<Point>): number {
  return isSailing() ? diveAt(distance(place, farmPlayer.o.position)) : 0;
}

function sail(boat: SailBoat, dt: number): boolean {
  const { o, t } = boat;
  keepWithin(isShippingLane, boat, 3);
  o.position.x += speeds.boat * boat.dir * dt;
  o.position.y = 0.05 * Math.sin(1.3 * t);
  o.rotation.z = 0.05 * Math.sin(0.9 * t);
  turnTo(o.rotation, (-boat.dir * Math.PI) / 2, dt / 4);
  return t < lives.boat || o.visible;
}

/** On the sand of their own beach, with rests. Nobody vanishes before the farmer's eyes. */
function stroll(stroller: Stroller, dt: number): boolean {
  if (stroller.pause > 0) {
    stroller.pause -= dt;
    // To the sea.
    turnTo(stroller.o.rotation, 0, dt / 2);
  } else walkAlong(stroller, dt);
  return stroller.t < stroller.life || stroller.o.visible;
}

function walkAlong(stroller: Stroller, dt: number): void {
  const { o, Z, inland, dir } = stroller;
  const { position } = o;
  position.x += speeds.stroller * dir * dt;
  // Taken anew from the coast at the new x, so it keeps its distance from a curved water's edge.
  position.z = coastAt(position.x) - inland;
  turnTo(o.rotation, (dir * Math.PI) / 2, dt);
  // Times `dir`, so that just the edge ahead counts. In a zone at x 10, 12 wide, it turns at 16.1
  // going right (6.1 > 6); going left again that is -6.1, and it walks on.
  const isAtSide = (position.x - Z.x) * dir > Z.w / 2;
  if (isAtSide || isBeforeWall(position, dir)) turnBack(stroller);
  stroller.stop -= dt;
  if (stroller.stop >= 0) return;
  stroller.stop = 3 + Math.random() * 6;
  stroller.pause = 1.5 + Math.random() * 3;
  if (Math.random() < 0.4) turnBack(stroller);
}

/** Who stands in something that was built meanwhile walks out of it. */
function isBeforeWall({ x, z }: Readonly<Point>, dir: number): boolean {
  return hitsFootprint(x + 0.6 * dir, z) && !hitsFootprint(x, z);
}

function turnBack(being: SeaCreature): void {
  being.dir = being.dir > 0 ? -1 : 1;
}

function leap({ o, t, x, z, dir, who }: Leap): boolean {
  const { way, y, pitch, isOver } = leapAt(who, t);
  // Read before the new place is set: a change of sign between two ticks makes the splash, on the
  // way out as on the way in.
  const wasUnder = o.position.y < 0;
  o.position.set(x + dir * way, y, z);
  // Within 3 of the boat a dolphin's highest point, 1.3, becomes -1.7, so it passes below without
  // a splash.
  o.position.y -= depthBelowBoat(o.position);
  o.rotation.set(-pitch, (dir * Math.PI) / 2, 0, 'YXZ');
  if (wasUnder !== o.position.y < 0) splash(o.position.x, z, who === 'orca' ? 18 : 10);
  return !isOver;
}

function splash(x: number, z: number, pieces: number): void {
  particleBurst(x, z, foam, pieces);
  playSoundNear('splash', x, z, 1);
}

/** Sideways, in short runs; it comes out of the sand and digs itself in again. */
function scuttle({ o, t, dir, inland }: Crab, dt: number): boolean {
  const { position } = o;
  // Runs and rests take turns, about 1.4 seconds each.
  if (Math.sin(2.2 * t) > 0) position.x += speeds.crab * dir * dt;
  // 1 is dug in, 0 is out. At 0.4 seconds it is 0.6 and y is -0.15; from 1 to 13 seconds it is 0;
  // at 14 it is 1 again.
  const dug = Math.max(0, 1 - t, t - lives.crab + 1);
  position.y = 0.03 - 0.3 * dug;
  position.z = coastAt(position.x) - inland;
  return t < lives.crab;
}
