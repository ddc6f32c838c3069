// A level that is a scene: camera, people and words follow its steps, and nobody plays.
import type { Engine } from '../../run/engine';

/** The scene that runs. */
export interface RunningCutscene {
  /** Place of the step on show, and the seconds spent in it. */
  i: number;
  t: number;
}

/** The last step of every start of play. */
export function startCutscene(_engine: Engine): void {}

/** Takes the place of play while a scene runs. */
export function updateCutscene(_engine: Engine, _dt: number): void {}
