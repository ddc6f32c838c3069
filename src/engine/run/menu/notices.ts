// What the overlay tells about the run.
import { refreshStats } from '../../adventure/runState';
import type { AchievementDef } from '../../base/achievements';
import type { Engine } from '../engine';
import { starsNeeded } from '../load/loading';

/** Milliseconds between two achievements that came together. The element screens show one at a time. */
const achievementPause = 900;
const elementPause = 2500;

export function showAchievements({ eui, farmOn, sfx, ui }: Engine, list: readonly AchievementDef[]): void {
  if (list.length === 0) return;
  sfx.play('checkpoint', { pitch: 1.3 });
  for (const [i, achievement] of list.entries()) {
    // The farm lies over the element screens, but not over the overlay's notices.
    if (eui && !farmOn) setTimeout(() => eui.achievement(achievement), i * elementPause);
    else setTimeout(() => ui.achievementPopup(achievement), i * achievementPause);
  }
}

export function refreshHud(engine: Engine): void {
  const { avatar, hp, maxHp, starsGot, starsTotal, ui, unlocked, world } = engine;
  const { activeColor } = world.state;
  ui.setStars(starsGot.size, starsTotal, starsNeeded(engine));
  ui.setHearts(hp, engine.has('health') ? maxHp : 0);
  ui.setGems(unlocked, activeColor);
  refreshStats(engine);
  avatar.setColor(activeColor);
}
