// Traps rest after each catch: one serves against thieves and the crocodile.
import type { Object3D } from 'three';
import { frameClock } from '../core/clock';

/** Seconds. */
const rest = 25;

/** When each can catch again, by the frame clock. */
const readyAt = new WeakMap<Object3D, number>();

export function isTrapReady(trap: Object3D): boolean {
  return frameClock.time >= (readyAt.get(trap) ?? 0);
}

/** It has caught something. */
export function springTrap(trap: Object3D): void {
  readyAt.set(trap, frameClock.time + rest);
}
