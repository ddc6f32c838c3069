// The page of a game that is a farm and nothing else. The engine never comes to it, only what the farm asks of one.
import { type AchievementDef, achievementDefs } from '../base/achievements';
import { preloadArt } from '../base/art';
import { InputManager } from '../base/input';
import { ProgressStore } from '../base/progress';
import { SoundManager } from '../base/sound';
import type { ComponentRecord } from '../level/definition';
import type { RunFarm } from '../module';
import type { GameUi } from '../ui/gameUi';
import { showAchievements } from './menu/achievementNotices';
import { farmHooks, layFarmOver } from './modules/farmHost';
import { listenForSound } from './soundEvents';

export function openFarmPage(container: HTMLElement, farm: ComponentRecord, runFarm: RunFarm): void {
  const input = new InputManager();
  const progress = new ProgressStore();
  progress.followOtherTabs();
  const sfx = new SoundManager();
  // The farm has sounds of its own; this one is for the chime of an achievement.
  listenForSound(sfx, () => false);

  let overlay: Promise<GameUi> | undefined;
  const tell = async (achieved: readonly AchievementDef[]): Promise<void> => {
    overlay ??= openOverlay(container);
    const ui = await overlay;
    ui.setDevice(input.device);
    showAchievements({ eui: undefined, farmOn: true, sfx, ui }, achieved);
  };
  const hooks = farmHooks(sfx, (id, n, mode) => {
    const achieved = progress.bump(id, n, mode);
    if (achieved.length > 0) tell(achieved).catch((error: unknown) => console.warn('[farm] no notice:', error));
  });
  layFarmOver(container, farm, runFarm, hooks);
}

/** Nobody needs it before he has achieved something. */
async function openOverlay(container: HTMLElement): Promise<GameUi> {
  const { GameUi } = await import('../ui/gameUi');
  // Only a game with pictures in place of emojis needs any.
  if (achievementDefs.achievements.some(({ icon }) => /^\w+$/.test(icon))) await preloadArt();
  return new GameUi(container);
}
