// What each menu screen holds, as HTML.
import { escapeHtml } from '../base/html';
import { currentLanguage, translations } from '../base/language';
import { screensConfig } from './screensConfig';
import { iconHtml, uiText } from './uiText';

export type ScreenName = 'title' | 'levels' | 'achievements' | 'pause' | 'gameover' | 'complete';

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
  readonly hasNext: boolean;
  /** The campaign's last level was completed. */
  readonly finished: boolean;
  readonly stats: {
    readonly time: string;
    readonly crystals: string;
    readonly hits: string;
    readonly falls: string;
    readonly stars: string;
    readonly percent: string;
  };
}

/** A card of the achievements screen. */
export interface AchievementView {
  readonly name: string;
  readonly description: string;
  /** An emoji or a pixel-art key. */
  readonly icon: string;
  readonly hidden?: boolean;
  readonly unlocked: boolean;
}

/** What the screens tell about the game. */
export interface ScreenContent {
  readonly hasProgress: boolean;
  readonly levelList: readonly LevelListEntry[];
  readonly achievementList: readonly AchievementView[];
  readonly completeInfo: CompleteInfo;
}

export interface ScreenSpec {
  /** CSS colour over the 3D view. */
  readonly overlay: string;
  readonly html: string;
  /** The row of buttons: action and source text. */
  readonly buttons: readonly (readonly [action: string, text: string])[];
}

const builders: Record<ScreenName, (content: ScreenContent) => ScreenSpec> = {
  title({ hasProgress }) {
    const { title } = screensConfig;
    return {
      overlay: title.overlay,
      html: `<h1 class="logo">${uiText(title.logoLine1)}<small>${uiText(title.logoSmall)}</small>
        <b>${uiText(title.logoLine2)}</b></h1>
        ${title.tag && `<p class="tag">${uiText(title.tag)}</p>`}${languageRow()}`,
      buttons: [
        ['play', hasProgress ? title.buttonContinue : title.buttonPlay],
        ['levels', title.buttonLevels],
        ['achievements', title.buttonAchievements],
      ],
    };
  },

  levels({ levelList }) {
    const { levels } = screensConfig;
    return {
      overlay: levels.overlay,
      html: `${heading(levels.title)}<div class="level-list">${levelList.map(levelButton).join('')}</div>`,
      buttons: [['back', levels.back]],
    };
  },

  achievements({ achievementList }) {
    const { achievements } = screensConfig;
    const unlocked = achievementList.filter(view => view.unlocked).length;
    return {
      overlay: achievements.overlay,
      html: `${heading(achievements.title)}<p class="count">${unlocked} / ${achievementList.length}</p>
        <div class="ach-grid">${achievementList.map(achievementCard).join('')}</div>`,
      buttons: [['back', achievements.back]],
    };
  },

  pause() {
    const { pause } = screensConfig;
    return {
      overlay: pause.overlay,
      html: heading(pause.title),
      buttons: [
        ['resume', pause.resume],
        ['retry', pause.retry],
        ['menu', pause.menu],
      ],
    };
  },

  gameover() {
    const { gameover } = screensConfig;
    return {
      overlay: gameover.overlay,
      html: `${heading(gameover.title, gameover.titleColor)}<p class="subtitle">${uiText(gameover.subtitle)}</p>`,
      buttons: [
        ['retry', gameover.retry],
        ['menu', gameover.menu],
      ],
    };
  },

  complete({ completeInfo }) {
    const { complete } = screensConfig;
    const { hasNext, finished, stats } = completeInfo;
    const rows = [
      complete.statTime && statRow(complete.statTime, stats.time),
      complete.statCrystals && statRow(complete.statCrystals, stats.crystals),
      complete.statHits && statRow(complete.statHits, stats.hits),
      complete.statFalls && statRow(complete.statFalls, stats.falls),
      stats.stars && statRow(complete.statStars, stats.stars),
      statRow(complete.statPercent, stats.percent, 'main'),
    ];
    return {
      overlay: complete.overlay,
      html: `${heading(finished ? complete.titleFinal : complete.title, complete.titleColor)}
        ${finished ? `<p class="subtitle">${uiText(complete.subtitleFinal)}</p>` : ''}
        <dl class="stats">${rows.join('')}</dl>`,
      buttons: [
        ...(hasNext ? [['next', complete.next] as const] : []),
        ['retry', complete.retry],
        ['menu', complete.menu],
      ],
    };
  },
};

export function buildScreen(screen: ScreenName, content: ScreenContent): ScreenSpec {
  return builders[screen](content);
}

function heading(text: string, color?: string): string {
  return `<h2${color ? ` class="big" style="color: ${escapeHtml(color)}"` : ''}>${uiText(text)}</h2>`;
}

function languageRow(): string {
  const buttons = Object.entries(translations.languages).map(([code, name]) => {
    const state = code === currentLanguage() ? ' class="on"' : '';
    return `<button type="button" data-lang="${escapeHtml(code)}"${state}>${escapeHtml(name)}</button>`;
  });
  return `<div class="langs" title="${uiText('Idioma')}">${buttons.join('')}</div>`;
}

function levelButton(level: LevelListEntry): string {
  const { index, locked, done, percent } = level;
  const name = locked ? `🔒 ${uiText(screensConfig.levels.locked)}` : uiText(level.name);
  const score = locked ? '' : `<span class="score">${done ? `${percent}% ` : ''}${starRow(level)}</span>`;
  return `<button type="button" data-action="${index}" class="lvl${locked ? ' locked' : ''}${done ? ' done' : ''}"${
    locked ? ' disabled' : ''
  }><b>${index + 1}</b><span>${level.region ? `<small>${escapeHtml(level.region)}</small>` : ''}${name}</span>${score}</button>`;
}

function starRow({ stars, starsTotal }: LevelListEntry): string {
  return '★'.repeat(stars) + '☆'.repeat(Math.max(0, starsTotal - stars));
}

function achievementCard({ name, description, icon, hidden, unlocked }: AchievementView): string {
  const secret = hidden && !unlocked;
  return `<div class="ach-card${unlocked ? ' on' : ''}">${iconHtml(icon)}<div>
    <b>${secret ? '???' : uiText(name)}</b>${secret ? '' : `<p>${uiText(description)}</p>`}
    ${unlocked ? '' : `<small>${uiText(screensConfig.achievements.locked)}</small>`}</div></div>`;
}

function statRow(label: string, value: string, kind = ''): string {
  return `<div class="${kind}"><dt>${uiText(label)}</dt><dd>${escapeHtml(value)}</dd></div>`;
}
