// The home screen: every game of the app, and how far the child has come in each.
import { htmlText } from '../base/htmlText';
import type { AnimalCalcGame } from './game';
import { calcIcon } from './icons';
import { type CalcOp, calcAccentColor, calcOpColors, calcOpLabels, calcOpSymbols, calcOps } from './operations';
import { writePage } from './page';
import { backButton, hero, starsRow } from './parts';
import { img } from './pictures';
import { skill, tierOf } from './progress';
import { persist } from './save';
import { render } from './screens';
import { followMute, sfxOk } from './sounds';
import { calcTierRanges, stepLevel } from './tiers';

const tierCount = calcTierRanges.length;

export function renderHome(game: AnimalCalcGame): void {
  const { save } = game;
  const mergeStars = Math.max(0, ...starsOf(game, key => key.startsWith('merge:')));
  const total = starsOf(game, () => true).reduce((sum, stars) => sum + stars, 0);
  const top = `${wayOut(game) ? backButton() : ''}
    <span class="ac-tag">★ ${total}</span>
    <p class="ac-bubble">${htmlText('Vamos contar?')}</p>
    <span class="ac-corner">
      <button class="ac-round ${save.sound ? '' : 'off'}" data-act="sound" aria-label="${htmlText('som')}" aria-pressed="${save.sound}">${calcIcon(save.sound ? 'speaker' : 'mute')}</button>
      <button class="ac-round" data-act="gear" data-hold aria-label="${htmlText('adultos')}">${calcIcon('gear')}</button>
    </span>`;
  const merge = htmlText('Merge matemático');
  const calculator = htmlText('Calculadora');
  writePage(
    game,
    `<div class="ac-screen home">
      ${hero(top)}
      <button class="ac-pill merge" data-act="merge" aria-label="${merge}">${calcIcon('trophy')}<span>${merge}</span>${starsRow(mergeStars)}</button>
      <main class="ac-games">
        <h1>${calcIcon('pad')}${htmlText('Jogos matemáticos')}</h1>
        ${calcOps.map(op => rowHtml(game, op)).join('')}
      </main>
      <button class="ac-pill calculator" data-act="free" aria-label="${calculator}">${calcIcon('calc')}<span>${calculator}</span></button>
    </div>`,
    calcAccentColor,
  );
}

function starsOf({ save }: AnimalCalcGame, wanted: (key: string) => boolean): number[] {
  return Object.entries(save.stars).flatMap(([key, stars]) => (wanted(key) ? stars : []));
}

function rowHtml(game: AnimalCalcGame, op: CalcOp): string {
  const label = htmlText(calcOpLabels[op]);
  const tier = tierOf(game, op);
  const ticks = Array.from({ length: tierCount - 1 }, (_, k) => `<i style="--k: ${k + 1}"></i>`).join('');
  const start = `data-act="start" data-op="${op}" aria-label="${label}"`;
  return `<section class="ac-row" style="--op: ${calcOpColors[op]}">
    <button class="ac-scene" ${start} tabindex="-1">${sceneHtml(op)}</button>
    <button class="ac-label" ${start} tabindex="-1">${label}</button>
    <div class="ac-level ${game.save.manual[op] ? 'manual' : ''}">
      <button data-act="lvdn" data-op="${op}" aria-label="-">‹</button>
      <span class="ac-bar" style="--max: ${skill(game, op).max}; --tier: ${tier}; --tiers: ${tierCount}">${ticks}</span>
      <button data-act="lvup" data-op="${op}" aria-label="+">›</button>
    </div>
    <button class="ac-go" ${start}>${calcIcon('play')}${starsRow(game.save.stars[`${op}:${tier}`] ?? 0)}</button>
  </section>`;
}

/** What the operation does, told by animals. */
function sceneHtml(op: CalcOp): string {
  const sign = `<b>${calcOpSymbols[op]}</b>`;
  switch (op) {
    case 'count':
      return img('rabbit').repeat(3);
    case 'add':
      return img('bear') + sign + img('panda');
    case 'sub':
      return `${img('pig')}<span class="ac-cell gone">${img('pig')}<b>✕</b></span>`;
    case 'mul':
      return `${img('duck')}${sign}<b>3</b>`;
    case 'div':
      return `${img('cow')}${sign}<b>2</b>`;
  }
}

/** Whether home leads somewhere: one has come through a door, unless the app is the whole game. */
export function wayOut({ host }: AnimalCalcGame): boolean {
  return host.levelNo() !== 1;
}

export function chooseLevel(game: AnimalCalcGame, op: CalcOp, direction: 'down' | 'up'): void {
  const { save } = game;
  save.manual[op] = stepLevel(skill(game, op), save.manual[op] ?? 0, direction);
  persist(save);
  render(game);
}

export function toggleSound(game: AnimalCalcGame): void {
  game.save.sound = !game.save.sound;
  persist(game.save);
  followMute(game);
  render(game);
  sfxOk(game);
}
