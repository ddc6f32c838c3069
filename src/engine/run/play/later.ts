// What happens a moment later in a level.
import type { Engine } from '../engine';

/** Does the work after `ms` milliseconds, unless another level was loaded. */
export function later(engine: Engine, ms: number, work: () => void): void {
  const { world } = engine;
  setTimeout(() => {
    if (engine.world === world) work();
  }, ms);
}

/** Shows a notice after `ms` milliseconds, in whatever level the player is by then: he has earned it. */
export function toastLater({ ui }: Engine, ms: number, text: string, color: string): void {
  setTimeout(() => ui.toast(text, color), ms);
}
