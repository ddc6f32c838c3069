// Pauses of machines: each does its work again only after a while.
import { frameClock } from '../clock';

/** Gives a test that is true for a thing once in so many seconds, and first when it was asked for `first` seconds. */
export function pauses(first = 0): (thing: object, seconds: number) => boolean {
  const due = new WeakMap<object, number>();
  return (thing, seconds) => {
    const { time } = frameClock;
    const next = due.get(thing) ?? time + first;
    const isDue = time >= next;
    if (isDue) due.set(thing, time + seconds);
    else if (!due.has(thing)) due.set(thing, next);
    return isDue;
  };
}
