// The panel in which the player chooses how the fight looks to him.
import { htmlText } from '../../base/htmlText';
import { translate } from '../../base/language';
import {
  type ColorBlind,
  type ColorChoice,
  type StrikeVisual,
  strikeColorBlind,
  strikeToneChoices,
  strikeVisualChoices,
  strikeVisualDefaults,
} from '../looks/visual';

/**
 * Produces the settings panel as markup and connects its controls to the settings object. The
 * buttons carry their choice in data attributes, which the click handler reads back and writes
 * straight into that shared object. The callback then tells the caller whether the markup must be
 * made again or has been adjusted in place.
 */
const palettes = [
  ['off', 'Desligado'],
  ['protan', 'Protanopia'],
  ['deutan', 'Deuteranopia'],
  ['tritan', 'Tritanopia'],
] as const;

/**
 * Each choice names both a list of offered colours and the field of the settings that holds the
 * chosen one.
 */
const colorRows: readonly (readonly [choice: ColorChoice, title: string])[] = [
  ['enemy', 'Contorno inimigo'],
  ['ally', 'Contorno aliado'],
  ['cross', 'Mira'],
  ['tracer', 'Traçantes'],
];

export function visualHtml(visual: StrikeVisual): string {
  const tones = strikeToneChoices.map(([name, tone]) => {
    return `<button type="button" data-tone="${tone}" class="${isTone(visual, tone) ? 'on' : ''}">${htmlText(name)}</button>`;
  });
  const blind = palettes.map(([id, name]) => {
    return `<button type="button" data-cb="${id}" class="${id === visual.cb ? 'on' : ''}">${htmlText(name)}</button>`;
  });
  const colors = colorRows.map(([choice, title]) => {
    // An empty colour stands for the weapon's own: it gets no background and shows words instead
    // of a swatch.
    const swatches = strikeVisualChoices[choice].map(color => {
      const label = color || translate('Da arma');
      const look = color ? ` style="background:${color}"` : '';
      return `<button type="button" data-color="${choice}" data-v="${color}" title="${label}" aria-label="${label}"
        class="zq-swatch${color === visual[choice] ? ' on' : ''}"${look}>${color ? '' : htmlText('Da arma')}</button>`;
    });
    return `<div class="zq-row"><h3>${htmlText(title)}</h3><div class="zq-swatches">${swatches.join('')}</div></div>`;
  });
  return `<div class="g-card"><header><h2>${htmlText('Visual')}</h2></header>
    <div class="zq-row"><h3>${htmlText('Tom do cenário')}</h3><div class="g-choice">${tones.join('')}</div>
    <label><input type="range" min="0" max="1" step="0.05" value="${visual.tone}" aria-label="${translate('Tom do cenário')}">
    <output>${percent(visual.tone)}</output></label></div>
    <div class="zq-row"><h3>${htmlText('Daltonismo')}</h3><div class="g-choice">${blind.join('')}</div></div>${colors.join('')}
    <div class="g-row"><button type="button" class="g-button" data-act="reset">${htmlText('Restaurar padrão')}</button>
    <button type="button" class="g-button primary" data-act="close">${htmlText('Fechar')}</button></div></div>`;
}

function percent(tone: number): string {
  return `${Math.round(100 * tone)}%`;
}

function isTone({ tone }: StrikeVisual, value: number): boolean {
  // The slider moves in steps of 0.05, so a tolerance of 0.01 lights a button for its own step and
  // not for the neighbour: 0.35 matches 0.355 but not 0.4.
  return Math.abs(tone - value) < 0.01;
}

/** `onChange` tells whether the panel has to be written anew. */
export function bindVisual(card: HTMLElement, visual: StrikeVisual, onChange: (isNew: boolean) => void): void {
  card.addEventListener('click', ({ target }) => {
    // Starting from the nearest button lets a click on something inside it count. Outside a button
    // all fields are undefined and nothing happens.
    const {
      cb,
      color,
      tone,
      v = '',
    } = (target instanceof Element && target.closest<HTMLElement>('button')?.dataset) || {};
    if (tone !== undefined) visual.tone = Number(tone);
    else if (cb !== undefined) Object.assign(visual, { cb }, strikeColorBlind[cb as ColorBlind]);
    else if (color !== undefined) {
      visual[color as ColorChoice] = v;
      // A hand-picked outline departs from the palette, so the palette is switched off; crosshair
      // and tracer colours leave it on.
      if (color === 'enemy' || color === 'ally') visual.cb = 'off';
    } else return;
    onChange(true);
  });
  const slider = card.querySelector<HTMLInputElement>('input[type=range]');
  slider?.addEventListener('input', () => {
    visual.tone = Number(slider.value);
    const shown = card.querySelector('output');
    if (shown) shown.textContent = percent(visual.tone);
    // The tone buttons are relit by hand, because writing the panel anew would replace the slider
    // under the player's finger.
    for (const button of card.querySelectorAll<HTMLElement>('[data-tone]')) {
      button.classList.toggle('on', isTone(visual, Number(button.dataset.tone)));
    }
    onChange(false);
  });
}

/**
 * Changes the object in place, so whoever holds it sees the defaults; the panel is not redrawn
 * from here.
 */
export function resetVisual(visual: StrikeVisual): void {
  Object.assign(visual, strikeVisualDefaults);
}
