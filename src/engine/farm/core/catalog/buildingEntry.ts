// What the building catalog says of a building. Times are seconds, money is coins.
import type { Materials, ResourceKey } from '../save/state';

/**
 * Each id needs its tab in shopCategories and its table in buildingCatalog, and the catalog's test
 * counts its buildings.
 */
export type CategoryId = 'plant' | 'animal' | 'fab' | 'outro' | 'def' | 'zoo' | 'cidade' | 'praia' | 'mar' | 'maq';

/**
 * The amounts in "in" are used up for each cycle: the padaria takes one farinha and one ovo for a
 * pao every 22 seconds.
 */
export interface Recipe {
  readonly in: Readonly<Record<string, number>>;
  readonly out: string;
  readonly cycle: number;
}

export interface Critters {
  readonly kind: string;
  readonly n: number;
  readonly yard: 'in' | 'front';
  readonly scale?: number;
}

/**
 * The optional fields decide what a building does, and one entry may combine several. A test
 * searches the code for each field in use, so a new one must also be read somewhere outside the
 * catalog.
 */
export interface BuildingEntry {
  readonly cat: CategoryId;
  readonly name: string;
  readonly icon: string;
  readonly price: number;
  readonly time: number;
  readonly desc: string;
  /**
   * Empty for a building that takes no materials, never left out.
   */
  readonly cost: Readonly<Materials>;
  /** The good that its four beds grow. */
  readonly crop?: string;
  readonly beachCrop?: boolean;
  readonly good?: string;
  /**
   * Seconds from one good to the next, for buildings that need no input; a factory has its cycle
   * in the recipe.
   */
  readonly cycle?: number;
  readonly critters?: Critters;
  readonly recipe?: Recipe;
  readonly shop?: {
    readonly food?: boolean;
    readonly bonus: number;
    readonly buy: readonly [min: number, max: number];
    readonly say: readonly string[];
  };
  readonly attraction?: { readonly bonus: number; readonly fee: number; readonly say: readonly string[] };
  readonly exotic?: { readonly fee: number; readonly kind: string };
  /** Energy given. */
  readonly power?: number;
  /** Energy taken. */
  readonly use?: number;
  /**
   * The caminhaolixo has cap 0 and an empty want, because litter is its whole work.
   */
  readonly auto?: {
    readonly model: string;
    readonly size: number;
    readonly tf?: string;
    readonly tfSize?: number;
    readonly cap: number;
    /** The kinds of production records that the machine collects from. */
    readonly want: readonly string[];
    readonly litter?: boolean;
  };
  /**
   * Wood, stone and iron are amounts per second: 1 / 6 gives one piece every six seconds, 0.125
   * one every eight.
   */
  readonly wood?: number;
  readonly stone?: number;
  readonly iron?: number;
  readonly trap?: number;
  /**
   * Damage falls per shot, "every" seconds apart: 30 every 0.9 is about 33 a second. The scare
   * below is already given per second.
   */
  readonly turret?: { readonly range: number; readonly dmg: number; readonly every: number };
  readonly hpMax?: number;
  readonly taunt?: boolean;
  readonly scare?: { readonly range: number; readonly dps: number };
  readonly guards?: number;
  readonly garage?: boolean;
  /**
   * The amounts in "from" go into one piece: the serraria turns two madeira into a tabua every
   * eight seconds.
   */
  readonly convert?: { readonly from: Readonly<Materials>; readonly to: ResourceKey; readonly every: number };
  /** Coins a minute. */
  readonly cofre?: number;
  /**
   * Per second as well: the poco's 0.25 is one every four seconds.
   */
  readonly water?: number;
  readonly waterCap?: number;
  readonly rainWater?: number;
  readonly cleaner?: boolean;
  readonly bagPlus?: number;
  readonly seaIncome?: number;
  readonly night?: boolean;
  readonly miniIncome?: number;
  readonly beachOnly?: boolean;
  readonly seaOnly?: boolean;
  readonly needBeach?: boolean;
}
