// Whether the player wants cinema bars above and below the picture; else each atmosphere has its own. Beside that choice
// he may watch the opening again.
import { platformBridge } from '../base/bridge';
import { storageKey } from '../base/config';
import { translate } from '../base/language';
import type { Engine } from '../run/engine';
import { settingsPageHook } from '../ui/settingsPageHook';
import './cinema.css';
import { hasOpening, replayOpening } from './films/opening';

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

function cinemaRender(engine: Engine, container: HTMLElement): void {
  const label = document.createElement('label');
  const box = document.createElement('input');
  box.type = 'checkbox';
  box.checked = cinemaPref() === 'on';
  box.addEventListener('change', () => {
    chosen = box.checked ? 'on' : 'off';
    platformBridge.storage.setItem(key, chosen);
    engine.sfx.play('ui_select');
  });
  label.append(box, ` 🎬 ${translate('Faixas de cinema')}`);
  container.replaceChildren(label);
  if (hasOpening()) container.append(openingButton(engine));
}

function openingButton(engine: Engine): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'watch-opening';
  button.textContent = `🎞 ${translate('Ver a abertura de novo')}`;
  button.addEventListener('click', () => replayOpening(engine));
  return button;
}
