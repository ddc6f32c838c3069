// The map of a wide level, which fills as the player explores, and the travel to places that he knows.
import type { Engine } from '../../run/engine';

export class ExploreState {
  /** The map covers the game. */
  open = false;
}

/** One of the last steps of a level load: a map of the new level, of which the player has seen nothing. */
export function setupExploreMap(_engine: Engine): void {}

/** What the player has seen of the level, as a short text for a save; nothing without a map. */
export function exploredText(_engine: Engine): string | undefined {
  return undefined;
}

/** Takes up what a save remembers. */
export function restoreExplored(_engine: Engine, _seen: string | undefined): void {}

/** Once a frame, in every state. */
export function updateExplore(_engine: Engine, _dt: number): void {}
