// Plain things that lie so near to one another that one name does for all of them.
import type { RpgLoot } from '../../play/game';

/** In blocks, and from how many things on. */
const reach = 1.8;
const least = 3;

export interface Heap {
  /** Where its name stands. */
  first: RpgLoot | undefined;
  count: number;
}

export class Heaps {
  /** Used again in each picture, as far as there are heaps. */
  private readonly heaps: Heap[] = [];
  private used = 0;
  private readonly heapOf = new Map<RpgLoot, Heap>();

  find(loot: readonly RpgLoot[], isPlain: (one: RpgLoot) => boolean): void {
    this.heapOf.clear();
    this.used = 0;
    if (loot.length < least) return;
    for (const one of loot) {
      if (!isPlain(one)) continue;
      const heap = this.near(one) ?? this.begin(one);
      heap.count++;
      this.heapOf.set(one, heap);
    }
  }

  /** Nothing for what lies by itself. */
  of(loot: RpgLoot | undefined): Heap | undefined {
    const heap = loot && this.heapOf.get(loot);
    return heap && heap.count >= least ? heap : undefined;
  }

  private near({ x, z }: RpgLoot): Heap | undefined {
    for (let i = 0; i < this.used; i++) {
      const heap = this.heaps[i];
      if (heap?.first && Math.hypot(heap.first.x - x, heap.first.z - z) < reach) return heap;
    }
    return undefined;
  }

  private begin(first: RpgLoot): Heap {
    const heap = this.heaps[this.used] ?? { first, count: 0 };
    this.heaps[this.used++] = heap;
    heap.first = first;
    heap.count = 0;
    return heap;
  }
}
