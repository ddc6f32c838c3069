// The pets.
import type { Zone } from '../world/terrain/zone';

export function tickPets(_dt: number): void {}

export function spawnPets(): void {}

export function spawnStrayPet(_zone: Zone, _announce: boolean): void {}
