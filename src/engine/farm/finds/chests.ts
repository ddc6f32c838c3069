// Treasure chests and stranded boats.
import type { Zone } from '../world/terrain/zone';

export function tickChests(_dt: number): void {}

export function placeZoneLoot(_zone: Zone): void {}
