// The labels of the pads: an icon from afar, from near what there is to buy and what it costs.
import { formatNumber, keepWhole } from '../../front/format';
import { agree, forCount } from '../../front/grammar';
import { setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { pinLabel } from '../../front/labels';
import { asksForMerge } from '../../front/tutorial';
import { zoneTitle } from '../../world/terrain/zoneRules';
import { buildingCatalog } from '../catalog/buildings';
import { cowBreeds } from '../catalog/goods';
import { materialsLabel } from '../catalog/prices';
import { houseCapacity, teamSize } from '../ground/houses';
import { asksByItself } from '../openings';
import { farmState } from '../save/state';
import { chosenEntry, isOpenSpot, padPrice, restToPay, waitsForMaterials } from './padList';
import type { PadSpec } from './padRules';
import type { Pad } from './pads';
import { missingLabel, supplyHint } from './supplies';
import { takeBack, takeBackText } from './takeBack';

const farIcons = { ruin: '🏚', bridge: '🌉', zone: '🔒', hire: '👷', cow: '🐄', merge: '✨' } as const;
const labelHeight = 0.3;
const halfPad = 1.2;
/** Drawn by its style: few fonts have this letter. */
const plus = '<i class="plus">＋</i>';
const secondsBetween = 0.1;

/** The second press of two would pay what the first has taken back. */
const restMs = 700;

/** By the label that has one. */
const buttons = new WeakMap<HTMLElement, HTMLButtonElement>();
let untilWritten = 0;
let isWriting = true;

/** Once a frame, before the labels are shown: their texts are written anew only now and then. */
export function tickPadLabels(dt: number): void {
  untilWritten -= dt;
  isWriting = untilWritten <= 0;
  if (isWriting) untilWritten = secondsBetween;
}

function padIcon(spec: PadSpec): string {
  return spec.kind === 'spot' ? (chosenEntry(spec)?.icon ?? plus) : farIcons[spec.kind];
}

function padTitle(spec: PadSpec): string {
  switch (spec.kind) {
    case 'spot': {
      const entry = chosenEntry(spec);
      return entry ? `${entry.icon} ${entry.name}` : `${plus} Construir`;
    }
    case 'hire': {
      const beds = `${teamSize()}/${houseCapacity()} 🏠`;
      return spec.full
        ? `👷 Agência · sem vagas ${beds} construa ou junte casas`
        : `👷 Agência de ajudantes · vagas ${beds}`;
    }
    case 'cow':
      return '🐄 Vaca';
    case 'bridge':
      return '🌉 Ponte até a outra terra · dá para ir a pé e de carro';
    case 'zone':
      return zoneTitle(spec.zone);
    case 'merge':
      return `✨ Juntar 3 ${cowBreeds[spec.tier]?.name ?? ''}`;
    case 'ruin': {
      const { name = '', desc = '' } = buildingCatalog[spec.type] ?? {};
      return `🏚 ${name} ${agree('abandonado', name)} · restaurar (vem Nv2)<br><small>${keepWhole(desc)}</small>`;
    }
  }
}

/** How the farmer stands to a pad. */
interface Nearness {
  readonly near: boolean;
  readonly standing: boolean;
  /** All is written out, which may also be wanted from afar. */
  readonly full: boolean;
  /** It takes its price from who only stands there. */
  readonly takesCoins: boolean;
}

/** Puts the label over its pad and writes it. */
export function showPadLabel(pad: Readonly<Pad>, { near, standing, full, takesCoins }: Nearness): void {
  const { spec, label } = pad;
  // In front of the square: the money that piles up there stays in sight.
  if (!pinLabel(spec.x, labelHeight, full ? spec.z + halfPad : spec.z, label, standing)) return;
  if ((!isWriting && label.firstChild) || buttons.get(label)?.disabled) return;
  const text = label.firstElementChild ?? label.appendChild(document.createElement('span'));
  showButton(pad, near ? takeBackText(spec) : '');
  const free = spec.kind === 'merge';
  const open = isOpenSpot(spec);
  if (!full) {
    setClassIfChanged(label, `pad mini${free ? ' free' : ''}${open ? ' open' : ''}`);
    setHtmlIfChanged(text, padIcon(spec));
    return;
  }
  const poor = farmState.coins < restToPay(spec) || waitsForMaterials(spec);
  setClassIfChanged(label, open ? 'pad open' : free ? 'pad free' : poor ? 'pad poor' : 'pad');
  setHtmlIfChanged(text, padTitle(spec) + priceLines(spec) + (standing ? lastLine(pad, takesCoins) : ''));
}

/** What the farmer who stands there has to do. */
function lastLine({ spec, lock }: Readonly<Pad>, takesCoins: boolean): string {
  if (takesCoins && !lock) return '';
  if (spec.kind === 'merge') return askFor('toque para juntar');
  if (spec.kind === 'hire' && spec.full) return '';
  if (lock) {
    // Who is only asked for a tap anyway has read that.
    if (isOpenSpot(spec) && !asksByItself()) return '';
    return `<br><small class="hint">${isOpenSpot(spec) ? 'ou toque na marcação' : 'para pagar, saia e volte'}</small>`;
  }
  const rest = restToPay(spec);
  const missing = rest - farmState.coins;
  if (missing > 0) {
    if (farmState.coins === 0 || waitsForMaterials(spec)) return '';
    const lack = `${forCount(missing, 'falta', 'faltam')} ${formatNumber(missing)} 🪙`;
    return `<br><small>${lack}<br>toque para pagar uma parte</small>`;
  }
  return rest > 0 ? askFor('toque para pagar') : '';
}

function askFor(tap: string): string {
  return `<br><small class="ask">${tap}</small>`;
}

/** The button that takes back, as long as it has something to say. */
function showButton(pad: Readonly<Pad>, offer: string): void {
  const button = buttons.get(pad.label) ?? (offer && makeButton(pad));
  if (!button) return;
  setHtmlIfChanged(button, offer);
  if (!offer) button.remove();
  else if (!button.parentNode) pad.label.append(button);
}

function makeButton(pad: Readonly<Pad>): HTMLButtonElement {
  const button = document.createElement('button');
  button.addEventListener('click', () => {
    takeBack(pad.spec);
    button.disabled = true;
    setTimeout(() => {
      button.disabled = false;
    }, restMs);
  });
  buttons.set(pad.label, button);
  return button;
}

function priceLines(spec: PadSpec): string {
  // An agency without a bed has nothing to sell: neither a price nor a gift.
  if (spec.kind === 'hire' && spec.full) return '';
  if (isOpenSpot(spec)) return `<br><b>${asksByItself() ? 'pare aqui' : 'toque aqui'}</b>`;
  const entry = chosenEntry(spec);
  const rest = restToPay(spec);
  if (entry && waitsForMaterials(spec)) {
    const money = rest > 0 ? `${formatNumber(rest)} 🪙 · ` : '';
    const fetched = rest > 0 ? 'toque no ajudante e aqui: ele busca' : '👷 pago! os ajudantes estão buscando';
    const hint = supplyHint(entry.cost) ?? fetched;
    return `<br><b>${money}${missingLabel(entry.cost)}</b><br><small>${hint}</small>`;
  }
  const materials = entry ? materialsLabel(entry.cost) : '';
  // What the task asks for has to be of the first level.
  const warning = spec.kind === 'ruin' && asksForMerge() ? '<br><small>Nv2 não serve para juntar 3</small>' : '';
  const short = farmState.coins < rest ? ' class="short"' : '';
  return `<br><b${short}>${padPrice(spec) > 0 ? `${formatNumber(rest)} 🪙` : 'GRÁTIS'}${materials && ` · ${materials}`}</b>${warning}`;
}
