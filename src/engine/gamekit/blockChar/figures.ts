// What all figures of one sheet id share: their painted faces and their geometry. Both live for the run.
import type { BufferGeometry, Texture } from 'three';
import { markShared } from '../../base/shared';
import { atlasRect, blockCharAtlas } from './atlas';
import { bodyBoxes } from './bodyBoxes';
import type { Box } from './boxes';
import { otherAnimalBoxes } from './otherAnimals';
import { type BlockCharPalette, blockCharPalette } from './palettes';
import { ratAndCatBoxes } from './ratAndCat';
import { skinGeometry } from './skin';

export function blockCharBoxes(palette: BlockCharPalette): Box[] {
  const isRatOrCat = palette.kind === 'rat' || palette.kind === 'cat';
  return [...bodyBoxes(palette), ...(isRatOrCat ? ratAndCatBoxes(palette) : otherAnimalBoxes(palette))];
}

/**
 * Keyed by sheet id, not by palette: two unknown ids that both fall back to `rato` still get an
 * entry each.
 */
const skins = new Map<string, BufferGeometry>();

/**
 * Builds the geometry on the first call for an id. Later calls return the same object, so a change
 * made to it shows in every figure of that sheet.
 */
export function blockCharSkin(sheet: string): { geometry: BufferGeometry; map: Texture } {
  const atlas = blockCharAtlas(sheet);
  let geometry = skins.get(sheet);
  if (!geometry) {
    const palette = blockCharPalette(sheet);
    // One palette gives both the boxes and the atlas places, so the shapes and their paint belong
    // to the same animal.
    geometry = markShared(skinGeometry(blockCharBoxes(palette), (box, face) => atlasRect(atlas, box, face, palette)));
    skins.set(sheet, geometry);
  }
  return { geometry, map: atlas.texture };
}
