// A helper fills a resident's order.
import type { FarmHelper } from '../core/crew/helpers';
import type { TaskOf } from '../core/crew/tasks';

export function fillOrder(_helper: FarmHelper, _task: TaskOf<'order'>, _dt: number): boolean {
  return false;
}

export function chooseOrder(_helper: FarmHelper): TaskOf<'order'> | null {
  return null;
}
