// Named farms: listed and read by everybody, written only by the browser that brought them.
import { type Attempts, networkOf } from '../attempts';
import type { FindBearer } from '../cloud/accounts';
import { type Answer, type Ask, JsonText, refuse } from '../http';
import type { Database } from '../store/database';
import { takeTurn } from '../turns';
import type { KnownStates } from './knownStates';
import { readSentFarm } from './sentFarm';
import { readName } from './values';

/** Bytes. One that has been played for long takes some 60,000. */
const longestFarm = 1_000_000;
/** Letters. From here on it takes the server's thread so long that it waits for its turn. */
const longFarm = 200_000;
const farmsPerBrowser = 50;
/** Within a quarter of an hour. Whoever leaves out his cookie is a new browser each time. */
export const farmsPerNetwork = 300;
/** A browser's own farms are listed beyond that. */
const longestList = 200;

/** What a farm's owner is called for those whom his address is no business of. */
const someAccount = 'conta';

export async function listFarms(database: Database, { browser, address }: Ask): Promise<Answer> {
  await takeTurn(address);
  const rows = await database.read(
    `SELECT id, name, coins, zones, helpers, updated, partial, wish, owner <> '' AS owned, browser <> ?1 AS "foreign"
      FROM farms
      WHERE browser = ?1 OR id IN (SELECT id FROM farms ORDER BY updated DESC LIMIT ?2)
      ORDER BY updated DESC`,
    browser,
    longestList,
  );
  const farms = rows.map(({ wish, partial, owned, foreign, ...farm }) => ({
    ...farm,
    wish: typeof wish === 'string' ? JSON.parse(wish) : undefined,
    partial: partial === 1 || undefined,
    owned: owned === 1 || undefined,
    foreign: foreign === 1 || undefined,
  }));
  return { status: 200, body: farms };
}

export async function readFarm(
  database: Database,
  states: KnownStates,
  { browser, address }: Ask,
  id: string,
): Promise<Answer> {
  const [farm] = await database.read(
    'SELECT name, owner, rev, updated, browser, octet_length(save) AS bytes FROM farms WHERE id = ?',
    id,
  );
  if (!farm) return refuse(404, 'unknown farm');
  if (Number(farm.bytes) > longFarm) await takeTurn(address);
  const { rev, state } = await states.find(id, farm);
  const owner = farm.browser === browser ? farm.owner : someAccount;
  return { status: 200, body: withState({ name: farm.name, owner, rev }, state) };
}

export interface FarmWriters {
  readonly findBearer: FindBearer;
  readonly newFarms: Attempts;
  readonly states: KnownStates;
}

export async function writeFarm(
  database: Database,
  { findBearer, newFarms, states }: FarmWriters,
  ask: Ask,
  id: string,
): Promise<Answer> {
  const save = await ask.readText(longestFarm);
  if (save.length > longFarm) await takeTurn(ask.address);
  const farm = readSentFarm(save);
  if (!farm) return refuse(400, 'not a farm');
  const { name, owner, base, force, reset } = farm;
  const { coins, zones, helpers, partial, wish } = farm.summary;
  const proven = (await findBearer(ask.headers.authorization))?.email;
  const isOwned = proven !== undefined && proven === owner;
  const isReplacing = reset === true || (base !== null && force === true);
  const columns = [
    id,
    ask.browser,
    isOwned ? proven : '',
    Date.now(),
    readName(name) || id,
    coins,
    zones,
    helpers,
    partial,
    wish ? JSON.stringify(wish) : null,
    save,
  ];

  const [replaced] = await database.write({
    sql: `UPDATE farms SET
        rev = rev + 1, owner = iif(owner = '', ?3, owner), updated = ?4, name = ?5, coins = ?6, zones = ?7,
        helpers = ?8, partial = ?9, wish = ?10, save = ?11
      WHERE id = ?1 AND browser = ?2 AND (?12 OR rev = ?13)
      RETURNING rev`,
    args: [...columns, isReplacing, base],
  });
  const rev = replaced?.rows[0]?.rev;
  if (rev) return { status: 200, body: { rev } };

  // The database is an older one by now, and has lost the farm and whose it was. Nobody else who uses this browser may find it
  // as his own: the account keeps it.
  const isLost = Boolean(base && owner) && !isOwned;
  const network = networkOf(ask.address);
  const mostFarms = newFarms.begin(network) && !isLost ? farmsPerBrowser : 0;
  const [added] = await database.write({
    sql: `INSERT INTO farms (rev, id, browser, owner, updated, name, coins, zones, helpers, partial, wish, save)
      SELECT 1, ?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11
        WHERE (SELECT count(*) FROM farms WHERE browser = ?2) < ?12
      ON CONFLICT (id) DO NOTHING`,
    args: [...columns, mostFarms],
  });
  if (added?.changed) return { status: 200, body: { rev: 1 } };
  newFarms.forgive(network);
  return refusedWrite(database, states, ask, { id, hasBase: base !== null, isLost });
}

interface TriedWrite {
  readonly id: string;
  readonly hasBase: boolean;
  readonly isLost: boolean;
}

/** Why the stored farm stayed as it was. */
async function refusedWrite(
  database: Database,
  states: KnownStates,
  { browser }: Ask,
  { id, hasBase, isLost }: TriedWrite,
): Promise<Answer> {
  const [stored] = await database.read('SELECT browser, rev, updated FROM farms WHERE id = ?', id);
  // The page then tries again later; a farm of another browser it gives up.
  if (!stored) return isLost ? refuse(403, 'the farm of an account') : refuse(429, 'too many farms');
  if (stored.browser !== browser) return refuse(403, 'the farm of another browser');
  if (!hasBase) return refuse(409, 'there is such a farm');
  const { rev, state } = await states.find(id, stored);
  return { status: 409, body: withState({ rev }, state) };
}

function withState(others: object, state: Buffer): JsonText {
  return new JsonText(`${JSON.stringify(others).slice(0, -1)},"state":`, state, '}');
}
