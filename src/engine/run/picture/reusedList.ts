// A list that is filled anew in each frame, with the same records.

export class ReusedList<T> {
  readonly items: T[] = [];
  private readonly all: T[] = [];

  constructor(private readonly make: () => T) {}

  /** Puts a record at the end, with what it last held. */
  add(): T {
    const place = this.items.length;
    const record = this.all[place] ?? this.make();
    this.all[place] = record;
    this.items.push(record);
    return record;
  }

  clear(): void {
    this.items.length = 0;
  }
}
