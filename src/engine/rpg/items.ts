// Items: how they are made, what they cost, and what their modifiers say.
import { randomRange } from '../base/chance';
import { translate } from '../base/language';
import { type Affix, type Damage, type EquipSlot, entryOf, type ItemBase, rpgData } from './design';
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
  const stack = entryOf(rpgData?.consumables, item.base) ?? entryOf(rpgData?.questItems, item.base);
  return itemBase(item)?.icon ?? stack?.icon ?? goldIcon;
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
