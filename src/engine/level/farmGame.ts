// Whether a game is a farm and nothing else: its page then does without most of the engine.
import type { ComponentRecord, LevelDef } from './definition';

/** The farm that all of a game's levels hand the page over to. */
export function farmOfGame(levels: readonly LevelDef[]): ComponentRecord | undefined {
  const farms = levels.map(({ components }) => components?.find(({ type }) => type === 'farm'));
  return farms.every(farm => farm !== undefined) ? farms[0] : undefined;
}
