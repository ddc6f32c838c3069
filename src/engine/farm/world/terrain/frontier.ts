// Where the farm can grow: the zones that are for sale, and the sides from which they are bought.
import type { Point } from '../../core/math';
import { bridgeLandings, reachedBySeaBridge } from './seaBridges';
import type { Zone } from './zone';
import { isOwned, isOwnedCell, ownedZones, zoneAt } from './zones';

/** What can be bought next: all land and shallow water beside the farm's own, and what its bridges lead to. */
export function frontierZones(): Zone[] {
  const neighbours = ownedZones().flatMap(({ i, j, edges }) => edges.map(([di, dj]) => zoneAt(i + di, j + dj)));
  const found = new Set([...neighbours, ...bridgeLandings()]);
  return [...found].filter(zone => !zone.sea && !isOwned(zone));
}

/** Where the farm's own land meets a zone that is for sale, nearest to the middle; `d` counts the steps from there. */
export function frontierEdge(zone: Readonly<Zone>): (Point & { d: number }) | null {
  if (isOwned(zone)) return null;
  let nearest: (Point & { d: number }) | null = null;
  for (const edge of zone.edges) {
    const [di, dj, x, z] = edge;
    const d = Math.abs(zone.i + di) + Math.abs(zone.j + dj);
    if (isOpenSide(zone, edge) && (!nearest || d < nearest.d)) nearest = { x, z, d };
  }
  return nearest;
}

/** Whether the zone can be bought from that side: the farm's own land lies there, or a bridge lands. */
export function isOpenSide(zone: Readonly<Zone>, [di, dj]: Readonly<Zone['edges'][number]>): boolean {
  return isOwnedCell(zone.i + di, zone.j + dj) || (dj < 0 && reachedBySeaBridge(zone));
}
