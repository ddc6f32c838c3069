// The broom sweeps goo off the ground, and what lay under it appears.
import type { Dirt } from '../../entities/createEntity';
import type { Entity } from '../../entities/entity';
import type { Engine } from '../../run/engine';

/** One stroke at a blob. */
export function sweepDirt(_engine: Engine, _dirt: Dirt): void {}

/** Uncovers what the level hides at this place; `loud` tells the player so. */
export function revealUnder(_engine: Engine, _source: Entity, _loud: boolean): void {}
