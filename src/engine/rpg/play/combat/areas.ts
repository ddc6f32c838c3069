// Ground that hurts for a while.
import type { RpgArea, RpgGame } from '../game';

export function addArea(
  _game: RpgGame,
  _area: Omit<RpgArea, 't' | 'tickT' | 'ang'> & { readonly ang?: number },
): void {}

export function updateAreas(_game: RpgGame, _dt: number): void {}
