// What the farm tells the engine.
import type { CounterMode } from '../../module';
import { farmHooks } from './farmHooks';
import { session } from './save/session';

/** The engine looks through all achievements and saves them at each report: too much for every single harvest. */
const countPauseMs = 1000;

/** Counted since the engine was last told. */
const counted = new Map<string, number>();

/** Counts towards the player's achievements, except on the farm of somebody else. */
export function reportAchievement(id: string, n = 1, mode: CounterMode = 'add'): void {
  if (session.visitId) return;
  if (mode === 'max') {
    achieve(id, n, mode);
    return;
  }
  if (counted.size === 0) setTimeout(reportCounted, countPauseMs);
  counted.set(id, (counted.get(id) ?? 0) + n);
}

/** Tells the engine now what else it hears once a second. */
export function reportCounted(): void {
  for (const [id, n] of counted) achieve(id, n, 'add');
  counted.clear();
}

function achieve(id: string, n: number, mode: CounterMode): void {
  try {
    farmHooks.achieve(id, n, mode);
  } catch (error) {
    console.warn('[farm] the achievement was not counted:', id, error);
  }
}
