// Pauses in long work, in which the page answers to presses and shows itself.

const longestPieceMs = 40;

/** What was pressed in the meantime is heard now. */
function shortPause(): Promise<void> {
  return new Promise(resolve => {
    // Browsers make timers wait that follow each other, most of all in a tab that nobody looks at.
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(null);
  });
}

/** Until the page has been painted, or after a moment where nobody looks at it. */
export function nextPicture(): Promise<void> {
  return new Promise(resolve => {
    setTimeout(resolve, 100);
    requestAnimationFrame(() => setTimeout(resolve));
  });
}

/** What waits until the whole farm stands; absent when nobody builds it. */
let waiting: (() => void)[] | undefined;

/** Does the work in a moment, but not before the farm stands, where it is still being built. */
export function whenBuilt(work: () => void): void {
  if (waiting) waiting.push(work);
  else setTimeout(work);
}

/** Builds one piece after the other, with pauses in between. Large ones say by `yield` where they may be interrupted. */
export async function buildInPieces(pieces: readonly (() => Iterable<void> | void)[]): Promise<void> {
  waiting = [];
  for (const build of pieces) {
    let began = performance.now();
    for (const _ of build() ?? []) {
      if (performance.now() - began < longestPieceMs) continue;
      await shortPause();
      began = performance.now();
    }
    await shortPause();
  }
  for (const work of waiting) setTimeout(work);
  waiting = undefined;
}
