// For tests: the units' turns, and what happens later, without the rest of the game.
import type { RpgGame } from '../game';
import { runWaits } from '../waits';
import { updateUnits } from './updateUnits';

const frame = 1 / 60;

/** Until that much time is over, or something is so. Tells whether it came to be. */
export function passTime(game: RpgGame, seconds: number, isSo: () => boolean = () => false): boolean {
  for (let t = 0; t < seconds; t += frame) {
    if (isSo()) return true;
    game.time += frame;
    updateUnits(game, frame);
    runWaits(game, frame);
  }
  return isSo();
}
