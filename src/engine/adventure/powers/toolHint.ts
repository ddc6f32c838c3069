// Names the right tool to a player who works with the wrong one.
import type { Vector3 } from 'three';
import type { Engine } from '../../run/engine';

/** Called before a tool acts. */
export function wrongToolHint(_engine: Engine, _from: Vector3, _direction: Vector3): void {}
