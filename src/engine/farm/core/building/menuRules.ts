// What may be built on which land: plain rules.
import type { Zone } from '../../world/terrain/zone';
import type { BuildingEntry, CategoryId } from '../catalog/buildingEntry';

export type Land = 'open' | 'beach' | 'sea';

const beachCategories: ReadonlySet<CategoryId> = new Set(['plant', 'outro', 'cidade', 'praia']);

/** The spots of the start zone lie on open land. */
export function landOf(zone: Zone | undefined): Land {
  if (zone?.beach || zone?.farBeach || (zone?.island && !zone.rect)) return 'beach';
  return zone?.shoal && !zone.island ? 'sea' : 'open';
}

function isCategoryOn(land: Land, category: CategoryId): boolean {
  if (land === 'beach') return beachCategories.has(category);
  return (land === 'sea') === (category === 'mar');
}

/** The category that the menu shows: the one last used, if the land has it. */
export function categoryOn(land: Land, last: CategoryId): CategoryId {
  if (isCategoryOn(land, last)) return last;
  return ({ open: 'plant', beach: 'praia', sea: 'mar' } as const)[land];
}

export function categoriesOn<Row extends readonly [CategoryId, ...unknown[]]>(
  land: Land,
  categories: readonly Row[],
): Row[] {
  return categories.filter(([id]) => isCategoryOn(land, id));
}

export function isOffered(key: string, { cat, beachOnly, seaOnly }: BuildingEntry, land: Land): boolean {
  if (!isCategoryOn(land, cat)) return false;
  if (beachOnly && land !== 'beach') return false;
  if (seaOnly && land !== 'sea') return false;
  return land !== 'beach' || cat !== 'outro' || key === 'casa';
}
