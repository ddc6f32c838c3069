// How a machine finds its way: along the roads, and around beds and buildings.
import { findPath, type Walkable } from '../core/ground/findPath';
import { groundVersion, hitsFootprint } from '../core/ground/footprints';
import { isOutsideFarm, onRoad } from '../core/ground/groundTests';
import { isDryGround } from '../core/ground/riverBanks';
import { distance, lengthOf, type Point, round, turnBetween, yawTo } from '../core/math';
import { producers } from '../core/production/producers';
import { inRiverBand, isInRiver } from '../world/terrain/rivers';
import type { MachineWay, WorkMachine } from './workMachines';

const arrival = 0.4;
/** So near to a point of the way it makes for the next. */
const corner = 0.7;
const turnSpeed = 6;
/** A machine keeps so much distance to what stands there. */
const width = 0.75;
const costs = { road: 1, land: 2.4, besideBed: 6 };
const wayOptions = { mostCells: 40_000, mostSteps: 25_000 };
/** What drives over fields is made for them. */
const harvester = 'combine_01a';

/** The cells of one unit that lie beside a bed, as of the way that was planned last. */
const besideBeds = new Set<number>();

type Driven = Pick<WorkMachine, 'o' | 'way' | 'auto'>;

/** One frame of the way to a place, or to the bank of the river that it lies in; true when it is there. */
export function driveMachineTo(machine: Driven, x: number, z: number, speed: number, dt: number): boolean {
  const { position, rotation } = machine.o;
  if (lengthOf(x - position.x, z - position.z) < arrival) return true;
  const { points } = wayTo(machine, x, z);
  while (points.length > 1 && points[0] && distance(points[0], position) < corner) points.shift();
  const [next] = points;
  const away = next ? distance(next, position) : 0;
  if (!next || (points.length === 1 && away < arrival)) return true;
  rotation.y += turnBetween(rotation.y, yawTo(position, next)) * Math.min(1, turnSpeed * dt);
  const part = away > speed * dt ? (speed * dt) / away : 1;
  position.x += (next.x - position.x) * part;
  position.z += (next.z - position.z) * part;
  return false;
}

function wayTo(machine: Driven, x: number, z: number): MachineWay {
  const key = cellNumber(2 * x, 2 * z);
  if (machine.way?.key === key && machine.way.version === groundVersion) return machine.way;
  const isOnField = machine.auto.tf === harvester;
  if (!isOnField) noteBeds();
  const cost = (atX: number, atZ: number): number => {
    const ground = onRoad(atX, atZ) ? costs.road : costs.land;
    return !isOnField && besideBeds.has(cellNumber(atX, atZ)) ? ground + costs.besideBed : ground;
  };
  const { position } = machine.o;
  const search = (walkable: Walkable, cellSize: number): Point[] | null =>
    findPath(position.x, position.z, x, z, walkable, { ...wayOptions, cellSize, cost });
  // Between a river and what stands beside it there is less room than it likes.
  const points = search(mayDrive, 1) ?? search(isDryGround, 0.5) ?? [];
  const endsAtBank = points.length > 0 && isInRiver(x, z);
  machine.way = { key, version: groundVersion, points: endsAtBank ? points : [...points, { x, z }] };
  return machine.way;
}

function mayDrive(x: number, z: number): boolean {
  return !isOutsideFarm(x, z) && !inRiverBand(x, z) && !isInRiver(x, z) && !hitsFootprint(x, z, width);
}

function noteBeds(): void {
  besideBeds.clear();
  for (const { kind, x, z } of producers) {
    if (kind !== 'bed') continue;
    for (let dx = -1; dx <= 1; dx++) for (let dz = -1; dz <= 1; dz++) besideBeds.add(cellNumber(x + dx, z + dz));
  }
}

function cellNumber(x: number, z: number): number {
  return round(x) * 65_536 + round(z);
}
