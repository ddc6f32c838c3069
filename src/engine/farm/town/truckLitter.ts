// The round of a garbage truck that has a driver.
import { driveMachineTo } from '../vehicles/driveMachineTo';
import type { WorkMachine } from '../vehicles/workMachines';
import { type LitterSeeker, nextLitter, pickLitter, pickLitterAround } from './litter';

/** It needn't stop for what lies so near. */
const reach = 1.5;
const speeds = { toLitter: 6.5, home: 4.2 };
/** From then on it counts as picked up, wherever the truck is stuck. */
const longestWay = 20;

const rounds = new WeakMap<WorkMachine, LitterSeeker>();

export function tickTruckLitter(truck: WorkMachine, dt: number): void {
  const round = roundOf(truck);
  pickLitterAround(truck.o.position, reach);
  const target = nextLitter(round, truck.o.position, longestWay, dt);
  if (!target) {
    driveMachineTo(truck, truck.home.x, truck.home.z, speeds.home, dt);
    return;
  }
  const [x, z] = target;
  if (driveMachineTo(truck, x, z, speeds.toLitter, dt) || round.sinceStart > longestWay) pickLitter(target);
}

function roundOf(truck: WorkMachine): LitterSeeker {
  let round = rounds.get(truck);
  if (!round) {
    round = { target: null, sinceStart: 0, untilLook: 0 };
    rounds.set(truck, round);
  }
  return round;
}
