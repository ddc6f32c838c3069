// What a helper is at: the kinds of tasks, what they are called, and how one ends.
import type { Obstacle } from '../../world/gathering/obstacles';
import type { StrayCow } from '../../world/life/strays';
import type { Point } from '../math';
import type { Bed, Factory, Producer } from '../production/producers';

/** `manual`: the player gave it by hand, and only he takes it back. */
export type HelperTask = { manual?: boolean } & (
  | { type: 'fix'; id: string; x: number; z: number; t: number }
  | { type: 'water'; bed: Bed }
  | { type: 'get'; P: Producer }
  | { type: 'give'; P: Factory }
  | { type: 'pantry' }
  /** `chk`: seconds to the next look for a factory that needs something of the bag. */
  | { type: 'sell'; started?: boolean; chk?: number }
  | { type: 'obs'; ob: Obstacle; side?: number }
  | { type: 'stray'; st: StrayCow }
  | { type: 'go'; x: number; z: number }
  /** `side`: how far east of the obstacle he works. */
  | { type: 'supply'; id: string; ob?: Obstacle; side?: number }
  /** `lx`, `lz`: the middle of the site, which he looks at. */
  | { type: 'site'; id: string; x: number; z: number; lx: number; lz: number }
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
  if (task?.type === 'get' && task.P.claim === holder) delete task.P.claim;
  if (task?.type === 'water' && task.bed.wclaim === holder) delete task.bed.wclaim;
  holder.task = null;
  holder.working = false;
}
