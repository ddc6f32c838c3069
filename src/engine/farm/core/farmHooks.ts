// What the farm can ask of the engine.
import type { FarmHooks } from '../../module';

/** The engine's callbacks, there before anything else of the farm runs. */
export let farmHooks: FarmHooks;

export function setFarmHooks(hooks: FarmHooks): void {
  farmHooks = hooks;
}
