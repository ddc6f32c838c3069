// What a run collects beside hearts and colours: time, points, mana and what is switched on for a while.
import type { Engine } from '../run/engine';

export interface EngineRunState {
  /** Seconds left on the level's timer. */
  time: number;
  score: number;
  mana: number;
  /** Lights taken in one chain, and the seconds left to go on with it. */
  combo: number;
  comboT: number;
  /** The next hit costs nothing. */
  shield: boolean;
  /** Seconds for which lights fly to the player. */
  magnetT: number;
  /** Seconds that a lanternfish has been after the player. */
  danger: number;
  /** Seconds left of the casting pose. */
  cast: number;
}

export function newRunState(): EngineRunState {
  return { time: 0, score: 0, mana: 0, combo: 0, comboT: 0, shield: false, magnetT: 0, danger: 0, cast: 0 };
}

/** The run state as a level starts with it. */
export function resetEngineState(engine: Engine): void {
  engine.eng = newRunState();
  engine.orbitPitch = 0;
}

/** Tells the overlay what the run has collected. */
export function refreshStats(_engine: Engine): void {}
