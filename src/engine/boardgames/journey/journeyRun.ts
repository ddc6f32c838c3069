// A journey under way, what is kept of all journeys, and where both are stored.
import { isRecord, readNumber, readRecord } from '../../base/records';
import { loadStored, onStoredElsewhere, removeStored, saveStored } from '../../base/stored';
import { kinds, pieceKind } from '../variant/pieces';
import { cheeseOf, type Hero, heroes, heroOf, trickOf } from './journeyCatalogs';
import { journeyFile } from './journeyData';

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
  /** A battle at the next stop has begun. Who leaves it begins it anew. */
  inBattle?: boolean;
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

/** Pieces that a unit has to take to become a veteran. */
export const veteranXp = 3;

const firstHearts = 3;
const seeds = 1e9;

const runKey = 'journey.run';
const metaKey = 'journey.meta';

export function newJourneyRun(heroId: string, now = Date.now(), random = Math.random): JourneyRun {
  const hero = heroOf(heroId) ?? heroes[0];
  if (!hero) throw new Error('no heroes');
  return {
    hero: hero.id,
    stop: 0,
    hearts: firstHearts,
    maxHearts: firstHearts,
    crumbs: hero.crumbs,
    army: hero.army.map((type, i) => ({ id: i + 1, type, xp: 0, hurt: 0 })),
    cheeses: [...hero.cheeses],
    tricks: { ...hero.tricks },
    nextId: hero.army.length + 1,
    seed: Math.floor(random() * seeds),
    won: 0,
    heartsLost: 0,
    startedAt: now,
  };
}

/** Whether the player may begin with this hero. */
export function heroUnlocked(heroId: string, meta = loadJourneyMeta()): boolean {
  const unlock = heroOf(heroId)?.unlock;
  return unlock === undefined || meta.bosses.includes(unlock);
}

/**
 * The stop is done: the run goes on to the next one, or is won. All of it is stored, so whoever shows it may be
 * interrupted.
 */
export function passStop(run: JourneyRun, stops = journeyFile?.stops.length ?? 0): void {
  run.stop++;
  delete run.shop;
  delete run.offer;
  if (run.stop >= stops) run.over = 'win';
  saveJourneyRun(run);
  const meta = loadJourneyMeta();
  if (run.stop > meta.bestStop) saveJourneyMeta({ ...meta, bestStop: run.stop });
}

/** Remembers that the boss of this stop was beaten. The first time, it may free a hero. */
export function bookBoss(stopId: string): Hero | undefined {
  const meta = loadJourneyMeta();
  if (meta.bosses.includes(stopId)) return undefined;
  saveJourneyMeta({ ...meta, bosses: [...meta.bosses, stopId] });
  return heroes.find(({ unlock }) => unlock === stopId);
}

export function loadJourneyRun(): JourneyRun | undefined {
  return readRun(loadStored<unknown>(runKey, {}), journeyFile?.stops.length);
}

export function saveJourneyRun(run: JourneyRun): void {
  saveStored(runKey, run);
}

export function clearJourneyRun(): void {
  removeStored(runKey);
}

/** Tells, until the signal ends it, when another tab has played on or ended the run. */
export function onRunSavedElsewhere(listener: () => void, signal: AbortSignal): void {
  onStoredElsewhere(runKey, listener, signal);
}

export function loadJourneyMeta(): JourneyMeta {
  const { bestStop, bosses, runs, wins } = loadStored<Readonly<Record<string, unknown>>>(metaKey, {});
  const beaten = Array.isArray(bosses) ? bosses.filter(id => typeof id === 'string') : [];
  return { runs: count(runs), wins: count(wins), bestStop: count(bestStop), bosses: [...new Set(beaten)] };
}

export function saveJourneyMeta(meta: JourneyMeta): void {
  saveStored(metaKey, meta);
}

/** A stored run forced into shape. One without an army, or without a king in it, is none. */
export function readRun(stored: unknown, stops = Number.POSITIVE_INFINITY): JourneyRun | undefined {
  if (!isRecord(stored) || !Array.isArray(stored.army)) return undefined;
  const army = readArmy(stored.army);
  if (!army.some(({ type }) => type === kinds.king)) return undefined;

  const owned = readIds(stored.cheeses, id => cheeseOf(id) !== undefined);
  const mostHearts = firstHearts + Number(owned.includes('provolone'));
  const maxHearts = Math.min(mostHearts, Math.max(firstHearts, count(stored.maxHearts)));
  // The trail may have been longer once: nobody wins by that.
  const farthest = stored.over === 'win' ? stops : stops - 1;
  const run: JourneyRun = {
    hero: heroOf(String(stored.hero))?.id ?? heroes[0]?.id ?? '',
    stop: Math.min(count(stored.stop), farthest),
    hearts: Math.min(count(stored.hearts), maxHearts),
    maxHearts,
    crumbs: count(stored.crumbs),
    army,
    cheeses: owned,
    tricks: readTricks(stored.tricks),
    nextId: Math.max(count(stored.nextId), ...army.map(({ id }) => id + 1)),
    seed: count(stored.seed) % seeds,
    won: count(stored.won),
    heartsLost: count(stored.heartsLost),
    startedAt: count(stored.startedAt) || Date.now(),
  };
  if (stored.inBattle === true) run.inBattle = true;
  const offer = readOffers(stored.offer);
  if (offer && offer.length > 0) run.offer = offer;
  const shop = readOffers(stored.shop);
  if (shop) run.shop = shop;
  if (run.hearts === 0) run.over = 'lose';
  else if (run.stop >= stops) run.over = 'win';
  return run;
}

function readArmy(stored: readonly unknown[]): ArmyUnit[] {
  const army: ArmyUnit[] = [];
  for (const entry of stored) {
    if (!isRecord(entry)) continue;
    const id = count(entry.id);
    const type = count(entry.type);
    const isKing = type === kinds.king;
    const isThere = army.some(unit => unit.id === id || (isKing && unit.type === type));
    if (!pieceKind(type) || isThere) continue;
    army.push({ id, type, xp: count(entry.xp), hurt: isKing ? 0 : Math.min(1, count(entry.hurt)) });
  }
  return army;
}

function readIds(stored: unknown, isKnown: (id: string) => boolean): string[] {
  const ids = Array.isArray(stored) ? stored.filter(id => typeof id === 'string' && isKnown(id)) : [];
  return [...new Set<string>(ids)];
}

function readTricks(stored: unknown): Record<string, number> {
  const held = Object.entries(readRecord(stored, entry => count(entry) || undefined));
  return Object.fromEntries(held.filter(([id]) => trickOf(id)));
}

function readOffers(stored: unknown): JourneyOffer[] | undefined {
  if (!Array.isArray(stored)) return undefined;
  return stored.flatMap(entry => readOffer(entry) ?? []);
}

function readOffer(stored: unknown): JourneyOffer | undefined {
  if (!isRecord(stored)) return undefined;
  const { kind } = stored;
  const price = readNumber(stored.price);
  const priced = price === undefined ? {} : { price: count(price) };
  if (kind === 'heart' || kind === 'heal') return { kind, ...priced };
  if (kind === 'unit') {
    const type = count(stored.type);
    return pieceKind(type) && type !== kinds.king ? { kind, type, ...priced } : undefined;
  }
  const id = String(stored.id);
  const isKnown = (kind === 'trick' && trickOf(id)) || (kind === 'cheese' && cheeseOf(id));
  return isKnown ? { kind, id, ...priced } : undefined;
}

/** A whole number from 0 on. */
function count(value: unknown): number {
  return Math.max(0, Math.floor(readNumber(value) ?? 0));
}
