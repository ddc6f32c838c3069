// The browser's own step back, which phones have as a button: it leads out of the house, not off the page.

const entryMark = 'house';
let stepsOfOurOwn = 0;

export function pushHistoryEntry(): void {
  if (!isOnOwnEntry()) history.pushState({ [entryMark]: 1 }, '');
}

/** Steps back from the entry when the player has left by another way. */
export function leaveHistoryEntry(): void {
  if (!isOnOwnEntry()) return;
  // The mark goes at once, the step comes later.
  history.replaceState(null, '');
  stepsOfOurOwn++;
  history.back();
}

export function onStepBack(leave: () => void): void {
  addEventListener('popstate', () => {
    if (stepsOfOurOwn > 0) stepsOfOurOwn--;
    else leave();
  });
}

function isOnOwnEntry(): boolean {
  const state: unknown = history.state;
  return typeof state === 'object' && state !== null && entryMark in state;
}
