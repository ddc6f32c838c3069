// A level's rules at work in the engine.
import type { Entity } from '../entities/entity';
import type { Engine } from '../run/engine';

/** Gives the loaded level its rules, and takes out what it keeps hidden for now. */
export function setupRules(engine: Engine): void {
  engine.dialog = undefined;
  for (const entity of engine.entities) if (entity.def.hidden) entity.remove();
}

/** An enemy or a foe was defeated. */
export function onDefeat(_engine: Engine, _entity: Entity): void {}

/** How many of a level's item the player has. */
export function itemCount(_engine: Engine, _item: string): number {
  return 0;
}
