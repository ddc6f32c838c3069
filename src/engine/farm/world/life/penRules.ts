// Where the cows' pens lie, how many cows fit, and which cow stands in which: plain rules.
import { penGate, startPen } from '../../core/ground/places';
import { nearest, type Point } from '../../core/math';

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

/**
 * The pen of each cow. Who belongs to a gate stays behind it, those that came last first; the others go where most room
 * is, and so do some of the fullest pen's when one stands empty. Whoever has no room is in the last.
 */
export function pensOfCows(
  gates: readonly (Readonly<Point> | undefined)[],
  pens: readonly PenArea[],
): (PenArea | undefined)[] {
  const places = gates.map((): PenArea | undefined => undefined);
  const cowsIn = (pen: PenArea): number => places.filter(place => place === pen).length;
  const fullness = (pen: PenArea): number => cowsIn(pen) / pen.cap;
  const hasRoom = (pen: PenArea): boolean => fullness(pen) < 1;
  for (let i = gates.length - 1; i >= 0; i--) {
    const pen = pens.find(({ gate }) => gate.x === gates[i]?.x && gate.z === gates[i]?.z);
    if (pen && hasRoom(pen)) places[i] = pen;
  }
  for (let i = 0; i < places.length; i++) places[i] ??= nearest(pens.filter(hasRoom), fullness) ?? pens.at(-1);
  for (const empty of pens.filter(pen => cowsIn(pen) === 0)) {
    for (;;) {
      const fullest = nearest(
        pens,
        pen => -fullness(pen),
        pen => cowsIn(pen) > 1,
      );
      if (!fullest || fullness(fullest) <= fullness(empty)) break;
      places[places.indexOf(fullest)] = empty;
    }
  }
  return places;
}
