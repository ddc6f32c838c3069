/*
 * Lets a second connection start reading between markFile's first mark and its second attempt to
 * empty the log, then has putStrayLogAside judge the result. By then the log holds a row that the
 * file lacks, so it has to stay.
 */
import { existsSync } from 'node:fs';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { SqliteFile } from './sqliteFile';
import { markFile, putStrayLogAside } from './strayLog';

test('a log stays with its file, though somebody begins to copy that in the moment of a start', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'log-'));
  const path = join(folder, 'farms.db');
  const [file, copier] = [new SqliteFile(path), new SqliteFile(path)];
  for (const sql of ['PRAGMA journal_mode = WAL', 'CREATE TABLE farms (save TEXT)']) file.run({ sql });
  const begin = vi.fn(() => ['BEGIN', 'SELECT * FROM farms'].map(sql => copier.run({ sql })));
  const run: SqliteFile['run'] = statement => {
    const outcome = file.run(statement);
    // Only the first mark sets off the copier: markFile's second write matches too, and another
    // BEGIN inside the copier's open transaction would fail.
    if (statement.sql.includes('user_version = ') && begin.mock.calls.length === 0) begin();
    return outcome;
  };
  markFile({ run } as SqliteFile, path);
  file.run({ sql: "INSERT INTO farms VALUES ('sol')" });
  expect(begin).toHaveBeenCalledOnce();

  await putStrayLogAside(path, 0);
  expect(existsSync(`${path}-wal`)).toBe(true);
  for (const opened of [copier, file]) opened.close();
  await rm(folder, { recursive: true });
});
