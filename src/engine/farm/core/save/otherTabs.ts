// One farm in several tabs: where somebody plays it is saved, and every other tab later takes up what was played there.
import { playing } from '../clock';
import { leaveTabNote } from '../tabNotes';
import { isPlayedElsewhere } from './deviceCopy';
import { followFarm } from './farmIds';
import { openPage, session } from './session';

/** So long after a tab is shown again its player counts as back. */
const returnMs = 5000;

let shownAt = Number.NEGATIVE_INFINITY;

export function watchOtherTabs(): void {
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) return;
    shownAt = performance.now();
    // Without the focus the player may still be in another window.
    if (document.hasFocus()) stepBack();
  });
  addEventListener('focus', stepBack);
}

/**
 * True when another tab has the newer farm. The page then loads it: into play for somebody who has just come back to this
 * tab, else up to the start screen, where nothing is saved. So two tabs that are seen side by side never take turns.
 */
export function stepBack(): boolean {
  followFarm();
  if (!isPlayedElsewhere()) return false;
  if (!playing || document.hidden || session.leaving) return true;
  if (performance.now() - shownAt < returnMs && document.hasFocus()) {
    loadNewerFarm();
  } else {
    letGo();
  }
  return true;
}

/** Loads the page anew up to its start screen: the farm is played in another tab now. */
export function letGo(): void {
  leaveTabNote('other-tab');
  openPage();
}

/** Loads the page anew, and goes on with what was played in the other tab. */
export function loadNewerFarm(): void {
  leaveTabNote('autoplay');
  leaveTabNote('newer-farm');
  openPage();
}
