// What stands in the level's file becomes people, doors, travel points and whatever else the game knows.
import type { RpgGame } from '../game';

export function setupLevelObjects(_game: RpgGame): void {}
