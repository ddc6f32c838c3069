// Whether the button for things and people has anything to do where the hero stands.
import type { RpgGame } from '../../play/game';
import { whatIsNear } from '../../play/hero/interact';

export function isAnythingNear(game: RpgGame): boolean {
  return whatIsNear(game) !== undefined;
}
