// What the element screens tell about the player: the last run, his achievements, and how far he has come.
import { escapeHtml } from '../base/html';
import { translate } from '../base/language';
import type { ElementScreens } from './elementScreens';
import { picture, pressable } from './elementScreensBuild';
import type { AchievementView } from './screens';
import { iconHtml, uiText } from './uiText';

export interface GameOverInfo {
  readonly lights: number;
  readonly seconds: number;
  readonly record: boolean;
  /** A translated line of its own, or the empty text. */
  readonly extra: string;
}

/** The player's entry for the leaderboard: one for each run. */
export interface ScoreEntryForm {
  /** What he has typed as his name. */
  name?: string;
  /** How sending it went, as the button shows it. Empty while it is on its way, absent before. */
  sent?: string;
}

/** An achievement with the way to it. */
export interface AchievementProgress extends AchievementView {
  /** Nothing for one that is not counted. */
  readonly have?: number;
  readonly need: number;
}

/** An element of the level choice. */
export interface LevelTooth {
  /** Translated. */
  readonly name: string;
  readonly state: 'done' | 'open' | 'locked';
}

const longestName = 16;
const namelessPlayer = 'Fish';

export function fillGameOver(stats: HTMLElement, screens: ElementScreens): void {
  const { editing, host } = screens;
  const { bestLights, bestTime } = host.records();
  const { extra, lights, record, seconds } = screens.lastGameOver;
  const lines = [
    `<div>${say('LIGHTS: {n}', lights)}<small>${say('BEST {n}', bestLights)}</small></div>`,
    `<div>${say('LIFE TIME: {n}s', seconds)}<small>${say('BEST {n}', `${bestTime}s`)}</small></div>`,
    extra && `<div class="extra">${escapeHtml(extra)}</div>`,
    record ? `<div class="record">${uiText('NEW RECORD!')}</div>` : '',
  ];
  stats.innerHTML = lines.join('');
  if (host.leaderboard.enabled && lights > 0 && !editing) stats.append(nameRow(screens));
}

/** Where the player sends his score under a name. */
function nameRow(screens: ElementScreens): HTMLElement {
  const { host, scoreEntry } = screens;
  const row = document.createElement('form');
  row.className = 'name-row';
  const name = document.createElement('input');
  name.maxLength = longestName;
  name.placeholder = translate('Your name');
  name.value = scoreEntry.name ?? host.leaderboard.playerName();
  name.addEventListener('input', () => {
    scoreEntry.name = name.value;
  });
  const send = pressable(screens, 'btn', () => {
    host.sound('click');
    sendScore(name.value.trim() || namelessPlayer, screens);
  });
  // Enter in the name presses it too.
  send.type = 'submit';
  send.textContent = scoreEntry.sent || translate('SEND');
  send.disabled = scoreEntry.sent !== undefined;
  row.addEventListener('submit', event => event.preventDefault());
  row.append(name, send);
  return row;
}

async function sendScore(name: string, screens: ElementScreens): Promise<void> {
  const { host, scoreEntry } = screens;
  scoreEntry.sent = '';
  screens.fillGameOver();
  const taken = await host.leaderboard.submit(name).catch(() => false);
  scoreEntry.sent = taken ? '✓' : '✗';
  // By now the player may be typing his name for another run.
  if (scoreEntry === screens.scoreEntry) screens.fillGameOver();
}

export function fillAchievementStats(stats: HTMLElement, { host }: ElementScreens): void {
  const { bestLights, bestTime, deaths, totalLights } = host.records();
  const all = host.achievements();
  const columns = [
    [`${all.filter(({ unlocked }) => unlocked).length}/${all.length}`, 'UNLOCKED'],
    [bestLights, 'BEST LIGHTS'],
    [`${bestTime}s`, 'BEST TIME'],
    [totalLights, 'TOTAL LIGHTS'],
    [deaths, 'DEATHS'],
  ] as const;
  stats.innerHTML = columns
    .map(([value, label]) => `<div><b>${value}</b><small>${uiText(label)}</small></div>`)
    .join('');
}

export function fillAchievementList(list: HTMLElement, { host }: ElementScreens): void {
  list.innerHTML = host.achievements().map(achievementHtml).join('');
}

function achievementHtml(achievement: AchievementProgress): string {
  const { description, hidden, icon, name, unlocked } = achievement;
  const secret = hidden && !unlocked;
  return `<div class="ach${unlocked ? ' on' : ''}">${iconHtml(unlocked ? icon : '🔒')}<div>
    <b>${secret ? '???' : uiText(name)}</b><p>${secret ? '' : uiText(description)}</p>
    ${unlocked ? '' : progressHtml(achievement)}</div></div>`;
}

function progressHtml({ have, need }: AchievementProgress): string {
  if (have === undefined || need <= 1) return '';
  const percent = Math.min(100, Math.round((have / need) * 100));
  return `<div class="bar"><i style="width: ${percent}%"></i></div><small>${Math.min(have, need)} / ${need}</small>`;
}

/** The levels to choose from, drawn as teeth. */
export function fillTeeth(map: HTMLElement, screens: ElementScreens, screen: string): void {
  const { host } = screens;
  const marks = { done: '✔ ', open: '', locked: '🔒 ' };
  const teeth = host.levels().map(({ name, state }, i) => {
    const press = (): void => {
      host.sound('click');
      host.onAction(`level:${i}`, screen);
    };
    const tooth = pressable(screens, `tooth-lv ${state}`, press, true);
    const number = document.createElement('b');
    number.textContent = String(i + 1);
    const label = document.createElement('small');
    label.textContent = marks[state] + name;
    tooth.append(picture(`map_tooth_${state}`) ?? '🦷', number, label);
    return tooth;
  });
  map.replaceChildren(...teeth);
}

function say(text: string, n: string | number): string {
  return escapeHtml(translate(text, { n }));
}
