// What farms can give each other, what it costs the giver, and what somebody else's gift is worth here.
import { resourceIcons } from '../core/catalog/goods';
import type { FarmGift } from '../core/save/farmSources';
import type { FarmState, GiftOnWay, Wish } from '../core/save/state';
import { type FurniturePiece, furnitureOf } from '../house/furniture';

export const giftResources = ['madeira', 'pedra', 'tabua', 'tijolo', 'ferro'] as const;

export type GiftResource = (typeof giftResources)[number];

export const mostPerGift = 10;
/** Coins for being kind. */
export const giftReward = 50;

const furniturePrefix = 'f:';
const affection = { coins: 200, perZone: 25 };

export type Arrival =
  | { readonly kind: 'material'; readonly r: GiftResource; readonly n: number }
  | { readonly kind: 'furniture'; readonly piece: FurniturePiece }
  | { readonly kind: 'affection' };

export function isGiftResource(key: unknown): key is GiftResource {
  return giftResources.some(resource => resource === key);
}

/** The icon of a material that can be given; empty for whatever else another player's record names. */
export function giftIcon(key: string): string {
  return isGiftResource(key) ? resourceIcons[key] : '';
}

/** The gift is for one day, and for all players the day changes at the same moment. */
export function giftDay(now = Date.now()): string {
  return new Date(now).toISOString().slice(0, 10);
}

/** How much of a material the farm can give at once. */
export function giftableAmount(farm: FarmState, resource: GiftResource): number {
  return Math.min(mostPerGift, Math.floor(farm.res[resource]));
}

export function furnitureGift(model: string): string {
  return furniturePrefix + model;
}

function furnitureIn(res: string): FurniturePiece | undefined {
  return res.startsWith(furniturePrefix) ? furnitureOf(res.slice(furniturePrefix.length)) : undefined;
}

/** Takes from the farm what it gives, and notes it down until it is known whether it has arrived. */
export function setAside(farm: FarmState, gift: GiftOnWay): boolean {
  if (farm.giftOnWay || !pay(farm, gift, 1)) return false;
  farm.giftOnWay = gift;
  return true;
}

/** What didn't arrive is the farm's again; what did brings coins, but for furniture. */
export function settleGift(farm: FarmState, hasArrived: boolean): boolean {
  const gift = farm.giftOnWay;
  if (!gift) return false;
  delete farm.giftOnWay;
  if (!hasArrived) pay(farm, gift, -1);
  else if (!furnitureIn(gift.r)) farm.coins += giftReward;
  return true;
}

/** False when the farm hasn't got it. */
function pay(farm: FarmState, { r, n }: GiftOnWay, sign: 1 | -1): boolean {
  const piece = furnitureIn(r);
  if (piece) {
    if (farm.coins < sign * piece.price) return false;
    farm.coins -= sign * piece.price;
  } else if (isGiftResource(r)) {
    if (farm.res[r] < sign * n) return false;
    farm.res[r] -= sign * n;
  }
  return true;
}

/** Whatever another player's page has sent: what is no gift that ours could give counts as one of affection. */
export function readGift({ res, n }: FarmGift): Arrival {
  if (isGiftResource(res) && Number.isInteger(n) && Number(n) > 0 && Number(n) <= mostPerGift) {
    return { kind: 'material', r: res, n: Number(n) };
  }
  const piece = typeof res === 'string' && furnitureIn(res);
  return piece ? { kind: 'furniture', piece } : { kind: 'affection' };
}

/** Coins that a gift of affection turns into. */
export function affectionCoins(farm: FarmState): number {
  return affection.coins + affection.perZone * farm.zones.length;
}

/** Counts a material towards the farm's wish. True when that fulfils it; then the farm wishes for nothing. */
export function countTowardsWish(farm: FarmState, resource: GiftResource, n: number): boolean {
  const { wish } = farm;
  if (wish?.r !== resource) return false;
  wish.got += n;
  if (wish.got < wish.n) return false;
  delete farm.wish;
  return true;
}

/** A line that tells of a wish, which may be another player's; empty without one. */
export function wishText(wish: Wish | null | undefined): string {
  const icon = wish && giftIcon(wish.r);
  return icon ? `🙋 precisa de ${icon} ${whole(wish.got)}/${whole(wish.n)}` : '';
}

/** As a record of another player may have it: 0 where it is no number. */
export function whole(amount: number): number {
  return Math.floor(Number(amount) || 0);
}
