// What the farms that scripts build have in common: where the build menu would let a player build.
import { categoriesOn, isOffered, landOf } from '@farm/core/building/menuRules';
import { buildingCatalog } from '@farm/core/catalog/buildings';
import { habitatOk } from '@farm/world/looks/habitats';
import { zoneOfSpot } from '@farm/world/terrain/zones';

/** Whether the menu offers it there, and it stands there without a loss. */
export function suitsSpot(key: string, spotId: string): boolean {
  const entry = buildingCatalog[key];
  const land = landOf(zoneOfSpot(spotId));
  if (!entry || !isOffered(key, entry, land) || categoriesOn(land, [[entry.cat]]).length === 0) return false;
  return habitatOk(entry, spotId) && (!entry.crop || !!entry.beachCrop === (land === 'beach'));
}
