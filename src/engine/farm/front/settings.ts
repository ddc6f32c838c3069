// The choices of the settings panel.
import { type AudioPrefs, audioPrefs, renderSoundButton, saveAudioPrefs } from '../core/sound';
import { graphicsPref, setGraphicsMode } from '../core/stage';
import { element } from './hud';

export function wireSettings(): void {
  wireSound('sSfx', 'sfx');
  wireSound('sMus', 'music');
  const graphics = element('sGfx') as HTMLSelectElement;
  graphics.value = graphicsPref.mode;
  graphics.addEventListener('change', () => setGraphicsMode(graphics.value));
}

function wireSound(id: string, part: keyof AudioPrefs): void {
  const box = element(id) as HTMLInputElement;
  box.addEventListener('change', () => {
    audioPrefs[part] = box.checked;
    saveAudioPrefs();
    renderSoundButton();
  });
}
