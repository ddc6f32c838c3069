// A journey under way, what is kept of all journeys, and where both are stored.
import { isRecord } from '../../base/records';
import { loadStored, removeStored, saveStored } from '../../base/stored';

/** A piece of the player's army. */
export interface ArmyUnit {
  readonly id: number;
  /** Its kind. */
  type: number;
  /** Pieces taken; a veteran has three. */
  xp: number;
  /** 1: it sits out the next battle. */
  hurt: number;
}

export type JourneyOffer = { readonly price?: number } & (
  | { readonly kind: 'unit'; readonly type: number }
  | { readonly kind: 'trick' | 'cheese'; readonly id: string }
  | { readonly kind: 'heart' | 'heal' }
);

export interface JourneyRun {
  hero: string;
  /** The next stop; as many as there are once all are done. */
  stop: number;
  hearts: number;
  maxHearts: number;
  crumbs: number;
  army: ArmyUnit[];
  cheeses: string[];
  tricks: Record<string, number>;
  nextId: number;
  seed: number;
  /** Battles won. */
  won: number;
  heartsLost: number;
  /** Milliseconds since 1970. */
  startedAt: number;
  over?: 'win' | 'lose';
  /** Rewards of which one may be chosen yet. */
  offer?: JourneyOffer[];
  /** What is left in the shop where the player is. */
  shop?: JourneyOffer[];
}

export interface JourneyMeta {
  runs: number;
  wins: number;
  /** The most stops of one journey. */
  bestStop: number;
  /** The ids of bosses ever beaten. */
  bosses: string[];
}

const runKey = 'journey.run';
const metaKey = 'journey.meta';

export function loadJourneyRun(): JourneyRun | undefined {
  const stored = loadStored<JourneyRun | null>(runKey, null);
  return isRecord(stored) && Array.isArray(stored.army) ? stored : undefined;
}

export function saveJourneyRun(run: JourneyRun): void {
  saveStored(runKey, run);
}

export function clearJourneyRun(): void {
  removeStored(runKey);
}

export function loadJourneyMeta(): JourneyMeta {
  return loadStored<JourneyMeta>(metaKey, { runs: 0, wins: 0, bestStop: 0, bosses: [] });
}

export function saveJourneyMeta(meta: JourneyMeta): void {
  saveStored(metaKey, meta);
}
