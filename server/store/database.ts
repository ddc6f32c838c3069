// Where the server keeps everything: an SQLite file of its own, or a database elsewhere that several servers share.
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { createClient, type InValue, type Row } from '@libsql/client';
import { migrations } from './migrations';

export interface Statement {
  readonly sql: string;
  readonly args?: readonly InValue[];
}

export interface Outcome {
  readonly rows: readonly Row[];
  /** Rows that were written. */
  readonly changed: number;
}

/**
 * Several servers may share it, so nothing is decided by what was read before: what a write depends on stands in the
 * statement itself (`WHERE rev = ?`), and `changed` or the returned rows tell whether it held.
 */
export interface Database {
  /** Carries out all of the statements or none. On disk when it resolves. */
  write(...statements: Statement[]): Promise<readonly Outcome[]>;
  read(sql: string, ...args: InValue[]): Promise<readonly Row[]>;
  close(): void;
}

export interface DatabasePlace {
  /** The folder of the server's own files; made when it is missing. */
  readonly folder: string;
  /** A database elsewhere, in place of the file in the folder. */
  readonly url?: string;
  readonly token?: string;
}

export async function openDatabase({ folder, url, token }: DatabasePlace): Promise<Database> {
  mkdirSync(folder, { recursive: true });
  const client = createClient({ url: url ?? pathToFileURL(join(folder, 'farms.db')).href, authToken: token });
  if (!url) await client.execute('PRAGMA journal_mode = WAL');

  const database: Database = {
    async write(...statements) {
      const results = await client.batch(
        statements.map(({ sql, args = [] }) => ({ sql, args: [...args] })),
        'write',
      );
      return results.map(({ rows, rowsAffected }) => ({ rows, changed: rowsAffected }));
    },
    async read(sql, ...args) {
      return (await client.execute({ sql, args })).rows;
    },
    close: () => client.close(),
  };
  await migrate(database);
  return database;
}

/** Brings an older database up to date, a version at a time. */
async function migrate(database: Database): Promise<void> {
  await database.write({ sql: 'CREATE TABLE IF NOT EXISTS versions (version INTEGER PRIMARY KEY)' });
  const [newest] = await database.read('SELECT max(version) AS version FROM versions');
  for (let version = Number(newest?.version ?? 0) + 1; version <= migrations.length; version++) {
    const steps = migrations[version - 1] ?? [];
    await database.write({ sql: 'INSERT INTO versions VALUES (?)', args: [version] }, ...steps.map(sql => ({ sql })));
  }
}
