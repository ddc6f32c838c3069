// How texts reach the overlay: translated, escaped, and with key references drawn as the keys of the player's device.
import { artUrls } from '../base/art';
import { inputBindings, keyLabel, padLabel } from '../base/bindings';
import { gameConfig } from '../base/config';
import { escapeHtml } from '../base/html';
import { translate } from '../base/language';
import type { DeviceKind } from '../module';

const touchGlyphs = new Map([
  ['left', '◀'],
  ['right', '▶'],
  ['jump', '⤒'],
  ['ascend', '⤒'],
  ['descend', '⤓'],
  ['dash', '»'],
  ['attack', '⚔\ufe0e'],
  ['special', '✹'],
  ['rotateLeft', '⟲'],
  ['rotateRight', '⟳'],
  ['interact', '✋'],
  ['green', '●'],
  ['blue', '●'],
  ['red', '●'],
  ['yellow', '●'],
  ['pause', 'II'],
  ['confirm', '●'],
  ['back', '✕'],
]);

/** The device whose keys the texts show. */
export let glyphDevice: DeviceKind = 'keys';

export function setGlyphDevice(kind: DeviceKind): void {
  glyphDevice = kind;
}

/** A source text, translated, as HTML; `{version}` becomes the game's version. */
export function uiText(text: string): string {
  return escapeHtml(translate(text)).replaceAll('{version}', escapeHtml(gameConfig.version ?? '0.1.0'));
}

/** A source text as HTML, translated and with its key references drawn. */
export function richUiText(text: string): string {
  return keyGlyphMarkup(uiText(text));
}

/** A translated text as HTML, with `[@jump]` as the key cap of that action and `[Shift]` as a plain one. */
export function richPlainText(text: string): string {
  return keyGlyphMarkup(escapeHtml(text));
}

function keyGlyphMarkup(html: string): string {
  return html.replace(/\[@(\w+)\]|\[([^\]@]+)\]/g, (reference, action?: string, key?: string) => {
    if (action === undefined) return `<kbd>${key}</kbd>`;
    const glyph = actionGlyph(action);
    if (glyph === undefined) return reference;
    return `<kbd class="kbd-${glyphDevice} k-${action}">${uiText(glyph)}</kbd>`;
  });
}

/** What the player presses for the action on the current device; nothing for an unknown action. */
export function actionGlyph(action: string): string | undefined {
  if (glyphDevice === 'touch') return touchGlyphs.get(action);
  // Menus go back by fixed keys, whatever the action is bound to, and tools change by others.
  if (action === 'back') return glyphDevice === 'pad' ? 'B' : 'Esc';
  if (action === 'tool') return glyphDevice === 'pad' ? 'LB' : 'Tab';
  const codes = inputBindings[glyphDevice][action];
  if (!codes) return undefined;
  const [code] = codes;
  if (code === undefined) return '—';
  return glyphDevice === 'pad' ? padLabel(code) : keyLabel(code);
}

/** The address of a pixel-art key's picture; empty for a key without one. */
export function artUrl(key: string): string {
  return artUrls[key] ?? '';
}

/** The picture of a pixel-art key, or the icon itself when it is an emoji. */
export function iconHtml(icon: string): string {
  const url = artUrl(icon);
  return url ? `<img src="${escapeHtml(url)}" alt="">` : `<span class="emo">${escapeHtml(icon)}</span>`;
}
