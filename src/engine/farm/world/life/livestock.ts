// The cows and their pens.

import type { Point } from '../../core/math';
import type { PenCow } from '../../core/production/producers';
import type { Rect } from '../terrain/zone';

/** Where a pen's cows walk: the corner toward −x and −z, and the size. */
export interface PenArea {
  x0: number;
  z0: number;
  w: number;
  d: number;
  gate: Point;
  /** How many cows fit. */
  cap: number;
}

export const penCows: PenCow[] = [];

/** The fence of the starting pen. */
export function buildStartPen(): void {}

export function penAreas(): PenArea[] {
  return [];
}

export function penCapacity(): number {
  return 6;
}

/** Builds all cows anew from the save. */
export function refreshCows(): void {}

/** Whether somebody there can milk the cow. */
export function isInReachOfCow(_cow: PenCow, _x: number, _z: number): boolean {
  return false;
}

/** The cows wander in their pens. */
export function tickPenCows(_dt: number): void {}

export type { Rect };
