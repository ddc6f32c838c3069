// What the market pays for a good: booked when the good leaves, and seen when it has come to the counter.
import { earnCoins, showCoins } from '../../front/gains';
import { popText } from '../../front/pops';
import { marketStallPos } from '../ground/places';
import { type BagItem, farmState } from '../save/state';

export function bookSale({ v }: Readonly<BagItem>): void {
  earnCoins(v);
  farmState.stats.sold++;
}

export function showSale({ v }: Readonly<BagItem>): void {
  const { x, z } = marketStallPos;
  showCoins(x, 1.6, z, v);
  popText(x, 2.4, z, `+${v}`, '#ffe14a');
}
