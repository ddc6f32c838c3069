// The hero's turn: what runs out or comes back, and where he goes.
import type { RpgGame } from '../game';

export function updateHero(_game: RpgGame, _dt: number): void {}
