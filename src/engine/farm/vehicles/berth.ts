// Where the marina's boat lies, and where one gets off a boat.
import { MathUtils } from 'three';
import { hitsFootprint } from '../core/ground/footprints';
import { hullDepth } from '../core/ground/groundTests';
import { spotById } from '../core/ground/spots';
import { distance, type Point, pointToward } from '../core/math';
import { freePointAround } from '../core/movementRules';
import { farmState } from '../core/save/state';
import { coastAt } from '../world/terrain/coast';
import type { Zone } from '../world/terrain/zone';
import { isOwned, isOwnedAt, zoneUnder } from '../world/terrain/zones';

const besideJetty = [1.8, -1.3];
const berthDepth = 1.2;
/** So far from the sand one can still step over to it, and so far into the water he does so. */
const shoreReach = 1.5;
const wadingDepth = 0.2;
export const deepWater = 0.5;
/** So near to the middle of a round island a boat can land, and there he then stands. */
const island = { reach: 6.5, shore: 4 };
const land = { reach: 9, margin: 0.6 };

export function marinaBerth(): Point | undefined {
  for (const id in farmState.built) {
    const spot = farmState.built[id] === 'marina' ? spotById(id) : undefined;
    if (spot) return berthBeside(spot);
  }
  return undefined;
}

/** East of the jetty, or west of it where the coast swings out to land that isn't the farm's, or something was built. */
export function berthBeside({ x }: Readonly<Point>): Point {
  const berths = besideJetty.map(aside => berthAt(x + aside));
  return berths.find(berth => isMooring(berth.x, berth.z)) ?? freePointAround(berthAt(x), isMooring) ?? berthAt(x);
}

/** Whether a boat floats there, and one can step into it from the farm's own sand. */
export function isMooring(x: number, z: number): boolean {
  const coast = coastAt(x);
  const isAtShore = z >= coast - hullDepth && z <= coast + shoreReach;
  return isAtShore && isOwnedAt(x, coast - wadingDepth) && !hitsFootprint(x, z);
}

export function berthAt(x: number): Point {
  return { x, z: coastAt(x) + berthDepth };
}

/** Where somebody stands who gets off a boat there; nothing where the water is too deep. */
export function landingAt({ x, z }: Readonly<Point>): Point | undefined {
  const coast = coastAt(x);
  if (z <= coast + shoreReach) return { x, z: z > coast + deepWater ? coast + wadingDepth : z };
  const zone = zoneUnder(x, z);
  return zone?.island && isOwned(zone) ? landingOn(zone, { x, z }) : undefined;
}

function landingOn(zone: Readonly<Zone>, boat: Readonly<Point>): Point | undefined {
  const away = distance(zone, boat);
  if (!zone.rect) {
    return away < island.reach ? pointToward(zone, boat, island.shore) : undefined;
  }
  if (away >= land.reach) return undefined;
  const [aside, along] = [zone.w / 2 - land.margin, zone.d / 2 - land.margin];
  return {
    x: MathUtils.clamp(boat.x, zone.x - aside, zone.x + aside),
    z: MathUtils.clamp(boat.z, zone.z - along, zone.z + along),
  };
}
