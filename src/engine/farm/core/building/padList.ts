// What the farm can buy on the ground just now, and what each pad asks.
import { hauntedPlaces } from '../../finds/hauntList';
import { spotHasObstacle } from '../../world/gathering/obstacles';
import { penCapacity } from '../../world/life/pens';
import { coastLineZ } from '../../world/terrain/coast';
import { frontierZones, isOpenSide } from '../../world/terrain/frontier';
import { seaBridgeColumns } from '../../world/terrain/seaBridges';
import type { Spot, Zone } from '../../world/terrain/zone';
import { zoneCentreX, zoneKey } from '../../world/terrain/zoneRules';
import { coastRowAt, isZoneOwned } from '../../world/terrain/zones';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { buildPrice, cowPrice, hasMaterials, helperPrice } from '../catalog/prices';
import { houseCapacity, teamSize } from '../ground/houses';
import { cowMergePadPos, cowPadPos, hirePadPos } from '../ground/places';
import { allSpots } from '../ground/spots';
import type { Point } from '../math';
import { farmState } from '../save/state';
import { cowMergeTier } from './mergeable';
import { listPads, type PadSpec } from './padRules';
import { ruins } from './ruins';

export function farmPads(): PadSpec[] {
  const tier = cowMergeTier();
  return listPads({
    freeSpots: allSpots().filter(isFreeSpot),
    ruins: [...ruins.values()].map(ruin => ({ ...ruin, price: buildingCatalog[ruin.type]?.price ?? 0 })),
    bridges: missingBridges(),
    zones: frontierZones().map(zone => ({ zone, edges: ownedEdges(zone) })),
    hire: { ...hirePadPos, price: helperPrice(), full: teamSize() >= houseCapacity() },
    cow: farmState.cows.length < penCapacity() ? { ...cowPadPos, price: cowPrice() } : undefined,
    merge: tier === undefined ? undefined : { ...cowMergePadPos, tier },
  });
}

/** Nothing stands on it and nothing is being built there; somebody may have chosen what to build. */
export function isFreeSpot({ id }: Spot): boolean {
  const { built, building, pastoParts } = farmState;
  return (
    !built[id] && !building[id] && !pastoParts[id] && !ruins.has(id) && !hauntedPlaces.has(id) && !spotHasObstacle(id)
  );
}

function missingBridges(): (Point & { col: number })[] {
  return seaBridgeColumns()
    .filter(col => !farmState.bridges?.[col] && isZoneOwned(zoneKey(col, coastRowAt(col))))
    .map(col => ({ col, x: zoneCentreX(col), z: coastLineZ(col) }));
}

/** The middles of the zone's sides from which it can be bought. */
function ownedEdges(zone: Zone): Point[] {
  return zone.edges.filter(edge => isOpenSide(zone, edge)).map(([, , x, z]) => ({ x, z }));
}

/** What the player chose to build on the pad's spot. */
export function chosenEntry(spec: PadSpec): BuildingEntry | undefined {
  const choice = spec.kind === 'spot' ? farmState.choice[spec.id] : undefined;
  return choice === undefined ? undefined : buildingCatalog[choice];
}

/** A spot for which nothing has been chosen. */
export function isOpenSpot(spec: PadSpec): boolean {
  return spec.kind === 'spot' && !chosenEntry(spec);
}

/**
 * The price in coins. Nothing gets dearer while it is being paid: a spot's price is fixed when it is first asked, all others
 * with the first coin.
 */
export function padPrice(spec: PadSpec): number {
  if (spec.kind !== 'spot') return Math.min(spec.price, farmState.choiceP[spec.id] ?? spec.price);
  const choice = farmState.choice[spec.id];
  if (choice === undefined || !buildingCatalog[choice]) return 0;
  farmState.choiceP[spec.id] ??= buildPrice(choice);
  return farmState.choiceP[spec.id] ?? 0;
}

export function paidOn(padId: string): number {
  return farmState.paid[padId] ?? 0;
}

export function restToPay(spec: PadSpec): number {
  return padPrice(spec) - paidOn(spec.id);
}

/** Whether the player has chosen something there, or has paid a part of it. */
export function isBegun({ id }: PadSpec): boolean {
  return paidOn(id) > 0 || farmState.choice[id] !== undefined;
}

/** Whether the stock lacks some of what the chosen building is made of. */
export function waitsForMaterials(spec: PadSpec): boolean {
  const entry = chosenEntry(spec);
  return entry !== undefined && !hasMaterials(entry.cost);
}
