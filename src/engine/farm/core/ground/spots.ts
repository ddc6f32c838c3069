// The build spots: ten on the start zone, the others on the land that was bought.
import type { Spot, Zone } from '../../world/terrain/zone';
import { ownedZones } from '../../world/terrain/zones';
import { farmState } from '../save/state';

export const buildSpots: readonly Spot[] = [
  { id: 'sw1', x: -3.4, z: 3.4 },
  { id: 'sw2', x: -7, z: 3.4 },
  { id: 'sw3', x: -10.6, z: 3.4 },
  { id: 'sw4', x: -7, z: 7.4 },
  { id: 'sw5', x: -10.6, z: 7.4 },
  { id: 'se2', x: 7, z: 3.4 },
  { id: 'se3', x: 10.6, z: 3.4 },
  { id: 'se4', x: 7, z: 7.4 },
  { id: 'se5', x: 10.6, z: 7.4 },
  { id: 'nw2', x: -10.6, z: -7.4 },
];

let spots: readonly Spot[] = [];
/** The round islands of the farm. */
let isles: readonly Zone[] = [];
let spotsById: ReadonlyMap<string, Spot> = new Map();
/** The land that the two were made from. */
let knownLand: readonly Zone[] | undefined;

/** Every spot of the farm's own land that can be used. */
export function allSpots(): readonly Spot[] {
  readLand();
  const closed = closedIsles();
  return closed.length > 0 ? spots.filter(spot => isUsable(spot, closed)) : spots;
}

export function spotById(id: string): Spot | undefined {
  readLand();
  const spot = spotsById.get(id);
  return spot && isUsable(spot, closedIsles()) ? spot : undefined;
}

/** The islands that aren't freed yet. */
function closedIsles(): readonly Zone[] {
  return isles.length > 0 ? isles.filter(({ key }) => !farmState.isles?.[key]?.done) : isles;
}

/** On a closed island only what stands there already counts. */
function isUsable({ id, zone }: Spot, closed: readonly Zone[]): boolean {
  return !closed.some(({ key }) => key === zone) || !!farmState.built[id] || !!farmState.building[id];
}

/** How a building at z is turned: it looks at the road at z = 0. */
export function spotYaw(z: number): number {
  return z > 0 ? Math.PI : 0;
}

function readLand(): void {
  const land = ownedZones();
  if (land === knownLand) return;
  knownLand = land;
  isles = land.filter(({ island, rect }) => island && !rect);
  spots = [...buildSpots, ...land.flatMap(zone => zone.spots)];
  spotsById = new Map(spots.map(spot => [spot.id, spot]));
}
