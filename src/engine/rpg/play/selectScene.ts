// The classes stand around the fire while a hero is chosen.
import type { RpgGame } from './game';

/** Rings the figure of a class; nobody's without one. */
export function highlightClass(_game: RpgGame, _cls: string | undefined): void {}
