// Where keys and sticks lead the hero.
import { groundWay } from '../../../level/views';
import type { RpgGame } from '../game';
import type { Spot } from '../unit';

/** A stick that is pushed less far rests. */
const deadZone = 0.2;

const way: Spot = { x: 0, z: 0 };

/** The way on the ground, at most 1 long; 0 while nobody steers. The record is reused by the next call. */
export function keyMove({ control: { padTaken, stick }, host }: RpgGame): Readonly<Spot> {
  if (padTaken) return Object.assign(way, { x: 0, z: 0 });
  let right = Number(host.held('right')) - Number(host.held('left'));
  let ahead = Number(host.held('forward')) - Number(host.held('back'));
  if (isPushed(stick)) {
    right = stick.x;
    ahead = stick.y;
  } else if (isPushed(host.stick)) {
    right = host.stick.x;
    ahead = -host.stick.y;
  }
  const { x, z } = groundWay(right, ahead, host.cam.yaw);
  const length = Math.max(1, Math.hypot(x, z));
  way.x = x / length;
  way.z = z / length;
  return way;
}

/** Whether a thumb steers, on the screen or on a pad: then no pointer says where to. */
export function steersByStick({ control, host }: RpgGame): boolean {
  return isPushed(control.stick) || isPushed(host.stick);
}

function isPushed({ x, y }: { readonly x: number; readonly y: number }): boolean {
  return Math.hypot(x, y) > deadZone;
}
