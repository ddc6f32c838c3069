// Where the cows' pens lie, how many cows fit, and which cow stands in which: plain rules.
import { penGate, startPen } from '../../core/ground/places';
import type { Point } from '../../core/math';

/** Where a pen's cows walk: the corner toward −x and −z, and the size. */
export interface PenArea {
  x0: number;
  z0: number;
  w: number;
  d: number;
  /** Where the milk is collected. */
  gate: Point;
  /** How many cows fit. */
  cap: number;
}

const fenceRoom = 0.6;
const startPenCap = 6;
const pastureCapacity = [3, 12];
const pastureReach = 1.2;
const gateDistance = 1.9;

export function startPenArea(): PenArea {
  const { x0, z0, w, d } = startPen;
  return {
    x0: x0 + fenceRoom,
    z0: z0 + fenceRoom,
    w: w - 2 * fenceRoom,
    d: d - 2 * fenceRoom,
    gate: penGate,
    cap: startPenCap,
  };
}

/** The pen of a pasture; a large one also covers the spots beside its own. */
export function pastureArea(spot: Readonly<Point>, level: number, span: readonly Readonly<Point>[] = []): PenArea {
  const covered = level > 1 ? [spot, ...span] : [spot];
  const [xs, zs] = [covered.map(({ x }) => x), covered.map(({ z }) => z)];
  const [x0, z0] = [Math.min(...xs) - pastureReach, Math.min(...zs) - pastureReach];
  return {
    x0,
    z0,
    w: Math.max(...xs) + pastureReach - x0,
    d: Math.max(...zs) + pastureReach - z0,
    gate: { x: spot.x, z: spot.z + (spot.z > 0 ? -gateDistance : gateDistance) },
    cap: pastureCapacity[level - 1] ?? Math.max(...pastureCapacity),
  };
}

/** The pen of each cow in the order of their coming: the pens fill up one by one, and the last takes whoever is left. */
export function pensOfCows(cows: number, pens: readonly PenArea[]): PenArea[] {
  const filled = pens
    .slice(0, -1)
    .flatMap(pen => new Array<PenArea>(pen.cap).fill(pen))
    .slice(0, cows);
  const last = pens.at(-1);
  return last ? [...filled, ...new Array<PenArea>(cows - filled.length).fill(last)] : filled;
}
