// The round of a garbage truck that has a driver.
import type { Object3D } from 'three';
import { buildingObjects } from '../core/building/buildingObjects';
import { frontZ } from '../core/ground/places';
import type { LitterItem } from '../core/save/state';
import { litter, pickLitter, pickLitterAround, seekLitter } from './litter';

/** What the round needs of a truck. */
export interface LitterTruck {
  /** The spot of its building. */
  readonly id: string;
  readonly o: Object3D;
}

/** One frame of a machine's way to a place; true when it is there. */
export type Drive<Truck> = (truck: Truck, x: number, z: number, speed: number, dt: number) => boolean;

interface Round {
  target: LitterItem | null;
  /** Seconds since it set out for it. */
  sinceStart: number;
  /** Seconds until it looks around again. */
  untilLook: number;
}

/** It needn't stop for what lies so near. */
const reach = 1.5;
const speeds = { toLitter: 6.5, home: 4.2 };
/** From then on it counts as picked up, wherever the truck is stuck. */
const longestWay = 20;
const secondsBetweenLooks = 0.5;
const parkingDistance = 1.9;

const rounds = new WeakMap<LitterTruck, Round>();

export function tickTruckLitter<Truck extends LitterTruck>(truck: Truck, dt: number, drive: Drive<Truck>): void {
  const round = roundOf(truck);
  pickLitterAround(truck.o.position, reach);
  if (round.target && !litter().includes(round.target)) round.target = null;
  if (!round.target) lookAround(truck, round, dt);
  if (!round.target) {
    goHome(truck, dt, drive);
    return;
  }
  const [x, z] = round.target;
  round.sinceStart += dt;
  if (!drive(truck, x, z, speeds.toLitter, dt) && round.sinceStart <= longestWay) return;
  pickLitter(round.target);
  round.target = null;
}

function roundOf(truck: LitterTruck): Round {
  let round = rounds.get(truck);
  if (!round) {
    round = { target: null, sinceStart: 0, untilLook: 0 };
    rounds.set(truck, round);
  }
  return round;
}

function lookAround({ o }: LitterTruck, round: Round, dt: number): void {
  round.untilLook -= dt;
  if (round.untilLook > 0) return;
  round.untilLook = secondsBetweenLooks;
  round.target = seekLitter(o.position, longestWay);
  round.sinceStart = 0;
}

function goHome<Truck extends LitterTruck>(truck: Truck, dt: number, drive: Drive<Truck>): void {
  const building = buildingObjects.get(truck.id)?.position;
  if (!building) return;
  const { x, z } = building;
  drive(truck, x, frontZ(z, parkingDistance), speeds.home, dt);
}
