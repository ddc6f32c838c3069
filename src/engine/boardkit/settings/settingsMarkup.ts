// What the board games' settings page shows.

import { artUrls } from '../../base/art';
import { type BindingDevice, inputBindings } from '../../base/bindings';
import { boardStatsOf } from '../../base/boardStats';
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { currentLanguage } from '../../base/language';
import { codeLabel } from '../../ui/screensSettings';
import type { SettingsPageHost } from '../../ui/settingsPageHook';
import { boardPrefs, longestName } from '../prefs';
import { type BindRow, chosenLabel, type FootButton, type SettingsRow } from './settingsRows';

export interface Capture {
  readonly device: BindingDevice;
  readonly action: string;
}

export interface SettingsView {
  readonly host: SettingsPageHost;
  readonly rows: readonly SettingsRow[];
  /** The row in focus, and which of a binding's two buttons. */
  readonly focus: number;
  readonly device: BindingDevice;
  readonly capture: Capture | undefined;
  /** The next press of the reset button erases. */
  readonly armed: boolean;
}

/** Bindings of an action that its button shows. */
const bindingsShown = 2;

const volumeBars = 10;

export function settingsHtml(view: SettingsView): string {
  const { host, rows } = view;
  const { texts } = host;
  const row = (kinds: readonly SettingsRow['kind'][]): string =>
    rows.map((entry, i) => (kinds.includes(entry.kind) ? rowHtml(view, entry, i) : '')).join('');
  const king = artUrls.icone_rei_claro;
  return `<div class="bg-set-head">${king ? `<img src="${escapeHtml(king)}" alt="">` : ''}
      <h2>${htmlText(texts.title || 'Configurações')}</h2></div>
    <div class="bg-set-cols">
      <section><h3>${htmlText('JOGO')}</h3>${row(['name', 'choice', 'volume'])}</section>
      <section><h3>${htmlText('CONTROLES')}</h3>
        <div class="bg-set-row bg-set-titles"><span></span><b>${htmlText(texts.keyboard || 'Teclado')}</b>
        <b>${htmlText(texts.pad || 'Controle')}</b></div>${row(['bind'])}<p>${padHtml(host)}</p></section>
    </div>
    ${scoresHtml(host)}<div class="bg-set-foot">${footHtml(view)}</div>`;
}

function rowHtml(view: SettingsView, row: SettingsRow, i: number): string {
  const on = i === view.focus ? ' on' : '';
  const line = (label: string, content: string): string =>
    `<div class="bg-set-row${on}" data-row="${i}"><span>${label}</span>${content}</div>`;
  switch (row.kind) {
    case 'name': {
      const name = escapeHtml(boardPrefs().name);
      const field = `<input type="text" maxlength="${longestName}" value="${name}" placeholder="${htmlText('Jogador')}">`;
      return line(htmlText('Seu nome'), field);
    }
    case 'choice':
      return line(htmlText(row.label), arrowsHtml(`<b>${htmlText(chosenLabel(row))}</b>`));
    case 'volume': {
      const bright = Math.round(view.host.volume.get()[row.key] * volumeBars);
      const bar = `${'■'.repeat(bright)}<i>${'■'.repeat(volumeBars - bright)}</i>`;
      return line(htmlText(row.label), arrowsHtml(`<b class="bg-set-bar">${bar}</b>`));
    }
    case 'bind':
      return line(htmlText(row.label), bindHtml(view, row, 'keys', on) + bindHtml(view, row, 'pad', on));
    case 'button':
      return '';
  }
}

function arrowsHtml(value: string): string {
  return `<span class="bg-set-value"><button type="button" tabindex="-1" data-step="-1">◀</button>${value}
    <button type="button" tabindex="-1" data-step="1">▶</button></span>`;
}

function bindHtml(
  { capture, device: chosen, host }: SettingsView,
  row: BindRow,
  device: BindingDevice,
  on: string,
): string {
  const { action } = row;
  const waits = capture?.action === action && capture.device === device;
  const codes = (inputBindings[device][action] ?? []).slice(0, bindingsShown);
  const caps = codes.map(code => `<kbd>${escapeHtml(codeLabel(device, code))}</kbd>`).join('');
  const asks = htmlText(host.texts[device === 'keys' ? 'pressKey' : 'pressPad'] ?? '');
  const classes = `${on && chosen === device ? 'on' : ''}${waits ? ' waits' : ''}`;
  return `<button type="button" tabindex="-1" data-device="${device}" class="${classes}">${waits ? asks : caps || '—'}</button>`;
}

/** A gamepad's name comes from its maker. */
function padHtml({ texts }: SettingsPageHost): string {
  const more = texts.extraInfo ? `${htmlText(texts.extraInfo)}<br>` : '';
  const name = connectedPad()?.id.replaceAll(/\s*\([^)]*\)/g, '');
  if (name === undefined) return `${more}🎮 ${htmlText(texts.padNone ?? '')}`;
  return `${more}🎮 ${htmlText(texts.padOn ?? '')} ${escapeHtml(name)}`;
}

/** A page that embeds the game may forbid gamepads; asking then throws. */
function connectedPad(): Gamepad | undefined {
  try {
    return navigator.getGamepads().find(pad => pad?.connected) ?? undefined;
  } catch {
    return undefined;
  }
}

function scoresHtml({ summary, texts }: SettingsPageHost): string {
  const { achievements, achievementsTotal } = summary();
  const matches = (game: string): string => {
    const { losses, played, wins } = boardStatsOf(game);
    return played > 0 ? `${wins}·${losses}` : '—';
  };
  const scores: readonly (readonly [value: string | number, icon: string, label: string])[] = [
    [matches('chess'), '♚', 'Xadrez'],
    [matches('checkers'), '⛀', 'Damas'],
    [matches('ludo'), '🎲', 'Ludo'],
    [boardStatsOf('journey').wins, '🧀', 'Jornada do Rato'],
    [boardStatsOf('puzzles').wins, '🧩', 'Enigmas resolvidos'],
    [`${achievements}/${achievementsTotal}`, '🏆', texts.saveAchievements || 'Conquistas'],
  ];
  const cells = scores.map(
    ([value, icon, label]) => `<div><b>${value}</b><small>${icon} ${htmlText(label)}</small></div>`,
  );
  return `<div class="bg-set-score">${cells.join('')}</div>`;
}

function footHtml({ armed, focus, host, rows }: SettingsView): string {
  const { texts } = host;
  const { savedAt } = host.summary();
  const locale = currentLanguage() === 'zh' ? 'zh-CN' : currentLanguage();
  const time = new Intl.DateTimeFormat(locale, { dateStyle: 'short', timeStyle: 'short' });
  const labels: Readonly<Record<FootButton, string>> = {
    back: texts.back || 'Voltar',
    restore: texts.restore || 'Restaurar teclas',
    reset: (armed ? texts.resetConfirm : texts.reset) ?? '',
  };
  const saved = `<span>${htmlText(texts.saveLast || 'Último save')}: ${savedAt ? escapeHtml(time.format(savedAt)) : '—'}</span>`;
  return rows
    .map((row, i) => {
      if (row.kind !== 'button') return '';
      const classes = `${row.name}${i === focus ? ' on' : ''}${armed && row.name === 'reset' ? ' armed' : ''}`;
      const button = `<button type="button" tabindex="-1" data-row="${i}" class="${classes}">${htmlText(labels[row.name])}</button>`;
      return row.name === 'back' ? button + saved : button;
    })
    .join('');
}
