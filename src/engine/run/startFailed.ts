// Tells the page that it can't go on. Its guard (src/pageGuard.ts) was there before the program, and helps the player.

export function startFailed(error: unknown): void {
  console.error('[start]', error);
  dispatchEvent(new CustomEvent('trouble', { detail: canShow3d() ? 'files' : 'picture' }));
}

function canShow3d(): boolean {
  return document.createElement('canvas').getContext('webgl2') !== null;
}
