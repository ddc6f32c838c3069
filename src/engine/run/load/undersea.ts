// The ground without blocks, the schools of fish and the bubbles of a level.
import type { Engine } from '../engine';

/** One of the steps of a level load. */
export function setupUndersea(_engine: Engine): void {}

/** Once a frame, in every state. */
export function updateUndersea(_engine: Engine, _dt: number): void {}
