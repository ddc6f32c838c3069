// What a helper is at: the kinds of tasks, and how one ends.
import type { Obstacle } from '../../world/gathering/obstacles';
import type { StrayCow } from '../../world/life/strays';
import type { Bed, Factory, Producer } from '../production/producers';
import type { FarmHelper } from './helpers';

export type HelperTask = { manual?: boolean } & (
  | { type: 'fix'; id: string; x: number; z: number; t: number }
  | { type: 'water'; bed: Bed }
  | { type: 'get'; P: Producer }
  | { type: 'give'; P: Factory }
  | { type: 'pantry' }
  | { type: 'sell'; started?: boolean; chk?: number }
  | { type: 'obs'; ob: Obstacle }
  | { type: 'stray'; st: StrayCow }
  | { type: 'go'; x: number; z: number }
  | { type: 'supply'; id: string; ob?: Obstacle }
  | { type: 'site'; id: string; x: number; z: number; lx: number; lz: number }
);

/** Ends the task and gives back what it had claimed. */
export function clearHelperTask(helper: FarmHelper): void {
  helper.task = null;
  helper.working = false;
}
