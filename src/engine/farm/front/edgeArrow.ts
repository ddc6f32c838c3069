// The small arrow at the edge of the screen: it points to a place that is out of sight or under the counters.
import { frameClock } from '../core/clock';
import type { Point } from '../core/math';
import { hudColumns, hudHead } from './hudPlaces';
import { project, screenX, screenY, view } from './screen';
import { showArrowOnScreen, showIconOnScreen } from './worldPictures';

/** How far the arrow's middle keeps from edges and buttons, and how far a place that is seen. */
const room = 24;
const sightRoom = 14;
/** The sign of what it points to, and how far it is from the arrow. */
const signSize = 32;
const signDistance = 34;

/** Pixels of the window. */
const spot = { x: 0, y: 0 };
/** Whether the arrow shows, where in the window, and how many radians to the right of upwards it points. */
export const edgeArrow = { isShown: false, x: 0, y: 0, turn: 0 };

/**
 * Points to a place at that height, with a sign of what is there; false, and hidden, while the place is in sight or there is
 * none.
 */
export function pointFromEdge(place: Readonly<Point> | null, height: number, sign = ''): boolean {
  edgeArrow.isShown = false;
  if (!place) return false;
  const point = project(place.x, height, place.z);
  // What lies behind the camera comes out upside down.
  if (point.z > 1) point.multiplyScalar(-100);
  const x = screenX();
  const y = screenY();
  moveIntoSight(x, y, sightRoom);
  if (spot.x === x && spot.y === y) return false;
  moveIntoSight(x, y, room);
  const turn = Math.atan2(x - spot.x, spot.y - y);
  Object.assign(edgeArrow, { isShown: true, x: spot.x, y: spot.y, turn });
  const nudge = 3 * Math.sin(6 * frameClock.time);
  showArrowOnScreen(spot.x + nudge * Math.sin(turn), spot.y - nudge * Math.cos(turn), turn);
  if (sign) {
    showIconOnScreen(spot.x - signDistance * Math.sin(turn), spot.y + signDistance * Math.cos(turn), sign, signSize);
  }
  return true;
}

/** Sets the spot to the point, or to where the world is seen beside it. */
function moveIntoSight(x: number, y: number, margin: number): void {
  spot.x = Math.max(margin, Math.min(view.width - margin, x));
  spot.y = Math.max(margin, Math.min(view.height - margin, y));
  for (const column of hudColumns) leaveColumn(column, margin);
  const { left, right, bottom } = hudHead;
  if (spot.x > left - margin && spot.x < right + margin) spot.y = Math.max(spot.y, bottom + margin);
}

/** Buttons stand at both sides: the way leads beside or below them, whichever is nearer. */
function leaveColumn({ left, right, bottom }: DOMRectReadOnly, margin: number): void {
  const isRight = left > view.width / 2;
  const across = isRight ? spot.x - left + margin : right + margin - spot.x;
  const down = bottom + margin - spot.y;
  if (across <= 0 || down <= 0) return;
  if (down < across) spot.y += down;
  else spot.x += isRight ? -across : across;
}
