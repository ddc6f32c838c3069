// What is offered as a reward and in the shops. It follows from the run's seed: whoever reloads finds the same again.
import { mulberry32, pick, type RandomSource, weightedPick } from '../../base/chance';
import { pieceKind } from '../variant/pieces';
import { cheeses, recruitWeights, trickOf, tricks } from './journeyCatalogs';
import type { JourneyOffer, JourneyRun } from './journeyRun';

/** Added to the number of a stop, so that each thing drawn there has numbers of its own. */
export const salts = { battleReward: 101, puzzleReward: 303, shop: 777, puzzle: 55 } as const;

const [cheesePrice, heartPrice, healPrice] = [32, 22, 8];

/** The run's own numbers for one purpose. */
export function runRandom({ seed }: Pick<JourneyRun, 'seed'>, salt: number): RandomSource {
  return mulberry32(seed ^ ((salt * 2_654_435_761) % 2 ** 32));
}

/** Three rewards of which the player may choose one. */
export function rewardOffers(run: JourneyRun, salt: number, withCheese: boolean): JourneyOffer[] {
  const random = runRandom(run, salt);
  const offers: JourneyOffer[] = [];
  const offerCheese = (): void => {
    const offered = offers.flatMap(offer => (offer.kind === 'cheese' ? [offer.id] : []));
    const id = pick(lackingCheeses(run, offered), random);
    if (id !== undefined) offers.push({ kind: 'cheese', id });
  };
  if (withCheese) offerCheese();
  while (offers.length < 3) {
    const kind = random();
    if (kind < 0.55) {
      const type = weightedPick(recruitWeights, random);
      if (!offers.some(offer => offer.kind === 'unit' && offer.type === type)) offers.push({ kind: 'unit', type });
    } else if (kind < 0.8) {
      const id = pick(tricks, random)?.id ?? '';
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
  while (types.size < 3) types.add(weightedPick(recruitWeights, random));
  const stock: JourneyOffer[] = [...types].map(type => ({ kind: 'unit', type }));
  stock.push({ kind: 'trick', id: pick(tricks, random)?.id ?? '' });
  const cheese = pick(lackingCheeses(run), random);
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
