// What the farm can make: only that is asked of it.
import type { Recipe } from '../core/catalog/buildingEntry';
import { goods } from '../core/catalog/goods';
import { builtEntries } from '../core/catalog/prices';
import { producers } from '../core/production/producers';

/**
 * The goods of all that is built, each once. Of what factories make only that for which the farm has everything: nobody
 * wants bread before there is a mill. Compost is nobody's wish.
 */
export function farmGoods(): string[] {
  const wishes = new Set<string>();
  const recipes = new Set<Recipe>();
  for (const { good, crop, recipe } of builtEntries()) {
    for (const item of [good, crop]) if (item) wishes.add(item);
    if (recipe) recipes.add(recipe);
  }
  // The first fields, the cows and wild fruit trees belong to no building.
  const grown = producers.flatMap(({ kind, good }) => (kind === 'proc' ? [] : good));
  addProducts(new Set([...wishes, ...grown]), recipes, wishes);
  return [...wishes].filter(item => item !== 'adubo' && item in goods);
}

/** Each product may be an ingredient of the next one. */
function addProducts(had: Set<string>, recipes: Set<Recipe>, wishes: Set<string>): void {
  const ready = [...recipes].filter(recipe => Object.keys(recipe.in).every(item => had.has(item)));
  if (ready.length === 0) return;
  for (const recipe of ready) {
    recipes.delete(recipe);
    had.add(recipe.out);
    wishes.add(recipe.out);
  }
  addProducts(had, recipes, wishes);
}
