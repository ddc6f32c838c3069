// What a run collects beside hearts and colours: time, points, mana and what is switched on for a while.
import { numberOf } from '../level/values';
import type { Engine } from '../run/engine';
import { refreshElementHud } from '../run/menu/elementBridge';
import { AdventureState } from './adventureState';
import { readCounters, statList } from './stats';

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

/** The counters as they are in this tick; one list for all of them. */
const counters: number[] = [];

export function newRunState(): EngineRunState {
  return { time: 0, score: 0, mana: 0, combo: 0, comboT: 0, shield: false, magnetT: 0, danger: 0, cast: 0 };
}

/** The run state as a level starts with it. */
export function resetEngineState(engine: Engine): void {
  engine.eng = newRunState();
  engine.eng.time = numberOf(engine.comp('timer'), 'start', 0);
  engine.eng.mana = numberOf(engine.comp('spells'), 'mana', 0);
  engine.adventure = new AdventureState();
  engine.orbitPitch = 0;
  engine.swimmer.speedBonus = 0;
  engine.bullets.clearAll();
  engine.bossBar.hide();
}

/** Tells the overlay what the run has collected. */
export function refreshStats(engine: Engine): void {
  engine.ui.setStats(statList(engine));
  refreshElementHud(engine);
}

/** Does so when a counter has moved since the last tick. */
export function updateStats(engine: Engine): void {
  const { shown } = engine.adventure;
  readCounters(engine, counters);
  let changed = false;
  for (let i = 0; i < counters.length; i++) {
    const count = counters[i] ?? 0;
    changed ||= count !== shown[i];
    shown[i] = count;
  }
  if (changed) refreshStats(engine);
  // They also show what moves in every frame.
  else refreshElementHud(engine);
}
