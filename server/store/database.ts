// Where the server keeps everything: an SQLite file of its own, or a database elsewhere that several servers share.
import { closeSync, mkdirSync, openSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type Client, createClient, type InValue, LibsqlError, type Row } from '@libsql/client';
import { groupWrites } from './groupedWrites';
import { migrations } from './migrations';
import type { Outcome, Statement } from './statements';

/**
 * Several servers may share it, so nothing is decided by what was read before: what a write depends on stands in the
 * statement itself (`WHERE rev = ?`), and `changed` or the returned rows tell whether it held.
 */
export interface Database {
  /** Carries out all of the statements or none. On disk when it resolves. */
  write(...statements: Statement[]): Promise<readonly Outcome[]>;
  read(sql: string, ...args: InValue[]): Promise<readonly Row[]>;
  /** What waits is written first. */
  close(): Promise<void>;
}

export interface DatabasePlace {
  /** The folder of the server's own files; made when it is missing. */
  readonly folder: string;
  /** A database elsewhere, in place of the file in the folder. */
  readonly url?: string;
  readonly token?: string;
}

/** Milliseconds to wait for another program that reads or copies the file. */
const patience = 5000;
/** The same for an answer of a database elsewhere: everybody's writes stand in line behind one that is lost. */
const longestAnswer = 15_000;

export async function openDatabase({ folder, url, token }: DatabasePlace): Promise<Database> {
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  const client = url ? createClient({ url, authToken: token, fetch: fetchInTime }) : openFile(join(folder, 'farms.db'));
  const writes = groupWrites(statements => commit(client, statements));
  const database: Database = {
    write: (...statements) => writes.write(statements),
    async read(sql, ...args) {
      return (await client.execute({ sql, args })).rows;
    },
    async close() {
      await writes.finish();
      client.close();
    },
  };
  try {
    if (!url) await prepareFile(client);
    await migrate(database);
    return database;
  } catch (error) {
    client.close();
    throw error;
  }
}

function openFile(path: string): Client {
  // Players' addresses are in there: nobody else on this machine may read a new one.
  closeSync(openSync(path, 'a', 0o600));
  return createClient({ url: pathToFileURL(path).href, concurrency: 1, timeout: patience });
}

function fetchInTime(request: Request): Promise<Response> {
  return fetch(request, { signal: AbortSignal.timeout(longestAnswer) });
}

async function commit(client: Client, statements: readonly Statement[]): Promise<readonly Outcome[]> {
  const results = await client.batch(
    statements.map(({ sql, args = [] }) => ({ sql, args: [...args] })),
    'write',
  );
  // Statements that return rows don't count those that they write.
  return results.map(({ rows, rowsAffected }) => ({ rows, changed: rowsAffected || rows.length }));
}

async function prepareFile(client: Client): Promise<void> {
  const { rows } = await client.execute('PRAGMA quick_check(1)');
  if (rows[0]?.quick_check !== 'ok') throw new LibsqlError('the database is damaged', 'SQLITE_CORRUPT');
  // Farms are long: with large pages each takes few. Only a new file can still choose.
  await client.execute('PRAGMA page_size = 16384');
  // New writes go to the end of a log beside the file, and each waits until the disk has it.
  await client.execute('PRAGMA journal_mode = WAL');
  await client.execute('PRAGMA synchronous = FULL');
}

/** Brings an older database up to date, a version at a time. */
async function migrate(database: Database): Promise<void> {
  await database.write({ sql: 'CREATE TABLE IF NOT EXISTS versions (version INTEGER PRIMARY KEY)' });
  for (const [index, steps] of migrations.entries()) {
    const version = index + 1;
    const isDone = async () => (await database.read('SELECT 1 FROM versions WHERE version = ?', version)).length > 0;
    if (await isDone()) continue;
    const mark = { sql: 'INSERT INTO versions VALUES (?)', args: [version] };
    await database.write(mark, ...steps.map(sql => ({ sql }))).catch(async error => {
      // Another server that starts at the same time may have been faster.
      if (!(await isDone())) throw error;
    });
  }
}
