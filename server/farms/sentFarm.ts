// A farm as a page sends it. Its state is long, foreign and kept as it is; what the list says of it is forced into types
// and bounds here. SQLite finds these few values in a third of the time that it takes to make objects of the whole text.
import { isRecord } from '../../src/engine/base/records';
import { SqliteFile } from '../store/sqliteFile';
import type { Row } from '../store/statements';
import { giftResources, readWhole } from './values';

export interface SentFarm {
  readonly name: unknown;
  readonly owner: unknown;
  /** The revision that the page knows; nothing when it names none. */
  readonly base: number | null;
  readonly force: unknown;
  readonly reset: unknown;
  readonly summary: FarmSummary;
}

export interface FarmSummary {
  readonly coins: number;
  readonly zones: number;
  readonly helpers: number;
  /** The state lacks its statistics. */
  readonly partial: boolean;
  readonly wish?: { readonly r: string; readonly n: number; readonly got: number };
}

const most = { coins: Number.MAX_SAFE_INTEGER, zones: 1000, helpers: 1000, wish: 1000 } as const;

const reader = new SqliteFile(':memory:');

const question = `SELECT json_type(?1, '$.state') AS type,
  json_extract(?1, '$.name', '$.owner', '$.base', '$.force', '$.reset') AS request,
  json_extract(?1, '$.state.coins', '$.state.helpers', '$.state.wish') AS facts,
  json_array_length(?1, '$.state.zones') AS zones, json_type(?1, '$.state.stats') AS stats`;

/** Nothing when the text holds no farm. */
export function readSentFarm(text: string): SentFarm | undefined {
  const row = ask(text);
  if (row?.type !== 'object') return undefined;
  const { request, facts, zones, stats } = row;
  const [name, owner, base, force, reset] = JSON.parse(String(request));
  const [coins, helpers, wish] = JSON.parse(String(facts));
  if (!Number.isFinite(coins)) return undefined;
  const summary = {
    coins: readWhole(coins, most.coins),
    zones: readWhole(zones, most.zones),
    helpers: readWhole(helpers, most.helpers),
    partial: stats !== 'object',
    wish: readWish(wish),
  };
  return { name, owner, base: Number.isFinite(base) ? base : null, force, reset, summary };
}

/** Nothing when the text is no JSON. */
function ask(text: string): Row | undefined {
  try {
    return reader.run({ sql: question, args: [text] }).rows[0];
  } catch {
    return undefined;
  }
}

function readWish(value: unknown): FarmSummary['wish'] {
  if (!isRecord(value) || typeof value.r !== 'string' || !giftResources.includes(value.r)) return undefined;
  const n = readWhole(value.n, most.wish);
  return n > 0 ? { r: value.r, n, got: readWhole(value.got, most.wish) } : undefined;
}
