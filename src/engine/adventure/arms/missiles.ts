// Missiles in the air, and what explodes.
import type { Vector3 } from 'three';
import type { Engine } from '../../run/engine';

/** Fires the magic shot. */
export function shootMagic(_engine: Engine, _from: Vector3, _direction: Vector3, _damage: number): void {}

/** Hurts every foe within the radius. */
export function explode(_engine: Engine, _center: Vector3, _radius: number, _damage: number, _color: string): void {}

/** Once a frame while the level is played. */
export function updateMissiles(_engine: Engine, _dt: number): void {}
