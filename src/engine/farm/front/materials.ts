// The counters of the top bar and the panel that explains them.
import { resourceOrigins } from '../core/catalog/goods';
import { pantryCap } from '../core/crew/pantry';
import { isOpen as isFeatureOpen } from '../core/openings';
import { powerGrid } from '../core/production/power';
import { waterCap } from '../core/production/water';
import { isWaterShort, waysToWater } from '../core/production/waterWatch';
import { farmState } from '../core/save/state';
import { parkStars } from '../town/townMeasures';
import { formatNumber } from './format';
import { element, setClassIfChanged, setHtmlIfChanged } from './hud';

/** All that the counters and the panel tell of. */
const amounts = {
  madeira: () => farmState.res.madeira,
  agua: () => farmState.res.agua,
  waterCap,
  isWaterShort: () => Number(isWaterShort),
  powerUsed: () => powerGrid.powerUsed,
  powerSupply: () => powerGrid.powerSupply,
  pedra: () => farmState.res.pedra,
  tabua: () => farmState.res.tabua,
  tijolo: () => farmState.res.tijolo,
  ferro: () => farmState.res.ferro,
  pantry: () => farmState.pantry,
  pantryCap,
  parkStars,
};

type AmountKey = keyof typeof amounts;

const keys = Object.keys(amounts) as AmountKey[];
const shown = Object.fromEntries(keys.map(key => [key, Number.NaN])) as Record<AmountKey, number>;
let wasOpen = false;

/** Writes the counters, and the panel while it is open, if something changed. */
export function renderMaterials(): void {
  const isOpen = element('mats').classList.contains('on');
  let changed = isOpen && !wasOpen;
  wasOpen = isOpen;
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
  const stone = formatNumber(shown.pedra);
  const water = `${shown.agua}/${shown.waterCap}`;
  const power = shown.powerUsed || shown.powerSupply ? `${shown.powerUsed}/${shown.powerSupply}` : '';
  setHtmlIfChanged(element('pWood'), wood);
  setHtmlIfChanged(element('pStone'), stone);
  setHtmlIfChanged(element('pWater'), water);
  setClassIfChanged(element('pWaterP'), shown.isWaterShort ? 'pill short' : 'pill');
  setHtmlIfChanged(element('pPow'), power || '0');
  if (!wasOpen) return;
  const rows = [
    ['🪵', 'Madeira', wood, resourceOrigins.madeira],
    ['🪨', 'Pedra', stone, resourceOrigins.pedra],
    ['🪚', 'Tábua', shown.tabua, resourceOrigins.tabua],
    ['🧱', 'Tijolo', shown.tijolo, resourceOrigins.tijolo],
    ['🔩', 'Ferro', shown.ferro, resourceOrigins.ferro],
    ['💧', 'Água', water, shown.isWaterShort ? waysToWater()[0] : resourceOrigins.agua],
    ['⚡', 'Energia', power || '0/0', 'painel solar ☀️ ou gerador ⚡'],
    ['🍽', 'Despensa', `${shown.pantry}/${shown.pantryCap}`, 'comida dos ajudantes na casa'],
    ...(isFeatureOpen('city') ? [parkRow()] : []),
  ] as const;
  element('matsList').innerHTML = rows
    .map(([icon, label, value, hint]) => {
      const row = icon === '💧' && shown.isWaterShort ? 'mrow short' : 'mrow';
      return `<div class="${row}"><i>${icon}</i><b>${label}</b><span>${value}</span><small>${hint}</small></div>`;
    })
    .join('');
}

function parkRow(): readonly [icon: string, label: string, value: string, hint: string] {
  return [
    '⭐',
    'Parque',
    '⭐'.repeat(shown.parkStars) || '—',
    'exóticos diferentes e lojinhas perto deles trazem mais visitantes',
  ];
}
