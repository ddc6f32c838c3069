// What a match tells, and what it is told. It knows no page: places are the court's own.
import type { RandomSource } from '../../base/chance';
import type { SoundOptions } from '../../module';

export interface MatchHost {
  /** Blocks. */
  readonly athleteH: number;
  /** How much faster than usual balls fly, at 0.8, 1 or 1.2. */
  readonly speed: number;
  readonly random: RandomSource;
  sfx(id: string, fallback: string, options?: SoundOptions): void;
  burst(x: number, y: number, z: number, color: string, count: number): void;
  shake(amount: number): void;
  /** The side has made a point, with the text that says how; −1 for a first serve that has failed. */
  point(side: number, text: string, value?: number): void;
  /** Something that the result lists, or an achievement counts. */
  count(stat: string, side: number): void;
  /** Words over the court; source texts. */
  say(text: string, sub?: string, values?: Readonly<Record<string, string | number>>): void;
}

/** For a match that is only looked at. */
export function quietHost(athleteH: number): MatchHost {
  const nothing = (): void => {};
  return {
    athleteH,
    speed: 1,
    random: Math.random,
    sfx: nothing,
    burst: nothing,
    shake: nothing,
    point: nothing,
    count: nothing,
    say: nothing,
  };
}
