// The one way to put the farmer somewhere else at once, whatever he sits in.
import { setWalkTarget } from '../core/input';
import type { Point } from '../core/math';
import { farmPlayer } from '../core/player';

/** Lets him get out of his vehicle or off his horse, which stay where they are, and puts him there. */
export function teleportPlayer({ x, z }: Readonly<Point>): void {
  farmPlayer.o.position.set(x, 0, z);
  setWalkTarget(null);
}
