// Where something comes to lie or somebody steps out, so that the hero gets there.
import type { RpgGame } from '../game';
import type { Spot } from '../unit';

/** The place itself; where a wall, a tree or water lies between the two, one nearer to where it comes from. */
export function landing({ grid }: RpgGame, from: Readonly<Spot>, x: number, z: number): Spot {
  for (const share of [1, 0.5]) {
    const spot = { x: from.x + (x - from.x) * share, z: from.z + (z - from.z) * share };
    if (grid.fits(spot.x, spot.z) && grid.los(from.x, from.z, spot.x, spot.z)) return spot;
  }
  return grid.nearestWalkable(from.x, from.z);
}
