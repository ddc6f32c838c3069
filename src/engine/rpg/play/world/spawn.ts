// Monsters and friends come into the world.
import type { RpgGame } from '../game';
import { type Faction, RpgUnit } from '../unit';

export interface SpawnOptions {
  readonly faction?: Faction;
  readonly champion?: boolean;
  readonly boss?: boolean;
  /** Seconds until it goes again. */
  readonly life?: number;
  readonly zone?: string;
}

export function spawnMob(
  _game: RpgGame,
  _id: string,
  _x: number,
  _z: number,
  _level: number,
  _options: SpawnOptions = {},
): RpgUnit {
  return new RpgUnit('mob', 1, { sheet: '', h: 1 });
}

/** The friend of this kind, who comes if he isn't there. */
export function spawnAlly(_game: RpgGame, _id: string): void {}

/** Peoples the level. */
export function spawnAll(_game: RpgGame): void {}
