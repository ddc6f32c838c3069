// What the app remembers between visits.
import { storageKey } from '../base/config';
import { isRecord, parseJson, readNumber, readRecord } from '../base/records';
import { pageStorage } from '../base/storage';
import { type CalcMergeOp, isCalcMergeOp, isCalcOp } from './operations';
import { type CalcSkill, clampTier } from './tiers';

export type MergeMode = 'mix' | CalcMergeOp;

export interface CalcSave {
  /** Best stars, 1 to 3, by the round's key: `add:3` for adding at tier 3, `merge:mix` for the merge game. */
  readonly stars: Record<string, number>;
  /** Finished rounds of any kind. */
  rounds: number;
  mascot: string;
  sound: boolean;
  /** By operation; made when the operation is first needed. */
  readonly skills: Record<string, CalcSkill>;
  /** The tier that was chosen by hand, by operation; 0 or none when the app chooses. */
  readonly manual: Record<string, number>;
  mergeOp: MergeMode;
  /** The most right answers in a row, ever. */
  best: number;
}

const key = storageKey('animalcalc');

export function loadSave(mascot: string): CalcSave {
  return readSave(parseJson(pageStorage.getItem(key)), mascot);
}

export function persist(save: CalcSave): void {
  pageStorage.setItem(key, JSON.stringify(save));
}

/** Tells when another tab has written the record. What it holds is to hold here too: the next `persist` writes all of it. */
export function onSavedElsewhere(listener: () => void, signal: AbortSignal): void {
  const onStorage = (event: StorageEvent): void => {
    if (event.key === key) listener();
  };
  window.addEventListener('storage', onStorage, { signal });
}

/** Forces a stored record into shape. A damaged field falls back alone. */
export function readSave(stored: unknown, mascot: string): CalcSave {
  const record = isRecord(stored) ? stored : {};
  return {
    stars: readRecord(record.stars, readStars),
    rounds: readCount(record.rounds) ?? 0,
    mascot: typeof record.mascot === 'string' ? record.mascot : mascot,
    sound: typeof record.sound === 'boolean' ? record.sound : true,
    skills: ofOperations(readRecord(record.skills, readSkill)),
    manual: ofOperations(readRecord(record.manual, readManual)),
    mergeOp: isCalcMergeOp(record.mergeOp) ? record.mergeOp : 'mix',
    best: readCount(record.best) ?? 0,
  };
}

function readCount(value: unknown): number | undefined {
  const count = readNumber(value);
  return count !== undefined && count >= 0 ? Math.floor(count) : undefined;
}

function readStars(value: unknown): number | undefined {
  const stars = readCount(value);
  return stars ? Math.min(3, stars) : undefined;
}

function readManual(value: unknown): number | undefined {
  const tier = readCount(value);
  return tier ? clampTier(tier) : undefined;
}

function readSkill(value: unknown): CalcSkill | undefined {
  if (!isRecord(value)) return undefined;
  const tier = readNumber(value.tier);
  if (tier === undefined) return undefined;
  return {
    tier: clampTier(tier),
    run: readCount(value.run) ?? 0,
    miss: readCount(value.miss) ?? 0,
    max: Math.max(clampTier(tier), clampTier(readNumber(value.max) ?? 1)),
  };
}

function ofOperations<T>(table: Record<string, T>): Record<string, T> {
  for (const name of Object.keys(table)) if (!isCalcOp(name)) delete table[name];
  return table;
}
