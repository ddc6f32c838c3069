// What a resident orders, what he pays for it, and what he takes out of a bag.
import { goodValue } from '../core/catalog/goods';
import type { BagItem, ResidentOrder } from '../core/save/state';

/** Every farm grows it from its first day on. */
export const firstCrop = 'milho';
/** Beside the market he pays so much more. */
const premium = 2.5;
const thanksSeconds = 3;
const shortestWait = 60;

/** A larger farm is asked for more. */
export function makeOrder(wishes: readonly string[], ownedZones: number, chance = Math.random): ResidentOrder {
  const g = wishes[Math.floor(chance() * wishes.length)] ?? firstCrop;
  const n = 3 + Math.floor(chance() * 5) + Math.min(6, Math.floor(ownedZones / 4));
  const reward = Math.round(goodValue(g) * n * premium + 100 + 20 * ownedZones);
  return { g, n, got: 0, reward, wait: 0 };
}

/** Whether the farm can still fill it: what it was asked for may have been sold since. What he has of it counts on. */
export function canBeFilled({ g, got, wait }: Readonly<ResidentOrder>, wishes: readonly string[]): boolean {
  return wait > 0 || got > 0 || g === firstCrop || wishes.includes(g);
}

/** Moves what is still lacking out of the bag, from its end on, and gives how many that were. */
export function handOver(bag: BagItem[], order: Pick<ResidentOrder, 'g' | 'n' | 'got'>): number {
  const before = order.got;
  for (let i = bag.length - 1; i >= 0 && order.got < order.n; i--) {
    if (bag[i]?.g !== order.g) continue;
    bag.splice(i, 1);
    order.got++;
  }
  return order.got - before;
}

/** So many of a good that somebody waits for. */
export type Wish = Pick<ResidentOrder, 'g' | 'n' | 'got' | 'wait'>;

/** The place in the bag of the last thing that nobody has ordered; -1 when all of it is wanted. */
export function lastSpare(bag: readonly BagItem[], wishes: readonly Wish[]): number {
  for (let i = bag.length - 1; i >= 0; i--) {
    const good = bag[i]?.g;
    let wanted = 0;
    for (const { g, n, got, wait } of wishes) if (g === good && wait <= 0) wanted += n - got;
    for (let before = 0; before < i; before++) if (bag[before]?.g === good) wanted--;
    if (wanted <= 0) return i;
  }
  return -1;
}

/** He has all, and leaves for a while. */
export function startWait(order: ResidentOrder, chance = Math.random): void {
  order.wait = shortestWait + chance() * 90;
  order.waitMax = order.wait;
  order.hi = null;
}

/** He says thank you before he goes. */
export function isGone({ wait, waitMax = wait }: Readonly<ResidentOrder>): boolean {
  return wait > 0 && wait < waitMax - thanksSeconds;
}
