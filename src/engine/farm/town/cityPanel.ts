// The city panel: how good a park the farm is, its roads, and what the town lacks.
import { type Cost, costText } from '../core/catalog/costs';
import { round } from '../core/math';
import { session } from '../core/save/session';
import { closePanels, element, togglePanel } from '../front/hud';
import { cityTips } from './cityTips';
import { paveRoads, pavingCost, unpavedRoads } from './paving';
import { arrivalFactor, mostStars, parkStars, pavedShare, spendFactor } from './townMeasures';

/**
 * Opens the panel, or closes it if it was open. That has to be read before `closePanels`, which
 * would make it look closed each time.
 */
export function openCity(): void {
  const isOpen = element('cityP').classList.contains('on');
  closePanels();
  if (isOpen) return;
  renderCity();
  togglePanel('cityP', true);
}

/**
 * Anything but `all` paves a single road. The panel is drawn again afterwards because the share,
 * the prices and the tips may have changed.
 */
export function onCityClick({ dataset }: HTMLElement): void {
  if (!dataset.pave) return;
  paveRoads(dataset.pave === 'all');
  renderCity();
}

function renderCity(): void {
  const stars = parkStars();
  const tips = cityTips().map(tip => `<p class="tip">${tip}</p>`);
  element('cityB').innerHTML = `
    <p>⭐ Parque: <b>${stars}/${mostStars}</b> · 🛣️ Ruas pavimentadas: <b>${round(100 * pavedShare())}%</b></p>
    <p class="note">Visitantes chegam ${gain(arrivalFactor())}% mais rápido e gastam ${spending()}.</p>
    ${pavingButtons()}
    <h4>💡 Dicas para ganhar mais</h4>
    ${tips.join('') || '<p>Tudo certo por aqui! Continue crescendo.</p>'}
    <p class="note">Galpão, estacionamento, ponto de ônibus e pousada ficam na aba 🏘️ Cidade das marcações. Restaurante e food truck, na aba 🦒 Exóticos.</p>`;
}

/**
 * Turns a factor into percent above one: 1.25 gives 25, and 0.9 gives −10.
 */
function gain(factor: number): number {
  return round(100 * (factor - 1));
}

/** Litter may bring it below what they spend elsewhere. */
function spending(): string {
  // The sign goes into the word: −10 reads as 10% `a menos`. Zero counts as `mais`.
  const percent = gain(spendFactor());
  return `${Math.abs(percent)}% a ${percent < 0 ? 'menos' : 'mais'}`;
}

/**
 * Empty for a visitor, since the roads aren't his to pave. The button for all roads appears only
 * if at least two are open, as with one it would say the same twice.
 */
function pavingButtons(): string {
  if (session.visitId) return '';
  const open = unpavedRoads().map(pavingCost);
  // Relies on `unpavedRoads` giving the nearest road first. It is undefined when no road is left.
  const [nearest] = open;
  if (!nearest) return '<p>✅ Todas as ruas abertas estão pavimentadas!</p>';
  const one = `<button class="wbtn mini green" data-pave="one">🛣️ Pavimentar a rua mais perto · <span>${costText(nearest)}</span></button>`;
  if (open.length === 1) return one;
  const all = `<button class="wbtn mini" data-pave="all">🛣️ Todas (${open.length}) · <span>${costText(sumOf(open))}</span></button>`;
  return one + all;
}

/**
 * Adds up coins and `pedra` only; another resource in a price would be lost. The list must not be
 * empty, because `reduce` has no start value here. Prices of 50 coins with 4 `pedra` and 70 with 6
 * give 120 and 10.
 */
function sumOf(costs: readonly Cost[]): Cost {
  return costs.reduce((sum, { coins, need }) => ({
    coins: sum.coins + coins,
    need: { pedra: (sum.need.pedra ?? 0) + (need.pedra ?? 0) },
  }));
}
