// Places that do something for the player: wells to rest at, and doors to other levels.
import type { Entity } from '../entities/entity';
import type { Engine } from '../run/engine';

export function useWell(_engine: Engine, _well: Entity): void {}

/** The player stands in a door; it may leave the playing state. */
export function touchDoor(_engine: Engine, _door: Entity): void {}
