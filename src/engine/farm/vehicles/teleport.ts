// The one way to put the farmer somewhere else at once, whatever he sits in.
import { setWalkTarget } from '../core/input';
import type { Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { dismountHorse } from '../wild/horse';
import { forceOutOfVehicle } from './getInOut';
import { leaveMachine } from './machineRide';
import { callBoatsHome } from './moorings';

/** Lets him get out of his vehicle or off his horse, which stay where they are, and puts him there. A boat goes home. */
export function teleportPlayer({ x, z }: Readonly<Point>): void {
  forceOutOfVehicle();
  leaveMachine();
  dismountHorse();
  farmPlayer.o.position.set(x, 0, z);
  callBoatsHome();
  setWalkTarget(null);
}
