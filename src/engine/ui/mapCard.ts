// What stands over the level map: the card of the chosen level, and how to find one's way.
import { escapeHtml } from '../base/html';
import { padLabel } from '../base/keyLabels';
import type { ColorPower } from '../level/definition';
import { bestText, pictureHtml, starRow } from './hudCounters';
import './mapCard.css';
import { layer, writeHtml } from './markup';
import { screensConfig } from './screensConfig';
import { glyphDevice, richUiText, uiText } from './uiText';

/** The level's name and region come translated. */
export interface MapInfo {
  /** From 1. */
  readonly n: number;
  readonly name: string;
  readonly region?: string;
  readonly locked: boolean;
  readonly done: boolean;
  readonly percent: number;
  readonly stars: number;
  readonly starsTotal: number;
  /** As it is shown; absent: never finished. */
  readonly bestTime?: string;
  /** The colour powers that the level asks for. */
  readonly crystals: readonly ColorPower[];
}

const mapActions = ['play', 'back', 'tutorial', 'list'] as const;
export type MapAction = (typeof mapActions)[number];

/** What starts the tutorial from the map. */
export const tutorialKeys = { keys: 'KeyT', pad: 'Pad3' } as const;

export class MapCard {
  private readonly card = layer('map-card');
  private readonly hint = layer('map-hint');
  private readonly corner = layer('map-corner');

  /** Fills the overlay of the map; `onAction` hears of the card's buttons. */
  constructor(
    private readonly map: HTMLElement,
    onAction: (action: MapAction) => void,
  ) {
    map.addEventListener('click', ({ target }) => {
      const button = target instanceof Element ? target.closest('button') : null;
      const action = mapActions.find(name => name === button?.dataset.map);
      if (action) onAction(action);
    });
  }

  show(info: MapInfo): void {
    if (!this.card.isConnected) {
      this.map.append(this.corner, this.card, this.hint);
      this.refresh();
    }
    this.card.classList.toggle('locked', info.locked);
    writeHtml(this.card, cardHtml(info));
  }

  /** The map also leads to the tutorial, where there is one. */
  set hasTutorial(on: boolean) {
    this.corner.classList.toggle('no-tutorial', !on);
  }

  /** Writes the hint and the corner's buttons for the player's device, in his language. */
  refresh(): void {
    const { mapHint, mapHintTouch } = screensConfig.levels;
    writeHtml(this.hint, richUiText(glyphDevice === 'touch' ? mapHintTouch : mapHint));
    const key = { keys: '<kbd>T</kbd>', pad: `<kbd>${uiText(padLabel(tutorialKeys.pad))}</kbd>`, touch: '' }[
      glyphDevice
    ];
    // The islands are a picture: whoever has them read to him chooses from the list.
    writeHtml(
      this.corner,
      `<button type="button" data-map="tutorial">${key}${uiText('Tutorial')}</button>
      <button type="button" data-map="list" class="unseen">${uiText('Lista de fases')}</button>`,
    );
  }
}

function cardHtml(info: MapInfo): string {
  const { n, name, region, locked } = info;
  const { levels } = screensConfig;
  const title = `<h3><b>${n}</b>${locked ? '???' : escapeHtml(name)}</h3>`;
  const back = `<button type="button" data-map="back">${uiText(levels.back)}</button>`;
  const play = `<button type="button" data-map="play" class="sel">${uiText(levels.play)}</button>`;
  return [
    region ? `<small>${escapeHtml(region)}</small>` : '',
    title,
    locked ? `<p>🔒 ${uiText(levels.lockedInfo)}</p>` : bestHtml(info),
    `<div class="map-buttons">${locked ? '' : play}${back}</div>`,
  ].join('');
}

function bestHtml({ done, percent, stars, starsTotal, bestTime, crystals }: MapInfo): string {
  const { levels } = screensConfig;
  const rows: [label: string, value: string][] = [];
  if (crystals.length > 0) rows.push([levels.need, crystals.map(color => pictureHtml(`crystal_${color}`)).join('')]);
  const starsHtml = starsTotal > 0 ? ` <i>${starRow(stars, starsTotal)}</i>` : '';
  rows.push([levels.best, `${done ? bestText(percent) : '—'}${starsHtml}`]);
  if (bestTime !== undefined) rows.push([levels.bestTime, escapeHtml(bestTime)]);
  return rows.map(([label, value]) => `<p><span>${uiText(label)}</span>${value}</p>`).join('');
}
