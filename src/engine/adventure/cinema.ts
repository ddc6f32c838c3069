// Whether the player wants cinema bars above and below the picture; else each atmosphere has its own.
import { platformBridge } from '../base/bridge';
import { storageKey } from '../base/config';
import { translate } from '../base/language';
import type { Engine } from '../run/engine';
import { settingsPageHook } from '../ui/settingsPageHook';

const key = storageKey('cinema');

/** Read once, since every frame asks for it. */
let chosen: string | undefined;
let section: ((container: HTMLElement) => void) | undefined;

/** `on`, `off`, or empty while the player has not chosen. */
export function cinemaPref(): string {
  chosen ??= platformBridge.storage.getItem(key) ?? '';
  return chosen;
}

/** Adds the choice to the settings, or takes it out. A module's own section stays. */
export function offerCinema(engine: Engine, on: boolean): void {
  if (on) {
    section ??= container => cinemaRender(engine, container);
    settingsPageHook.render ??= section;
  } else if (settingsPageHook.render === section) {
    settingsPageHook.render = undefined;
  }
}

function cinemaRender({ sfx }: Engine, container: HTMLElement): void {
  const label = document.createElement('label');
  const box = document.createElement('input');
  box.type = 'checkbox';
  box.checked = cinemaPref() === 'on';
  box.addEventListener('change', () => {
    chosen = box.checked ? 'on' : 'off';
    platformBridge.storage.setItem(key, chosen);
    sfx.play('ui_select');
  });
  label.append(box, ` 🎬 ${translate('Faixas de cinema')}`);
  container.replaceChildren(label);
}
