// What the engine remembers of the game module in its slot.
import type { AchievementDef } from '../../base/achievements';

export type ModuleCall = 'idle' | 'begin' | 'update' | 'updateVisual';

export class ModuleSlot {
  /** The level names a module that is not there: it broke, or it never came. */
  failed = false;
  /** For how many seconds on end each call has gone wrong. */
  faults: Record<ModuleCall, number> = { idle: 0, begin: 0, update: 0, updateVisual: 0 };
  /** The first fault was told; the others would only repeat it. */
  warned = false;
  /** What the player hasn't been told yet. */
  readonly achieved: AchievementDef[] = [];
  /** Where the module has played loops. */
  readonly channels = new Set<string>();
  /** Takes back what came with the module. */
  clear: () => void = () => {};
}
