// Helpers who sail or drive: they are at nothing else meanwhile, and never tire of it.
import { type FarmHelper, helpers, isAtHand } from '../core/crew/helpers';
import { clearHelperTask } from '../core/crew/tasks';
import { distance, type Point } from '../core/math';
import { type WorkMachine, workMachines } from './workMachines';

/** From these nobody is called to a boat. */
const keptTasks: ReadonlySet<string> = new Set(['site', 'supply', 'order']);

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

function isFree(helper: FarmHelper): boolean {
  const { task } = helper;
  return isAtHand(helper) && !task?.manual && task?.type !== 'boat';
}

/** Who can be called to a boat, the nearest first. */
export function findSailors(place: Readonly<Point>, count: number): FarmHelper[] {
  const away = ({ o }: FarmHelper): number => distance(o.position, place);
  return helpers
    .filter(helper => isFree(helper) && !keptTasks.has(helper.task?.type ?? ''))
    .sort((a, b) => away(a) - away(b))
    .slice(0, count);
}
