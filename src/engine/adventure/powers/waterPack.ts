// The water pack puts out fires and hurts foes, and is filled at water.
import type { Vector3 } from 'three';
import type { Engine } from '../../run/engine';

/** One splash ahead. */
export function sprayWater(_engine: Engine, _from: Vector3, _direction: Vector3): void {}

/** Fills the pack beside water; once a frame while the tools show. */
export function refillAtWater(_engine: Engine): void {}
