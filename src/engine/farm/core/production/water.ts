// The farm's water: how much there is room for, and where it comes from.
import type { Object3D } from 'three';
import { flyResource } from '../../front/gains';
import { movingParts } from '../../world/models/baking';
import { riverLineZ } from '../../world/terrain/rivers';
import { ownedZones } from '../../world/terrain/zones';
import { levelFactorOf } from '../catalog/prices';
import { frameClock } from '../clock';
import { farmState } from '../save/state';
import { pauses } from './machinePauses';

/** What the well gives that every farm begins with. */
const startWell = { room: 15, flow: 0.25 };
const river = { room: 20, flow: 0.5 };
/** Water a second for a farmer who stands in a river. */
export const riverWater = 4;
const tank = 'caixa';
const well = 'poco';
const wellFlow = 0.25;
/** By building. Only tanks hold more at a higher level. */
const room: ReadonlyMap<string, number> = new Map([
  [tank, 30],
  [well, 5],
  ['bomba', 20],
  ['pipa', 60],
  ['coletor', 40],
]);

const wadingReach: RiverReach = { small: 1.2, big: 1.8, beside: 0.3 };

const pumpFlow = { nearRiver: 2, inland: 0.3 };
const pumpReach: RiverReach = { small: 5, big: 5, beside: 1 };
const pumpDropPause = 1.5;
const pumpDropsNow = pauses();

export function waterCap(): number {
  const { built } = farmState;
  let cap = startWell.room + river.room * ownedRivers();
  for (const spotId in built) {
    const key = built[spotId] ?? '';
    cap += (room.get(key) ?? 0) * (key === tank ? levelFactorOf(spotId) : 1);
  }
  return cap;
}

/** Water a second. */
export function waterRate(): number {
  const { built, damaged } = farmState;
  let rate = startWell.flow + river.flow * ownedRivers();
  for (const spotId in built) {
    if (built[spotId] === well && !damaged[spotId]) rate += wellFlow * levelFactorOf(spotId);
  }
  return rate;
}

export function ownedRivers(): number {
  let count = 0;
  for (const zone of ownedZones()) if (zone.river) count++;
  return count;
}

/** The water that one more river brings, a second: only the first is news to the farmer's buckets. */
export function nextRiverFlow(): number {
  return ownedRivers() > 0 ? river.flow : riverWater;
}

/** Whether somebody there stands in an owned river. */
export function nearRiver(x: number, z: number): boolean {
  return isByRiver(x, z, wadingReach);
}

function pumpNearRiver(x: number, z: number): boolean {
  return isByRiver(x, z, pumpReach);
}

interface RiverReach {
  /** From the middle of a small and of a big river. */
  readonly small: number;
  readonly big: number;
  /** Beyond the sides of the river's zone. */
  readonly beside: number;
}

/** Whether an owned river is that near. */
export function isByRiver(x: number, z: number, { small, big, beside }: RiverReach): boolean {
  for (const zone of ownedZones()) {
    if (!zone.river || Math.abs(x - zone.x) >= zone.w / 2 + beside) continue;
    if (Math.abs(z - riverLineZ(zone, x)) < (zone.big ? big : small)) return true;
  }
  return false;
}

/** A pump that has its energy; `factor`: how much more it gives than one of level 1. */
export function tickPump(pump: Object3D, factor: number, dt: number): void {
  const { x, z } = pump.position;
  const { piston } = movingParts(pump);
  if (piston) piston.position.y = 1.3 + 0.12 * Math.sin(8 * frameClock.time);
  const { res } = farmState;
  const cap = waterCap();
  if (res.agua >= cap) return;
  const flow = pumpNearRiver(x, z) ? pumpFlow.nearRiver : pumpFlow.inland;
  res.agua = Math.min(cap, res.agua + flow * factor * dt);
  if (pumpDropsNow(pump, pumpDropPause)) flyResource(x, 1.4, z, '💧', 'res');
}
