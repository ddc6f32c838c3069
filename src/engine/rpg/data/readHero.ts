// The door through which stored heroes come back: old saves lack fields, and some are broken.
import { isRecord, readNumber, readRecord } from '../../base/records';
import type { LyingItem, QuestState, RpgHero } from './heroes';
import type { RpgItem } from './items';

/** What heroes have only later. */
const later: Partial<RpgHero> = {
  bar: [],
  where: '',
  exploredW: 0,
  fog: {},
  dungeons: {},
  ground: {},
  endingDue: false,
};

/** What every item has, and what some have besides. */
const plainItem = { kind: 'food', rarity: 0, ilvl: 1, req: 1 } as const;
/**
 * Samples that stored fields are compared with. Of these, only what comes from plainItem is ever
 * filled in. Having no sample, dmg and stats pass the comparison and are read apart.
 */
const anyItem: Readonly<Record<string, unknown>> = {
  ...plainItem,
  slot: '',
  n: 0,
  armor: 0,
  affixes: [],
  rare: [],
  unique: '',
};

const questStates: readonly unknown[] = ['active', 'ready', 'done'] satisfies QuestState[];

/** The stored hero. What he lacks, or has in another shape, is as it would be for somebody new. */
export function readHero(stored: Readonly<Record<string, unknown>>, newcomer: RpgHero): RpgHero {
  const usual: Readonly<Record<string, unknown>> = { ...later, ...newcomer };
  // The later fields serve for comparison only: the next line fills gaps from the newcomer alone.
  const sound = Object.entries(stored).filter(([field, value]) => isAlike(value, usual[field]));
  const hero: RpgHero = { ...newcomer, ...Object.fromEntries(sound) };
  return {
    ...hero,
    add: { ...newcomer.add, ...readRecord(hero.add, readNumber) },
    ranks: readRecord(hero.ranks, readNumber),
    belt: { ...newcomer.belt, ...readRecord(hero.belt, readNumber) },
    equip: readRecord(hero.equip, readItem),
    inv: readCells(hero.inv, newcomer.inv.length),
    stash: readCells(hero.stash, newcomer.stash.length),
    quests: readRecord(hero.quests, readQuest),
    pos: isPair(hero.pos) ? hero.pos : newcomer.pos,
    ground: readRecord(hero.ground, list => (Array.isArray(list) ? list.flatMap(readLying) : undefined)),
  };
}

/**
 * An unknown state drops the whole entry; an unreadable count only becomes 0.
 */
function readQuest(entry: unknown): RpgHero['quests'][string] | undefined {
  if (!isRecord(entry) || !questStates.includes(entry.s)) return undefined;
  return { s: entry.s as QuestState, n: readNumber(entry.n) ?? 0 };
}

/**
 * Gives a list of one or none, so that flatMap leaves out what can't be read.
 */
function readLying(entry: unknown): LyingItem[] {
  if (!isRecord(entry)) return [];
  const [x, z, gold] = [entry.x, entry.z, entry.gold].map(readNumber);
  const item = readItem(entry.item);
  // Something must lie there: a place with 25 gold and no item stays, one with 0 gold and no item
  // goes.
  return x === undefined || z === undefined || !(item || gold) ? [] : [{ x, z, gold: gold ?? 0, item }];
}

/**
 * Compares the outer shape only, and lets through fields that have no sample. Null needs its own
 * test because typeof calls it an object, too.
 */
function isAlike(value: unknown, usual: unknown): boolean {
  if (usual === undefined) return true;
  return typeof value === typeof usual && isRecord(value) === isRecord(usual) && value !== null;
}

function isPair(value: unknown): boolean {
  return Array.isArray(value) && value.length === 2 && value.every(Number.isFinite);
}

/** A bag may have grown since. */
function readCells(cells: readonly unknown[], least: number): (RpgItem | null)[] {
  // With 20 stored cells and 24 for a newcomer, the last four are null; 30 stored cells all stay.
  // A broken item empties its own cell, so the others keep their places.
  return Array.from({ length: Math.max(least, cells.length) }, (_, cell) => readItem(cells[cell]) ?? null);
}

/**
 * Without a text for both uid and base there is no item; any other field can be missing or broken.
 */
function readItem(item: unknown): RpgItem | undefined {
  if (!isRecord(item) || typeof item.uid !== 'string' || typeof item.base !== 'string') return undefined;
  const sound = Object.entries(item).filter(([field, value]) => isAlike(value, anyItem[field]));
  // Taken out here, dmg returns below only as a pair of finite numbers, so a broken one leaves no
  // field behind.
  const { dmg, ...read } = { ...plainItem, ...Object.fromEntries(sound) } as RpgItem;
  return { ...read, ...(isPair(dmg) && { dmg }), stats: readRecord(item.stats, readNumber) };
}
