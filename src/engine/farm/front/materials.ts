// The counters of the top bar and the panel that explains them.
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import { resourceOrigins } from '../core/catalog/goods';
import { pantryCap } from '../core/crew/pantry';
import { isOpen as isFeatureOpen } from '../core/openings';
import { usersOf } from '../core/production/converters';
import { powerGrid, powerKinds } from '../core/production/power';
import { waterCap } from '../core/production/water';
import { isWaterShort, waysToWater } from '../core/production/waterWatch';
import { farmState, type ResourceKey } from '../core/save/state';
import { parkStars } from '../town/townMeasures';
import { formatNumber } from './format';
import { forCount } from './grammar';
import { element, setClassIfChanged, setHtmlIfChanged } from './hud';

/**
 * A power hint names at most this many kinds on each side, those that use energy and those that
 * give it.
 */
const mostNames = 3;

/**
 * Whether the panel was open at the latest render. It is set before the amounts are read, so
 * `parkStars` and `write` go by the new state within the same call.
 */
let wasOpen = false;

/** All that the counters and the panel tell of. */
const amounts = {
  madeira: () => farmState.res.madeira,
  agua: () => farmState.res.agua,
  waterCap,
  // A number like the others, 0 or 1, since all of them are rounded and compared alike. The
  // imported binding is read anew at each call.
  isWaterShort: () => Number(isWaterShort),
  powerUsed: () => powerGrid.powerUsed,
  powerSupply: () => powerGrid.powerSupply,
  pedra: () => farmState.res.pedra,
  tabua: () => farmState.res.tabua,
  tijolo: () => farmState.res.tijolo,
  ferro: () => farmState.res.ferro,
  pantry: () => farmState.pantry,
  pantryCap,
  // The panel alone shows them, and they take a look at all that is built.
  parkStars: () => (wasOpen ? parkStars() : 0),
};

type AmountKey = keyof typeof amounts;

const keys = Object.keys(amounts) as AmountKey[];
/**
 * The whole numbers last written. NaN equals nothing, not even itself, so the first render takes
 * each amount as changed and fills the counters even where they are 0.
 */
const shown = Object.fromEntries(keys.map(key => [key, Number.NaN])) as Record<AmountKey, number>;

/** Writes the counters, and the panel while it is open, if something changed. */
export function renderMaterials(): void {
  const isOpen = element('mats').classList.contains('on');
  // Opening is a change in itself, because `write` leaves out the rows while the panel is closed.
  let changed = isOpen && !wasOpen;
  wasOpen = isOpen;
  for (const key of keys) {
    // Fractions don't count: from 12.2 to 12.9 nothing is written, from 12.9 to 13 it is.
    const amount = Math.floor(amounts[key]());
    if (amount === shown[key]) continue;
    shown[key] = amount;
    changed = true;
  }
  if (changed) write();
}

/**
 * Takes the amounts from `shown`, so the loop above has to be through with all of them first. The
 * hints are worked out only for an open panel.
 */
function write(): void {
  const wood = formatNumber(shown.madeira);
  const stone = formatNumber(shown.pedra);
  const water = `${shown.agua}/${shown.waterCap}`;
  // Empty only when nothing is used and nothing supplied; the bar then says `0` and the panel
  // `0/0`. No use with a supply of 5 reads `0/5`.
  const power = shown.powerUsed || shown.powerSupply ? `${shown.powerUsed}/${shown.powerSupply}` : '';
  setHtmlIfChanged(element('pWood'), wood);
  setHtmlIfChanged(element('pStone'), stone);
  setHtmlIfChanged(element('pWater'), water);
  setClassIfChanged(element('pWaterP'), shown.isWaterShort ? 'pill short' : 'pill');
  setHtmlIfChanged(element('pPow'), power || '0');
  if (!wasOpen) return;
  const rows = [
    ['🪵', 'Madeira', wood, withUsers('madeira')],
    ['🪨', 'Pedra', stone, withUsers('pedra')],
    ['🪚', 'Tábua', shown.tabua, resourceOrigins.tabua],
    ['🧱', 'Tijolo', shown.tijolo, resourceOrigins.tijolo],
    ['🔩', 'Ferro', shown.ferro, resourceOrigins.ferro],
    ['💧', 'Água', water, shown.isWaterShort ? waysToWater()[0] : withUsers('agua')],
    ['⚡', 'Energia', power || '0/0', powerHint()],
    ['🍽', 'Despensa', `${shown.pantry}/${shown.pantryCap}`, 'comida dos ajudantes na casa'],
    ...(isFeatureOpen('city') ? [parkRow()] : []),
  ] as const;
  // The rows are replaced as a whole, so nothing that hangs on a single row outlasts the next
  // change.
  element('matsList').innerHTML = rows
    .map(([icon, label, value, hint]) => {
      const row = icon === '💧' && shown.isWaterShort ? 'mrow short' : 'mrow';
      return `<div class="${row}"><i>${icon}</i><b>${label}</b><span>${value}</span><small>${hint}</small></div>`;
    })
    .join('');
}

/** Where it comes from, and what uses it up. */
function withUsers(material: ResourceKey): string {
  // Where this is empty, the line break is left out with it.
  const users = usersOf(material);
  return resourceOrigins[material] + (users && `<br>${users}`);
}

/** What needs energy on this farm now, and what gives it. */
function powerHint(): string {
  const { users, givers } = powerKinds();
  // Stands in for the names only when no building uses energy.
  const spare = powerGrid.factorySpeed > 1 ? 'acelera as fábricas' : 'nada precisa dela agora';
  const needs = users.length > 0 ? `${namesOf(users)} ${forCount(users.length, 'usa', 'usam')}` : spare;
  const gives = givers.length > 0 ? `vem de ${namesOf(givers)}` : 'construa um Painel solar ☀️ ou Gerador ⚡';
  return `${needs} · ${gives}`;
}

/** The first few. */
function namesOf(kinds: readonly BuildingEntry[]): string {
  // Of five kinds the first three are named and the ellipsis stands for the rest; exactly three
  // get none.
  const names = kinds.slice(0, mostNames).map(({ icon, name }) => `${icon} ${name}`);
  return names.join(', ') + (kinds.length > mostNames ? '…' : '');
}

/**
 * Zero stars repeat to an empty text, which the dash replaces; 3 give `⭐⭐⭐`.
 */
function parkRow(): readonly [icon: string, label: string, value: string, hint: string] {
  return [
    '⭐',
    'Parque',
    '⭐'.repeat(shown.parkStars) || '—',
    'exóticos diferentes e lojinhas perto deles trazem mais visitantes',
  ];
}
