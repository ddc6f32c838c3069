// A helper tries to tame a stray pet.
import type { FarmHelper } from '../core/crew/helpers';
import type { TaskOf } from '../core/crew/tasks';

export function tame(_helper: FarmHelper, _task: TaskOf<'tame'>, _dt: number): boolean {
  return false;
}
