// Blows and what they do: how hard a skill hits, how a hit is taken, and how somebody falls.
import type { Element } from '../../data/design';
import type { RpgGame } from '../game';
import type { DamageRoll, RpgUnit } from '../unit';

export function skillDamage(_game: RpgGame, _skill: string, _mult = 1): DamageRoll {
  return { dmg: 1, crit: false };
}

/** A hit on a monster; the hero's, when nobody else is named. */
export function hitBy(_game: RpgGame, _unit: RpgUnit, _roll: DamageRoll, _el: Element, _source?: RpgUnit): void {}

/** A hit on the hero or on one of his side. */
export function hurt(_game: RpgGame, _unit: RpgUnit, _amount: number, _el: Element, _source?: RpgUnit): void {}

export function kill(_game: RpgGame, _unit: RpgUnit): void {}

/** The damage a second of the last seconds. */
export function dps(_game: RpgGame): number {
  return 0;
}
