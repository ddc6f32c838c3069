// Teaches the controls one step at a time, in a level of its own in which nothing can be lost.
import type { LevelDef } from '../../level/definition';
import type { Engine } from '../../run/engine';

export interface TutorialState {
  step: number;
  /** Seconds in the step. */
  t: number;
}

/** The level that teaches, if the game has one. */
export function tutorialLevel(): LevelDef | undefined {
  return undefined;
}

export function tutorialDone(): boolean {
  return true;
}

/** At every start of play. */
export function startTutorial(_engine: Engine): void {}

/** Once a frame while the level is played. */
export function updateTutorial(_engine: Engine, _dt: number): void {}

/** The player would have died: he begins the step anew. False where no tutorial runs. */
export function reviveInTutorial(_engine: Engine): boolean {
  return false;
}
