// What each menu screen holds, as HTML.
import { escapeHtml } from '../base/html';
import { currentLanguage, translations } from '../base/language';
import { colorPowerNames, colorPowerPalette } from '../level/colorPowers';
import type { StatTexts } from '../module';
import { gameTilesHtml } from './gameTiles';
import { bestText, starRow } from './hudCounters';
import { screenConfigFor, screensConfig } from './screensConfig';
import { buttonHtml, headingHtml, type ScreenButton, screenButton, screenPictureHtml, textHtml } from './screensMarkup';
import type { ScreenButtonDef } from './screensRecord';
import { buildSettings, type SettingsContent } from './screensSettings';
import { iconHtml, richUiText, uiText } from './uiText';

/** A row of the level list. */
export interface LevelListEntry {
  /** Position in the campaign, from 0. */
  readonly index: number;
  /** Source text. */
  readonly name: string;
  /** Translated. */
  readonly region?: string;
  readonly locked: boolean;
  readonly done: boolean;
  readonly percent: number;
  readonly stars: number;
  readonly starsTotal: number;
}

/** What the level-complete card tells, as texts ready to show. */
export interface CompleteInfo {
  /** Where its first button leads: on to another level, or back to the hub. */
  readonly next?: 'level' | 'hub';
  /** The campaign's last level was completed. */
  readonly finished: boolean;
  /** What the level has won for later ones, as texts ready to show. */
  readonly won?: readonly string[];
  /** A number that says nothing of the level is empty. The labels are source texts, in the place of the game's usual ones. */
  readonly stats: Required<StatTexts> & { readonly labels?: StatTexts };
}

/** A card of the achievements screen. */
export interface AchievementView {
  /** Source texts. */
  readonly name: string;
  readonly description: string;
  /** An emoji or a pixel-art key. */
  readonly icon: string;
  readonly hidden?: boolean;
  readonly unlocked: boolean;
}

/** What the screens tell about the game. */
export interface ScreenContent extends SettingsContent {
  readonly hasProgress: boolean;
  /** The level lies behind a door of the hub, to which the player goes back. */
  readonly isVisit: boolean;
  /** The level that lists this one among others; empty for none. */
  readonly listedIn: string;
  /** The level stands in a row with others. */
  readonly hasRow: boolean;
  readonly levelList: readonly LevelListEntry[];
  readonly achievementList: readonly AchievementView[];
  readonly completeInfo: CompleteInfo;
}

export interface ScreenSpec {
  /** CSS colour over the 3D view. */
  readonly overlay: string;
  /** CSS colour of the big heading. */
  readonly titleColor?: string;
  readonly html: string;
  readonly buttons: readonly ScreenButton[];
}

const plainOverlay = 'rgba(0,0,0,.7)';

const builders: Readonly<Record<string, (content: ScreenContent) => ScreenSpec>> = {
  title({ hasProgress }) {
    const { title } = screensConfig;
    const squares = colorPowerNames.map(color => `<i style="background: ${colorPowerPalette[color].main}"></i>`);
    return {
      overlay: title.overlay,
      html: `<div class="logo" data-layout="logo">${screenPictureHtml(title.image, 'class="logo-tiri"')}
        <h1>${textHtml(title, 'logoLine1')} ${textHtml(title, 'logoSmall', 'small')}<br>
          ${textHtml(title, 'logoLine2', 'b')}</h1>
        ${title.showColorSquares ? `<div class="squares" data-layout="squares">${squares.join('')}</div>` : ''}</div>
        ${title.tag && textHtml(title, 'tag', 'p', 'class="tag" data-layout="tag"')}${languageRow()}`,
      buttons: [
        screenButton(title, 'play', hasProgress ? 'buttonContinue' : 'buttonPlay'),
        screenButton(title, 'levels', 'buttonLevels'),
        screenButton(title, 'achievements', 'buttonAchievements'),
        ...plannedButton('community', title.communityEnabled, 'buttonCommunity'),
        ...plannedButton('editor', title.editorEnabled, 'buttonEditor'),
      ],
    };
  },

  levels({ levelList }) {
    const { levels } = screensConfig;
    return {
      overlay: levels.overlay,
      html: `${headingHtml(levels, 'title')}
        <div class="level-list" data-layout="list">${levelList.map(levelButton).join('')}</div>`,
      buttons: [screenButton(levels, 'back', 'back')],
    };
  },

  controls: buildSettings,

  achievements({ achievementList }) {
    const { achievements } = screensConfig;
    const unlocked = achievementList.filter(view => view.unlocked).length;
    return {
      overlay: achievements.overlay,
      html: `${headingHtml(achievements, 'title')}
        <p class="count" data-layout="count">${unlocked} / ${achievementList.length}</p>
        <div class="ach-grid" data-layout="grid">${achievementList.map(achievementCard).join('')}</div>`,
      buttons: [screenButton(achievements, 'back', 'back')],
    };
  },

  pause({ hasRow, isVisit, listedIn }) {
    const { pause } = screensConfig;
    return {
      overlay: pause.overlay,
      html: headingHtml(pause, 'title'),
      buttons: [
        screenButton(pause, 'resume', 'resume'),
        listedIn ? { action: 'retry', label: 'Recomeçar', field: '' } : screenButton(pause, 'retry', 'retry'),
        screenButton(pause, 'controls', 'settings'),
        ...(hasRow ? [{ action: 'row', label: 'Fases', field: '' }] : []),
        ...(listedIn ? [{ action: `level:${listedIn}`, label: 'Jogos', field: '' }] : []),
        screenButton(pause, 'menu', isVisit && pause.leave ? 'leave' : 'menu'),
      ],
    };
  },

  /** What a choice needs could not be downloaded. */
  offline() {
    return {
      overlay: plainOverlay,
      html: `<p class="subtitle">${uiText('Não foi possível carregar esta parte do jogo. Confira a sua conexão e tente de novo.')}</p>`,
      buttons: [
        { action: 'again', label: 'Tentar de novo', field: '' },
        screenButton(screensConfig.controls, 'back', 'back'),
      ],
    };
  },

  gameover({ isVisit }) {
    const { gameover, pause } = screensConfig;
    const { image, imageGray, imageRotate, overlay, titleColor } = gameover;
    return {
      overlay,
      titleColor,
      html: `${screenPictureHtml(image, `class="picture${imageGray ? ' gray' : ''}" style="rotate: ${imageRotate}deg"`)}
        ${headingHtml(gameover, 'title', 'big')}
        ${textHtml(gameover, 'subtitle', 'p', 'class="subtitle" data-layout="subtitle"')}`,
      buttons: [
        screenButton(gameover, 'retry', 'retry'),
        isVisit && pause.leave ? screenButton(pause, 'menu', 'leave') : screenButton(gameover, 'menu', 'menu'),
      ],
    };
  },

  complete({ completeInfo }) {
    const { complete } = screensConfig;
    const { finished, next, stats, won = [] } = completeInfo;
    const { overlay, image, titleColor } = complete;
    const { labels = {} } = stats;
    const rows = [
      ...plainStats.map(([stat, label]) =>
        stats[stat] && (labels[stat] || complete[label]) ? statRow(label, stats[stat], labels[stat]) : '',
      ),
      stats.stars && statRow('statStars', stats.stars, labels.stars),
      stats.percent && statRow('statPercent', stats.percent, labels.percent, 'main'),
    ];
    return {
      overlay,
      titleColor,
      html: `${screenPictureHtml(image, 'class="picture"')}${headingHtml(complete, finished ? 'titleFinal' : 'title', 'big')}
        ${finished ? textHtml(complete, 'subtitleFinal', 'p', 'class="subtitle" data-layout="subtitle"') : ''}
        ${won.map(text => `<p class="won">${escapeHtml(text)}</p>`).join('')}
        <dl class="stats" data-layout="stats">${rows.join('')}</dl>`,
      buttons: [
        ...(next ? [nextButton(finished, next === 'hub')] : []),
        screenButton(complete, 'retry', 'retry'),
        screenButton(complete, 'menu', 'menu'),
      ],
    };
  },
};

/** After the last level comes its end. */
function nextButton(finished: boolean, leaves: boolean): ScreenButton {
  const { complete } = screensConfig;
  if (finished) return { action: 'next', label: 'Continuar', field: '' };
  return screenButton(complete, 'next', leaves && complete.leave ? 'leave' : 'next');
}

/** A name without a screen gives a way back. */
export function buildScreen(screen: string, content: ScreenContent): ScreenSpec {
  const build = Object.hasOwn(builders, screen) ? builders[screen] : undefined;
  return build?.(content) ?? customScreen(screen);
}

/** The screen's row of buttons: the configured ones, else its own. */
export function buttonRow(screen: string, { buttons }: ScreenSpec): string {
  const section = screenConfigFor(screen);
  const configured = section?.buttons;
  // A custom screen always has a way out.
  const own = !configured || (configured.length === 0 && screen.startsWith('custom:'));
  const row = own ? buttons : configured.map(configuredButton);
  const hasTiles = section !== undefined && 'games' in section && section.games;
  return (hasTiles ? row.filter(({ icon }) => !icon) : row).map(buttonHtml).join('');
}

/** The title's way to the settings, unless the configuration sets the title's buttons itself. */
export function cornerButton(): string {
  const { title } = screensConfig;
  if (title.buttons) return '';
  return `<button type="button" class="corner-btn" data-action="controls" title="${uiText(title.buttonSettings)}">⚙
    ${textHtml(title, 'buttonSettings')}</button>`;
}

function configuredButton({ action, icon, label, target }: ScreenButtonDef, place: number): ScreenButton {
  return { action: target ? `${action}:${target}` : action, label, icon, field: `buttons.${place}.label` };
}

/** The button of what the game may have one day; until then it says so, or is left out. */
function plannedButton(
  action: 'community' | 'editor',
  enabled: boolean,
  field: 'buttonCommunity' | 'buttonEditor',
): ScreenButton[] {
  const { title } = screensConfig;
  if (!enabled && title.hideComingSoon) return [];
  return [screenButton(title, enabled ? action : `${action}-soon`, field)];
}

function customScreen(screen: string): ScreenSpec {
  const buttons = [screenButton(screensConfig.controls, 'back', 'back')];
  if (!screen.startsWith('custom:')) return { overlay: plainOverlay, html: '', buttons };
  const name = screen.slice('custom:'.length);
  const custom = screensConfig.custom[name];
  if (!custom) return { overlay: plainOverlay, html: `<h2>${escapeHtml(name)}?</h2>`, buttons };
  const { games, image, overlay, text, title } = custom;
  return {
    overlay,
    html: `${screenPictureHtml(image, 'class="picture"')}${title && headingHtml(custom, 'title')}
      ${text && `<p class="custom-text" data-layout="text" data-field="text">${richUiText(text)}</p>`}
      ${games ? gameTilesHtml((custom.buttons ?? []).map(configuredButton)) : ''}`,
    buttons,
  };
}

function languageRow(): string {
  const buttons = Object.entries(translations.languages).map(([code, name]) => {
    const state = code === currentLanguage() ? ' class="on"' : '';
    return `<button type="button" data-lang="${escapeHtml(code)}"${state}>${escapeHtml(name)}</button>`;
  });
  return `<div class="langs" data-layout="langs" title="${uiText('Idioma')}">${buttons.join('')}</div>`;
}

function levelButton(level: LevelListEntry): string {
  const { index, locked, done, percent, stars, starsTotal } = level;
  const name = locked ? `🔒 ${textHtml(screensConfig.levels, 'locked')}` : uiText(level.name);
  const score = locked
    ? ''
    : `<span class="score">${done ? `${bestText(percent)} ` : ''}${starRow(stars, starsTotal)}</span>`;
  return `<button type="button" data-action="${index}" class="lvl${locked ? ' locked' : ''}${done ? ' done' : ''}"${
    locked ? ' disabled' : ''
  }><b>${index + 1}</b><span>${level.region ? `<small>${escapeHtml(level.region)}</small>` : ''}${name}</span>${score}</button>`;
}

function achievementCard({ name, description, icon, hidden, unlocked }: AchievementView): string {
  const secret = hidden && !unlocked;
  return `<div class="ach-card${unlocked ? ' on' : ''}">${iconHtml(icon)}<div>
    <b>${secret ? '???' : uiText(name)}</b>${secret ? '' : `<p>${uiText(description)}</p>`}
    ${unlocked ? '' : textHtml(screensConfig.achievements, 'locked', 'small')}</div></div>`;
}

/** These show only under a label. */
const plainStats = [
  ['time', 'statTime'],
  ['crystals', 'statCrystals'],
  ['hits', 'statHits'],
  ['falls', 'statFalls'],
] as const;

type StatLabel = (typeof plainStats)[number][1] | 'statStars' | 'statPercent';

function statRow(label: StatLabel, value: string, ownLabel?: string, classes = ''): string {
  const heading = ownLabel ? `<dt>${uiText(ownLabel)}</dt>` : textHtml(screensConfig.complete, label, 'dt');
  return `<div class="${classes}">${heading}<dd>${escapeHtml(value)}</dd></div>`;
}
