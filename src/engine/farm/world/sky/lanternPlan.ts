// Where the lanterns stand: one at each house, and one every few steps along the roads.
import type { Point } from '../../core/math';
import type { Rect } from '../terrain/zone';

export interface Lantern extends Point {
  /** No lantern but the light before the house that stands there: this is its z. */
  readonly doorZ?: number;
}

const leastDistance = 3;
/** Houses have theirs however many there are. */
const mostOnRoads = 28;
const roadStep = 10;
const verge = 0.4;

/** `isFree`: whether a lantern may stand there. */
export function planLanterns(
  houses: readonly Readonly<Point>[],
  roads: readonly Readonly<Rect>[],
  isFree: (x: number, z: number) => boolean,
): Lantern[] {
  const lanterns: Lantern[] = [];
  const addPost = (x: number, z: number): void => {
    const isCrowded = lanterns.some(other => Math.hypot(other.x - x, other.z - z) < leastDistance);
    if (!isCrowded && isFree(x, z)) lanterns.push({ x, z });
  };

  for (const { x, z } of houses) {
    const front = z > 0 ? -1 : 1;
    addPost(x - 1.3, z + 1.75 * front);
    lanterns.push({ x, z, doorZ: z + 1.15 * front });
  }
  for (const { x, z, w, d } of roads) {
    const half = Math.max(w, d) / 2;
    for (let along = 2 - half; along < half - 1 && lanterns.length < mostOnRoads; along += roadStep) {
      if (w > d) addPost(x + along, z + d / 2 + verge);
      else addPost(x + w / 2 + verge, z + along);
    }
  }
  return lanterns;
}
