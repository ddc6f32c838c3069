// What the player tells the selected helper to do.
import type { Point } from '../math';
import type { TapTarget } from '../tapTargets';
import type { FarmHelper } from './helpers';

/** Gives the helper the task that fits what was tapped at the point. */
export function commandHelper(_helper: FarmHelper, _target: TapTarget | undefined, _point: Readonly<Point>): void {}
