// The build's achievements as data, and the way to the desktop shell that keeps its own copy of them.
import gameAchievements from '@game/achievements.json';
import type { ConditionType } from './achievementConditions';
import { desktopShell } from './shells';

export interface AchievementCondition {
  /** A condition of a type that the engine doesn't know is never met. */
  readonly type: ConditionType | (string & {});
  /** Level id. */
  readonly level?: string;
  readonly count?: number;
  readonly seconds?: number;
  readonly percent?: number;
  /** Counter key. */
  readonly key?: string;
}

export interface AchievementDef {
  readonly id: string;
  /** Translation key. */
  readonly name: string;
  /** Translation key. */
  readonly description: string;
  /** An emoji or a pixel-art key. */
  readonly icon: string;
  /** Name and description stay secret until it is unlocked. */
  readonly hidden?: boolean;
  readonly condition: AchievementCondition;
}

/** The build's achievements in display order, read anew at every check. */
export const achievementDefs: { achievements: readonly AchievementDef[] } = gameAchievements;

export const desktopAchievementHook = {
  /** Unlocks the achievement in the desktop shell, where the page runs in one that offers it. */
  unlock(id: string): void {
    try {
      desktopShell()?.activateAchievement?.(id);
    } catch (error) {
      console.warn('[achievements] o aplicativo não registrou', id, error);
    }
  },
};
