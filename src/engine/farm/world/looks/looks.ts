// What every building looks like, by its key in the catalog.
import type { Group } from 'three';
import { emptyTable } from '../../../base/records';
import { buildingCatalog } from '../../core/catalog/buildings';
import { bakeStatic } from '../models/baking';
import { zoneOfSpot } from '../terrain/zones';
import { animalLooks } from './animalLooks';
import { animatedLooks } from './animatedLooks';
import { beachLooks } from './beachLooks';
import { defenceLooks } from './defenceLooks';
import { makeZooEnclosure } from './enclosures';
import { houseColours, makeStiltHouse } from './facades';
import { houseLooks } from './houseLooks';
import { addLevelLook } from './levelMarks';
import { machineLooks } from './machineLooks';
import { addArt, type Look } from './parts';
import { seaLooks } from './seaLooks';
import { serviceLooks } from './serviceLooks';
import { shopLooks } from './shopLooks';
import { townLooks } from './townLooks';
import { zooLooks } from './zooLooks';

let joinedLooks: Readonly<Record<string, Look>> | null = null;

/** Builds the look of a building into an empty group; false for crops, which have none. */
export function makeLook(key: string, group: Group, level: number): boolean {
  const look = lookOf(key);
  look?.(group, level);
  return look !== undefined;
}

export function hasLook(key: string): boolean {
  return lookOf(key) !== undefined;
}

/** The look that moves by itself, for buildings of level 1; false when there is none. */
export function makeAnimatedLook(key: string, group: Group): boolean {
  return Object.hasOwn(animatedLooks, key) && animatedLooks[key]?.(group) === true;
}

/** The whole look of a building as it stands on its spot, in few meshes. */
export function buildLook(key: string, group: Group, level: number, spotId: string): void {
  const entry = buildingCatalog[key];
  if (!entry) return;
  if (houseColours[key] && isSandy(spotId)) makeStiltHouse(group, key, entry.icon);
  else if (level > 1 || !makeAnimatedLook(key, group)) makeLook(key, group, level);
  if (key === 'pedreira' || key === 'mina') {
    addArt(group, 'bi_gardener', 1.35, 1.3, 1.35, { byH: true, always: true, yaw: -2.4 });
  }
  if (key !== 'casa' && key !== 'pasto') addLevelLook(group, level, entry.cat);
  bakeStatic(group);
}

function lookOf(key: string): Look | undefined {
  joinedLooks ??= joinLooks();
  return joinedLooks[key] ?? enclosureOf(key);
}

/** Not before the first look is needed: while modules load, some of the tables may not be there yet. */
function joinLooks(): Record<string, Look> {
  return Object.assign(
    emptyTable<Look>(),
    animalLooks,
    beachLooks,
    defenceLooks,
    houseLooks,
    machineLooks,
    seaLooks,
    serviceLooks,
    shopLooks,
    townLooks,
    zooLooks,
  );
}

function enclosureOf(key: string): Look | undefined {
  const entry = buildingCatalog[key];
  const kind = entry?.cat === 'zoo' && entry.exotic?.kind;
  return kind ? group => makeZooEnclosure(group, kind) : undefined;
}

/** On a beach or a round island, houses stand on stilts. */
function isSandy(spotId: string): boolean {
  const zone = zoneOfSpot(spotId);
  return !!zone && (!!zone.beach || !!zone.farBeach || (!!zone.island && !zone.rect));
}
