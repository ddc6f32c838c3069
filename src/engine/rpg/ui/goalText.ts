// How far the hero is with a quest, in words.
import type { Quest } from '../data/design';
import type { RpgGame } from '../play/game';

/** Markup. */
export function goalText(_game: RpgGame, _quest: Quest, _n: number): string {
  return '';
}
