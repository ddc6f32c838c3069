// The soldiers of the barracks.
import type { Walker } from '../core/ground/walking';
import type { Point } from '../core/math';
import type { FarmCharacter } from '../world/life/characters';

/**
 * The list keeps each soldier once made; his post and health change in place, so others can hold
 * him.
 */
export interface Soldier extends FarmCharacter, Walker {
  o: FarmCharacter['o'];
  /** His post. */
  readonly home: Point;
  hp: number;
}

export const soldierHealth = 100;

export const soldiers: Soldier[] = [];
