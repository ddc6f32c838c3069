// The markup of what the top of the screen counts: hearts, colour gems, stars, and the level's own values.
import { escapeHtml } from '../base/html';
import { colorPowerNames, colorPowerPalette } from '../level/colorPowers';
import type { ColorPower } from '../level/definition';
import { actionGlyph, artUrl, glyphDevice, richPlainText, uiText } from './uiText';

/** A value that the level counts on the screen. */
export interface StatEntry {
  readonly id: string;
  /** A text, or `img:` and a pixel-art key. */
  readonly icon: string;
  readonly value: string;
  /** How full the bar is, from 0 to 1; absent: no bar. */
  readonly bar?: number;
  /** CSS colour; white when absent. */
  readonly color?: string;
  /** Drawn as a warning. */
  readonly warn?: boolean;
  /** The actions that spend it: their keys stand beside it, where there are keys. */
  readonly actions?: readonly string[];
}

export function heartsHtml(hp: number, max: number): string {
  return Array.from({ length: max }, (_, place) => pictureHtml('heart', place < hp ? '' : 'off')).join('');
}

/** Every colour power, those owned in colour, each with its key where there are keys. */
export function gemsHtml(owned: ReadonlySet<ColorPower>, active: ColorPower | undefined): string {
  const gems = colorPowerNames.map(color => {
    const { main, light } = colorPowerPalette[color];
    const classes = `gem${owned.has(color) ? ' got' : ''}${color === active ? ' on' : ''}`;
    const key = glyphDevice === 'touch' ? '' : `<small>${uiText(actionGlyph(color) ?? '')}</small>`;
    const picture = pictureHtml(`crystal_${color}`, owned.has(color) ? '' : 'off');
    return `<span class="${classes}" style="--c:${main};--l:${light}">${picture}${key}</span>`;
  });
  return gems.join('');
}

export function starsHtml(got: number, total: number): string {
  return `${pictureHtml('star')}${got}/${total}`;
}

/** How much of a finished level was found at best. Where nothing was, there may have been nothing to find. */
export function bestText(percent: number): string {
  return percent > 0 ? `${percent}%` : '✔';
}

/** Stars taken, and those still to take, as text; empty where there are none to take. */
export function starRow(stars: number, total: number): string {
  return total > 0 ? '★'.repeat(stars) + '☆'.repeat(Math.max(0, total - stars)) : '';
}

export function statHtml({ icon, value, bar, color, warn, actions = [] }: StatEntry): string {
  const picture = icon.startsWith('img:') ? pictureHtml(icon.slice(4)) : `<i>${escapeHtml(icon)}</i>`;
  const keys = glyphDevice === 'touch' ? [] : actions.map(action => richPlainText(`[@${action}]`));
  return `<span class="stat${warn ? ' warn' : ''}" style="--c:${cssColor(color)}">
    ${picture}${bar === undefined ? '' : barHtml(bar)}<b>${escapeHtml(value)}</b>${keys.join('')}</span>`;
}

function barHtml(share: number): string {
  const percent = Math.round(100 * Math.min(1, Math.max(0, share)));
  return `<span class="bar"><i style="width:${percent}%"></i></span>`;
}

/** The picture of a pixel-art key; nothing shows for a key without one. */
export function pictureHtml(key: string, classes = ''): string {
  return `<img class="${classes}" src="${escapeHtml(artUrl(key))}" alt="">`;
}

/** Only a colour may reach the style attribute. */
function cssColor(color = ''): string {
  return CSS.supports('color', color) ? escapeHtml(color) : '#fff';
}
