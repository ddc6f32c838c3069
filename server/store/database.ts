// Where the server keeps everything: an SQLite file of its own, or a database elsewhere that several servers share.
import { closeSync, mkdirSync, openSync } from 'node:fs';
import { join } from 'node:path';
import { createClient } from '@libsql/client';
import { type Commit, groupWrites } from './groupedWrites';
import { migrations } from './migrations';
import { SqliteFile } from './sqliteFile';
import type { Outcome, Row, Statement, Value } from './statements';
import { damaged, markFile, putStrayLogAside } from './strayLog';

/**
 * Several servers may share it, so nothing is decided by what was read before: what a write depends on stands in the
 * statement itself (`WHERE rev = ?`), and `changed` or the returned rows tell whether it held.
 */
export interface Database {
  /** Carries out all of the statements or none. On disk when it resolves. */
  write(...statements: Statement[]): Promise<readonly Outcome[]>;
  read(sql: string, ...args: Value[]): Promise<readonly Row[]>;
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

/** What carries the statements out. */
interface Store {
  readonly commit: Commit;
  read(statement: Statement): Promise<readonly Row[]>;
  close(): void;
}

export async function openDatabase({ folder, url, token }: DatabasePlace): Promise<Database> {
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  const store = url ? openElsewhere(url, token) : await openFile(join(folder, 'farms.db'));
  const writes = groupWrites(store.commit);
  const database: Database = {
    write: (...statements) => writes.write(statements),
    read: (sql, ...args) => store.read({ sql, args }),
    async close() {
      await writes.finish();
      store.close();
    },
  };
  try {
    await migrate(database);
    return database;
  } catch (error) {
    store.close();
    throw error;
  }
}

async function openFile(path: string): Promise<Store> {
  // Players' addresses are in there: nobody else on this machine may read a new one.
  closeSync(openSync(path, 'a', 0o600));
  await putStrayLogAside(path, patience);
  const file = new SqliteFile(path, patience);
  try {
    prepareFile(file, path);
  } catch (error) {
    file.close();
    throw error;
  }
  // Reads have a connection of their own, which sees only what is on disk.
  const reader = new SqliteFile(path, patience);
  return {
    commit: statements => file.commit(statements),
    read: async statement => reader.run(statement).rows,
    close() {
      reader.close();
      file.close();
    },
  };
}

function prepareFile(file: SqliteFile, path: string): void {
  const [check] = file.run({ sql: 'PRAGMA quick_check(1)' }).rows;
  if (check?.quick_check !== 'ok') throw damaged();
  // Farms are long: with large pages each takes few. Only a new file can still choose.
  file.run({ sql: 'PRAGMA page_size = 16384' });
  // New writes go to the end of a log beside the file, and each waits until the disk has it.
  file.run({ sql: 'PRAGMA journal_mode = WAL' });
  file.run({ sql: 'PRAGMA synchronous = FULL' });
  markFile(file, path);
}

function openElsewhere(url: string, authToken: string | undefined): Store {
  const client = createClient({ url, authToken, fetch: fetchInTime });
  const toCall = ({ sql, args = [] }: Statement) => ({ sql, args: [...args] });
  return {
    async commit(statements) {
      const results = await client.batch(statements.map(toCall), 'write');
      // Statements that return rows don't count those that they write.
      return results.map(({ rows, rowsAffected }) => ({ rows, changed: rowsAffected || rows.length }));
    },
    read: async statement => (await client.execute(toCall(statement))).rows,
    close: () => client.close(),
  };
}

function fetchInTime(request: Request): Promise<Response> {
  return fetch(request, { signal: AbortSignal.timeout(longestAnswer) });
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
