// What visitors pay, and what they say to it.
import type { BuildingEntry } from '../core/catalog/buildingEntry';
import { levelFactorOf } from '../core/catalog/prices';
import { farmState } from '../core/save/state';
import { habitatOf, habitatOk } from '../world/looks/habitats';
import {
  attractionBonus,
  hungerFactor,
  isLate,
  type Shop,
  shopsNear,
  spendFactor,
  type TownPlace,
} from './townMeasures';
import { visitorComments } from './visitorComments';
import { pick, type Stop } from './visitorPlan';

/** What all shops around an animal can add to its fee. */
const mostShopBonus = 0.75;
/**
 * A meal at 65 coins makes 130 where `isNear` is true, and 84.5, rounded to 85, elsewhere.
 */
const mealFactor = { near: 2, far: 1.3 };
const habitatFactor = { cold: 1.3, fit: 1, unfit: 0.5 };

/** In whole coins. `kinds`: how many kinds of animals there are to see. */
export function payAt(stop: Stop, kinds: number, chance = Math.random): number {
  if (stop.kind === 'haunt') return 60 + 10 * farmState.zones.length;
  const { entry, id } = stop.sight;
  const { exotic, attraction, shop } = entry;
  if (stop.kind === 'animals') return Math.round((exotic?.fee ?? 0) * animalsFactor(stop.sight, kinds));
  const crowd = spendFactor() * (entry.night && isLate() ? 2 : 1);
  if (stop.kind === 'ride') return Math.round((attraction?.fee ?? 0) * levelFactorOf(id) * crowd);
  const [least, most] = shop?.buy ?? [0, 0];
  // Hunger moves the price of meals only; a purchase keeps an appetite of 1.
  const appetite = stop.kind === 'meal' ? mealFactor[stop.sight.isNear ? 'near' : 'far'] * hungerFactor() : 1;
  // Chance slides evenly from the least price to the most: between 40 and 60 a draw of 0.5 gives
  // 50. Rounding comes last, so the factors work on the exact amount.
  return Math.round((least + chance() * (most - least)) * appetite * crowd);
}

function animalsFactor({ id, entry, place }: TownPlace, kinds: number): number {
  // One kind gives 1, three give 1.3. `kinds` has to be at least 1, or the fee would shrink.
  const variety = 1 + 0.15 * (kinds - 1);
  const bonuses = (1 + shopBonus(shopsNear(place))) * (1 + attractionBonus());
  return levelFactorOf(id) * variety * bonuses * spendFactor() * comfort(entry, id);
}

/**
 * Shops without a bonus add 0, and no shops at all give 0. `enjoy` also asks for this sum to
 * decide whether a visitor is happy.
 */
export function shopBonus(shops: readonly Shop[]): number {
  return Math.min(
    mostShopBonus,
    shops.reduce((sum, { entry }) => sum + (entry.shop?.bonus ?? 0), 0),
  );
}

/** How much an animal shows that feels well, or doesn't. */
function comfort(entry: BuildingEntry, spot: string): number {
  // The unfit habitat is ruled out first, so an animal from the cold gets its 1.3 only where it
  // feels well.
  if (!habitatOk(entry, spot)) return habitatFactor.unfit;
  return habitatOf(entry) === 'cold' ? habitatFactor.cold : habitatFactor.fit;
}

export function remarkAt(stop: Stop, chance = Math.random): string {
  if (stop.kind === 'haunt') {
    return stop.haunt.kind === 'cemiterio' ? '👻 Que medo desse cemitério!' : '👻 Essa casa é assombrada!';
  }
  const { icon, exotic, attraction, shop } = stop.sight.entry;
  const remarks = {
    animals: visitorComments[exotic?.kind ?? ''],
    ride: attraction?.say,
    purchase: shop?.say,
    meal: shop?.say,
  }[stop.kind];
  // Without a remark to pick from, the icon and a space are left.
  return `${icon} ${pick(remarks ?? [], chance) ?? ''}`;
}
