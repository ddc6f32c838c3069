// The animals that wander beside their building.
import type { Object3D } from 'three';
import type { Critters } from '../../core/catalog/buildingEntry';

export const penAnimals: { o: Object3D; id: string }[] = [];

export function placeCritters(_spot: string, _x: number, _z: number, _critters: Critters): void {}

/** Takes a building's animals away. */
export function removeCritters(_spot: string): void {}

export function tickPenAnimals(_dt: number): void {}
