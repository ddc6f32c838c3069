// Items: how they are made, what they cost, and what their modifiers say.
import { pick, randomInt, randomRange } from '../../base/chance';
import { translate } from '../../base/language';
import {
  type Affix,
  type Consumable,
  type Damage,
  type EquipSlot,
  entryOf,
  type ItemBase,
  type QuestItem,
  rpgData,
  type Unique,
} from './design';
import { maleForms, maleNames, rareNameFirst, rareNameSecond } from './tables';
import { newUid } from './uid';

export interface RpgItem {
  readonly uid: string;
  readonly kind: 'equip' | 'quest' | 'scroll' | 'potion' | 'food';
  /** The id of what it is, in the game's tables. */
  readonly base: string;
  readonly slot?: EquipSlot;
  /** From 0, common, to 3, legendary. */
  readonly rarity: number;
  readonly ilvl: number;
  /** The level that a hero needs for it. */
  readonly req: number;
  readonly stats: Record<string, number>;
  /** How many there are, of what comes in stacks. */
  n?: number;
  dmg?: Damage;
  armor?: number;
  /** The ids of its modifiers, as they were rolled. */
  affixes?: string[];
  /** Places in the two lists of words that make a rare item's name. */
  rare?: readonly [first: number, second: number];
  unique?: string;
  /** The player has found it in his bag. */
  seen?: boolean;
}

const goldIcon = 'it_ouro';
const sellingShare = { stack: 0.3, equip: 0.25 } as const;

export function itemBase(item: RpgItem): ItemBase | undefined {
  return baseOf(item.base);
}

export function baseSlot(base: string): EquipSlot | undefined {
  return baseOf(base)?.slot;
}

function baseOf(id: string): ItemBase | undefined {
  return entryOf(rpgData?.weapons, id) ?? entryOf(rpgData?.armors, id);
}

export function itemIcon(item: RpgItem): string {
  return itemBase(item)?.icon ?? stackEntry(item.base)?.icon ?? goldIcon;
}

/** What a modifier adds to an item of this level: the best only from level 18 on. */
export function rollAffixValue(min: number, max: number, level: number, percent: boolean): number {
  const share = Math.min(1, 0.25 + level / 24) * randomRange(0.55, 1);
  const value = min + (max - min) * share;
  return percent ? Math.round(100 * value) / 100 : Math.max(1, Math.round(value));
}

/** Gives the item what its base has at this level. */
export function applyBaseStats(item: RpgItem, base: ItemBase, level: number): void {
  if (base.dmg) {
    const [least, most] = base.dmg;
    const growth = 1 + 0.13 * level;
    item.dmg = [Math.round(least * growth), Math.round(most * growth)];
  }
  if (base.armor) item.armor = Math.round(base.armor * (1 + 0.16 * level));
  const { ene, des, skill, ms, mana: res } = base;
  for (const [stat, value] of Object.entries({ ene, des, skill, ms, res })) {
    if (value) item.stats[stat] = (item.stats[stat] ?? 0) + value;
  }
}

export interface RollOptions {
  /** How much likelier good things are than usual. */
  readonly luck?: number;
  readonly minRarity?: number;
  readonly slot?: EquipSlot;
  /** The class that shall mostly be able to use it. */
  readonly cls?: string;
}

/** Chance thresholds, from legendary down to magic, and how many modifiers magic and rare things have. */
const rarityChances = [0.015, 0.1, 0.38] as const;
const affixCounts: Readonly<Record<number, readonly [least: number, most: number]>> = { 1: [1, 2], 2: [3, 4] };
const nameWords = 10;

/** Something to wear or to wield, as chance gives it. */
export function rollItem(level: number, options: RollOptions = {}): RpgItem {
  const { luck = 1, minRarity = 0 } = options;
  const chance = Math.random();
  const found = 3 - rarityChances.findIndex(threshold => chance < threshold * luck);
  let rarity = Math.max(minRarity, found > 3 ? 0 : found);
  if (rarity === 3) {
    const unique = pickUnique(level, options);
    if (unique) return makeUniqueItem(unique.id, level);
    rarity = 2;
  }
  const item = { ...makeBaseItem(pickBase(options), level), rarity, req: Math.max(1, level - 2), affixes: [] };
  rollAffixes(item, level);
  if (rarity === 2) item.rare = [randomInt(0, nameWords - 1), randomInt(0, nameWords - 1)];
  return item;
}

const mostTries = 20;

/** Something that the class can use, unless chance is against it every time. */
export function rollItemFor(cls: string, level: number, options: Omit<RollOptions, 'cls'> = {}): RpgItem {
  const roll = (): RpgItem => rollItem(level, { ...options, cls });
  let item = roll();
  for (let tries = 0; tries < mostTries && !suits(itemBase(item), cls); tries++) item = roll();
  return item;
}

function pickUnique(level: number, { cls, slot }: RollOptions): Unique | undefined {
  const all = (rpgData?.uniques ?? []).filter(
    ({ base, lvl }) => lvl <= level + 4 && (!slot || baseSlot(base) === slot),
  );
  const fitting = all.filter(({ base }) => suits(entryOf(rpgData?.weapons, base), cls));
  return pick(fitting.length > 0 && Math.random() < 0.7 ? fitting : all);
}

function pickBase({ cls, slot }: RollOptions): string {
  const weapons = Object.entries(rpgData?.weapons ?? {});
  const armors = Object.entries(rpgData?.armors ?? {});
  const idOf = (list: readonly [string, ItemBase][]): string => pick(list)?.[0] ?? '';
  if (slot) return idOf([...weapons, ...armors].filter(([, base]) => base.slot === slot));
  if (Math.random() >= 0.4) return idOf(armors);
  const own = weapons.filter(([, base]) => suits(base, cls));
  return idOf(own.length > 0 && Math.random() < 0.75 ? own : weapons);
}

/** Whether the class may use it; anybody may use what isn't a weapon of some. */
function suits(base: ItemBase | undefined, cls: string | undefined): boolean {
  return !cls || !base?.cls || base.cls.includes(cls);
}

function rollAffixes(item: RpgItem & { readonly affixes: string[] }, level: number): void {
  const { affixes, rarity, slot, stats } = item;
  const pool = (rpgData?.affixes ?? []).filter(
    ({ minLvl = 0, slots }) => minLvl <= level && (!slots || (slot && slots.includes(slot))),
  );
  const [least, most] = affixCounts[rarity] ?? [0, 0];
  for (let left = randomInt(least, most); left > 0 && pool.length > 0; left--) {
    const [affix] = pool.splice(randomInt(0, pool.length - 1), 1);
    if (!affix) return;
    affixes.push(affix.id);
    stats[affix.stat] = (stats[affix.stat] ?? 0) + rollAffixValue(affix.min, affix.max, level, affix.pct === true);
  }
}

/** A thing with a name and a story, never below its own level. */
export function makeUniqueItem(id: string, level: number): RpgItem {
  const unique = rpgData?.uniques.find(entry => entry.id === id);
  if (!unique) throw new RangeError(`there is no unique ${id}`);
  const item: RpgItem = {
    ...makeBaseItem(unique.base, Math.max(level, unique.lvl)),
    rarity: 3,
    req: unique.lvl,
    unique: id,
  };
  if (item.dmg) item.dmg = [Math.round(item.dmg[0] * 1.25), Math.round(item.dmg[1] * 1.3)];
  for (const [stat, value] of Object.entries(unique.stats)) item.stats[stat] = (item.stats[stat] ?? 0) + value;
  return item;
}

/** As players read it. */
export function itemName({ affixes, base, kind, rare, unique }: RpgItem): string {
  if (kind !== 'equip') return translate(stackEntry(base)?.name ?? base);
  if (unique) return translate(rpgData?.uniques.find(({ id }) => id === unique)?.name ?? base);
  if (rare) return rareName(rare);
  const name = translate(baseOf(base)?.name ?? base);
  const affix = rpgData?.affixes.find(({ id }) => id === affixes?.[0]);
  return affix ? `${name} ${translate(affix.name)}`.trim() : name;
}

function rareName([first, second]: readonly [first: number, second: number]): string {
  const [name = '', word = ''] = [rareNameFirst[first], rareNameSecond[second]];
  return `${translate(name)} ${translate((maleNames.has(name) && maleForms[word]) || word)}`;
}

/** What comes in stacks: food, potions, and what quests ask for. */
export function stackEntry(id: string): Consumable | QuestItem | undefined {
  return entryOf(rpgData?.consumables, id) ?? entryOf(rpgData?.questItems, id);
}

/** A common weapon or piece of armour. */
export function makeBaseItem(id: string, level = 1): RpgItem {
  const base = baseOf(id);
  const item: RpgItem = {
    uid: newUid(),
    kind: 'equip',
    base: id,
    slot: base?.slot,
    rarity: 0,
    ilvl: level,
    req: 1,
    stats: {},
  };
  if (base) applyBaseStats(item, base, level);
  return item;
}

/** A stack of what is eaten, drunk, read or kept for somebody. */
export function makeConsumable(id: string, count = 1): RpgItem {
  return { uid: newUid(), kind: stackKind(id), base: id, rarity: 0, ilvl: 1, req: 1, stats: {}, n: count };
}

function stackKind(id: string): RpgItem['kind'] {
  if (entryOf(rpgData?.questItems, id)) return 'quest';
  if (id === 'portal') return 'scroll';
  return id.startsWith('pocao') ? 'potion' : 'food';
}

/** In gold: what a shop asks, or what it gives. */
export function itemPrice(item: RpgItem, selling = false): number {
  if (item.kind !== 'equip') {
    const price = entryOf(rpgData?.consumables, item.base)?.price ?? 0;
    return Math.round(price * (selling ? sellingShare.stack : 1)) * (item.n ?? 1);
  }
  const { armor = 0, dmg: [, most] = [0, 0], ilvl, rarity } = item;
  const price = Math.round((12 + 7 * ilvl) * (1 + 1.6 * rarity) + 2 * most + 1.5 * armor);
  return selling ? Math.max(1, Math.round(price * sellingShare.equip)) : price;
}

let affixesByStat: ReadonlyMap<string, Affix> | undefined;

/** What an item says of a modifier; nothing of what no modifier gives. */
export function affixText(stat: string, value: number): string {
  affixesByStat ??= new Map(rpgData?.affixes.map(affix => [affix.stat, affix]));
  const affix = affixesByStat.get(stat);
  return affix ? translate(affix.fmt, { v: affix.pct ? Math.round(100 * value) : value }) : '';
}
