// What the settings page shows, as markup.
import { type BindingDevice, inputBindings } from '../../base/bindings';
import { connectedPads } from '../../base/gamepads';
import { escapeHtml } from '../../base/html';
import { htmlText } from '../../base/htmlText';
import { currentLanguage } from '../../base/language';
import { codeLabel } from '../../ui/screensSettings';
import type { SettingsPageHost } from '../../ui/settingsPageHook';
import {
  type BindRow,
  chosenLabel,
  type FootButton,
  type SettingsContent,
  type SettingsRow,
  type SettingsScore,
} from './settingsRows';

export interface Capture {
  readonly device: BindingDevice;
  readonly action: string;
}

export interface SettingsView {
  readonly content: SettingsContent;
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
  const { content, host, rows } = view;
  const { texts } = host;
  const row = (kinds: readonly SettingsRow['kind'][]): string =>
    rows.map((entry, i) => (kinds.includes(entry.kind) ? rowHtml(view, entry, i) : '')).join('');
  const picture = content.picture();
  return `<div class="bg-set-head">${picture ? `<img src="${escapeHtml(picture)}" alt="">` : ''}
      <h2>${htmlText(texts.title || 'Configurações')}</h2></div>
    <div class="bg-set-cols">
      <section><h3>${htmlText('JOGO')}</h3>${row(['name', 'choice', 'volume'])}</section>
      <section><h3>${htmlText('CONTROLES')}</h3>
        <div class="bg-set-row bg-set-titles"><span></span><b>${htmlText(texts.keyboard || 'Teclado')}</b>
        <b>${htmlText(texts.pad || 'Controle')}</b></div>${row(['bind'])}<p>${padHtml(host)}</p></section>
    </div>
    ${scoresHtml(view)}<div class="bg-set-foot">${footHtml(view)}</div>`;
}

function rowHtml(view: SettingsView, row: SettingsRow, i: number): string {
  const { content } = view;
  const on = i === view.focus ? ' on' : '';
  const line = (label: string, content: string): string =>
    `<div class="bg-set-row${on}" data-row="${i}"><span>${label}</span>${content}</div>`;
  switch (row.kind) {
    case 'name': {
      const name = escapeHtml(String(content.read(row.key)));
      const field = `<input type="text" enterkeyhint="done" maxlength="${content.longestName}" value="${name}" placeholder="${htmlText(row.placeholder)}">`;
      return line(htmlText(row.label), field);
    }
    case 'choice':
      return line(htmlText(row.label), arrowsHtml(`<b>${htmlText(chosenLabel(row, content))}</b>`));
    case 'volume': {
      const bright = Math.round(view.host.volume.get()[row.key] * volumeBars);
      const bar = `${'■'.repeat(bright)}<i>${'■'.repeat(volumeBars - bright)}</i>`;
      return line(htmlText(row.label), arrowsHtml(`<b class="bg-set-bar">${bar}</b>`));
    }
    case 'bind':
      return line(htmlText(row.label), bindHtml(view, row, 'keys') + bindHtml(view, row, 'pad'));
    case 'button':
      return '';
  }
}

function arrowsHtml(value: string): string {
  return `<span class="bg-set-value"><button type="button" tabindex="-1" data-step="-1">◀</button>${value}
    <button type="button" tabindex="-1" data-step="1">▶</button></span>`;
}

function bindHtml({ capture, device: chosen, host }: SettingsView, row: BindRow, device: BindingDevice): string {
  const { action } = row;
  const waits = capture?.action === action && capture.device === device;
  const codes = (inputBindings[device][action] ?? []).slice(0, bindingsShown);
  const caps = codes.map(code => `<kbd>${escapeHtml(codeLabel(device, code))}</kbd>`).join('');
  const asks = htmlText(host.texts[device === 'keys' ? 'pressKey' : 'pressPad'] ?? '');
  const classes = `${chosen === device ? 'col' : ''}${waits ? ' cap' : ''}`;
  return `<button type="button" tabindex="-1" data-device="${device}" class="${classes}">${waits ? asks : caps || '—'}</button>`;
}

/** A gamepad's name comes from its maker. */
function padHtml({ texts }: SettingsPageHost): string {
  const more = texts.extraInfo ? `${htmlText(texts.extraInfo)}<br>` : '';
  // Browsers add numbers in parentheses, which may hold others.
  const name = connectedPads()[0]
    ?.id.replace(/\(.*\)/s, ' ')
    .trim();
  if (name === undefined) return `${more}🎮 ${htmlText(texts.padNone ?? '')}`;
  return `${more}🎮 ${htmlText(texts.padOn ?? '')} <b>${escapeHtml(name)}</b>`;
}

/** Matches won and lost. */
export function matchesText({ losses, played, wins }: Readonly<Record<'played' | 'wins' | 'losses', number>>): string {
  return played > 0 ? `${wins}·${losses}` : '—';
}

function scoresHtml({ content, host }: SettingsView): string {
  const { achievements, achievementsTotal } = host.summary();
  const scores: readonly SettingsScore[] = [
    ...content.scores(),
    [`${achievements}/${achievementsTotal}`, content.achievementsIcon, host.texts.saveAchievements || 'Conquistas'],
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
      const danger = row.name === 'reset' ? ` danger${armed ? ' armed' : ''}` : '';
      const classes = `${row.name}${danger}${i === focus ? ' on' : ''}`;
      const button = `<button type="button" tabindex="-1" data-row="${i}" class="${classes}">${htmlText(labels[row.name])}</button>`;
      return row.name === 'back' ? button + saved : button;
    })
    .join('');
}
