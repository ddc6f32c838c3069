// What is offered as a reward and in the shops. It follows from the run's seed: whoever reloads finds the same again.
import { pieceKind } from '../variant/pieces';
import { cheeses, recruitWeights, trickOf, tricks } from './journeyCatalogs';
import type { JourneyOffer, JourneyRun } from './journeyRun';

/** Gives numbers from 0 to below 1. */
export type RandomSource = () => number;

/** Added to the number of a stop, so that each thing drawn there has numbers of its own. */
export const salts = { battleReward: 101, puzzleReward: 303, shop: 777, puzzle: 55 } as const;

const [cheesePrice, heartPrice, healPrice] = [32, 22, 8];

const whole = 2 ** 32;

/** The run's own numbers for one purpose. */
export function runRandom({ seed }: Pick<JourneyRun, 'seed'>, salt: number): RandomSource {
  let state = (seed ^ ((salt * 2_654_435_761) % whole)) >>> 0;
  return () => {
    state = (state + 1_831_565_813) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / whole;
  };
}

export function seededWeightedPick<T>(random: RandomSource, list: readonly (readonly [value: T, weight: number])[]): T {
  let rest = random() * list.reduce((sum, [, weight]) => sum + weight, 0);
  for (const [value, weight] of list) {
    rest -= weight;
    if (rest < 0) return value;
  }
  const last = list.at(-1);
  if (!last) throw new Error('nothing to pick from');
  return last[0];
}

/** One of the list by one draw; nothing, and no draw, where the list is empty. */
export function seededPick<T>(random: RandomSource, list: readonly T[]): T | undefined {
  return list.length > 0 ? list[Math.floor(random() * list.length)] : undefined;
}

/** Three rewards of which the player may choose one. */
export function rewardOffers(run: JourneyRun, salt: number, withCheese: boolean): JourneyOffer[] {
  const random = runRandom(run, salt);
  const offers: JourneyOffer[] = [];
  const offerCheese = (): void => {
    const offered = offers.flatMap(offer => (offer.kind === 'cheese' ? [offer.id] : []));
    const id = seededPick(random, lackingCheeses(run, offered));
    if (id !== undefined) offers.push({ kind: 'cheese', id });
  };
  if (withCheese) offerCheese();
  while (offers.length < 3) {
    const kind = random();
    if (kind < 0.55) {
      const type = seededWeightedPick(random, recruitWeights);
      if (!offers.some(offer => offer.kind === 'unit' && offer.type === type)) offers.push({ kind: 'unit', type });
    } else if (kind < 0.8) {
      const id = seededPick(random, tricks)?.id ?? '';
      if (!offers.some(offer => offer.kind === 'trick' && offer.id === id)) offers.push({ kind: 'trick', id });
    } else {
      offerCheese();
    }
  }
  return offers;
}

/** What the shop at a stop has in the beginning. */
export function shopStock(run: JourneyRun, stop: number): JourneyOffer[] {
  const random = runRandom(run, stop + salts.shop);
  const types = new Set<number>();
  while (types.size < 3) types.add(seededWeightedPick(random, recruitWeights));
  const stock: JourneyOffer[] = [...types].map(type => ({ kind: 'unit', type }));
  stock.push({ kind: 'trick', id: seededPick(random, tricks)?.id ?? '' });
  const cheese = seededPick(random, lackingCheeses(run));
  if (cheese !== undefined) stock.push({ kind: 'cheese', id: cheese, price: cheesePrice });
  stock.push({ kind: 'heart', price: heartPrice });
  if (run.army.some(({ hurt }) => hurt > 0)) stock.push({ kind: 'heal', price: healPrice });
  return stock;
}

/** Crumbs. */
export function offerPrice(offer: JourneyOffer): number {
  if (offer.price !== undefined) return offer.price;
  if (offer.kind === 'unit') return pieceKind(offer.type)?.price ?? 0;
  if (offer.kind === 'trick') return trickOf(offer.id)?.price ?? 0;
  if (offer.kind === 'cheese') return cheesePrice;
  return offer.kind === 'heart' ? heartPrice : healPrice;
}

/** The ids of those that the run doesn't own, nor the list holds. */
export function lackingCheeses(run: JourneyRun, besides: readonly string[] = []): string[] {
  return cheeses.map(({ id }) => id).filter(id => !run.cheeses.includes(id) && !besides.includes(id));
}
