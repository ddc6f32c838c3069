// Haunted places are cleared.
import type { FarmHelper } from '../core/crew/helpers';
import type { TaskOf } from '../core/crew/tasks';

export function clearPlace(_helper: FarmHelper, _task: TaskOf<'clearPlace'>, _dt: number): boolean {
  return false;
}

export function tickClearJobs(_dt: number): void {}
