// The way to every skill: whether the hero can cast it now, what it costs, and where it is aimed.
import type { Aim, RpgGame } from '../game';

/** Tells whether it went off. */
export function castSkill(_game: RpgGame, _skill: string, _aim?: Aim): boolean {
  return false;
}
