// Where the marina's boat goes when it sails by itself.
import type { Point } from '../core/math';

/** A sea building that waits for the boat. */
export interface Call extends Point {
  /** The middle of its zone: there the boat passes between the buildings. */
  readonly zone?: Readonly<Point>;
}

const fairway = 1.8;
const offBerth = 0.4;

/** Out along one line, past each building in turn, and back by the same line. */
export function planStops(home: Readonly<Point>, calls: readonly Call[]): Point[] {
  const [first] = calls;
  if (!first) return [];
  const x = (first.zone ?? first).x + fairway;
  const z = (first.zone ?? first).z;
  const way = [
    { x, z: home.z + offBerth },
    { x, z },
  ];
  const stops = calls
    .map(call => ({ x: call.x, z: (call.zone ?? call).z }))
    .sort((a, b) => Math.abs(a.x - x) - Math.abs(b.x - x));
  return [...way, ...stops, ...way.toReversed()];
}
