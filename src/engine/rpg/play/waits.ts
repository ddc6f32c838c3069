// What happens later in the game. Its time stands still with the game's, so nothing here uses the page's timers.
import type { RpgGame } from './game';

/** Does it after so many seconds of play. Whoever it is about may be gone by then. */
export function after({ waits }: RpgGame, seconds: number, run: () => void): void {
  waits.push({ t: seconds, run });
}

/** Lets time pass. What is queued meanwhile waits for the next frame. */
export function runWaits({ waits }: RpgGame, dt: number): void {
  for (const wait of [...waits]) {
    wait.t -= dt;
    if (wait.t > 0) continue;
    const place = waits.indexOf(wait);
    // What ran before it may have emptied the list.
    if (place < 0) continue;
    waits.splice(place, 1);
    wait.run();
  }
}
