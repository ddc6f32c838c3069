// What the farm tells the engine.
import { pageQuery } from '../../base/query';
import type { CounterMode, FarmHooks } from '../../module';

/** The engine's callbacks, there before anything else of the farm runs. */
export let farmHooks: FarmHooks;

export function setFarmHooks(hooks: FarmHooks): void {
  farmHooks = hooks;
}

/** Counts towards the player's achievements, except on the farm of somebody else. */
export function reportAchievement(id: string, n = 1, mode?: CounterMode): void {
  if (pageQuery().get('visit')) return;
  try {
    farmHooks.achieve(id, n, mode);
  } catch (error) {
    console.warn('[farm] the achievement was not counted:', id, error);
  }
}
