// What makes one role-playing game another: its classes, items and modifiers, as the game's file tells them.

/** What a weapon or a piece of armour is before it has a level. */
export interface ItemBase {
  readonly name: string;
  readonly slot: EquipSlot;
  readonly icon: string;
  readonly dmg?: Damage;
  readonly armor?: number;
  readonly ene?: number;
  readonly des?: number;
  readonly skill?: number;
  readonly ms?: number;
  /** Added to the hero's resource, whatever that is. */
  readonly mana?: number;
}

export type Damage = readonly [least: number, most: number];

export type EquipSlot = 'arma' | 'cabeca' | 'corpo' | 'maos' | 'pes' | 'anel' | 'amuleto';

export interface Consumable {
  readonly icon: string;
  readonly price?: number;
}

export interface Affix {
  readonly stat: string;
  /** The text of the modifier, with `{v}` for its value. */
  readonly fmt: string;
  /** The value is a share, and shows as a percentage. */
  readonly pct?: boolean;
}

export interface HeroClass {
  /** The first one is the usual attack. */
  readonly skills: readonly string[];
}

type ById<T> = Readonly<Record<string, T>>;

export interface RpgDesign {
  readonly weapons: ById<ItemBase>;
  readonly armors: ById<ItemBase>;
  readonly consumables: ById<Consumable>;
  readonly questItems: ById<{ readonly icon: string }>;
  readonly affixes: readonly Affix[];
  readonly classes: ById<HeroClass>;
}

const files = import.meta.glob<RpgDesign>('@game/rpg.json', { eager: true, import: 'default' });

/** Null in a game without one. */
export const rpgData: RpgDesign | null = Object.values(files)[0] ?? null;

/** The table's own entry. Ids come from storage, too. */
export function entryOf<T>(table: ById<T> | undefined, id: string): T | undefined {
  return table && Object.hasOwn(table, id) ? table[id] : undefined;
}
