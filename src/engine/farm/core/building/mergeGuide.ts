// The way to the first merge of buildings: what to do next for it, and where.
import { taskPlace } from '../../front/taskPlace';
import type { Spot } from '../../world/terrain/zone';
import { zoneOfSpot } from '../../world/terrain/zones';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { resourceOrigins } from '../catalog/goods';
import { buildPrice, hasMaterials, levelOf, materialsLabel } from '../catalog/prices';
import { allSpots } from '../ground/spots';
import type { Point } from '../math';
import { farmPlayer } from '../player';
import { farmState, type Materials } from '../save/state';
import { isOffered, landOf } from './menuRules';
import { findMergeTriples } from './mergeable';
import { type MergePlan, type OpenSpot, planMerge } from './mergePlan';
import { findTriples, isInLine, mergeCost } from './mergeRules';
import { isFreeSpot } from './padList';
import { missingLabel, missingMaterials, nearestSource, stopHint } from './supplies';

export interface Guide {
  readonly place: Readonly<Point> | null;
  readonly note: string;
  /** Of the three that it takes, those that stand. */
  readonly standing: number;
}

/** What a farm begins with that has nothing to merge yet. */
const usualType = 'galinheiro';

let known: { key: string; plan: MergePlan | undefined } = { key: '', plan: undefined };

export function mergeGuide(): Guide {
  const [offer] = findMergeTriples();
  if (offer) {
    const { icon = '' } = buildingCatalog[offer.type] ?? {};
    const cost = mergeCost(offer.level);
    if (!hasMaterials(cost)) return { ...wayToMaterials(cost), standing: 3 };
    return { place: offer.middle, note: `👆 toque em "✨ 3× ${icon}"`, standing: 3 };
  }
  const owned = ownedByType();
  const standing = mostStanding(owned);
  const site = soonComplete(owned);
  if (site && !hasMaterials(mergeCost(1))) return { ...wayToMaterials(mergeCost(1)), standing };
  if (site) return { place: site, note: '🔨 falta só terminar a obra', standing };
  const plan = nextToBuild(owned);
  if (!plan) return { place: null, note: '🌿 falta lugar: libere uma área nova', standing };
  const { icon, cost } = buildingCatalog[plan.type] ?? { icon: '', cost: {} };
  if (farmState.choice[plan.spot.id] && !hasMaterials(cost)) return { ...wayToMaterials(cost), standing };
  const materials = materialsLabel(mergeCost(1));
  const note = hasRisen(plan.type)
    ? `${icon} Nv2 não conta: ${icon.repeat(3)} Nv1 + ${materials}`
    : `${icon.repeat(3)} do mesmo lado da rua + ${materials}`;
  return { place: plan.spot, note, standing };
}

/** How many of one kind stand; the third counts when they can merge. */
function mostStanding(owned: ReadonlyMap<string, readonly Spot[]>): number {
  const counts = [...owned.values()].map(spots => spots.filter(({ id }) => farmState.built[id]).length);
  return Math.min(2, Math.max(...counts));
}

/** Whether one of them stands at a higher level, which newcomers count in. */
function hasRisen(type: string): boolean {
  return Object.keys(farmState.lvl).some(id => farmState.built[id] === type && levelOf(id) > 1);
}

/** What to build on this very spot for a merge. */
export function typeToMergeOn(spotId: string): string | undefined {
  const open = openSpots();
  const here = open.filter(({ spot }) => spot.id === spotId);
  return planMerge(ownedByType(), open, suits, here)?.type;
}

/** How many times three equal fields stand in line, which never merge. */
export function linesOfFields(): number {
  const fields = allSpots().flatMap(spot => {
    const type = farmState.built[spot.id] ?? farmState.building[spot.id]?.type;
    return type !== undefined && buildingCatalog[type]?.crop ? [{ spot, type, level: 1 }] : [];
  });
  return findTriples(fields).filter(isInLine).length;
}

function wayToMaterials(cost: Readonly<Materials>): Pick<Guide, 'place' | 'note'> {
  // The one that the arrow shows stays the nearest.
  const source = nearestSource(taskPlace ?? farmPlayer.o.position, cost);
  const hint = source
    ? 'a seta mostra onde tem'
    : missingMaterials(cost).map(([resource]) => resourceOrigins[resource])[0];
  return { place: source ?? null, note: `${missingLabel(cost)} · ${stopHint(cost) ?? hint}` };
}

/** The building site that is all that three still wait for. */
function soonComplete(owned: ReadonlyMap<string, readonly Spot[]>): Spot | undefined {
  for (const [type, spots] of owned) {
    const [triple] = findTriples(spots.map(spot => ({ spot, type, level: 1 })));
    const site = triple && [triple.middle, ...triple.ends].find(({ id }) => farmState.building[id]);
    if (site) return site;
  }
  return undefined;
}

function nextToBuild(owned: ReadonlyMap<string, readonly Spot[]>): MergePlan | undefined {
  const open = openSpots();
  const ids = (spots: readonly Spot[]): string => spots.map(({ id }) => id).join();
  const key =
    [...owned].map(([type, spots]) => type + ids(spots)) + open.map(({ spot, choice }) => [spot.id, choice]).join();
  if (key !== known.key) known = { key, plan: planMerge(owned, open, suits) };
  return known.plan;
}

/** The spots of the first level by what stands there, or soon will, if that can merge. */
function ownedByType(): Map<string, Spot[]> {
  const owned = new Map<string, Spot[]>();
  for (const spot of allSpots()) {
    const type = farmState.built[spot.id] ?? farmState.building[spot.id]?.type;
    const entry = type === undefined ? undefined : buildingCatalog[type];
    if (type === undefined || !entry || !canMerge(entry) || levelOf(spot.id) > 1) continue;
    owned.set(type, [...(owned.get(type) ?? []), spot]);
  }
  if (owned.size === 0) owned.set(usualType, []);
  return new Map([...owned].sort(([a], [b]) => buildPrice(a) - buildPrice(b)));
}

/** Of those that need a bed for their worker there may be no further one. */
function canMerge({ crop, cleaner }: BuildingEntry): boolean {
  return !crop && !cleaner;
}

function openSpots(): OpenSpot[] {
  return allSpots()
    .filter(isFreeSpot)
    .map(spot => ({ spot, choice: farmState.choice[spot.id] }));
}

function suits(type: string, { id }: Spot): boolean {
  const entry = buildingCatalog[type];
  return entry !== undefined && isOffered(type, entry, landOf(zoneOfSpot(id)));
}
