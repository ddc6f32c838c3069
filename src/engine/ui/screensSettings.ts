// The settings screen: the keys and pad buttons of every action, and what is saved.
import { actionList, type BindingDevice, inputBindings, keyLabel, padLabel } from '../base/bindings';
import { connectedPads } from '../base/gamepads';
import { escapeHtml } from '../base/html';
import { currentLanguage, translate } from '../base/language';
import type { VolumeSettings } from '../base/sound';
import type { ScreenSpec } from './screens';
import { screensConfig } from './screensConfig';
import { headingHtml, type ScreenButton, screenButton, textHtml } from './screensMarkup';
import './screensSettings.css';
import { uiText } from './uiText';

/** What the save box tells. */
export interface SaveInfo {
  /** Milliseconds. */
  readonly savedAt?: number;
  /**
   * Shown with `levelsTotal` as a fraction: 3 and 12 give `3/12`.
   */
  readonly levelsDone: number;
  readonly levelsTotal: number;
  readonly stars: number;
  /** The game has stars to find. */
  readonly hasStars: boolean;
  readonly achievements: number;
  readonly achievementsTotal: number;
  /**
   * When true, the box shows a single notice instead of its rows, and `buildSettings` leaves out
   * the reset button, so the counts aren't shown.
   */
  readonly empty: boolean;
}

/** An action that waits for its new key or pad button. */
export interface Capture {
  readonly device: BindingDevice;
  readonly action: string;
}

/**
 * Everything the screen needs from its caller. Without `saveInfo` both the save box and the reset
 * button are missing; without `volume` the sound box is.
 */
export interface SettingsContent {
  readonly saveInfo: SaveInfo | undefined;
  /** The next press of the reset button erases. */
  readonly resetArmed: boolean;
  readonly capturing: Capture | undefined;
  /** How loud music and effects are; nothing before the settings first open. */
  readonly volume?: Readonly<VolumeSettings>;
}

/** More rows than this stand in two columns where there is room. */
const longestColumn = 10;

/** Bindings of an action that its button shows. */
const bindingsShown = 2;

/**
 * Builds the whole screen as markup from its argument and from the bindings, pads and language of
 * the moment. Nothing is remembered between calls, so a change of any of them shows only after
 * another call.
 */
export function buildSettings({ saveInfo, resetArmed, capturing, volume }: SettingsContent): ScreenSpec {
  const { controls } = screensConfig;
  const buttons: ScreenButton[] = [screenButton(controls, 'restore', 'restore')];
  if (saveInfo && !saveInfo.empty) {
    // The second argument stays `reset` whether armed or not; only the third one and `danger`
    // change with the first press.
    buttons.push({ ...screenButton(controls, 'reset', resetArmed ? 'resetConfirm' : 'reset'), danger: resetArmed });
  }
  return {
    overlay: controls.overlay,
    html: `${headingHtml(controls, 'title')}<div class="settings" data-layout="settings">
      ${volume ? soundBox(volume) : ''}${bindingsBox(capturing)}${saveInfo ? saveBox(saveInfo) : ''}</div>`,
    buttons: [...buttons, screenButton(controls, 'back', 'back')],
  };
}

/** The action's label in the settings, translated. */
export function actionLabel(action: string): string {
  // `??` replaces only a missing entry by the action's own id. An entry with an empty text stays
  // empty, and `bindingsBox` relies on that to leave the action out.
  return translate(screensConfig.controls[`a_${action}`] ?? action);
}

/** The name of a key or pad button, translated; a dash for none. */
export function codeLabel(device: BindingDevice, code: string | undefined): string {
  if (code === undefined) return '—';
  return translate(device === 'pad' ? padLabel(code) : keyLabel(code));
}

/**
 * The first word is both the member of `VolumeSettings` to read and a part of the buttons'
 * `data-action`, so the two must stay the same.
 */
const channels = [
  // channel, label
  ['music', 'Música'],
  ['fx', 'Efeitos'],
] as const;

/**
 * The buttons only carry the channel and the direction, as in `volume:music:-1`; the size of a
 * step isn't decided here.
 */
function soundBox(volume: Readonly<VolumeSettings>): string {
  const rows = channels.map(([channel, label]) => {
    const step = (way: number, sign: string): string =>
      `<button type="button" data-action="volume:${channel}:${way}" aria-label="${uiText(label)} ${sign}">${sign}</button>`;
    // Rounding hides the errors of binary fractions: 0.29 times 100 is slightly less than 29, and
    // would otherwise be printed with all its decimals.
    const percent = Math.round(100 * volume[channel]);
    return `<div class="channel"><span>${uiText(label)}</span>${step(-1, '−')}<b>${percent}%</b>${step(1, '+')}</div>`;
  });
  return `<div class="box sound" data-layout="sound">${rows.join('')}</div>`;
}

function bindingsBox(capturing: Capture | undefined): string {
  const { controls } = screensConfig;
  const actions = actionList.filter(action => actionLabel(action) !== '');
  // 11 actions split into 6 and 5, the odd one going to the left. With 10 the first slice takes
  // them all, and the empty second one is filtered out below so that no table has a head alone.
  const middle = actions.length > longestColumn ? Math.ceil(actions.length / 2) : actions.length;
  const columns = [actions.slice(0, middle), actions.slice(middle)].filter(column => column.length > 0);
  const head = `<b></b>${textHtml(controls, 'keyboard', 'b')}${textHtml(controls, 'pad', 'b')}`;
  const tables = columns.map(column => {
    const rows = column.map(action => bindingRow(action, capturing));
    return `<div class="binds">${head}${rows.join('')}</div>`;
  });
  // An empty `extraInfo` adds no paragraph, while the line about the pad is there either way.
  return `<div class="box bindings" data-layout="bindings"><div class="columns">${tables.join('')}</div>
    <div class="notes">${controls.extraInfo && textHtml(controls, 'extraInfo', 'p')}${padLine()}</div></div>`;
}

/**
 * Gives three neighbouring elements without a wrapper: label, keys, pad button. They match the
 * three elements of `head` in number and order, so a new column has to be added in both places.
 */
function bindingRow(action: string, capturing: Capture | undefined): string {
  const buttons = (['keys', 'pad'] as const).map(device => {
    // Device and action must both match, so while a key is awaited the pad button of the same
    // action still shows its bindings.
    const waits = capturing?.device === device && capturing.action === action;
    return `<button type="button" data-action="bind:${device}:${action}" class="bind${waits ? ' capturing' : ''}">${
      waits ? uiText(screensConfig.controls[device === 'pad' ? 'pressPad' : 'pressKey']) : keyCaps(device, action)
    }</button>`;
  });
  return `<span data-field="a_${action}">${escapeHtml(actionLabel(action))}</span>${buttons.join('')}`;
}

/**
 * An action without an entry and one with an empty list both end as an empty string, which `||`
 * turns into the dash. Bindings beyond `bindingsShown` are left out without a sign.
 */
function keyCaps(device: BindingDevice, action: string): string {
  const codes = (inputBindings[device][action] ?? []).slice(0, bindingsShown);
  return codes.map(code => `<kbd>${escapeHtml(codeLabel(device, code))}</kbd>`).join(' ') || '—';
}

function padLine(): string {
  const { controls } = screensConfig;
  // Undefined means that no pad is connected. A pad whose id stands wholly in parentheses gives an
  // empty name, and still counts as connected.
  const name = padName();
  if (name === undefined) return `<p class="pad-line">🎮 ${textHtml(controls, 'padNone')}</p>`;
  return `<p class="pad-line">🎮 ${textHtml(controls, 'padOn')} <b>${escapeHtml(name)}</b></p>`;
}

/** The first pad's name without what its driver adds in parentheses. */
function padName(): string | undefined {
  // An id like `Pad (Vendor: 12)` becomes `Pad`; the trim takes away the space that stood before
  // the parenthesis.
  return connectedPads()[0]
    ?.id.replace(/\([^)]*\)/g, '')
    .trim();
}

/**
 * The rows are built in any case but used only when the save isn't empty. A game without stars
 * contributes an empty string, which vanishes in the join.
 */
function saveBox(info: SaveInfo): string {
  const { controls } = screensConfig;
  const rows = [
    saveRow('saveLast', savedTime(info.savedAt)),
    saveRow('saveLevels', `${info.levelsDone}/${info.levelsTotal}`),
    info.hasStars ? saveRow('saveStars', `★ ${info.stars}`) : '',
    saveRow('saveAchievements', `${info.achievements}/${info.achievementsTotal}`),
  ];
  return `<div class="box save" data-layout="save">${textHtml(controls, 'saveTitle', 'h3')}
    ${info.empty ? textHtml(controls, 'saveEmpty', 'p') : `<dl>${rows.join('')}</dl>`}</div>`;
}

/**
 * Escapes the value itself, so callers pass plain text and not markup.
 */
function saveRow(label: 'saveLast' | 'saveLevels' | 'saveStars' | 'saveAchievements', value: string): string {
  return `<div>${textHtml(screensConfig.controls, label, 'dt')}<dd>${escapeHtml(value)}</dd></div>`;
}

/**
 * Compares with undefined, so a time of 0 would still be printed. Without a time the row stays,
 * with nothing beside its label.
 */
function savedTime(savedAt: number | undefined): string {
  if (savedAt === undefined) return '';
  const language = currentLanguage();
  // The date and time follow the language of the game, not that of the browser, but the time zone
  // is the device's own.
  return new Date(savedAt).toLocaleString(language === 'zh' ? 'zh-CN' : language, {
    dateStyle: 'short',
    timeStyle: 'short',
  });
}
