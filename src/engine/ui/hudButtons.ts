// The buttons that a level brings with it, in the corners of the screen.
import { escapeHtml } from '../base/html';
import { keyLabel } from '../base/keyLabels';
import { pictureHtml } from './hudCounters';
import { layer } from './markup';
import { onFingerDown } from './pointers';
import { uiText } from './uiText';

/** A button of the level's `buttons` list. */
export interface LevelButtonDef {
  readonly id: string;
  /** The code of the key that does the same. */
  readonly key?: string;
  readonly label?: string;
  /** Pixel-art key. */
  readonly icon?: string;
  /** CSS colour; yellow when absent. */
  readonly color?: string;
  /** Top or bottom, left or right; `br` when absent. */
  readonly corner?: 'tl' | 'tr' | 'bl' | 'br';
}

/** A layer with the buttons. Each tells its id as soon as it is pressed. */
export function hudButtons(list: readonly LevelButtonDef[], onPress: (id: string) => void): HTMLElement {
  const buttons = layer('hud-buttons');
  const inCorner = new Map<string, number>();
  for (const { id, key, label, icon, color, corner = 'br' } of list) {
    const button = document.createElement('button');
    const place = inCorner.get(corner) ?? 0;
    inCorner.set(corner, place + 1);
    button.type = 'button';
    button.className = `hud-btn ${corner}`;
    button.style.setProperty('--place', String(place));
    if (color) button.style.setProperty('--c', color);
    // The key comes first and looks like one: an X at the end would seem to close something.
    button.innerHTML = [
      key && `<kbd>${uiText(keyLabel(key))}</kbd>`,
      icon && pictureHtml(icon),
      label && `<span>${escapeHtml(label)}</span>`,
    ]
      .filter(Boolean)
      .join('');
    onFingerDown(button, () => onPress(id));
    buttons.append(button);
  }
  return buttons;
}
