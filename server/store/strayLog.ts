// SQLite keeps the newest writes in a log beside its file, which a crash leaves there. Whoever then puts a copy in the file's
// place would have the log of the old one played into it: that spoils the copy, or undoes it.
import { randomInt } from 'node:crypto';
import { once } from 'node:events';
import { closeSync, existsSync, openSync, readSync, renameSync, rmSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { Worker } from 'node:worker_threads';
import { LibsqlError } from '@libsql/client';
import type { SqliteFile } from './sqliteFile';

/** To be called before the file is opened for writing, which plays the log. `patience`: milliseconds for who holds it. */
export async function putStrayLogAside(path: string, patience: number): Promise<void> {
  const log = `${path}-wal`;
  if (!existsSync(log)) return;
  const address = pathToFileURL(path).href;
  const fits = async (): Promise<boolean> => {
    const { isWhole, mark } = await look(`${address}?mode=ro`, patience);
    return isWhole && mark === markIn(path);
  };
  // Another server may start here in this moment, and mark the file.
  if ((await fits()) || (await fits())) return;
  // Without the log. What is damaged either way stays as it was found.
  if (!(await look(`${address}?immutable=1`, patience)).isWhole) throw damaged();
  renameSync(log, `${log}.old`);
  rmSync(`${path}-shm`, { force: true });
  console.error(`${log} does not belong to the database that lies there now: it is called ${log}.old from here on.`);
}

export function damaged(): LibsqlError {
  return new LibsqlError('the database is damaged', 'SQLITE_CORRUPT');
}

/**
 * Gives the file a mark of its own for this start, and with it all that its log says of it from now on. It comes into the file
 * before anything else is written: between the two a crash would make the log a stray one.
 */
export function markFile(file: SqliteFile, path: string): void {
  try {
    if (!emptyLog(file)) return;
    file.run({ sql: `PRAGMA user_version = ${randomInt(1, 2 ** 31)}` });
  } catch {
    // The disk is full: then the old mark has to do.
    return;
  }
  // Who reads just then may have let the mark into the file, or not: the log has to say the same.
  if (!emptyLog(file)) file.run({ sql: `PRAGMA user_version = ${markIn(path)}` });
}

/** Plays the log into the file. False when another program is reading it. */
function emptyLog(file: SqliteFile): boolean {
  const [outcome] = file.run({ sql: 'PRAGMA wal_checkpoint(TRUNCATE)' }).rows;
  return outcome?.busy === 0;
}

/** As it stands in the file itself. */
function markIn(path: string): number {
  const mark = Buffer.alloc(4);
  const file = openSync(path, 'r');
  readSync(file, mark, 0, mark.length, 60);
  closeSync(file);
  return mark.readInt32BE();
}

interface Look {
  readonly isWhole: boolean;
  readonly mark?: number;
}

async function look(address: string, patience: number): Promise<Look> {
  const worker = new Worker(new URL('fileWorker.js', import.meta.url), { workerData: { address, patience } });
  const ended = once(worker, 'exit');
  const [{ found, mark, code }] = await once(worker, 'message');
  await ended;
  if (code && code !== 'SQLITE_CORRUPT' && code !== 'SQLITE_NOTADB') throw new LibsqlError('no look at the file', code);
  return { isWhole: found === 'ok', mark };
}
