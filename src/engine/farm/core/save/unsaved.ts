// What the player is told while no place takes the farm.
import { togglePanel } from '../../front/hud';
import { showToast } from '../../front/messages';
import { session } from './session';

let isTold = false;

/** Hears of each attempt to save: tells once that the farm is in danger, and once that all is well again. */
export function watchSaving(unsaved: boolean): void {
  if (unsaved === isTold) return;
  isTold = unsaved;
  if (unsaved) {
    tellUnsaved();
    addEventListener('beforeunload', askBeforeLoss);
  } else {
    togglePanel('saveP', false);
    removeEventListener('beforeunload', askBeforeLoss);
    showToast('💾 Pronto: sua fazenda voltou a ser salva');
  }
}

export function tellUnsaved(): void {
  togglePanel('saveP', true);
}

/** The browser then asks before it closes the page or loads it anew. */
function askBeforeLoss(event: Event): void {
  if (!session.leaving) event.preventDefault();
}
