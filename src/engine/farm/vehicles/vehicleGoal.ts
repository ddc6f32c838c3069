// The vehicle that a tap sent the farmer to.
import { input, setWalkTarget } from '../core/input';
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';
import { drivenMachine, drivenVehicle, riddenHorse } from './driven';

const beside = 1.2;
/** On the way he gets in as soon as he is so near; where the way ends he may reach a bit farther. */
const reach = { passing: 1.8, standing: 2.2 };

let goal: { readonly index: number; readonly place: Readonly<Point>; readonly way: Readonly<Point> | null } | null =
  null;

/** Who sits in another vehicle already only drives there. */
export function goToVehicle(index: number, place: Readonly<Point>, runs: boolean): void {
  if (drivenMachine !== null) return;
  setWalkTarget({ x: place.x + beside, z: place.z }, runs);
  goal = drivenVehicle === null && riddenHorse === null ? { index, place, way: input.walkTarget } : null;
}

/** The vehicle that he was sent to, once he is there. */
export function reachedGoal(): number | null {
  if (!goal) return null;
  const { index, place, way } = goal;
  const away = distance(place, farmPlayer.o.position);
  const isOnWay = input.walkTarget === way;
  const hasArrived = !input.walkTarget && !input.isSteered;
  if (isOnWay && away >= reach.passing) return null;
  // Else he was sent elsewhere, has turned away, or can't get there.
  goal = null;
  return isOnWay || (hasArrived && away < reach.standing) ? index : null;
}
