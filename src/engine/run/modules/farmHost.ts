// Hands the page over to the farm: the engine stands still beneath it from then on.
import { type AdPauseControl, platformBridge } from '../../base/bridge';
import type { ComponentRecord } from '../../level/definition';
import type { FarmHooks, RunFarm } from '../../module';
import type { Engine } from '../engine';
import { showBanner, showRewarded } from './hooks';

export function setupFarm(engine: Engine, farm: ComponentRecord, runFarm: RunFarm): void {
  const root = document.getElementById('farm-root') ?? document.body.appendChild(document.createElement('div'));
  engine.farmOn = true;
  engine.ui.show();
  engine.ui.showHud(false);
  // The title opens again beneath the farm, where the keyboard must not reach its buttons.
  engine.container.inert = true;
  // Only the notices rise above the farm. A fixed container would hold them down.
  engine.container.classList.add('under-farm');
  engine.container.style.position = 'absolute';
  runFarm(root, farm, farmHooks(engine)).catch((error: unknown) => console.warn('[farm] did not start:', error));
}

function farmHooks(engine: Engine): FarmHooks {
  const { name, rewarded, storage } = platformBridge;
  // The farm pauses its own loop; only the sound is the engine's to stop.
  const control: AdPauseControl = {
    pause: () => engine.sfx.setExternalMute('ad', true),
    resume: () => engine.sfx.setExternalMute('ad', false),
  };
  return {
    adsReal: name === 'crazygames' || ((name === 'admob' || name === 'y8') && rewarded !== undefined),
    adsNone: name === 'gamepix' || (name === 'y8' && rewarded === undefined),
    adsTry: name === 'adsense',
    store: name === 'crazygames' ? storage : undefined,
    gameplay: on => platformBridge.gameplay(on),
    happytime: () => platformBridge.happytime(),
    onMute: listener => platformBridge.onMute(listener),
    rewarded: () => showRewarded(control),
    achieve: (id, n, mode) => engine.showAchievements(engine.progress.bump(id, n, mode)),
    banner: showBanner,
  };
}
