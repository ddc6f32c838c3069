// Gifts between farms: one a day from each giver, and each handed out once. A giver is a farm of the browser that asks, or
// an account that proves itself.
import { type Attempts, networkOf } from '../attempts';
import type { FindBearer } from '../cloud/accounts';
import { type Answer, type Ask, readJson, refuse } from '../http';
import type { Database } from '../store/database';
import { isMaterialGift, readName } from './values';

/** Bytes. */
const longestGift = 2000;
const longestGiver = 100;
/** With those that wait from earlier days. */
const giftsPerDay = 500;
/**
 * To one farm on one day. Whoever makes up farms and accounts to give in their names doesn't leave a farm without room for
 * its friends.
 */
export const giftsPerNetwork = 100;

/** An answer that is older, in milliseconds, went down with its server: its gifts wait again. */
const longestAnswer = 300_000;

export interface Givers {
  readonly findBearer: FindBearer;
  readonly gifts: Attempts;
}

export async function sendGift(database: Database, givers: Givers, ask: Ask, farmId: string): Promise<Answer> {
  const { from, fromName, res, n } = await readJson(ask, longestGift);
  const isGiver = typeof from === 'string' && from !== '' && from.length <= longestGiver;
  const isGift = res === undefined ? n === 0 : isMaterialGift(res, n);
  if (!isGiver || !isGift) return refuse(400, 'not a gift');
  const day = new Date().toISOString().slice(0, 10);
  const bearer = await givers.findBearer(ask.headers.authorization);
  const isAccount = bearer !== undefined && from === `u-${bearer.uid}`;
  // No farm can have such an id.
  const giver = isAccount ? `account ${bearer.uid}` : from;
  const fromHere = `${farmId} ${networkOf(ask.address)}`;
  const mostGifts = givers.gifts.begin(fromHere) ? giftsPerDay : 0;

  const pastGifts = { sql: 'DELETE FROM gifts WHERE farm = ? AND given AND day < ?', args: [farmId, day] };
  const gift = {
    sql: `INSERT INTO gifts (farm, giver, day, name, res, n)
      SELECT ?1, ?2, ?3, ?4, ?5, ?6
        WHERE EXISTS (SELECT 1 FROM farms WHERE id = ?1)
          AND (?7 OR EXISTS (SELECT 1 FROM farms WHERE id = ?2 AND browser = ?8))
          AND (SELECT count(*) FROM gifts WHERE farm = ?1) < ?9
      ON CONFLICT DO NOTHING`,
    args: [
      farmId,
      giver,
      day,
      readName(fromName),
      res === undefined ? null : String(res),
      Number(n),
      isAccount,
      ask.browser,
      mostGifts,
    ],
  };
  const [, outcome] = await database.write(pastGifts, gift);
  if (outcome?.changed) return { status: 200, body: {} };
  givers.gifts.forgive(fromHere);
  return refusedGift(database, ask, { farmId, giver, isAccount, day });
}

interface TriedGift {
  readonly farmId: string;
  readonly giver: string;
  readonly isAccount: boolean;
  readonly day: string;
}

async function refusedGift(
  database: Database,
  { browser }: Ask,
  { farmId, giver, isAccount, day }: TriedGift,
): Promise<Answer> {
  const [reason] = await database.read(
    `SELECT EXISTS (SELECT 1 FROM farms WHERE id = ?1) AS known,
      EXISTS (SELECT 1 FROM farms WHERE id = ?2 AND browser = ?4) AS own,
      EXISTS (SELECT 1 FROM gifts WHERE farm = ?1 AND giver = ?2 AND day = ?3) AS today`,
    farmId,
    giver,
    day,
    browser,
  );
  if (!reason?.known) return refuse(404, 'unknown farm');
  if (!isAccount && !reason.own) return refuse(403, 'an unproven giver');
  return reason.today ? refuse(409, 'hoje já') : refuse(429, 'the box is full');
}

/** Gives out what waits for a farm. The gifts are gone when the answer has left, and back in the box when it has not. */
export async function takeGifts(database: Database, { browser }: Ask, farmId: string): Promise<Answer> {
  const now = Date.now();
  const [farm] = await database.read(
    `SELECT EXISTS (SELECT 1 FROM gifts WHERE farm = ?1 AND NOT given AND sending < ?2) AS waiting
      FROM farms WHERE id = ?1 AND browser = ?3`,
    farmId,
    now - longestAnswer,
    browser,
  );
  if (!farm) return refuse(403, 'the farm of another browser');
  if (!farm.waiting) return { status: 200, body: [] };

  const [taken] = await database.write({
    sql: `UPDATE gifts SET sending = ?1 WHERE farm = ?2 AND NOT given AND sending < ?3
      RETURNING rowid, name, res, n`,
    args: [now, farmId, now - longestAnswer],
  });
  const gifts = taken?.rows ?? [];
  const settle = (change: string): Promise<unknown> =>
    database.write({
      sql: `UPDATE gifts SET ${change} WHERE sending = ? AND rowid IN (SELECT value FROM json_each(?))`,
      args: [now, JSON.stringify(gifts.map(({ rowid }) => rowid))],
    });
  return {
    status: 200,
    body: gifts.map(({ name, res, n }) => ({ fromName: name, res: res ?? undefined, n })),
    sent: () => settle('given = 1'),
    lost: () => settle('sending = 0'),
  };
}
