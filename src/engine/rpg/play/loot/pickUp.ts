// What lies on the ground or grows there goes to the hero.
import type { GatherNode, RpgGame, RpgLoot } from '../game';

/** Once a frame: what is picked up by walking over it. */
export function updateLoot(_game: RpgGame): void {}

export function pickUp(_game: RpgGame, _loot: RpgLoot): void {}

export function gather(_game: RpgGame, _node: GatherNode): void {}

/** What has been gathered grows again. */
export function updateNodes(_game: RpgGame, _dt: number): void {}
