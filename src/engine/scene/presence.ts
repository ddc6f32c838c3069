// Blocks that come and go: each eases towards what the world says of it.
import type { BlockCell } from '../level/blockWorld';

/** Nearer than this is there. */
const nearEnough = 0.002;

interface Item {
  readonly block: BlockCell;
}

export class Presence<I extends Item> {
  /** The greatest presence among the blocks, 0 to 1. */
  most = 0;
  private readonly states: { readonly item: I; readonly index: number; value: number }[];
  private readonly isThere: (block: BlockCell) => boolean;
  private readonly rate: number;
  private readonly show: (item: I, index: number, presence: number) => void;

  /** `show` is told of every block at once, and then of each that moves. The rate is how fast they do, a second. */
  constructor(
    items: readonly I[],
    isThere: (block: BlockCell) => boolean,
    rate: number,
    show: (item: I, index: number, presence: number) => void,
  ) {
    this.isThere = isThere;
    this.rate = rate;
    this.show = show;
    this.states = items.map((item, index) => ({ item, index, value: isThere(item.block) ? 1 : 0 }));
    for (const { item, index, value } of this.states) show(item, index, value);
    this.measure();
  }

  /** Whether any block moved. */
  update(dt: number): boolean {
    const share = Math.min(1, this.rate * dt);
    let moved = false;
    for (const state of this.states) {
      const goal = this.isThere(state.item.block) ? 1 : 0;
      if (state.value === goal) continue;
      state.value += (goal - state.value) * share;
      if (Math.abs(goal - state.value) < nearEnough) state.value = goal;
      this.show(state.item, state.index, state.value);
      moved = true;
    }
    if (moved) this.measure();
    return moved;
  }

  private measure(): void {
    this.most = 0;
    for (const { value } of this.states) this.most = Math.max(this.most, value);
  }
}
