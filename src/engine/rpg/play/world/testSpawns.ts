// Monsters as they are called in training.
import type { RpgGame } from '../game';

export function spawnNear(_game: RpgGame, _id: string, _count: number, _champion = false): void {}

export function clearEnemies(_game: RpgGame): void {}

export function respawnFixed(_game: RpgGame): void {}
