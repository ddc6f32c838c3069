// What monsters leave, and what lies on the ground.
import type { RpgItem } from '../../data/items';
import type { RpgGame, RpgLoot } from '../game';
import type { RpgUnit, Spot } from '../unit';

export function dropLoot(_game: RpgGame, _unit: RpgUnit): void {}

/** It hops there from another place, if one is given. */
export function addLoot(
  _game: RpgGame,
  _at: Readonly<Spot>,
  _what: { readonly item?: RpgItem; readonly gold?: number; readonly quest?: string; readonly from?: Readonly<Spot> },
): void {}

export function removeLoot(_game: RpgGame, _loot: RpgLoot): void {}
