// The choices of the settings panel.
import { currentLanguage, setLanguage, translations } from '../../base/language';
import { pageQuery } from '../../base/query';
import { leavePage } from '../core/save/leavePage';
import { saveFarm } from '../core/save/saveFarm';
import { farmState } from '../core/save/state';
import { type AudioPrefs, audioPrefs, renderSoundButton, saveAudioPrefs } from '../core/sound';
import { graphicsPref, setGraphicsMode } from '../core/stage';
import { element } from './hud';
import { showToast } from './messages';

/**
 * The select and the box for animals take their state from what is stored before they listen. The
 * two sound boxes only get a listener here.
 */
export function wireSettings(): void {
  wireSound('sSfx', 'sfx');
  wireSound('sMus', 'music');
  const graphics = element('sGfx') as HTMLSelectElement;
  graphics.value = graphicsPref.mode;
  graphics.addEventListener('change', () => setGraphicsMode(graphics.value));
  wireWild();
  wireLanguage();
}

/** The page speaks one language from its start to its end. */
function wireLanguage(): void {
  const select = element('langSel') as HTMLSelectElement;
  // The options have to stand before the value is set: a select can't take a value for which it
  // has no option.
  for (const [code, name] of Object.entries(translations.languages)) select.add(new Option(name, code));
  select.value = currentLanguage();
  select.addEventListener('change', () => {
    setLanguage(select.value);
    // The address would decide again.
    const query = pageQuery();
    // Asked before `lang` is deleted, or it would be false each time. From `farm=sitio&lang=en`
    // the page goes on with `farm=sitio`; without `lang` no query is handed over.
    const isAsked = query.has('lang');
    query.delete('lang');
    leavePage(isAsked ? String(query) : undefined);
  });
}

/** Whether animals may come for what is ripe. */
function wireWild(): void {
  const box = element('sWild') as HTMLInputElement;
  // Only a stored `false` unticks the box: a farm that has no choice yet counts as allowing
  // animals.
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
    // The new value goes in first, since the two calls below get no argument that would tell them
    // of it.
    audioPrefs[part] = box.checked;
    saveAudioPrefs();
    renderSoundButton();
  });
}
