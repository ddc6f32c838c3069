// What matters more than the music pushes it down: at once, and back slowly.

/** How much of the music is left, and for how many seconds where nobody says; a film tells when it is over. */
const duckings = {
  words: { left: 0.6, seconds: 2 },
  film: { left: 0.6, seconds: Number.POSITIVE_INFINITY },
  death: { left: 0.4, seconds: 1.3 },
  won: { left: 0.4, seconds: 2 },
  loot: { left: 0.5, seconds: 1.5 },
} as const;

export type Ducking = keyof typeof duckings;

const downMs = 80;
const backMs = 600;
const tickMs = 16;

export class Ducker {
  /** The part of the music's volume that is left now. */
  left = 1;
  /** When each is over. */
  private readonly ends = new Map<Ducking, number>();
  private move = { from: 1, to: 1, start: 0 };
  private timer: ReturnType<typeof setTimeout> | undefined;

  /** `follow` is called whenever `left` has changed. */
  constructor(private readonly follow: () => void) {}

  /** Begins or prolongs it; no seconds end it. */
  duck(kind: Ducking, seconds: number = duckings[kind].seconds): void {
    this.ends.set(kind, performance.now() + 1000 * seconds);
    this.step();
  }

  private step(): void {
    const now = performance.now();
    for (const [kind, end] of this.ends) if (end <= now) this.ends.delete(kind);
    const to = Math.min(1, ...[...this.ends.keys()].map(kind => duckings[kind].left));
    if (to !== this.move.to) this.move = { from: this.left, to, start: now };
    const { from, start } = this.move;
    const part = Math.min(1, (now - start) / (to < from ? downMs : backMs));
    this.left = from + (to - from) * part;
    this.follow();
    clearTimeout(this.timer);
    const wait = part < 1 ? tickMs : Math.min(...this.ends.values()) - now;
    if (wait < Number.POSITIVE_INFINITY) this.timer = setTimeout(() => this.step(), wait);
  }
}
