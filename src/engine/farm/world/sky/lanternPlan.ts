// Where the lanterns stand: one at each house, and one every few steps along the roads.
import type { Point } from '../../core/math';
import type { Rect } from '../terrain/zone';

export interface Lantern extends Point {
  /** No lantern but the light before the house that stands there: this is its z. */
  readonly doorZ?: number;
}

const leastDistance = 3;
/** Houses have theirs however many there are. */
const mostOnRoads = 100;
const roadStep = 10;
/** The beginning of a road is for the sign with the zone's name; only the two through the middle have none. */
const signRoom = 1.5;
/** How far along the road a lantern may move when its own place is taken. */
const detours = [0, 1.2, -1.2, 2.4];
/** Between the road and the spots beside it. */
const verge = 0.25;

/** `isFree`: whether a lantern may stand there. */
export function planLanterns(
  houses: readonly Readonly<Point>[],
  roads: readonly Readonly<Rect>[],
  isFree: (x: number, z: number) => boolean,
): Lantern[] {
  const lanterns: Lantern[] = [];
  /** Whether there is light now. */
  const addPost = (x: number, z: number): boolean => {
    if (lanterns.some(other => Math.hypot(other.x - x, other.z - z) < leastDistance)) return true;
    if (!isFree(x, z)) return false;
    lanterns.push({ x, z });
    return true;
  };

  for (const { x, z } of houses) {
    const front = z > 0 ? -1 : 1;
    addPost(x - 1.3, z + 1.75 * front);
    lanterns.push({ x, z, doorZ: z + 1.15 * front });
  }
  for (const { x, z, w, d } of roads) {
    const half = Math.max(w, d) / 2;
    const first = 2 - half;
    const hasSign = x !== 0 || z !== 0;
    for (let step = first; step < half - 1 && lanterns.length < mostOnRoads; step += roadStep) {
      const along = step === first && hasSign ? first + signRoom : step;
      detours.some(detour =>
        w > d ? addPost(x + along + detour, z + d / 2 + verge) : addPost(x + w / 2 + verge, z + along + detour),
      );
    }
  }
  return lanterns;
}
