// The labels of the pads: an icon from afar, from near what there is to buy and what it costs.
import { formatNumber } from '../../front/format';
import { setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { pinLabel } from '../../front/labels';
import { buildingCatalog } from '../catalog/buildings';
import { cowBreeds, resourceIcons } from '../catalog/goods';
import { materialsLabel } from '../catalog/prices';
import { houseCapacity, teamSize } from '../ground/houses';
import { farmState } from '../save/state';
import { chosenEntry, padPrice, paidOn, waitsForMaterials } from './padList';
import type { PadSpec } from './padRules';
import { missingMaterials, supplyHint } from './supplies';

const farIcons = { ruin: '🏚', bridge: '🌉', zone: '🔒', hire: '👷', cow: '🐄', merge: '✨' } as const;
const labelHeight = 0.3;
const halfPad = 1.2;
const secondsBetween = 0.1;

let untilWritten = 0;
let isWriting = true;

/** Once a frame, before the labels are shown: their texts are written anew only now and then. */
export function tickPadLabels(dt: number): void {
  untilWritten -= dt;
  isWriting = untilWritten <= 0;
  if (isWriting) untilWritten = secondsBetween;
}

function padIcon(spec: PadSpec): string {
  return spec.kind === 'spot' ? (chosenEntry(spec)?.icon ?? '＋') : farIcons[spec.kind];
}

function padTitle(spec: PadSpec): string {
  switch (spec.kind) {
    case 'spot': {
      const entry = chosenEntry(spec);
      return entry ? `${entry.icon} ${entry.name}` : '＋ Construir';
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
      return `🌿 ${spec.zone.name}`;
    case 'merge':
      return `✨ Juntar 3 ${cowBreeds[spec.tier]?.name ?? ''}`;
    case 'ruin':
      return `🏚 ${buildingCatalog[spec.type]?.name ?? ''} abandonado · restaurar (vem Nv2)`;
  }
}

/** Puts the label over its pad; writes the full text only where `near`. */
export function showPadLabel(spec: PadSpec, label: HTMLElement, near: boolean, standing: boolean): void {
  // In front of the square: the money that piles up there stays in sight.
  if (!pinLabel(spec.x, labelHeight, near ? spec.z + halfPad : spec.z, label)) return;
  if (!isWriting && label.firstChild) return;
  const free = spec.kind === 'merge';
  const open = spec.kind === 'spot' && !chosenEntry(spec);
  if (!near) {
    setClassIfChanged(label, `pad mini${free ? ' free' : ''}${open ? ' open' : ''}`);
    setHtmlIfChanged(label, padIcon(spec));
    return;
  }
  // While coins flow, nothing is wrong.
  const isShort = !(standing && farmState.coins > 0) && farmState.coins < padPrice(spec) - paidOn(spec.id);
  const poor = isShort || waitsForMaterials(spec);
  setClassIfChanged(label, open ? 'pad open' : free ? 'pad free' : poor ? 'pad poor' : 'pad');
  setHtmlIfChanged(label, padTitle(spec) + priceLines(spec));
}

function priceLines(spec: PadSpec): string {
  // An agency without a bed has nothing to sell: neither a price nor a gift.
  if (spec.kind === 'hire' && spec.full) return '';
  const entry = chosenEntry(spec);
  if (spec.kind === 'spot' && !entry) return '<br><b>pare aqui</b>';
  const price = padPrice(spec);
  const rest = price - paidOn(spec.id);
  if (entry && waitsForMaterials(spec)) {
    const money = rest > 0 ? `${formatNumber(rest)} 🪙 · ` : '';
    const missing = missingMaterials(entry.cost).map(
      ([resource, amount]) => `${resourceIcons[resource]} ${Math.ceil(amount)}`,
    );
    const fetched = rest > 0 ? 'toque no ajudante e aqui: ele busca' : '👷 pago! os ajudantes estão buscando';
    const hint = supplyHint(entry.cost) ?? fetched;
    return `<br><b>${money}falta ${missing.join(' ')}</b><br><small>${hint}</small>`;
  }
  const materials = entry ? materialsLabel(entry.cost) : '';
  return `<br><b>${price > 0 ? `${formatNumber(rest)} 🪙` : 'GRÁTIS'}${materials && ` · ${materials}`}</b>`;
}
