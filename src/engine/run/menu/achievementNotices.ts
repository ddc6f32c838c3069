// Tells the player what he has just achieved.
import type { AchievementDef } from '../../base/achievements';
import type { Engine } from '../engine';

/** Milliseconds between two achievements that came together. The element screens show one at a time. */
const achievementPause = 900;
const elementPause = 2500;

type Teller = Pick<Engine, 'eui' | 'farmOn' | 'sfx' | 'ui'>;

export function showAchievements({ eui, farmOn, sfx, ui }: Teller, list: readonly AchievementDef[]): void {
  if (list.length === 0) return;
  sfx.play('checkpoint', { pitch: 1.3 });
  for (const [i, achievement] of list.entries()) {
    // The farm lies over the element screens, but not over the overlay's notices.
    if (eui && !farmOn) setTimeout(() => eui.achievement(achievement), i * elementPause);
    else setTimeout(() => ui.achievementPopup(achievement), i * achievementPause);
  }
}
