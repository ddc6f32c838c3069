// How a hero's time in a level begins, goes on, and ends.
import type { RpgHero } from '../data/heroes';
import type { RpgGame } from './game';

/** Play starts: with the hero who came from another level, or with the choice of one. */
export function begin(_game: RpgGame): void {}

export function startHero(_game: RpgGame, _hero: RpgHero): void {}

/** Somebody to try a class with. */
export function startTest(_game: RpgGame, _cls: string, _level: number, _rank: number): void {}

export function nextDifficulty(_game: RpgGame): void {}

/** He is whole again, at the first travel point, and a little poorer. */
export function respawnHero(_game: RpgGame): void {}
