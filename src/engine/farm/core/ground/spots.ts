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
/** The farm's round islands, by their zones' keys. */
let isles: ReadonlySet<string> = new Set();
let spotsById: ReadonlyMap<string, Spot> = new Map();
/** The land that the two were made from. */
let knownLand: readonly Zone[] | undefined;

/** Every spot of the farm's own land that can be used. */
export function allSpots(): readonly Spot[] {
  readLand();
  return isles.size > 0 ? spots.filter(isUsable) : spots;
}

export function spotById(id: string): Spot | undefined {
  readLand();
  const spot = spotsById.get(id);
  return spot && isUsable(spot) ? spot : undefined;
}

/** On an island that isn't freed yet only what stands there already counts. */
function isUsable({ id, zone }: Spot): boolean {
  const isOpen = zone === undefined || !isles.has(zone) || farmState.isles?.[zone]?.done;
  return !!isOpen || !!farmState.built[id] || !!farmState.building[id];
}

/** How a building at z is turned: it looks at the road at z = 0. */
export function spotYaw(z: number): number {
  return z > 0 ? Math.PI : 0;
}

function readLand(): void {
  const land = ownedZones();
  if (land === knownLand) return;
  knownLand = land;
  isles = new Set(land.filter(({ island, rect }) => island && !rect).map(({ key }) => key));
  spots = [...buildSpots, ...land.flatMap(zone => zone.spots)];
  spotsById = new Map(spots.map(spot => [spot.id, spot]));
}
