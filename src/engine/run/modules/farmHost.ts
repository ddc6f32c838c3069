// Hands the page over to the farm: the engine stands still beneath it from then on.
import { type AdPauseControl, platformBridge } from '../../base/bridge';
import type { ProgressStore } from '../../base/progress';
import type { ComponentRecord } from '../../level/definition';
import type { AchievementCard, FarmHooks, RunFarm } from '../../module';
import type { Engine } from '../engine';
import { startFailed } from '../startFailed';
import { showBanner, showRewarded } from './hooks';

export function setupFarm(engine: Engine, farm: ComponentRecord, runFarm: RunFarm): void {
  const { container, progress, sfx, ui } = engine;
  engine.farmOn = true;
  ui.show();
  ui.showHud(false);
  // The farm pauses its own loop; only the sound is the engine's to stop.
  const control: AdPauseControl = {
    pause: () => sfx.setExternalMute('ad', true),
    resume: () => sfx.setExternalMute('ad', false),
  };
  layFarmOver(container, farm, runFarm, farmHooks(progress, control));
}

/** Starts the farm above the container, of which only the notices stay to be seen. */
export function layFarmOver(container: HTMLElement, farm: ComponentRecord, runFarm: RunFarm, hooks: FarmHooks): void {
  const root = document.getElementById('farm-root') ?? document.body.appendChild(document.createElement('div'));
  // The title opens again beneath the farm, where the keyboard must not reach its buttons.
  container.inert = true;
  // Only the notices rise above the farm. A fixed container would hold them down.
  container.classList.add('under-farm');
  container.style.position = 'absolute';
  runFarm(root, farm, hooks).catch(startFailed);
}

export function farmHooks(progress: ProgressStore, control: AdPauseControl): FarmHooks {
  const { name, rewarded, storage } = platformBridge;
  let tell = (_achievement: AchievementCard): void => {};
  return {
    adsReal: name === 'crazygames' || ((name === 'admob' || name === 'y8') && rewarded !== undefined),
    adsNone: name === 'gamepix' || (name === 'y8' && rewarded === undefined),
    adsTry: name === 'adsense',
    store: name === 'crazygames' ? storage : undefined,
    gameplay: on => platformBridge.gameplay(on),
    happytime: () => platformBridge.happytime(),
    onMute: listener => platformBridge.onMute(listener),
    rewarded: () => showRewarded(control),
    achieve(id, n, mode) {
      for (const achievement of progress.bump(id, n, mode)) tell(achievement);
    },
    onAchieved(show) {
      tell = show;
    },
    banner: showBanner,
  };
}
