// From where a court is seen, and how much of it: always the whole, in every window.
import { MathUtils, type Vector3 } from 'three';
import { backViewYaw, type CourtView, type SportInfo, sideViewYaw } from '../data/sportsTable';

export interface CourtAngle {
  readonly yaw: number;
  /** Radians. */
  readonly pitch: number;
}

/**
 * A window that is higher than wide: the court runs straight up in it, away from the player, and fills its width. `back` is
 * how far it is moved up, so that thumbs and server don't meet.
 */
const upright = { yaw: -Math.PI / 2 + 0.02, degrees: 56, back: 0.12 } as const;

/** The part of an upright window's height that score and thumbs leave free. */
const uprightRoom = 0.74;

/** What the court is seen in: the canvas, or the part of it that a card leaves free. */
interface Room {
  readonly width: number;
  readonly height: number;
}

/** With less of the window left, the court isn't shown beside a card. */
const leastRoom = 0.28;

/** The part of the window that a card takes which stands at its right side, or at the foot of an upright one. */
export function takenBy(card: HTMLElement | undefined): number {
  const box = card?.querySelector('.kit-card')?.getBoundingClientRect();
  if (!box) return 0;
  const free = innerWidth > innerHeight ? box.left / innerWidth : box.top / innerHeight;
  return free < leastRoom ? 0 : 1 - free;
}

function aspectOf({ height, width }: Room): number {
  return width / Math.max(1, height);
}

export function isUprightWindow(canvas: Room): boolean {
  return aspectOf(canvas) < 0.9;
}

/** `elevation` is the level's, in degrees. */
export function angleFor(canvas: Room, view: CourtView, isTable: boolean, elevation: number): CourtAngle {
  if (isUprightWindow(canvas)) return { yaw: upright.yaw, pitch: MathUtils.degToRad(upright.degrees) };
  if (view === 'side') return { yaw: sideViewYaw, pitch: MathUtils.degToRad(elevation) };
  return { yaw: backViewYaw, pitch: MathUtils.degToRad(elevation + (isTable ? 6 : 12)) };
}

/** The place that the camera looks at, from the court's middle on. */
export function placeFocus(
  focus: Vector3,
  origin: Vector3,
  view: CourtView,
  isTable: boolean,
  yaw?: number,
  info?: SportInfo,
): void {
  focus.copy(origin);
  focus.y += isTable ? 0.7 : 1;
  if (info && yaw === upright.yaw) {
    focus.y = origin.y;
    focus.x -= upright.back * info.area[0];
  } else if (view === 'back') focus.x -= isTable ? 0.2 : 0.5;
}

/** The visible height that shows the sport's whole area from there; `least` is what suits its court. */
export function heightFor(
  canvas: Room,
  { area }: SportInfo,
  angle: CourtAngle,
  least: number,
  isTable: boolean,
): number {
  const [length, width] = area;
  const [sin, cos] = [Math.sin(angle.yaw), Math.cos(angle.yaw)];
  const across = 2 * (length * Math.abs(cos) + width * Math.abs(sin));
  const along = 2 * (length * Math.abs(sin) + width * Math.abs(cos)) * Math.sin(angle.pitch);
  const height = angle.yaw === upright.yaw ? along / uprightRoom : along + (isTable ? 2.4 : 3.2);
  return 1.03 * Math.max(0.8 * least, height, across / Math.max(0.4, aspectOf(canvas)));
}
