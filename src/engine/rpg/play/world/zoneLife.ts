// Regions are entered, fill up again, and lose those who have fallen.
import type { RpgGame } from '../game';

export function updateZones(_game: RpgGame, _dt: number): void {}
