// The farm's save: one plain record that every feature reads and changes directly.
import { waits } from '../waits';

export type ResourceKey = 'madeira' | 'pedra' | 'agua' | 'tabua' | 'tijolo' | 'ferro';

/** Amounts by resource, in the order in which they are shown. */
export type Materials = Partial<Record<ResourceKey, number>>;

/** A good in somebody's bag, with the coins that it fetches. */
export interface BagItem {
  g: string;
  v: number;
}

/** A good on a conveyor belt. */
export interface TravellingGood extends BagItem {
  /** The spot of the factory that it goes to; empty when the market takes it. */
  to: string;
}

/** What a resident asks for. */
export interface ResidentOrder {
  /** The good, how many of it, and how many he has. */
  g: string;
  n: number;
  got: number;
  /** Coins. */
  reward: number;
  /** Seconds until he has another wish; 0 while he waits for this one. */
  wait: number;
  waitMax?: number;
  /** The helper who brings it, by his place in their list. */
  hi?: number | null;
}

export type LitterItem = [x: number, z: number, kind: number, seed: number];

/** A piece of furniture, with quarter turns and its height on a table. */
export interface HomeItem {
  n: string;
  x: number;
  z: number;
  r: number;
  y: number;
}

export interface FarmStats {
  milho: number;
  sold: number;
  merged: number;
  leite: number;
  builds: number;
  obs: number;
  bmerge: number;
  watered: number;
}

/** What the farm asks its neighbours for. */
export interface Wish {
  /** A material. */
  r: string;
  n: number;
  got: number;
}

/** A gift that the farm has parted with, as long as nobody has said that it arrived. */
export interface GiftOnWay {
  /** The id of the farm that it is for, and its name. */
  to: string;
  name: string;
  /** Who gives, as the farm server knows him; empty where only accounts are concerned. */
  from: string;
  /** A material, or `f:` and a piece of furniture; empty for affection. */
  r: string;
  n: number;
  day: string;
}

/** Times are milliseconds since the epoch; maps are keyed by spot, zone, pad or obstacle id. */
export interface FarmState {
  coins: number;
  built: Record<string, string>;
  building: Record<string, { type: string; end: number }>;
  /** The building that was begun last, if it took more than half of all coins: for a moment it can be taken back. */
  dearStart?: { spot: string; coins: number; at: number };
  lvl: Record<string, number>;
  res: Record<ResourceKey, number>;
  damaged: Record<string, number | boolean>;
  vehicles: { type: string; x: number; z: number; ry: number }[];
  horsePos: Record<string, { x: number; z: number; ry: number }>;
  extraObs: { id: string; x: number; z: number; type: string }[];
  nextRock: number;
  regrow: Record<string, { x: number; z: number; k: number; at: number }>;
  pets: string[];
  activePet: number;
  petsFound: string[];
  pastoSpan: Record<string, string[]>;
  pastoParts: Record<string, string>;
  hordes: number;
  pestsDone: number;
  nextInvite: number;
  pantry: number;
  strays: string[];
  ruinsDone: string[];
  obsDone: string[];
  choice: Record<string, string>;
  choiceP: Record<string, number>;
  paid: Record<string, number>;
  zones: string[];
  cows: number[];
  helpers: number;
  stats: FarmStats;
  task: number;
  ads: number;
  /** An egg that was taken waits for its ad to end. */
  eggInAd?: boolean;
  adDay: string;
  t: number;
  bag: BagItem[];

  // Added by the features when they first need them.
  mePos?: [x: number, z: number];
  coastJ?: number;
  coldJ?: number;
  bridges?: Record<string, number>;
  paved?: Record<string, number>;
  isles?: Record<string, { g: string; n: number; got: number; done?: number | boolean }>;
  seaBank?: Record<string, number>;
  mini?: Record<string, string>;
  lixoOwn?: Record<string, number>;
  hireQ?: number[];
  crocGone?: Record<string, number>;
  loot?: Record<string, number>;
  lootNew?: { id: string; x: number; z: number }[];
  nextChest?: number;
  haunts?: Record<string, string>;
  home?: { items: HomeItem[] };
  homeGifts?: { n: string; from: string }[];
  walls?: Record<string, string>;
  wallBroken?: Record<string, number>;
  orders?: ResidentOrder[];
  litter?: LitterItem[];
  litterTip?: number;
  recycled?: number;
  wildOn?: boolean;
  hordeMute?: boolean;
  nextHorde?: number;
  seaHordes?: number;
  beastsDone?: number;
  seenHow?: Record<string, number>;
  /** What it grows towards when all tasks are done: see `nextGoal.ts`. */
  goal?: string;
  /** What a goal pays for the building that has just begun there, unless it is taken back. */
  goalPrize?: { spot: string; coins: number; title: string };
  char?: string;
  chars?: string[];
  signs?: Record<string, string>;
  wish?: Wish;
  giftOnWay?: GiftOnWay;
  /** The gifts that were last found in the account's box: they are the farm's already. */
  giftsTaken?: string[];
  friends?: Record<string, number>;
  friendSent?: Record<string, number | string>;
  /** What its player calls it. */
  farmName?: string;
  /** By device, until when this copy was played there: see `newerCopy.ts`. */
  playedOn?: Record<string, number>;
  /** By how many hours its day is ahead of the device's clock. */
  dayShift?: number;
  /** Converters that the player has stopped, by their spots. */
  resting?: Record<string, number>;

  // What is under way, by the keys of `underway.ts`: written when the farm is saved, and read when it is loaded.
  /** Seconds that something has grown or been made; fields count on while they are ripe. */
  grown?: Record<string, number>;
  /** The beds that wait for water. */
  dry?: string[];
  /** Coins in safes. */
  safes?: Record<string, number>;
  /** What waiting factories have of their recipes. */
  fed?: Record<string, Record<string, number>>;
  /** What each helper carries. */
  hands?: BagItem[][];
  onBelts?: TravellingGood[];
  /** What each machine has on board, by its spot. */
  loads?: Record<string, BagItem[]>;
}

/** A farm on its first morning. */
export function newFarmState(startCoins = startingCoins): FarmState {
  const now = Date.now();
  return {
    coins: startCoins,
    built: {},
    building: {},
    lvl: {},
    res: { madeira: 10, pedra: 6, agua: 15, tabua: 0, tijolo: 0, ferro: 0 },
    damaged: {},
    vehicles: [],
    horsePos: {},
    extraObs: [],
    nextRock: now + waits.rock,
    regrow: {},
    pets: [],
    activePet: -1,
    petsFound: [],
    pastoSpan: {},
    pastoParts: {},
    hordes: 0,
    pestsDone: 0,
    nextInvite: now + waits.firstInvite,
    pantry: 4,
    strays: [],
    ruinsDone: [],
    obsDone: [],
    choice: {},
    choiceP: {},
    paid: {},
    zones: [],
    cows: [0, 0],
    helpers: 0,
    stats: { milho: 0, sold: 0, merged: 0, leite: 0, builds: 0, obs: 0, bmerge: 0, watered: 0 },
    task: 0,
    ads: 3,
    adDay: new Date(now).toDateString(),
    t: now,
    bag: [],
  };
}

let startingCoins = 200;

/** The farm that is played or visited. */
export let farmState: FarmState = newFarmState();

/** Somebody has played on this farm. */
export function hasProgress({ stats, coins, task }: FarmState): boolean {
  return stats.builds > 0 || coins !== startingCoins || task > 0;
}

/** Only the loading of a farm puts another record in its place. */
export function setFarmState(state: FarmState): void {
  farmState = state;
}

/** What a new farm of this level begins with. */
export function setStartingCoins(coins: number): void {
  startingCoins = coins;
}
