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

export interface BlockDef {
  readonly type: string;
  readonly at?: Vec3;
  readonly from?: Vec3;
  readonly to?: Vec3;
  readonly color?: ColorPower;
  readonly group?: string;
  readonly hidden?: boolean;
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
  readonly id: string;
  readonly name: string;
  readonly killY?: number;
  readonly start: { readonly pos: Vec3; readonly view: View };
  readonly requiredCrystals: readonly ColorPower[];
  readonly requiredStars?: number;
  readonly requiredItems?: readonly { readonly item: string; readonly n: number }[];
  readonly startColors?: readonly ColorPower[];
  readonly blocks: readonly BlockDef[];
  readonly entities: readonly EntityDef[];
  readonly components?: readonly ComponentRecord[];
  readonly doubleJump?: boolean | number;
  readonly decor?: DecorDef;
  readonly biome?: string;
  readonly weather?: WeatherDef;
  readonly music?: string;
  readonly intro?: string;
  readonly cutscene?: readonly CarriedRecord[];
  readonly next?: string;
  readonly scene3d?: CarriedRecord;
  readonly mouthSpots?: readonly CarriedRecord[];
  readonly rules?: readonly CarriedRecord[];
  readonly items?: readonly CarriedRecord[];
  readonly buttons?: readonly CarriedRecord[];
  readonly regions?: readonly CarriedRecord[];
  readonly unlocks?: readonly CarriedRecord[];
  readonly reward?: number;
  readonly piece?: string;
  readonly opening?: string;
  readonly cinematic?: readonly CarriedRecord[];
  readonly testRoute?: readonly string[];
}

export interface CampaignDef {
  readonly title: string;
  readonly order: readonly string[];
  readonly hub?: string;
}
