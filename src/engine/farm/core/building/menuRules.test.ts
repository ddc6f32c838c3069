/*
 * Runs each sort of land through the menu rules against the real catalog. A zone's flags become a
 * land, which then decides the categories, the fallback category and the single entries on offer.
 */
import { expect, test } from 'vitest';
import type { Zone } from '../../world/terrain/zone';
import { buildingCatalog, shopCategories } from '../catalog/buildings';
import { categoriesOn, categoryOn, isOffered, landOf } from './menuRules';

// No zone means the start zone, which is open land. An island counts as beach unless it is rect,
// and farBeach overrules even that; shoal means sea only without island.
test.each<[flags: Partial<Zone> | undefined, categories: string, afterSea: string, others: string]>([
  [undefined, 'plant animal fab outro def zoo cidade praia maq', 'plant', 'many'],
  [{ island: true, rect: true }, 'plant animal fab outro def zoo cidade praia maq', 'plant', 'many'],
  [{ beach: true }, 'plant outro cidade praia', 'praia', 'casa'],
  [{ island: true, rect: true, farBeach: true }, 'plant outro cidade praia', 'praia', 'casa'],
  [{ island: true, shoal: true }, 'plant outro cidade praia', 'praia', 'casa'],
  [{ shoal: true }, 'mar', 'mar', 'none'],
])('land with %o offers %s', (flags, categories, afterSea, others) => {
  const land = landOf(flags as Zone | undefined);
  expect(categoriesOn(land, shopCategories).map(([id]) => id)).toEqual(categories.split(' '));
  // Pretends the sea category was used last: only the sea keeps it, other land falls back to its
  // own default.
  expect(categoryOn(land, 'mar')).toBe(afterSea);
  const offered = Object.entries(buildingCatalog).filter(([key, entry]) => isOffered(key, entry, land));
  const services = offered.filter(([, { cat }]) => cat === 'outro').map(([key]) => key);
  // Sums up the offers of 'outro': 'many' for two or more, the key itself for exactly one, 'none'
  // otherwise.
  expect(services.length > 1 ? 'many' : (services[0] ?? 'none')).toBe(others);
  expect(offered.some(([key]) => key === 'marina')).toBe(land === 'beach');
});
