// What a machine with somebody at its wheel does: it collects, and brings what it has to a factory or to the market.
import { salesPoint } from '../core/ground/places';
import { lengthOf, nearest } from '../core/math';
import { collectFrom, feedProcessor, pickProcessorFor } from '../core/production/harvest';
import { isProducerReady, needsInput } from '../core/production/producerRules';
import { accessOf, isDamaged, type Producer, producers } from '../core/production/producers';
import { sellBag } from '../core/production/selling';
import { driveMachineTo } from './driveMachineTo';
import type { WorkMachine } from './workMachines';

const speed = 4.2;
/** So many seconds it waits for more before it leaves with a bag that isn't full. */
const patience = 6;
const secondsBetweenLooks = 0.4;

/**
 * One state at a time, in this order: selling, bringing to a factory, collecting. A trip that has
 * begun is carried on before new producers are looked for.
 */
export function tickMachineWork(machine: WorkMachine, dt: number): void {
  if (machine.isSelling) {
    sell(machine, dt);
    return;
  }
  if (machine.factory) {
    deliver(machine, dt);
    return;
  }
  const { target, bag, home } = machine;
  // The target may have been claimed, damaged or removed since the last frame. From here on
  // machine.target is read again, because release clears it and the local copy would be stale.
  if (target && !mayCollect(machine, target)) release(machine);
  const isFull = bag.length >= machine.cap();
  if (!machine.target && !isFull) look(machine, dt);
  // A full bag leaves at once. A part-filled one leaves after more than six seconds without a
  // target; finding one sets the wait back to zero.
  if (isFull || (!machine.target && bag.length > 0)) {
    machine.waited += dt;
    if (isFull || machine.waited > patience) takeAway(machine);
  } else if (machine.target) collect(machine, machine.target, dt);
  else driveMachineTo(machine, home.x, home.z, speed, dt);
}

function sell(machine: WorkMachine, dt: number): void {
  // Runs again each frame at the market until the bag is empty, and only then does collecting
  // resume.
  if (machine.bag.length === 0) machine.isSelling = false;
  else if (driveMachineTo(machine, salesPoint.x, salesPoint.z, speed, dt)) sellBag(machine, dt);
}

function deliver(machine: WorkMachine, dt: number): void {
  const { factory, bag } = machine;
  // Checked on the way too: if the factory is gone or needs nothing from the bag any more, the
  // trip ends with the bag kept, and the next tick decides anew.
  const isWanted = factory && producers.includes(factory) && bag.some(({ g }) => needsInput(factory, g));
  if (!isWanted) {
    machine.factory = null;
    return;
  }
  const { ax, az } = factory;
  if (!driveMachineTo(machine, ax, az, speed, dt)) return;
  feedProcessor(machine, factory);
  machine.factory = null;
}

/** Whoever makes the most of it gets it, else the market. */
function takeAway(machine: WorkMachine): void {
  machine.waited = 0;
  release(machine);
  machine.factory = pickProcessorFor(machine) ?? null;
  machine.isSelling = !machine.factory;
}

function look(machine: WorkMachine, dt: number): void {
  // Searching all producers is spread out: the countdown runs only while the machine has no target
  // and room in its bag.
  machine.untilLook -= dt;
  if (machine.untilLook > 0) return;
  machine.untilLook = secondsBetweenLooks;
  const { x, z } = machine.o.position;
  const { want } = machine.auto;
  const found = nearest(
    producers,
    ({ ax, az }) => lengthOf(ax - x, az - z),
    record => want.includes(record.kind) && !(record.kind === 'bed' && record.rotten) && mayCollect(machine, record),
  );
  if (!found) return;
  // The claim keeps other machines from choosing the same producer; release has to take it back
  // when the target is given up.
  found.claim = machine;
  machine.target = found;
  machine.waited = 0;
}

function mayCollect(machine: WorkMachine, record: Producer): boolean {
  const isFree = record.claim === undefined || record.claim === machine;
  return isFree && isProducerReady(record) && !isDamaged(record) && producers.includes(record);
}

function collect(machine: WorkMachine, target: Producer, dt: number): void {
  const { x, z } = accessOf(target);
  if (!driveMachineTo(machine, x, z, speed, dt)) return;
  release(machine);
  collectFrom(machine, target);
  // It needn't drive on for what grows beside it.
  if (target.kind !== 'bed') return;
  // Empties the rest of the group from where it stands, as far as the bag has room, and skips beds
  // that somebody else has claimed.
  for (const bed of target.group.beds) {
    if (machine.bag.length >= machine.cap()) break;
    if (mayCollect(machine, bed)) collectFrom(machine, bed);
  }
}

/** Others may collect from there again. */
export function release(machine: WorkMachine): void {
  // Removes the claim only if it is its own, so that another collector's claim on the same
  // producer stays.
  if (machine.target?.claim === machine) delete machine.target.claim;
  machine.target = null;
}
