// The fish in the rivers.
import type { Zone } from '../world/terrain/zone';

export function tickFish(_dt: number): void {}

export function addRiverFish(_zone: Zone): void {}
