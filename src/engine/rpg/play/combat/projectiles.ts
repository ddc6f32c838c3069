// What flies and strikes.
import type { Element, Skill } from '../../data/design';
import type { RpgGame } from '../game';
import type { DamageRoll, Faction, RpgUnit, Spot } from '../unit';

export interface ShotSpec {
  readonly from: RpgUnit;
  /** Of length 1. */
  readonly dir: Readonly<Spot>;
  readonly speed: number;
  readonly range: number;
  readonly roll: DamageRoll;
  readonly faction: Faction;
  readonly skill?: Skill;
  readonly color: string;
  readonly arrow?: boolean;
  readonly pierce?: boolean;
  readonly el: Element;
  readonly homing?: RpgUnit;
}

export function shoot(_game: RpgGame, _shot: ShotSpec): void {}

/** Then whatever was to happen later happens. */
export function updateProjectiles(_game: RpgGame, _dt: number): void {}
