// Plays by simulated keys, without drawing and without waiting for the clock.
import type { ColorPower, View } from '../../level/definition';
import type { Engine } from '../engine';
import { isoFree } from '../play/controllers';
import type { EngineState } from '../states';

/** Frames a second. */
export const frameRate = 60;

export interface SimSnapshot {
  readonly state: EngineState;
  readonly view: View;
  readonly x: number;
  readonly y: number;
  readonly z: number;
  /** The place along the screen. */
  readonly u: number;
  readonly grounded: boolean;
  readonly hp: number;
  readonly color: ColorPower | undefined;
  readonly unlocked: readonly ColorPower[];
}

/** Lets time pass with exactly these keys held, and those pressed at its start. Lets go of all of them in the end. */
export function sim(
  engine: Engine,
  seconds: number,
  held: readonly string[] = [],
  pressed: readonly string[] = [],
): SimSnapshot {
  const { input } = engine;
  const frames = Math.round(seconds * frameRate);
  if (frames > 0) {
    input.simHold(held);
    for (const code of pressed) input.simPress(code);
  }
  for (let i = 0; i < frames; i++) {
    engine.frame(1 / frameRate, false);
    input.simHold(held);
  }
  input.simHold([]);
  return snapshot(engine);
}

function snapshot(engine: Engine): SimSnapshot {
  const { hp, player, state, unlocked, view, world } = engine;
  return {
    state,
    view,
    x: rounded(player.x),
    y: rounded(player.y),
    z: rounded(player.z),
    u: rounded(player.u(view)),
    grounded: (isoFree(engine) ?? player).grounded,
    hp,
    color: world.state.activeColor,
    unlocked: [...unlocked],
  };
}

function rounded(value: number): number {
  return Math.round(100 * value) / 100;
}
