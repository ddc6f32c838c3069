// Counts how often something was tried, so that nobody can go on trying for ever.

/** Milliseconds. */
const usualWindow = 15 * 60_000;
/** Beyond that the oldest are forgotten. */
const mostKeys = 20_000;

export class Attempts {
  private readonly counts = new Map<string, { count: number; readonly ends: number }>();

  constructor(
    private readonly most: number,
    private readonly window = usualWindow,
  ) {}

  /** Counts one more; false when there were too many. */
  begin(key: string, now = Date.now()): boolean {
    const known = this.counts.get(key);
    if (known && known.ends > now) {
      known.count++;
      return known.count <= this.most;
    }
    this.counts.delete(key);
    this.counts.set(key, { count: 1, ends: now + this.window });
    const [oldest] = this.counts.keys();
    if (oldest !== undefined && this.counts.size > mostKeys) this.counts.delete(oldest);
    return true;
  }

  /** It was no mistake. */
  forgive(key: string): void {
    const known = this.counts.get(key);
    if (known) known.count--;
  }
}

/** Whoever has one address of the newer kind has billions of them: they count as one. */
export function networkOf(address: string): string {
  // Some proxies name the port too.
  const [older] = /\d+(\.\d+){3}/.exec(address) ?? [];
  return older ?? (address.split('::')[0] ?? '').split(':').slice(0, 4).join(':');
}
