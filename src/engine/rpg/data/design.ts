// What makes one role-playing game another: all of it that is data, as the game's file tells it.

type ById<T> = Readonly<Record<string, T>>;

export type Damage = readonly [least: number, most: number];

export type EquipSlot = 'arma' | 'cabeca' | 'corpo' | 'maos' | 'pes' | 'anel' | 'amuleto';

export type Attribute = 'for' | 'des' | 'vit' | 'ene';
export type Attributes = Readonly<Record<Attribute, number>>;

export type Element = 'fisico' | 'fogo' | 'gelo' | 'raio' | 'veneno' | 'sombra' | 'osso' | 'sagrado';

export interface Resource {
  readonly name: string;
  readonly color: string;
  readonly max: number;
  /** A new life starts with all of it, else with none. */
  readonly start: boolean;
  /** A second: above 0 it comes back by itself, below it runs out. */
  readonly regen: number;
  readonly perHit?: number;
}

export interface HeroClass {
  readonly name: string;
  readonly role: string;
  readonly desc: string;
  readonly sheet: string;
  readonly base: Attributes;
  /** Adds to all damage, by 1 % a point. */
  readonly main: Attribute;
  readonly hp: number;
  readonly hpLvl: number;
  readonly resource: Resource;
  /** The first one is the usual attack. */
  readonly skills: readonly string[];
  /** The weapon that a new hero holds. */
  readonly start: string;
  readonly range: number;
}

export type SkillKind =
  | 'melee'
  | 'projectile'
  | 'chain'
  | 'raise'
  | 'nova'
  | 'dash'
  | 'blink'
  | 'meteor'
  | 'cloud'
  | 'summon'
  | 'buff'
  | 'curse'
  | 'whirl'
  | 'hammer'
  | 'roll'
  | 'rain';

/** Times are seconds, lengths blocks, arcs degrees. What a kind makes of a field, and what it takes without one, says `play/skills/`. */
export interface Skill {
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
  /** The hero's level from which on it can be learnt. */
  readonly unlock: number;
  readonly kind: SkillKind;
  readonly cost?: number;
  readonly cd?: number;
  readonly range?: number;
  readonly dmg?: Damage;
  /** The share of the weapon's damage that is added. */
  readonly weapon?: number;
  readonly el?: Element;
  readonly arc?: number;
  /** What each enemy hit gives of the resource. */
  readonly gain?: number;
  readonly count?: number;
  readonly spread?: number;
  readonly speed?: number;
  readonly arrow?: boolean;
  readonly pierce?: boolean;
  readonly color?: string;
  readonly leech?: number;
  readonly explode?: number;
  readonly jumps?: number;
  readonly radius?: number;
  readonly stun?: number;
  readonly slow?: number;
  readonly dur?: number;
  readonly tick?: number;
  readonly delay?: number;
  readonly burn?: number;
  readonly amp?: number;
  readonly buff?: { readonly dmg: number; readonly armor: number };
  readonly mob?: string;
}

export interface Monster {
  readonly name: string;
  readonly sheet: string;
  readonly h: number;
  /** At level 1. */
  readonly hp: number;
  readonly dmg: Damage;
  readonly speed: number;
  readonly range: number;
  /** Seconds from one attack to the next. */
  readonly cd: number;
  /** Whatever isn't named here fights hand to hand. */
  readonly ai: 'brute' | 'ranged' | 'caster' | 'boss' | 'passive' | 'ally' | 'melee';
  readonly boss?: boolean;
  readonly undead?: boolean;
  /** For training: it never falls. */
  readonly dummy?: boolean;
  readonly xp?: number;
  readonly aggro?: number;
  readonly chase?: number;
  /** The share of its life below which it runs away once. */
  readonly flee?: number;
  readonly proj?: 'flecha' | 'veneno' | 'magia';
  readonly el?: Element;
  readonly skill?: 'dash' | 'nova' | 'summon' | 'all';
  readonly summon?: string;
}

export interface Npc {
  readonly name: string;
  readonly sheet?: string;
  readonly role?: 'shop' | 'smith' | 'baker' | 'healer' | 'stash';
  readonly lines?: readonly string[];
}

export type GoalType = 'kill' | 'boss' | 'talk' | 'bring' | 'reach' | 'collect';

export interface Goal {
  readonly type: GoalType;
  readonly target: string;
  /** 1 when absent. */
  readonly n?: number;
  /** The monsters that drop what is to be collected. */
  readonly from?: readonly string[];
}

export interface Reward {
  readonly xp?: number;
  readonly gold?: number;
  readonly potions?: number;
  readonly item?: 'unique' | 'rare' | 'magic';
  /** Where the item is worn; anywhere when absent. */
  readonly slot?: EquipSlot;
  readonly ally?: string;
  /** A group of the level's blocks that goes away. */
  readonly opens?: string;
  readonly ending?: boolean;
}

export interface Quest {
  readonly id: string;
  readonly name: string;
  readonly desc: string;
  readonly act: number;
  readonly giver: string;
  /** Who wants to hear of it in the end, where it isn't the giver. */
  readonly turnin?: string;
  readonly requires?: string;
  readonly dungeon?: string;
  readonly goal: Goal;
  readonly reward: Reward;
  readonly offer?: readonly string[];
  readonly progress?: readonly string[];
  readonly done?: readonly string[];
}

export type Weighted = readonly (readonly [id: string, weight: number])[];

export interface Zone {
  readonly id: string;
  readonly name: string;
  /** In blocks, its edges included. */
  readonly rect: readonly [x0: number, z0: number, x1: number, z1: number];
  readonly safe?: boolean;
  readonly level: number;
  readonly count?: number;
  readonly mobs?: Weighted;
}

export interface Dungeon {
  readonly id: string;
  readonly name: string;
  /** The level that it is, and the one in which its door stands. */
  readonly level: string;
  readonly from: string;
  readonly entrance: readonly [x: number, z: number];
  readonly mlevel: number;
  readonly count: number;
  readonly mobs: Weighted;
  readonly boss: string;
  readonly quest?: string;
}

export interface BossPlace {
  readonly mob: string;
  readonly pos: readonly [x: number, z: number];
  readonly level: number;
}

/** What a weapon or a piece of armour is before it has a level. */
export interface ItemBase {
  readonly name: string;
  readonly slot: EquipSlot;
  readonly icon: string;
  readonly dmg?: Damage;
  readonly armor?: number;
  /** The classes that may wear it; all when absent. */
  readonly cls?: readonly string[];
  /** Attack speed while it is held. */
  readonly speed?: number;
  readonly undead?: number;
  readonly ene?: number;
  readonly des?: number;
  readonly skill?: number;
  readonly ms?: number;
  /** Added to the hero's resource, whatever that is. */
  readonly mana?: number;
}

export interface Consumable {
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
  readonly price?: number;
  /** Shares of the most that a hero can have. */
  readonly heal?: number;
  readonly mana?: number;
  /** Seconds in which it heals; 5 when absent. */
  readonly time?: number;
}

export interface QuestItem {
  readonly name: string;
  readonly desc: string;
  readonly icon: string;
}

export interface Unique {
  readonly id: string;
  readonly name: string;
  readonly base: string;
  readonly lvl: number;
  readonly stats: Readonly<Record<string, number>>;
  readonly lore: string;
}

export interface Affix {
  readonly id: string;
  /** The word behind a magic item's name. */
  readonly name: string;
  readonly stat: string;
  /** The text of the modifier, with `{v}` for its value. */
  readonly fmt: string;
  /** The value is a share, and shows as a percentage. */
  readonly pct?: boolean;
  readonly min: number;
  readonly max: number;
  readonly slots?: readonly EquipSlot[];
  readonly minLvl?: number;
}

export interface Difficulty {
  readonly name: string;
  /** Added to the level of all enemies. */
  readonly lvl: number;
  readonly hp: number;
  readonly dmg: number;
  readonly xp: number;
  readonly gold: number;
}

export interface Rules {
  readonly maxLevel: number;
  readonly statPerLevel: number;
  readonly skillPerLevel: number;
  readonly maxRank: number;
  readonly potionMax: number;
  readonly potionHeal: number;
  readonly potionMana: number;
  readonly deathGoldLoss: number;
  readonly respawnTime: number;
  readonly invCols: number;
  readonly invRows: number;
  readonly stashCols: number;
  readonly stashRows: number;
}

export interface StoryPage {
  readonly title: string;
  readonly text: string;
}

export interface RpgDesign {
  readonly classes: ById<HeroClass>;
  readonly skills: ById<Skill>;
  readonly monsters: ById<Monster>;
  readonly npcs: ById<Npc>;
  readonly quests: readonly Quest[];
  readonly zones: readonly Zone[];
  readonly dungeons?: readonly Dungeon[];
  readonly bosses: readonly BossPlace[];
  readonly weapons: ById<ItemBase>;
  readonly armors: ById<ItemBase>;
  readonly consumables: ById<Consumable>;
  readonly questItems: ById<QuestItem>;
  readonly uniques: readonly Unique[];
  readonly affixes: readonly Affix[];
  /** The first one is the usual game. */
  readonly difficulties: readonly Difficulty[];
  readonly rules: Rules;
  readonly story: { readonly intro: readonly StoryPage[]; readonly ending: readonly StoryPage[] };
}

const files = import.meta.glob<RpgDesign>(['@game/design/rpg.json', '@game/design/rpg/*.json'], {
  eager: true,
  import: 'default',
});

/** Null in a game without one. */
export const rpgData: RpgDesign | null = Object.values(files)[0] ?? null;

/** The table's own entry. Ids come from storage, too. */
export function entryOf<T>(table: ById<T> | undefined, id: string): T | undefined {
  return table && Object.hasOwn(table, id) ? table[id] : undefined;
}
