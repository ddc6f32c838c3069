// The door through which stored heroes come back: old saves lack fields, and some are broken.
import { isRecord, readNumber, readRecord } from '../../base/records';
import type { LyingItem, RpgHero } from './heroes';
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

/** The stored hero. What he lacks, or has in another shape, is as it would be for somebody new. */
export function readHero(stored: Readonly<Record<string, unknown>>, newcomer: RpgHero): RpgHero {
  const usual: Readonly<Record<string, unknown>> = { ...later, ...newcomer };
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
    quests: readRecord(hero.quests, entry => (isRecord(entry) ? (entry as RpgHero['quests'][string]) : undefined)),
    ground: readRecord(hero.ground, list => (Array.isArray(list) ? list.flatMap(readLying) : undefined)),
  };
}

function readLying(entry: unknown): LyingItem[] {
  if (!isRecord(entry)) return [];
  const [x, z, gold] = [entry.x, entry.z, entry.gold].map(readNumber);
  const item = readItem(entry.item);
  return x === undefined || z === undefined || !(item || gold) ? [] : [{ x, z, gold: gold ?? 0, item }];
}

function isAlike(value: unknown, usual: unknown): boolean {
  if (usual === undefined) return true;
  return typeof value === typeof usual && isRecord(value) === isRecord(usual) && value !== null;
}

/** A bag may have grown since. */
function readCells(cells: readonly unknown[], least: number): (RpgItem | null)[] {
  return Array.from({ length: Math.max(least, cells.length) }, (_, cell) => readItem(cells[cell]) ?? null);
}

function readItem(item: unknown): RpgItem | undefined {
  if (!isRecord(item) || typeof item.uid !== 'string' || typeof item.base !== 'string') return undefined;
  return { ...(item as unknown as RpgItem), stats: readRecord(item.stats, readNumber) };
}
