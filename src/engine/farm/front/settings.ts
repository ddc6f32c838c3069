// The choices of the settings panel.
import { currentLanguage, setLanguage, translations } from '../../base/language';
import { leavePage, saveFarm } from '../core/saveFarm';
import { type AudioPrefs, audioPrefs, renderSoundButton, saveAudioPrefs } from '../core/sound';
import { graphicsPref, setGraphicsMode } from '../core/stage';
import { farmState } from '../core/state';
import { byId, showToast } from './hud';

export function wireSettings(): void {
  wireSound('sSfx', 'sfx');
  wireSound('sMus', 'music');
  wireBox('sWild', farmState.wildOn !== false, on => {
    farmState.wildOn = on;
    saveFarm();
    showToast(on ? '🦊 Bichos selvagens podem aparecer' : '🌿 Natureza tranquila: sem bichos selvagens');
  });
  wireChoice('sGfx', graphicsPref.mode, setGraphicsMode);
  wireLanguages();
}

function wireSound(id: string, part: keyof AudioPrefs): void {
  wireBox(id, audioPrefs[part], on => {
    audioPrefs[part] = on;
    saveAudioPrefs();
    renderSoundButton();
  });
}

function wireBox(id: string, on: boolean, choose: (on: boolean) => void): void {
  const box = byId(id);
  if (!(box instanceof HTMLInputElement)) return;
  box.checked = on;
  box.addEventListener('change', () => choose(box.checked));
}

function wireChoice(id: string, value: string, choose: (value: string) => void): void {
  const choice = byId(id);
  if (!(choice instanceof HTMLSelectElement)) return;
  choice.value = value;
  choice.addEventListener('change', () => choose(choice.value));
}

function wireLanguages(): void {
  const options = Object.entries(translations.languages).map(([code, name]) => new Option(name, code));
  byId('langSel')?.replaceChildren(...options);
  wireChoice('langSel', currentLanguage(), code => {
    saveFarm();
    setLanguage(code);
    leavePage();
  });
}
