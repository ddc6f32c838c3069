// When the page may sound, and when it has to be quiet.
import { platformBridge } from '../base/bridge';
import type { SoundManager } from '../base/sound';

/** `wantsFiles` is asked at each press: without files there are only the synthesized effects. */
export function listenForSound(sfx: SoundManager, wantsFiles: () => boolean): void {
  platformBridge.onMute(muted => sfx.setExternalMute('platform', muted));
  document.addEventListener('visibilitychange', () => sfx.setExternalMute('hidden', document.hidden));
  // Some browsers let sound start only when the finger leaves the screen.
  for (const press of ['keydown', 'pointerdown', 'pointerup']) {
    window.addEventListener(press, () => sfx.unlock(wantsFiles()));
  }
}
