// The one door for a farm's record from outside: the browser's storage, a host, a server, somebody else's farm.
import { emptyTable, isRecord, readNumber, readText } from '../../../base/records';
import { shownName } from '../../neighbours/farmNames';
import { type FarmState, type FarmStats, newFarmState, type ResidentOrder } from './state';

/** What a value means to the farm; nothing where it is of no use. */
type Reader<T> = (value: unknown) => T | undefined;

/** Fields that hold one value or list each; the other two are tables with a default in each place. */
type PlainFields = Omit<FarmState, 'res' | 'stats'>;

/** More than the longest life on a farm brings, and still few enough to be built. */
const most = {
  entries: 5000,
  zones: 500,
  cows: 500,
  helpers: 200,
  vehicles: 100,
  newRocks: 4,
  litter: 40,
  orders: 3,
  given: 10,
};

const amount = numberWithin(0, Number.MAX_SAFE_INTEGER);
const count = wholeWithin(0, Number.MAX_SAFE_INTEGER);
const time = numberWithin(0, 8.64e15);
/** No zone that a save can name lies farther out. */
const coordinate = numberWithin(-1300, 1300);
const place = { x: coordinate, z: coordinate };
const parked = { ...place, ry: readNumber };
const texts = listOf(readText);
const marks = mapOf(readNumber);
const bag = listOf(entry({ g: readText, v: amount }));

const readers: { readonly [Field in keyof PlainFields]-?: Reader<NonNullable<PlainFields[Field]>> } = {
  coins: amount,
  built: mapOf(readText),
  building: mapOf(entry({ type: readText, end: time })),
  dearStart: entry({ spot: readText, coins: amount, at: time }),
  lvl: mapOf(wholeWithin(1, 3)),
  damaged: mapOf(readMark),
  vehicles: listOf(entry({ type: readText, ...parked }), most.vehicles),
  horsePos: mapOf(entry(parked)),
  extraObs: listOf(entry({ id: readText, type: readText, ...place }), most.newRocks),
  nextRock: time,
  regrow: mapOf(entry({ ...place, k: readNumber, at: time })),
  pets: listOf(readText, most.zones),
  activePet: wholeWithin(-1, most.entries),
  petsFound: texts,
  pastoSpan: mapOf(texts),
  pastoParts: mapOf(readText),
  hordes: count,
  pestsDone: count,
  nextInvite: time,
  pantry: count,
  strays: texts,
  ruinsDone: texts,
  obsDone: texts,
  choice: mapOf(readText),
  choiceP: mapOf(amount),
  paid: mapOf(amount),
  zones: readZones,
  cows: listOf(wholeWithin(0, 3), most.cows),
  helpers: wholeWithin(0, most.helpers),
  task: count,
  // Three a day, and those out of chests.
  ads: wholeWithin(0, 99),
  eggInAd: readFlag,
  adDay: readText,
  t: time,
  bag,

  mePos: readPosition,
  coastJ: wholeWithin(3, 99),
  coldJ: wholeWithin(-99, -3),
  bridges: marks,
  paved: marks,
  isles: mapOf(entry({ g: readText, n: amount, got: amount })),
  seaBank: mapOf(amount),
  mini: mapOf(readText),
  lixoOwn: marks,
  hireQ: listOf(time, most.helpers),
  crocGone: mapOf(time),
  loot: marks,
  lootNew: listOf(entry({ id: readText, ...place })),
  nextChest: time,
  haunts: mapOf(readText),
  home: entry({ items: listOf(entry({ n: readText, ...place, r: readNumber, y: readNumber })) }),
  homeGifts: listOf(entry({ n: readText, from: readText })),
  walls: mapOf(readText),
  wallBroken: marks,
  orders: listOf(readOrder, most.orders),
  litter: listOf(readLitter, most.litter),
  litterTip: readNumber,
  recycled: count,
  wildOn: readFlag,
  hordeMute: readFlag,
  nextHorde: time,
  seaHordes: count,
  beastsDone: count,
  seenHow: marks,
  goal: readText,
  goalPrize: entry({ spot: readText, coins: wholeWithin(0, 1000), title: readText }),
  char: readText,
  chars: texts,
  signs: mapOf(readText),
  wish: entry({ r: readText, n: amount, got: amount }),
  giftOnWay: entry({
    to: readText,
    name: readText,
    from: readText,
    r: readText,
    n: wholeWithin(0, most.given),
    day: readText,
  }),
  giftsTaken: texts,
  friends: marks,
  friendSent: mapOf<number | string>(value => readText(value) ?? readNumber(value)),
  farmName: value => shownName(value) || undefined,
  playedOn: mapOf(time),
  dayShift: numberWithin(0, 24),
  resting: marks,

  grown: mapOf(amount),
  dry: texts,
  safes: mapOf(amount),
  fed: mapOf(mapOf(amount)),
  hands: listOf(bag, most.helpers),
  loads: mapOf(bag),
  onBelts: listOf(entry({ g: readText, v: amount, to: readText })),
};

/** What each of the farm's deeds weighs in its score. */
const deedScores: Partial<FarmStats> = { builds: 1000, bmerge: 2000, merged: 500, obs: 20, sold: 10, watered: 1 };
const zoneScore = 50_000;

/**
 * The record as a farm that can be played, laid over a new one. Fields that this version doesn't know stay as they are.
 * Null when it is no farm: every farm has coins.
 */
export function adoptState(record: unknown): FarmState | null {
  if (!isRecord(record) || (record.coins ?? null) === null) return null;
  const fresh = newFarmState();
  const known: Record<string, unknown> = {};
  for (const [field, read] of Object.entries<Reader<unknown>>(readers)) {
    const value = read(record[field]);
    if (value !== undefined) known[field] = value;
  }
  const foreign = Object.entries(record).filter(([field]) => field !== '__proto__' && !(field in readers));
  return {
    ...fresh,
    ...Object.fromEntries(foreign),
    ...known,
    res: readAmounts(record.res, fresh.res),
    stats: readAmounts(record.stats, fresh.stats),
  };
}

/** How far a farm has come. Of two copies of one farm the higher one is played. */
export function farmScore(record: unknown): number {
  if (!isRecord(record)) return 0;
  const stats = isRecord(record.stats) ? record.stats : {};
  let score = Array.isArray(record.zones) ? record.zones.length * zoneScore : 0;
  for (const [deed, weight] of Object.entries(deedScores)) score += (readNumber(stats[deed]) ?? 0) * weight;
  return score;
}

function numberWithin(least: number, greatest: number): Reader<number> {
  return value => {
    const number = readNumber(value);
    return number === undefined ? undefined : Math.min(greatest, Math.max(least, number));
  };
}

function wholeWithin(least: number, greatest: number): Reader<number> {
  const read = numberWithin(least, greatest);
  return value => {
    const number = read(value);
    return number === undefined ? undefined : Math.floor(number);
  };
}

/** The items that `read` accepts, `limit` at most. */
function listOf<T>(read: Reader<T>, limit = most.entries): Reader<T[]> {
  return value => {
    if (!Array.isArray(value)) return undefined;
    return value
      .slice(0, limit)
      .map(read)
      .filter(item => item !== undefined);
  };
}

/** The entries that `read` accepts, in a record without a prototype: a look-up finds what was saved and nothing else. */
function mapOf<T>(read: Reader<T>): Reader<Record<string, T>> {
  return value => {
    if (!isRecord(value)) return undefined;
    const map = emptyTable<T>();
    for (const [key, saved] of Object.entries(value).slice(0, most.entries)) {
      const accepted = read(saved);
      if (accepted !== undefined && key !== '__proto__') map[key] = accepted;
    }
    return map;
  };
}

/** A record that has all of these parts; what else it holds stays. */
function entry<T extends object>(parts: { readonly [Part in keyof T]: Reader<T[Part]> }): Reader<T> {
  return value => {
    if (!isRecord(value)) return undefined;
    const whole = Object.fromEntries(Object.entries(value).filter(([part]) => part !== '__proto__'));
    for (const [part, read] of Object.entries<Reader<unknown>>(parts)) {
      whole[part] = read(value[part]);
      if (whole[part] === undefined) return undefined;
    }
    return whole as T;
  };
}

function readAmounts<T extends object>(value: unknown, defaults: T): T {
  const saved = mapOf(amount)(value);
  return { ...defaults, ...saved };
}

function readMark(value: unknown): number | boolean | undefined {
  return value === true || readNumber(value);
}

function readFlag(value: unknown): boolean | undefined {
  return typeof value === 'boolean' ? value : undefined;
}

/** Zones are written as column and row. What is none, or comes twice, would count as land. */
function readZones(value: unknown): string[] | undefined {
  const keys = texts(value)?.filter(key => /^(0|-?[1-9]\d?),(0|-?[1-9]\d?)$/.test(key) && key !== '0,0');
  return keys && [...new Set(keys)].slice(0, most.zones);
}

/** The helpers are the same after a reload, each by his number. */
function readOrder(value: unknown): ResidentOrder | undefined {
  const order = entry({ g: readText, n: amount, got: amount, reward: amount, wait: amount })(value);
  if (!order) return undefined;
  const { waitMax, hi }: Record<string, unknown> = isRecord(value) ? value : {};
  return { ...order, waitMax: amount(waitMax), hi: wholeWithin(0, most.helpers)(hi) ?? null };
}

function readPosition(value: unknown): [x: number, z: number] | undefined {
  const [x, z] = listOf(coordinate)(value) ?? [];
  return x === undefined || z === undefined ? undefined : [x, z];
}

function readLitter(value: unknown): [x: number, z: number, kind: number, seed: number] | undefined {
  const [x, z] = readPosition(value) ?? [];
  const [, , kind, seed] = listOf(readNumber)(value) ?? [];
  if (x === undefined || z === undefined || kind === undefined || seed === undefined) return undefined;
  return [x, z, kind, Math.floor(Math.abs(seed))];
}
