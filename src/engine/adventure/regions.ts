// The air of a level and of its regions: mist, light and weather that change with where the player stands.
import type { Engine } from '../run/engine';

/** The last step of a level load. */
export function setupRegions(_engine: Engine): void {}
