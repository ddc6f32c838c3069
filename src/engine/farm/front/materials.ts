// The counters of the top bar and the panel that explains them.
import { resourceOrigins } from '../core/catalog/goods';
import { pantryCap } from '../core/crew/pantry';
import { powerGrid } from '../core/production/power';
import { waterCap } from '../core/production/water';
import { farmState } from '../core/save/state';
import { formatNumber } from './format';
import { element } from './hud';

/** All that the counters and the panel tell of. */
const amounts = {
  madeira: () => farmState.res.madeira,
  agua: () => farmState.res.agua,
  waterCap,
  powerUsed: () => powerGrid.powerUsed,
  powerSupply: () => powerGrid.powerSupply,
  pedra: () => farmState.res.pedra,
  tabua: () => farmState.res.tabua,
  tijolo: () => farmState.res.tijolo,
  ferro: () => farmState.res.ferro,
  pantry: () => farmState.pantry,
  pantryCap,
};

type AmountKey = keyof typeof amounts;

const keys = Object.keys(amounts) as AmountKey[];
const shown = Object.fromEntries(keys.map(key => [key, Number.NaN])) as Record<AmountKey, number>;

/** Writes the counters and the panel, if something changed. */
export function renderMaterials(): void {
  let changed = false;
  for (const key of keys) {
    const amount = Math.floor(amounts[key]());
    if (amount === shown[key]) continue;
    shown[key] = amount;
    changed = true;
  }
  if (changed) write();
}

function write(): void {
  const wood = formatNumber(shown.madeira);
  const water = `${shown.agua}/${shown.waterCap}`;
  const power = shown.powerUsed || shown.powerSupply ? `${shown.powerUsed}/${shown.powerSupply}` : '';
  element('pWood').textContent = wood;
  element('pWater').textContent = water;
  element('pPow').textContent = power || '0';
  const rows = [
    ['🪵', 'Madeira', wood, resourceOrigins.madeira],
    ['🪨', 'Pedra', formatNumber(shown.pedra), resourceOrigins.pedra],
    ['🪚', 'Tábua', shown.tabua, resourceOrigins.tabua],
    ['🧱', 'Tijolo', shown.tijolo, resourceOrigins.tijolo],
    ['🔩', 'Ferro', shown.ferro, resourceOrigins.ferro],
    ['💧', 'Água', water, resourceOrigins.agua],
    ['⚡', 'Energia', power || '0/0', 'painel solar ☀️ ou gerador ⚡'],
    ['🍽', 'Despensa', `${shown.pantry}/${shown.pantryCap}`, 'comida dos ajudantes na casa'],
  ] as const;
  element('matsList').innerHTML = rows
    .map(
      ([icon, label, value, hint]) =>
        `<div class="mrow"><i>${icon}</i><b>${label}</b><span>${value}</span><small>${hint}</small></div>`,
    )
    .join('');
}
