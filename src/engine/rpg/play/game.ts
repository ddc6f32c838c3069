// The running role-playing game: all that its files know of it, in one record. Files beside this one hold plain functions over it.
import type { Vector2 } from 'three';
import type { Entity } from '../../entities/entity';
import type { EngineHooks } from '../../module';
import type {
  BossPlace,
  Difficulty,
  Dungeon,
  Element,
  HeroClass,
  Quest,
  RpgDesign,
  Skill,
  StoryPage,
  Zone,
} from '../data/design';
import type { HeroStats, RpgHero } from '../data/heroes';
import type { RpgItem } from '../data/items';
import type { WorldGrid } from '../map/worldGrid';
import type { DamageRoll, Faction, RpgUnit, Spot } from './unit';

/** The level's component. */
export interface RpgConfig {
  readonly zoom: number;
  readonly elevation: number;
  readonly yaw: number;
  readonly heroHeight: number;
  /** `jogo`, or `treino`, in which classes are tried and nothing is kept. */
  readonly mode: string;
  readonly ambience: string;
  readonly ambienceVolume: number;
}

/**
 * `idle` behind the engine's title, `select` while a hero is chosen, `story` while one is told; time passes only in `play`
 * and `dead`.
 */
export type RpgPhase = 'idle' | 'select' | 'play' | 'dead' | 'story';

export interface Waypoint extends Readonly<Spot> {
  /** A source text, and what heroes remember it by. */
  readonly name: string;
}

/** A door to a dungeon, the way out of one, or its chest. */
export interface RpgProp extends Readonly<Spot> {
  readonly kind: 'door' | 'exit' | 'chest';
  /** Of the dungeon, for a door. */
  readonly id: string;
  readonly entity: Entity;
  isHidden: boolean;
}

/** Something that can be gathered, and grows again. */
export interface GatherNode extends Readonly<Spot> {
  readonly item: string;
  readonly entity: Entity;
  ready: boolean;
  /** Seconds until it is ready again. */
  t: number;
}

/** What lies on the ground: an item, or gold. */
export interface RpgLoot extends Readonly<Spot> {
  readonly item: RpgItem | undefined;
  readonly gold: number;
  /** The quest item that it counts for. */
  readonly quest: string | undefined;
  /** Where it hopped out. */
  readonly from: Readonly<Spot>;
  /** Seconds that it lies there. */
  t: number;
}

/** A word or a number that rises and fades. */
export interface Popup {
  readonly x: number;
  readonly y: number;
  readonly z: number;
  /** As it is shown. */
  readonly text: string;
  readonly color: string;
  readonly big: boolean;
  t: number;
}

export type ProjectileLook = 'arrow' | 'bone' | 'fire' | 'orb' | 'bolt' | 'spit';

export interface RpgProjectile extends Spot {
  readonly y: number;
  vx: number;
  vz: number;
  /** Seconds left. */
  life: number;
  readonly roll: DamageRoll;
  readonly faction: Faction;
  readonly owner: RpgUnit;
  readonly radius: number;
  readonly pierce: boolean;
  /** The ids of those that it has struck. */
  readonly hit: Set<string>;
  readonly skill: Skill | undefined;
  readonly el: Element;
  readonly color: string;
  readonly homing: RpgUnit | undefined;
  readonly look: ProjectileLook;
  /** What an arrow leaves for a second where it ends. */
  readonly isShaft: boolean;
}

export type AreaKind = 'cloud' | 'fire' | 'rain' | 'trap' | 'hammer';

export interface RpgArea extends Readonly<Spot> {
  readonly kind: AreaKind;
  readonly radius: number;
  /** Seconds in all, and between two hits. */
  readonly life: number;
  readonly tick: number;
  readonly dmg: number;
  readonly el: Element;
  readonly faction: Faction;
  readonly color: string;
  /** Where a hammer begins its round, in radians. */
  readonly ang: number;
  /** Its age, and the seconds until it hits. */
  t: number;
  tickT: number;
}

interface Timed {
  /** Seconds in all, and so far. */
  readonly life: number;
  t: number;
}

interface Colored extends Timed {
  readonly color: string;
}

/** What only shows, for a short time. `looks/effects.ts` draws each kind. */
export type RpgEffect =
  | (Colored &
      Readonly<Spot> & {
        readonly kind: 'ring';
        readonly radius: number;
        readonly inner?: number;
        readonly grow: boolean;
      })
  | (Colored & Readonly<Spot> & { readonly kind: 'disc'; readonly radius: number })
  | (Timed & Readonly<Spot> & { readonly kind: 'swing'; readonly angle: number; readonly range: number })
  | (Colored & { readonly kind: 'bolt'; readonly points: readonly (readonly [x: number, y: number, z: number])[] })
  | (Timed & Readonly<Spot> & { readonly kind: 'meteor'; readonly radius: number })
  /** A pale picture of a figure, left where it was. */
  | (Timed & Readonly<Spot> & { readonly kind: 'ghost'; readonly unit: RpgUnit })
  /** An arrow that sticks in the ground. */
  | (Colored & Readonly<Spot> & { readonly kind: 'shaft'; readonly angle: number });

/** What the hero is on his way to do. One that carries a unit follows it. */
export type RpgOrder = Spot &
  (
    | { readonly type: 'attack' | 'talk'; readonly unit: RpgUnit }
    | { readonly type: 'pick'; readonly loot: RpgLoot }
    | { readonly type: 'wp'; readonly waypoint: Waypoint }
    | { readonly type: 'gather'; readonly node: GatherNode }
    | { readonly type: 'prop'; readonly prop: RpgProp }
    | { readonly type: 'portal'; readonly which: PortalSide }
    | { readonly type: 'stash' | 'move' }
  );

export type PortalSide = 'field' | 'town';

/** Where a skill is aimed. */
export interface Aim extends Readonly<Spot> {
  readonly unit?: RpgUnit | undefined;
}

/** The player's hand. */
export interface RpgControl {
  /** As cameras count, from −1 to 1; outside while it is away. */
  readonly mouse: Vector2;
  mouseIn: boolean;
  leftDown: boolean;
  rightDown: boolean;
  /** The game's `time` when the pointer last moved. */
  movedAt: number;
  /** Seconds until a held button is a click again. */
  moveTime: number;
  /** The held button leads over the ground. One that was pressed on something stays with it, until the pointer goes away. */
  steers: boolean;
  /** One of the engine's screens lies over the game, and has the keys. */
  isCovered: boolean;
  /** A pad goes through one of the game's windows, and the hero waits. */
  padTaken: boolean;
  /** The thumb's stick; up is forward. */
  readonly stick: { x: number; y: number };
  hover: RpgUnit | undefined;
  hoverLoot: RpgLoot | undefined;
  hoverWaypoint: Waypoint | undefined;
  hoverNode: GatherNode | undefined;
  hoverProp: RpgProp | undefined;
  selected: RpgUnit | undefined;
  order: RpgOrder | undefined;
  /** A skill that was pressed before the hero was free for it, and for how many seconds he remembers it. */
  readonly wish: { skill: string; t: number };
}

export interface RpgGame {
  readonly cfg: RpgConfig;
  readonly host: EngineHooks;
  readonly design: RpgDesign;
  readonly grid: WorldGrid;
  /** One byte for each cell of the grid: whether it was seen. */
  readonly explored: Uint8Array;
  readonly ui: RpgUi;
  readonly control: RpgControl;
  /** Ends all listeners with the game. */
  readonly signal: AbortSignal;
  /** The level is this dungeon. */
  readonly dungeon: Dungeon | undefined;
  phase: RpgPhase;
  /** The camera's height, in blocks. */
  viewH: number;
  /** Seconds of play since the hero began here. */
  time: number;

  hero: RpgHero | undefined;
  heroUnit: RpgUnit | undefined;
  stats: HeroStats;
  hp: number;
  res: number;
  /** Seconds left by the skill's id; `_dodge` for the dodge, and `_nores` for the next word about a missing resource. */
  readonly cooldowns: Record<string, number>;
  readonly buff: { t: number; dmg: number; armor: number };
  readonly potionHeal: { t: number; rate: number };
  readonly whirl: { t: number; tick: number; skill: Skill | undefined };
  /** Seconds until the portal opens that the hero is reading. */
  portalCast: number;
  /** Seconds for which nothing hurts him. */
  dodgeTime: number;

  // All lists are emptied in place, never replaced.
  /** The hero, monsters and allies. */
  readonly units: RpgUnit[];
  readonly npcs: RpgUnit[];
  /** One of each class, round the fire, while a hero is chosen. */
  readonly classFigures: RpgUnit[];
  readonly waypoints: Waypoint[];
  readonly props: RpgProp[];
  readonly nodes: GatherNode[];
  readonly loot: RpgLoot[];
  readonly popups: Popup[];
  readonly projectiles: RpgProjectile[];
  readonly areas: RpgArea[];
  readonly effects: RpgEffect[];
  readonly waits: { t: number; readonly run: () => void }[];

  /** Where monsters stand that belong to the level. */
  readonly fixedMobs: (Readonly<Spot> & { readonly id: string })[];
  bossSpot: (Readonly<Spot> & { readonly id: string }) | undefined;
  stashPos: Readonly<Spot> | undefined;
  /** The fire round which heroes are chosen, or the level's start where none burns. */
  firePos: Readonly<Spot>;
  /** The town portal's two ends. */
  readonly portals: { field: Readonly<Spot> | undefined; town: Readonly<Spot> | undefined };
  /** Seconds by zone since too few monsters were left. */
  readonly respawn: Record<string, number>;
  zoneNow: Zone | undefined;
  bossNear: RpgUnit | undefined;
  /** Seconds since the last save, and until the map is uncovered again. */
  saveTime: number;
  exploreTime: number;
  /** Seconds for which no door can be used: the engine is on its way to another level. */
  doorTime: number;

  readonly cheat: { god: boolean; infRes: boolean; noCd: boolean };
  readonly damageLog: { readonly t: number; readonly d: number }[];
  damageTotal: number;
}

export type UiWindow = 'char' | 'inv' | 'skills' | 'quests' | 'map';

/** What the rules ask of the screens. `ui/` builds it. Texts come translated. */
export interface RpgUi {
  openSelect(): void;
  openHud(): void;
  hideAll(): void;
  /** Once a frame. `shown` is false while one of the engine's screens covers the game. */
  frame(dt: number, shown: boolean): void;
  /** After any change of the hero's record. */
  refresh(): void;
  banner(title: string, sub?: string, color?: string): void;
  zoneTitle(zone: Zone): void;
  questTick(quest: Quest, n: number): void;
  /** Does it while the page is black. */
  fade(act: () => void): void;
  /** The resource doesn't suffice. */
  flashRes(): void;
  bossShout(unit: RpgUnit): void;
  openDialog(npc: RpgUnit): void;
  openStash(): void;
  openWaypoints(here: Waypoint): void;
  openStory(pages: readonly StoryPage[], done: () => void): void;
  openDeath(): void;
  /** After the ending: on to the next difficulty, or not. */
  openNightmare(): void;
  openTestPanel(): void;
  toggle(what: UiWindow): void;
  /** Closes what lies on top, and tells whether there was anything. */
  closeTop(): boolean;
  /** The player reads, and no time should pass for his hero. */
  readonly isReading: boolean;
  /** All names of what lies on the ground show. */
  showLabels: boolean;
  /** Where those names stand on the page, in pixels. */
  readonly labelRects: ReadonlyMap<
    RpgLoot,
    { readonly x: number; readonly y: number; readonly w: number; readonly h: number }
  >;
  dispose(): void;
}

export function isTraining({ cfg }: RpgGame): boolean {
  return cfg.mode === 'treino';
}

/** The class of the hero who plays; the first one before there is any. */
export function classOf({ design, hero }: RpgGame): HeroClass {
  const { classes } = design;
  const known = hero && Object.hasOwn(classes, hero.cls) ? classes[hero.cls] : Object.values(classes)[0];
  if (!known) throw new Error('the design has no class');
  return known;
}

export function difficultyOf({ design: { difficulties }, hero }: RpgGame): Difficulty {
  const difficulty = difficulties[hero?.diff ?? 0] ?? difficulties[0];
  if (!difficulty) throw new Error('the design has no difficulty');
  return difficulty;
}

export type { BossPlace };
