// Where the regions of the map lie, and who is in them.
import type { Zone } from '../data/design';
import { isTraining, type RpgGame } from './game';

/** A safe region ends so far outside its edge. */
const safeEdge = 0.5;

/** The first region that holds the place. Dungeons and training have none. */
export function zoneAt(game: RpgGame, x: number, z: number): Zone | undefined {
  if (game.dungeon || isTraining(game)) return undefined;
  return game.design.zones.find(zone => isInRect(zone, x, z, 0));
}

export function inSafe(game: RpgGame, x: number, z: number): boolean {
  if (game.dungeon || isTraining(game)) return false;
  return game.design.zones.some(zone => zone.safe && isInRect(zone, x, z, safeEdge));
}

/** Whether the place lies in the region, or at most so far outside. */
export function isInRect({ rect: [x0, z0, x1, z1] }: Zone, x: number, z: number, edge: number): boolean {
  return x >= x0 - edge && x <= x1 + edge && z >= z0 - edge && z <= z1 + edge;
}

export function zoneAlive({ units }: RpgGame, zoneId: string): number {
  let alive = 0;
  for (const { dead, zone } of units) if (!dead && zone === zoneId) alive++;
  return alive;
}

export function dungeonDone({ hero }: RpgGame, id: string): boolean {
  return hero?.dungeons?.[id]?.done === true;
}
