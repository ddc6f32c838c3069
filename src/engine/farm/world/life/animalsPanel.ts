// The sheet with the farm's animals, and the tag over the starting pen.
import './life.css';
import { cowMergeTier } from '../../core/building/mergeable';
import { farmState } from '../../core/save/state';
import { element, setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { familiesMarkup, penTagMarkup } from './animalsMarkup';

export function renderAnimals(): void {
  const merge = cowMergeTier();
  const tag = element('penTag');
  setClassIfChanged(tag, merge === undefined ? '' : 'ready');
  setHtmlIfChanged(tag, penTagMarkup(farmState.cows, merge));
  setHtmlIfChanged(element('zooList'), familiesMarkup(farmState.cows, merge));
}
