// Lost cows that wait in new land and follow whoever comes for them.
import type { Object3D } from 'three';
import type { Zone } from '../terrain/zone';
import type { FarmCharacter } from './characters';

export interface StrayCow {
  /** The zone where it was found. */
  key: string;
  tier: number;
  o: Object3D;
  el: HTMLElement;
  follow: FarmCharacter | null;
}

export const strayCows: StrayCow[] = [];

export function spawnStrayCow(_zone: Zone, _announce: boolean): void {}

export function tickStrays(_dt: number): void {}
