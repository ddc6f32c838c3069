// Pauses of machines: each does its work again only after a while.
import { frameClock } from '../clock';

/** Gives a test that is true when so many seconds have passed since it last was for that thing; the first time at once. */
export function pauses(): (thing: object, seconds: number) => boolean {
  const next = new WeakMap<object, number>();
  return (thing, seconds) => {
    if (frameClock.time < (next.get(thing) ?? 0)) return false;
    next.set(thing, frameClock.time + seconds);
    return true;
  };
}
