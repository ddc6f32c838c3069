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

/** Time constants: after three of them nearly all of the way is done. */
const downSeconds = 0.03;
const backSeconds = 0.2;

export class Ducker {
  /** When each is over, by the clock of the sound, which stands until there is any. */
  private readonly ends = new Map<Ducking, number>();
  private output: GainNode | undefined;

  /** Turns this down from now on. */
  follow(output: GainNode): void {
    this.output = output;
    this.plan(output);
  }

  /** Begins or prolongs it; no seconds end it. */
  duck(kind: Ducking, seconds: number = duckings[kind].seconds): void {
    const { output } = this;
    this.ends.set(kind, (output?.context.currentTime ?? 0) + seconds);
    if (output) this.plan(output);
  }

  /** Writes down all that is to come, so that nobody has to watch the clock. */
  private plan({ gain, context }: GainNode): void {
    const now = context.currentTime;
    const left = this.leftAfter(now);
    gain.cancelScheduledValues(now);
    gain.setTargetAtTime(left, now, left < gain.value ? downSeconds : backSeconds);
    for (const end of this.ends.values()) {
      if (end > now && end < Number.POSITIVE_INFINITY) gain.setTargetAtTime(this.leftAfter(end), end, backSeconds);
    }
  }

  private leftAfter(time: number): number {
    const lasting = [...this.ends].filter(([, end]) => end > time);
    return Math.min(1, ...lasting.map(([kind]) => duckings[kind].left));
  }
}
