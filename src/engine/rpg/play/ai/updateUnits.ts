// All but the hero have their turn.
import type { RpgGame } from '../game';

export function updateUnits(_game: RpgGame, _dt: number): void {}
