// The sheet with the farm's animals, and the tag over the starting pen.
import './life.css';
import { cowMergeTier, mergeCows } from '../../core/build/merging';
import { refreshPads } from '../../core/build/pads';
import { cowBreeds } from '../../core/catalog/goods';
import { saveFarm } from '../../core/saveFarm';
import { session } from '../../core/session';
import { farmState } from '../../core/state';
import { element, setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { familiesMarkup, penTagMarkup } from './animalsMarkup';

export function renderAnimals(): void {
  const merge = cowMergeTier();
  const tag = element('penTag');
  setClassIfChanged(tag, merge === undefined ? '' : 'ready');
  setHtmlIfChanged(tag, penTagMarkup(farmState.cows, merge));
  setHtmlIfChanged(element('zooList'), familiesMarkup(farmState.cows, merge));
}

/** A press on a merge button of the sheet. */
export function mergeFromPanel(tier: number): void {
  if (session.visitId || !cowBreeds[tier + 1]) return;
  mergeCows(tier);
  refreshPads();
  saveFarm();
  renderAnimals();
}
