// Which documents there are, who may read and write them, and what has to hold for a write.
import { isMaterialGift } from '../farms/values';
import { type Fields, numberOf, textOf } from './values';

export interface Rule {
  /** `{owner}` is whose document it is, `{writer}` who sends it to him. */
  readonly path: string;
  readonly readers: 'owner' | 'players' | 'everybody';
  /** Characters in its field `data`, which holds a whole farm; all others together are short. */
  readonly longestData?: number;
  /** The field by which lists can be ordered. */
  readonly order?: string;
  /** The number in it; or another one by which the document is judged. */
  rank?(fields: Fields, now: number): number | undefined;
  /** Written once only, and taken once. */
  readonly once?: true;
  /** False for what nobody may write. */
  fits?(fields: Fields, place: Place, now: number): boolean;
  /** What has to hold in the moment of the write, as SQL: ?1 is the path, ?2 the owner, ?3 the writer, ?4 the rank, ?5 the folder. */
  condition?(fields: Fields): string;
}

export interface Place {
  readonly path: string;
  readonly folder: string;
  readonly rule: Rule;
  readonly owner: string;
  readonly writer: string;
  readonly day: string;
}

const longestFarm = 1_000_000;
/** They are read forty at a time. */
const longestPublicFarm = 300_000;

/** What others send waits in a folder of the owner's. As many as one list can show find room. */
export const mostListed = 200;
const canReceive = `EXISTS (SELECT 1 FROM accounts WHERE uid = ?2)
  AND (SELECT count(*) FROM documents WHERE folder = ?5 AND taken = 0 AND path <> ?1) < ${mostListed}`;

const rules: readonly Rule[] = [
  {
    path: 'farms/{owner}',
    readers: 'owner',
    longestData: longestFarm,
    rank: ({ progress }) => numberOf(progress) ?? 0,
    // Another device may have played on. Equal progress passes: a gift only changes coins.
    condition: () => 'NOT EXISTS (SELECT 1 FROM documents WHERE path = ?1 AND rank > ?4)',
  },
  {
    path: 'public/{owner}',
    readers: 'everybody',
    longestData: longestPublicFarm,
    order: 'at',
    // A clock that is ahead doesn't keep a farm on top.
    rank: ({ at }, now) => Math.min(numberOf(at) ?? 0, now),
  },
  {
    path: 'gifts/{owner}/box/{writer}_{day}',
    readers: 'owner',
    once: true,
    fits: ({ from, day, res, n }, place, now) =>
      place.writer !== place.owner &&
      textOf(from) === place.writer &&
      textOf(day) === place.day &&
      isToday(place.day, now) &&
      (res === undefined ? (numberOf(n) ?? 0) === 0 : isGift(textOf(res) ?? '', numberOf(n) ?? 0)),
    condition: () => canReceive,
  },
  {
    path: 'friends/{owner}/req/{writer}',
    readers: 'owner',
    fits: ({ ok }, { owner, writer }) => owner !== writer && typeof ok?.booleanValue === 'boolean',
    // Nobody becomes a friend unasked.
    condition: ({ ok }) =>
      ok?.booleanValue ? "EXISTS (SELECT 1 FROM documents WHERE path = 'friends/' || ?3 || '/req/' || ?2)" : canReceive,
  },
  { path: 'users/{owner}', readers: 'owner', longestData: longestFarm },
  {
    path: 'weeks/{week}/scores/{owner}',
    readers: 'players',
    order: 'ch',
    rank: ({ ch }) => numberOf(ch),
    // Ten years of weeks.
    condition: () => "(SELECT count(*) FROM documents WHERE owner = ?2 AND folder LIKE 'weeks/%' AND path <> ?1) < 520",
  },
];

const names: Readonly<Record<string, string>> = {
  owner: '\\w{1,64}',
  writer: '\\w{1,64}',
  day: '\\d{4}-\\d\\d-\\d\\d',
  week: '\\d{4}-W\\d\\d',
};

const patterns = rules.map(rule => ({
  rule,
  document: patternOf(rule.path),
  folder: patternOf(rule.path.slice(0, rule.path.lastIndexOf('/'))),
}));

function patternOf(path: string): RegExp {
  return new RegExp(`^${path.replaceAll(/\{(\w+)\}/g, (_, name) => `(?<${name}>${names[name]})`)}$`);
}

/** Nothing for what no rule knows. */
function placeOf(path: string): Place | undefined {
  for (const { rule, document } of patterns) {
    const { owner, writer = owner, day = '' } = document.exec(path)?.groups ?? {};
    if (owner && writer) return { path, folder: path.slice(0, path.lastIndexOf('/')), rule, owner, writer, day };
  }
  return undefined;
}

/** The same for a whole name, as the client sends it. */
export function placeNamed(name: unknown, root: string): Place | undefined {
  return typeof name === 'string' && name.startsWith(`${root}/`) ? placeOf(name.slice(root.length + 1)) : undefined;
}

/** The rule for the documents in a folder, and whose folder it is if it is anybody's. */
export function folderOf(path: string): { readonly rule: Rule; readonly owner?: string } | undefined {
  for (const { rule, folder } of patterns) {
    const found = folder.exec(path);
    if (found) return { rule, owner: found.groups?.owner };
  }
  return undefined;
}

export function mayRead({ readers }: Rule, owner: string | undefined, reader: string | undefined): boolean {
  if (readers === 'everybody') return true;
  return reader !== undefined && (readers === 'players' || reader === owner);
}

/** Milliseconds by which clocks may differ around midnight. Whose clock is further off can't give. */
const clockTolerance = 300_000;

function isToday(day: string, now: number): boolean {
  return [now - clockTolerance, now + clockTolerance].some(time => new Date(time).toISOString().startsWith(day));
}

/** A material, or a piece of furniture. */
function isGift(res: string, n: number): boolean {
  return /^f:\w{1,40}$/.test(res) ? n === 1 : isMaterialGift(res, n);
}
