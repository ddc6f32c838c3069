// Groups of blocks that open for good when a quest is done.
import type { RpgGame } from '../game';

export function openGroup(_game: RpgGame, _group: string): void {}

/** All gates as the hero's quests left them, for who begins here. */
export function setGates(_game: RpgGame): void {}
