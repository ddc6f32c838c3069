// What the player is told while no place takes the farm.
import { togglePanel } from '../../front/hud';
import { showToast } from '../../front/messages';
import { session } from './session';

/** A browser that refuses now and then is told of once; later only when it has refused so many times on end. */
const refusalsToTellAgain = 5;

let isTold = false;
let wasTold = false;
let refusals = 0;

/** Hears of each attempt to save: tells once that the farm is in danger, and once that all is well again. */
export function watchSaving(unsaved: boolean): void {
  if (!unsaved && refusals === 0) return;
  refusals = unsaved ? refusals + 1 : 0;
  if (unsaved) addEventListener('beforeunload', askBeforeLoss);
  else removeEventListener('beforeunload', askBeforeLoss);

  if (unsaved === isTold || (unsaved && wasTold && refusals < refusalsToTellAgain)) return;
  isTold = unsaved;
  wasTold = true;
  if (unsaved) {
    tellUnsaved();
  } else {
    togglePanel('saveP', false);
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
