// All screens of the role-playing game, as its rules ask for them.
import type { RpgGame, RpgUi } from '../play/game';

export function openUi(_game: RpgGame): RpgUi {
  throw new Error('to come');
}
