// What a helper is at: the kinds of tasks, what they are called, and how one ends.
import type { StrayPet } from '../../wild/petList';
import type { Obstacle } from '../../world/gathering/obstacles';
import type { StrayCow } from '../../world/life/strayCows';
import type { Point } from '../math';
import type { Bed, Factory, Producer } from '../production/producers';

/** `manual`: the player gave it by hand, and only he takes it back. */
export type HelperTask = { manual?: boolean } & (
  | { type: 'fix'; id: string; x: number; z: number; t: number }
  | { type: 'water'; bed: Bed }
  | { type: 'get'; producer: Producer }
  | { type: 'give'; factory: Factory }
  | { type: 'pantry' }
  /** `untilCheck`: seconds to the next look for a factory that needs something of the bag. */
  | { type: 'sell'; started?: boolean; untilCheck?: number }
  | { type: 'obs'; obstacle: Obstacle; side?: number }
  | { type: 'stray'; stray: StrayCow }
  | { type: 'go'; x: number; z: number }
  /** `side`: how far east of the obstacle he works. */
  | { type: 'supply'; id: string; obstacle?: Obstacle; side?: number }
  /** `i`: which resident's. `producer`: where he fetches it. `walked`: seconds on the way to the resident. */
  | { type: 'order'; i: number; producer?: Producer; walked: number }
  /** `t`: seconds beside it. */
  | { type: 'tame'; pet: StrayPet; t: number; tries: number }
  /** `there`: he has arrived at the haunted place, and works. */
  | { type: 'clearPlace'; id: string; x: number; z: number; there: boolean }
  /** The boat waits for him there. */
  | { type: 'boat'; x: number; z: number }
  /** `siteX`, `siteZ`: the middle of the site, which he looks at. */
  | { type: 'site'; id: string; x: number; z: number; siteX: number; siteZ: number }
);

export type TaskOf<Type extends HelperTask['type']> = Extract<HelperTask, { type: Type }>;

/** Whoever can have a task. */
export interface TaskHolder {
  task?: HelperTask | null;
  /** The place or the obstacle that he works at just now. */
  working?: false | Point | Obstacle;
}

const helperTaskLabels: Readonly<Partial<Record<HelperTask['type'], string>>> = {
  fix: '🔨 consertando',
  water: '💧 regando',
  get: '🧺 colhendo/recolhendo',
  give: '📦 levando ingrediente',
  pantry: '🍽 guardando comida',
  sell: '🪙 vendendo na feira',
  obs: '⛏ limpando o terreno',
  stray: '🐄 buscando bicho',
  go: '🚶 indo aonde você mandou',
};

export function taskLabel({ type }: HelperTask): string {
  return helperTaskLabels[type] ?? 'trabalhando';
}

/** Ends the task and gives back what it had claimed. */
export function clearHelperTask(holder: TaskHolder): void {
  const { task } = holder;
  const fetched = task && 'producer' in task ? task.producer : undefined;
  if (fetched?.claim === holder) delete fetched.claim;
  if (task?.type === 'water' && task.bed.waterClaim === holder) delete task.bed.waterClaim;
  holder.task = null;
  holder.working = false;
}
