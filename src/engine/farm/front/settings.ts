// The choices of the settings panel.
import { saveFarm } from '../core/save/saveFarm';
import { farmState } from '../core/save/state';
import { type AudioPrefs, audioPrefs, renderSoundButton, saveAudioPrefs } from '../core/sound';
import { graphicsPref, setGraphicsMode } from '../core/stage';
import { element } from './hud';
import { showToast } from './messages';

export function wireSettings(): void {
  wireSound('sSfx', 'sfx');
  wireSound('sMus', 'music');
  const graphics = element('sGfx') as HTMLSelectElement;
  graphics.value = graphicsPref.mode;
  graphics.addEventListener('change', () => setGraphicsMode(graphics.value));
  wireWild();
}

/** Whether animals may come for what is ripe. */
function wireWild(): void {
  const box = element('sWild') as HTMLInputElement;
  box.checked = farmState.wildOn !== false;
  box.addEventListener('change', () => {
    farmState.wildOn = box.checked;
    saveFarm();
    showToast(box.checked ? '🦊 Bichos selvagens podem aparecer' : '🌿 Natureza tranquila: sem bichos selvagens');
  });
}

function wireSound(id: string, part: keyof AudioPrefs): void {
  const box = element(id) as HTMLInputElement;
  box.addEventListener('change', () => {
    audioPrefs[part] = box.checked;
    saveAudioPrefs();
    renderSoundButton();
  });
}
