// The one way to put the farmer somewhere else at once, whatever he sits in.
import { padAt } from '../core/building/pads';
import { isBlocked } from '../core/ground/groundTests';
import { setWalkTarget } from '../core/input';
import type { Point } from '../core/math';
import { freePointAround } from '../core/movementRules';
import { farmPlayer } from '../core/player';
import { dismountHorse } from '../wild/horse';
import { forceOutOfVehicle } from './getInOut';
import { leaveMachine } from './machineRide';
import { callBoatsHome } from './moorings';

/** Lets him get out of his vehicle or off his horse, which stay where they are, and puts him there. A boat goes home. */
export function teleportPlayer(place: Readonly<Point>): void {
  forceOutOfVehicle();
  leaveMachine();
  dismountHorse();
  const { x, z } = besidePads(place);
  farmPlayer.o.position.set(x, 0, z);
  callBoatsHome();
  setWalkTarget(null);
}

/** Nobody finds himself on a pad, where he would buy what he hasn't come for. */
function besidePads(place: Readonly<Point>): Readonly<Point> {
  if (!padAt(place)) return place;
  return freePointAround(place, isOpenGround) ?? place;
}

/** Whether somebody can be put there. */
export function isOpenGround(x: number, z: number): boolean {
  return !isBlocked(x, z) && !padAt({ x, z });
}
