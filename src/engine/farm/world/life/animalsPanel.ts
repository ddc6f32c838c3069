// The sheet with the farm's animals, and the tag over the starting pen.
import './life.css';
import { cowMergeTier } from '../../core/building/mergeable';
import { saveFarm } from '../../core/save/saveFarm';
import { farmState } from '../../core/save/state';
import { element, setClassIfChanged, setHtmlIfChanged } from '../../front/hud';
import { showToast } from '../../front/messages';
import { riddenHorse } from '../../vehicles/driven';
import { isCompanionable, petKinds } from '../../wild/petKinds';
import { familiesMarkup, penTagMarkup, petsMarkup } from './animalsMarkup';

export function renderAnimals(): void {
  // Asked once, so that the tag's class, its text and the button in the sheet agree on the same
  // breed.
  const merge = cowMergeTier();
  const tag = element('penTag');
  setClassIfChanged(tag, merge === undefined ? '' : 'ready');
  setHtmlIfChanged(tag, penTagMarkup(farmState.cows, merge));
  setHtmlIfChanged(
    element('zooList'),
    familiesMarkup(farmState.cows, merge, Object.values(farmState.built)) + renderPetList(),
  );
}

/**
 * Reads the state anew at each call, so a change must be in `farmState` before the sheet is drawn.
 */
function renderPetList(): string {
  const { pets, activePet } = farmState;
  return petsMarkup(pets, activePet, riddenHorse);
}

/** That pet goes with the farmer from now on. */
export function choosePet(pet: number): void {
  // A place outside the list finds no kind and ends below, before anything is changed or saved.
  const type = farmState.pets[pet] ?? '';
  const kind = petKinds[type];
  if (!kind || !isCompanionable(type)) return;
  // Set before drawing, since `renderPetList` reads it back; drawn first, the sheet would still
  // mark the former companion.
  farmState.activePet = pet;
  renderAnimals();
  saveFarm();
  showToast(`${kind.icon} ${kind.name} te acompanha agora`);
}
