// The way to the first merge of buildings: what to do next for it, and where.
import { oneMore } from '../../front/grammar';
import { taskPlace } from '../../front/taskPlace';
import type { Spot } from '../../world/terrain/zone';
import { zoneOfSpot } from '../../world/terrain/zones';
import type { BuildingEntry } from '../catalog/buildingEntry';
import { buildingCatalog } from '../catalog/buildings';
import { resourceOrigins } from '../catalog/goods';
import { buildPrice, hasMaterials, levelOf } from '../catalog/prices';
import { allSpots } from '../ground/spots';
import type { Point } from '../math';
import { farmPlayer } from '../player';
import { farmState, type Materials } from '../save/state';
import { feeToMove } from './buildingRules';
import { isOffered, landOf } from './menuRules';
import { findMergeTriples } from './mergeable';
import { type KindRules, type MergePlan, type OpenSpot, planMerge } from './mergePlan';
import { areNeighbours, findTriples, isInLine, mergeCost } from './mergeRules';
import { movingSpot } from './movingSpot';
import { isFreeSpot } from './padList';
import { missingLabel, missingMaterials, nearestSource } from './supplies';

export interface Guide {
  readonly place: Readonly<Point> | null;
  readonly note: string;
  /** How many of the three the farm has; the third counts when they can merge. */
  readonly standing: number;
}

type Way = Pick<Guide, 'place' | 'note'>;

/** What a farm begins with that has nothing to merge yet. */
const usualType = 'galinheiro';

const kindRules: KindRules = {
  suits(type, { id }) {
    const entry = buildingCatalog[type];
    return entry !== undefined && isOffered(type, entry, landOf(zoneOfSpot(id)));
  },
  /** Only on what gives something a tap offers it. */
  isMovable(type) {
    const { good, recipe, cofre } = buildingCatalog[type] ?? {};
    return Boolean(good || recipe || cofre);
  },
};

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
  const three = soonComplete(owned);
  if (three) {
    const standing = countStanding(three);
    if (!hasMaterials(mergeCost(1))) return { ...wayToMaterials(mergeCost(1)), standing };
    return { ...wayToSite(three), standing };
  }
  const plan = nextStep(owned);
  if (!plan) return { place: null, note: '🌿 falta lugar: libere uma área nova', standing: 0 };
  return { ...wayToNext(plan), standing: countOwnedFor(plan, owned) };
}

function countStanding(spots: readonly Spot[]): number {
  return spots.filter(({ id }) => farmState.built[id]).length;
}

/** Wherever they stand, as what is too far can be moved. */
function countOwnedFor({ type, builds }: MergePlan, owned: ReadonlyMap<string, readonly Spot[]>): number {
  const sites = owned.get(type)?.filter(({ id }) => farmState.building[id]) ?? [];
  return Math.max(0, Math.min(2, 3 - builds - sites.length));
}

function wayToSite(spots: readonly Spot[]): Way {
  return { place: spots.find(({ id }) => farmState.building[id]) ?? null, note: '🔨 falta só terminar a obra' };
}

function wayToNext({ type, three, spot, builds, lonely }: MergePlan): Way {
  const { icon, name, cost, price } = buildingCatalog[type] ?? { icon: '', name: '', cost: {}, price: 0 };
  if (lonely && builds === 0) {
    if (farmState.building[lonely.id]) return wayToSite([lonely]);
    if (movingSpot === lonely.id) return { place: spot, note: `👆 toque na marcação da seta para levar ${icon}` };
    return { place: lonely, note: `👆 toque neste ${icon} e em "Mover" (${feeToMove(price, 1)} 🪙)` };
  }
  if (farmState.choice[spot.id] && !hasMaterials(cost)) return wayToMaterials(cost);
  if (hasRisen(type)) {
    return { place: spot, note: `Construa ${icon}: Nv2 e 🌽 não contam` };
  }
  const neighbours = three.filter(other => !isFreeSpot(other) && areNeighbours(other, spot));
  if (neighbours.length > 0) return { place: spot, note: `${icon} Construa ${oneMore(name)} ao lado, não 🌽` };
  const isFirst = builds === 3;
  return {
    place: spot,
    note: isFirst ? `Construa aqui: cabem 3 ${icon} em linha, não 🌽` : `${icon} Construa ${oneMore(name)}, não 🌽`,
  };
}

/** Whether one of them stands at a higher level, which newcomers count in. */
function hasRisen(type: string): boolean {
  return Object.keys(farmState.lvl).some(id => farmState.built[id] === type && levelOf(id) > 1);
}

/** How many of the three are taken, if only by a building site. */
function countOwned({ three }: MergePlan): number {
  return three.filter(spot => !isFreeSpot(spot)).length;
}

/** What to build next for a merge, and whether it can be on this very spot; nothing while moving will do. */
export function typeToMerge(spotId: string): { type: string; fits: boolean } | undefined {
  const owned = ownedByType();
  const plan = soonComplete(owned) ? undefined : nextStep(owned);
  if (!plan || plan.builds === 0) return undefined;
  const here = planMerge(new Map([[plan.type, owned.get(plan.type) ?? []]]), openSpots(), kindRules, { on: spotId });
  return { type: plan.type, fits: here !== undefined && countOwned(here) >= countOwned(plan) };
}

/** How many times three equal fields stand in line, which never merge. */
export function linesOfFields(): number {
  const fields = allSpots().flatMap(spot => {
    const type = farmState.built[spot.id] ?? farmState.building[spot.id]?.type;
    return type !== undefined && buildingCatalog[type]?.crop ? [{ spot, type, level: 1 }] : [];
  });
  return findTriples(fields).filter(isInLine).length;
}

function wayToMaterials(cost: Readonly<Materials>): Way {
  // The one that the arrow shows stays the nearest.
  const source = nearestSource(taskPlace ?? farmPlayer.o.position, cost);
  const hint = source
    ? 'a seta mostra onde tem'
    : missingMaterials(cost).map(([resource]) => resourceOrigins[resource])[0];
  return { place: source ?? null, note: `${missingLabel(cost)} · ${hint}` };
}

/** Three that only wait for a building site. */
function soonComplete(owned: ReadonlyMap<string, readonly Spot[]>): readonly Spot[] | undefined {
  for (const [type, spots] of owned) {
    const [triple] = findTriples(spots.map(spot => ({ spot, type, level: 1 })));
    if (triple) return [triple.middle, ...triple.ends];
  }
  return undefined;
}

function nextStep(owned: ReadonlyMap<string, readonly Spot[]>): MergePlan | undefined {
  const open = openSpots();
  const ids = (spots: readonly Spot[]): string => spots.map(({ id }) => id).join();
  const key =
    [...owned].map(([type, spots]) => type + ids(spots)) + open.map(({ spot, choice }) => [spot.id, choice]).join();
  if (key !== known.key) known = { key, plan: planMerge(owned, open, kindRules, { last: known.plan }) };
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
