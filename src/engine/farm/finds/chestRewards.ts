// What is in a chest and in a stranded boat: the more land the farm has, the more coins.
import type { ResourceKey } from '../core/save/state';

export type Reward =
  | { readonly kind: 'coins'; readonly coins: number }
  | { readonly kind: 'material'; readonly material: ResourceKey; readonly amount: number }
  | { readonly kind: 'egg' };

export const boatPlanks = 6;

const chestMaterials: readonly (readonly [material: ResourceKey, amount: number])[] = [
  ['tabua', 8],
  ['tijolo', 8],
  ['ferro', 4],
];

export function boatCoins(zones: number): number {
  return 120 + 60 * zones;
}

/** Mostly coins, now and then materials, and with luck a surprise egg. */
export function chestReward(zones: number, random = Math.random): Reward {
  const luck = random();
  if (luck < 0.6) return { kind: 'coins', coins: 200 + 90 * zones };
  if (luck >= 0.88) return { kind: 'egg' };
  const [material, amount] = chestMaterials[Math.floor(random() * chestMaterials.length)] ?? ['tabua', 8];
  return { kind: 'material', material, amount };
}
