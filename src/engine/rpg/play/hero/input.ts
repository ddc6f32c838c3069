// What the player's hand does: pointer, keys, and what they are read as once a frame.
import type { RpgGame } from '../game';

export function bindInput(_game: RpgGame): void {}

export function updateHeroInput(_game: RpgGame, _dt: number): void {}
