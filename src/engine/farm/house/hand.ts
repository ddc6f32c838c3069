// What the player is about in his house: the piece that he places, or has chosen, and the tab of the catalog.
import type { FurnitureTab } from './furniture';
import type { HomeObject } from './homeItems';

export interface Placing {
  /** Its model. */
  readonly n: string;
  /** The placed piece that moves; a new one has none. */
  readonly moving: HomeObject | null;
  /** Its place in `homeGifts`, where somebody has given it. */
  readonly gift: number | null;
}

export const hand: { placing: Placing | null; selectedItem: HomeObject | null; homeTab: FurnitureTab | 'gift' } = {
  placing: null,
  selectedItem: null,
  homeTab: 'fu',
};
