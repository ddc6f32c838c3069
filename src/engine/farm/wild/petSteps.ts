// How pets get about.
import type { Group } from 'three';
import { isBlocked } from '../core/ground/groundTests';
import { lengthOf, turnToward } from '../core/math';
import { slide } from '../core/movementRules';
import { standUp } from './petModels';

const turnSpeed = 11;

/**
 * A frame's step to a point; false when it is there. It goes around what stands in its way, as far as it gets on: nobody loses
 * his pet behind a fence.
 */
export function walkPet(pet: Group, x: number, z: number, speed: number, nearEnough: number, dt: number): boolean {
  const { position } = pet;
  const [dx, dz] = [x - position.x, z - position.z];
  const way = lengthOf(dx, dz);
  if (way <= nearEnough) return false;
  const step = Math.min(way, speed * dt) / way;
  if (!slide(position, dx * step, dz * step, isBlocked)) {
    position.x += dx * step;
    position.z += dz * step;
  }
  turnPet(pet, Math.atan2(dx, dz), dt);
  standUp(pet);
  return true;
}

/** It turns to look along that yaw. */
export function turnPet({ rotation }: Group, yaw: number, dt: number): void {
  turnToward(rotation, yaw, turnSpeed * dt);
}
