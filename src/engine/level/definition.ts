// What a level is: plain data, read from a level file and never written back by the running game.

export type Vec3 = readonly [x: number, y: number, z: number];

/** One of the four sides, a quarter turn apart, from which a level is seen. */
export type View = 0 | 1 | 2 | 3;

export type ColorPower = 'green' | 'blue' | 'red' | 'yellow';

export type FieldValue = string | number | boolean;

/** A component as a level stores it: only the values that differ from the catalog's defaults. */
export interface ComponentRecord {
  readonly type: string;
  readonly [key: string]: FieldValue | undefined;
}

/** One cell (`at`) or a box of cells (`from`, `to`, in any order). Later entries replace earlier ones; `air` empties. */
export interface BlockDef {
  readonly type: string;
  readonly at?: Vec3;
  readonly from?: Vec3;
  readonly to?: Vec3;
  /** For `color` and `gate`. */
  readonly color?: ColorPower;
  /** Shown, hidden and cleaned together. */
  readonly group?: string;
  readonly hidden?: boolean;
  /** The picture in place of the type's own. */
  readonly skin?: string;
}

/** An object of a level; further fields belong to its type and are passed on unchanged. */
export interface EntityDef {
  readonly type: string;
  readonly pos: Vec3;
  readonly tag?: string;
  readonly hidden?: boolean;
  readonly components?: readonly ComponentRecord[];
  readonly [field: string]: unknown;
}

export interface DecorDef {
  readonly auto?: boolean;
  readonly seed?: number;
  readonly density?: number;
  readonly trees?: boolean;
  readonly underside?: boolean;
}

export interface WeatherDef {
  readonly type: 'none' | 'rain' | 'snow' | 'embers';
  readonly intensity?: number;
  readonly [field: string]: unknown;
}

/** A record that one feature understands and that a level only carries. */
export type CarriedRecord = Readonly<Record<string, unknown>>;

export interface LevelDef {
  /** The name of the level's file. */
  readonly id: string;
  /** Shown translated. */
  readonly name: string;
  /** What is below this height has fallen out of the world; absent: nothing ever has. */
  readonly killY?: number;
  readonly start: { readonly pos: Vec3; readonly view: View };
  /** To be collected before the portal opens. */
  readonly requiredCrystals: readonly ColorPower[];
  /** Absent: every star of the level. */
  readonly requiredStars?: number;
  readonly requiredItems?: readonly { readonly item: string; readonly n: number }[];
  /** Owned from the start. */
  readonly startColors?: readonly ColorPower[];
  readonly blocks: readonly BlockDef[];
  readonly entities: readonly EntityDef[];
  /** Absent in levels from before there were components; see `levelComponents`. */
  readonly components?: readonly ComponentRecord[];
  /** Air jumps of a level without components. */
  readonly doubleJump?: boolean | number;
  readonly decor?: DecorDef;
  /** The look of `grass` blocks: `grass`, `snow` or `ash`. */
  readonly biome?: string;
  readonly weather?: WeatherDef;
  /** Sound key of the track; absent, the game's usual one, and `none` for silence. */
  readonly music?: string;
  /** The hint when play starts; {fase} stands for the level's name. An empty one shows none. */
  readonly intro?: string;
  /** Played at the start; while the field is there at all, no intro hint shows. */
  readonly cutscene?: readonly CarriedRecord[];
  /** The level that lists this one among others. The pause screen leads back there. */
  readonly listedIn?: string;
  /** The level that follows this one. Absent: a cutscene leads to the hub, any other level on in the campaign. */
  readonly next?: string;
  readonly scene3d?: CarriedRecord;
  readonly mouthSpots?: readonly CarriedRecord[];
  readonly rules?: readonly CarriedRecord[];
  readonly items?: readonly CarriedRecord[];
  readonly buttons?: readonly CarriedRecord[];
  /** Named boxes with an air of their own; the last that matches wins. */
  readonly regions?: readonly CarriedRecord[];
  readonly unlocks?: readonly CarriedRecord[];
  /** Coins for the first completion, carried back to the hub. */
  readonly reward?: number;
  /** Crystal piece for the first completion, carried back to the hub. */
  readonly piece?: string;
  /** A hub's level or picture sequence, seen once before the hub itself. */
  readonly opening?: string;
  readonly cinematic?: readonly CarriedRecord[];
  /** Commands with which the level plays itself as a test. */
  readonly testRoute?: readonly string[];
}

export interface CampaignDef {
  readonly title: string;
  readonly order: readonly string[];
  readonly hub?: string;
  /**
   * Levels beside the order of play, in rows with an order of their own: one for each house that has several. A door or a
   * tile leads to the first of a row, and by it to the one that the player has reached.
   */
  readonly rows?: readonly (readonly string[])[];
}
