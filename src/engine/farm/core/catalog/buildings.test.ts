/*
 * Guards the finished catalog against slips in its tables: buildings lost or added by category,
 * cards out of order, wrong materials, goods that nothing makes, and texts about visitors. It
 * reads the catalog as the game gets it, after all rows have been merged, so a change to a table
 * may need a new count or label here.
 */
import { describe, expect, it } from 'vitest';
import { cropKinds } from '../production/crops';
import { buildingCatalog, miniKinds, shopCategories } from './buildings';
import { goods } from './goods';
import { materialsLabel } from './prices';

const entries = Object.entries(buildingCatalog);

describe('the building catalog', () => {
  it('has every category whole', () => {
    // Counted by the tabs of the build menu, so a category that loses its tab fails here too.
    const counts = shopCategories.map(([id]) => [id, entries.filter(([, { cat }]) => cat === id).length]);
    // The coffee field among the plants is what lets the coffee house work at all; the town has an inn of its own.
    expect(Object.fromEntries(counts)).toEqual({
      plant: 17,
      animal: 14,
      fab: 23,
      outro: 17,
      def: 7,
      zoo: 57,
      cidade: 9,
      praia: 20,
      mar: 11,
      maq: 9,
    });
  });

  it('keeps the order of the cards', () => {
    // Filtering keeps the catalog's own order, which is the order of the rows in the tables.
    const keysOf = (id: string): string[] => entries.filter(([, { cat }]) => cat === id).map(([key]) => key);
    expect(keysOf('praia').slice(0, 2)).toEqual(['cafe', 'marina']);
    expect(keysOf('outro').slice(0, 2)).toEqual(['viveiro', 'pousada']);
    expect(keysOf('zoo').slice(-4)).toEqual(['avestruzes', 'camelos', 'haras', 'cangurus']);
  });

  it.each([
    ['casa', '🪵6 🪨6'],
    ['estacionamento', '🪨12'],
    ['tatus', '🪚4'],
    ['colheitadeira', '🔩8 🪚6'],
    ['pousada', '🪵14 🪨10 🪚12 🧱10'],
    ['hotel', '🪵24 🪨30 🪚20 🧱30 🔩10'],
    ['marina', ''],
  ])('asks for the materials of %s: %s', (key, label) => {
    // The marina costs no materials, so its label is empty.
    expect(materialsLabel(buildingCatalog[key]?.cost ?? {})).toBe(label);
  });

  it('names only goods that somebody makes', () => {
    // Whatever grows, comes by itself or leaves a factory counts as made. The cafeteria's cafe is
    // there only because the cafezal grows it.
    const made = new Set(entries.flatMap(([, entry]) => [entry.crop, entry.good, entry.recipe?.out]));
    for (const [key, { recipe, crop, good }] of entries) {
      for (const input of Object.keys(recipe?.in ?? {})) expect(made, `${input} for ${key}`).toContain(input);
      // Each product must also be a known good, and each crop a known kind of crop.
      for (const output of [recipe?.out, crop, good]) if (output) expect(goods, key).toHaveProperty(output);
      if (crop) expect(cropKinds, key).toHaveProperty(crop);
    }
  });

  it('finds nothing by a key that every object has', () => {
    // An ordinary object would return its inherited constructor here, and a lookup by an unknown
    // key could pass for a building.
    expect(buildingCatalog.constructor).toBeUndefined();
    // The build menu leaves these out, but they still need their entries in the catalog.
    for (const key of miniKinds) expect(buildingCatalog[key], key).toBeDefined();
  });

  it('says what visitors pay', () => {
    // The two texts end differently on purpose of this check: only the lemures say "para ver".
    expect(buildingCatalog.pavoes?.desc).toBe('não produz · visitantes pagam 🪙25');
    expect(buildingCatalog.lemures?.desc).toBe('não produz · visitantes pagam 🪙25 para ver');
  });
});
