// What happens a moment later in a level, if the level is still there by then.
import type { Engine } from '../engine';

/** Does the work after `ms` milliseconds, unless another level was loaded. */
export function later(engine: Engine, ms: number, work: () => void): void {
  const { world } = engine;
  setTimeout(() => {
    if (engine.world === world) work();
  }, ms);
}
