// The place where the current task is done.
import { distance, type Point } from '../core/math';
import { farmPlayer } from '../core/player';

/** Where the arrow leads, even if the farm can't pay for it yet. */
export let taskPlace: Readonly<Point> | null = null;

export function setTaskPlace(place: Readonly<Point> | null): void {
  taskPlace = place;
}

/** Where the yellow arrow leads just now: the task's place, or where he gets rid of a full bag first. */
export let arrowGoal: Readonly<Point> | null = null;

export function setArrowGoal(goal: Readonly<Point> | null): void {
  arrowGoal = goal;
}

export function isTaskPlace({ x, z }: Readonly<Point>): boolean {
  return taskPlace?.x === x && taskPlace.z === z;
}

/** How far the farmer has to go. Where the arrow leads is always the nearest, or it would jump about while he walks. */
export function wayTo(place: Readonly<Point>): number {
  return isTaskPlace(place) ? 0 : distance(place, farmPlayer.o.position);
}
