// Helpers who sail or drive: they are at nothing else meanwhile, and never tire of it.

import { type FarmHelper, helpers } from '../core/crew/helpers';
import { clearHelperTask } from '../core/crew/tasks';
import { type WorkMachine, workMachines } from './workMachines';

/** He is on a boat, or at the wheel of a machine that still has him for its driver. */
export function isAway(helper: FarmHelper): boolean {
  if (!helper.aboard && !atWheel(helper)) return false;
  helper.energy = 100;
  return true;
}

function atWheel(helper: FarmHelper): boolean {
  if (helper.machine === null) return false;
  const machine = workMachines.get(helper.machine);
  // The player has other plans for him.
  const isWanted = helper.paused || helper.task?.manual;
  if (machine?.driver !== helper || isWanted) {
    if (machine?.driver === helper) machine.driver = null;
    getOff(helper);
    return false;
  }
  const { x, z } = machine.o.position;
  helper.o.position.set(x, 0, z);
  helper.o.visible = false;
  return true;
}

function getOff(helper: FarmHelper): void {
  helper.machine = null;
  helper.o.visible = true;
}

/** Nobody is at its wheel from now on. */
export function freeDriver(machine: WorkMachine): void {
  if (machine.driver) getOff(machine.driver);
  machine.driver = null;
}

/** The first helper with time for it takes the wheel; false when there is none. */
export function findDriver(machine: WorkMachine): boolean {
  const driver = helpers.find(isFree);
  if (!driver) return false;
  clearHelperTask(driver);
  driver.machine = machine.id;
  machine.driver = driver;
  return true;
}

function isFree({ machine, rest, napLeft, paused, inside, aboard, task }: FarmHelper): boolean {
  if (machine !== null || aboard || rest || napLeft > 0 || paused || inside) return false;
  return !task?.manual && task?.type !== 'boat';
}

/** Who can be called to a boat, the nearest first. */
export function findSailors(place: Readonly<{ x: number; z: number }>, count: number): FarmHelper[] {
  const away = ({ o: { position } }: FarmHelper): number => Math.hypot(position.x - place.x, position.z - place.z);
  return helpers
    .filter(helper => isFree(helper) && !keptTasks.has(helper.task?.type ?? ''))
    .sort((a, b) => away(a) - away(b))
    .slice(0, count);
}

const keptTasks: ReadonlySet<string> = new Set(['site', 'supply', 'order']);
