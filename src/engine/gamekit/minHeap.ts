// A queue that gives what has the smallest priority first. Its memory stays when it is emptied.

export class MinHeap {
  size = 0;
  private readonly items: number[] = [];
  private readonly priorities: number[] = [];

  /**
   * Only the count goes back to nought. Old entries stay in both arrays, but nothing reads at or
   * beyond `size`, and later pushes write over them.
   */
  clear(): void {
    this.size = 0;
  }

  push(item: number, priority: number): void {
    const { items, priorities } = this;
    let place = this.size++;
    // Larger parents move down into the free place until the new entry fits. Pushing priority 1
    // onto 2, 5 starts at place 2, moves the 2 there and ends at place 0.
    while (place > 0) {
      const parent = (place - 1) >> 1;
      if ((priorities[parent] as number) <= priority) break;
      items[place] = items[parent] as number;
      priorities[place] = priorities[parent] as number;
      place = parent;
    }
    items[place] = item;
    priorities[place] = priority;
  }

  /** Nothing while it is empty. */
  pop(): number | undefined {
    if (this.size === 0) return undefined;
    const { items, priorities } = this;
    const first = items[0];
    const last = --this.size;
    const item = items[last] as number;
    const priority = priorities[last] as number;
    let place = 0;
    for (;;) {
      let child = 2 * place + 1;
      if (child >= last) break;
      // Takes the smaller child. The place at `last` is already outside the heap, so a right child
      // there must not be compared.
      if (child + 1 < last && (priorities[child + 1] as number) < (priorities[child] as number)) child++;
      if (priority <= (priorities[child] as number)) break;
      items[place] = items[child] as number;
      priorities[place] = priorities[child] as number;
      place = child;
    }
    items[place] = item;
    priorities[place] = priority;
    return first;
  }
}
